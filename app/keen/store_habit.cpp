// The keen player takes the store's gift each day, and saves up for the extra miner; later for an egg whenever the nest
// is empty.
#include <algorithm>

#include "app/keen/habit.h"
#include "app/keen/savings.h"
#include "engine/types/enums.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/pets/pet_tables.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/store/items/hard_currency_purchase_manager.h"
#include "game/store/items/timed_free_rotation_handler.h"
#include "game/store/offers/offer_manager.h"
#include "game/store/screen/store_screen.h"

namespace app::Keen {
namespace {

using namespace Gameplay::Offers;
using Gameplay::Economy::CurrencyWallet;

// The miner is bought once: after that, HasPurchase on this id turns off hiring and turns on the
// wish for an egg.
constexpr char kMiner[] = "extraWorker01";
constexpr int kLastStageWithoutSavings = 4;
constexpr int kSavedEachStage = 30;

double Gems() { return CurrencyWallet::Gems().CurrentAmount(); }

bool CanHireMiner() {
  return !Hoards() && !HardCurrencyPurchaseManager::HasPurchase(kMiner) &&
         Gems() >= HardCurrencyPurchaseManager::GetPrice(kMiner);
}

// The one egg that is sold.
double EggPrice() { return Gameplay::Pets::PetEggManager::EggData().Data().front().eggHCCost; }

// The egg waits for the miner. Until HasPurchase is true for the miner this is false, so the two
// never compete for the same gems.
bool WantsEgg() {
  return HardCurrencyPurchaseManager::HasPurchase(kMiner) && !Gameplay::Pets::PetEggManager::HasEgg() &&
         Zorv::Conditions::ConditionManager::IsConditionEnabled("PetsDisplayStoreSection");
}

bool CanBuyEgg() { return !Hoards() && WantsEgg() && Gems() >= EggPrice(); }

bool HasGift() {
  // The first handler alone decides. With none there is no gift, and the emptiness test has to
  // come before front().
  const auto gifts = Every<TimedFreeRotationHandler>();
  return !gifts.empty() && !gifts.front()->Claimed();
}

// The conditions are the same ones that Shop acts on, so the store isn't opened without something
// to do there. Change them together.
bool GoToStore() { return (HasGift() || CanHireMiner() || CanBuyEgg()) && TapControl("OpenStore"); }

// Makes one tap at most in a call, the gift first. A failed tap on the gift or the miner ends the
// call too, and doesn't fall through to the next purchase.
bool Shop() {
  const auto* store = Front<StoreScreen>();
  if (!store) return false;
  if (HasGift()) return Tap(store->Owner(), "ClaimGift");
  if (CanHireMiner()) return Tap(store->Owner(), "HireMiner");
  return CanBuyEgg() && Tap(store->Owner(), "BuyEgg");
}

void WatchStore() {
  OfferManager::OnRequestDisplayOffer() += [](Data::OfferType offer, bool isLastChance) {
    Log("is offered " + engine::EnumName(offer) + (isLastChance ? " for the last time" : ""));
  };
  TimedFreeRotationHandler::OnClaimFreeGift() += [] { Note("takes the store's gift"); };
  HardCurrencyPurchaseManager::OnPurchaseAction() +=
      [](const std::string& item) { Note("buys " + item + " for gems"); };
}

const Habit goToStore(Rank::Pickup, &GoToStore, &WatchStore);
const Habit shop(Rank::Screen, &Shop);

}  // namespace

// What may be spent on other things. It can be negative: with the miner hired, an egg wanted at a
// price of 80 and 50 gems in hand, it is -30.
double SpareGems() {
  if (Hoards()) return 0;
  if (HardCurrencyPurchaseManager::HasPurchase(kMiner)) return Gems() - (WantsEgg() ? EggPrice() : 0);
  // Stage index 6 gives 2 stages, so 60 gems are held back; index 4 or lower gives 0. Without the
  // max, early stages would add gems that aren't there.
  const int stages = std::max(Gameplay::Stages::StageManager::OverallStageIndex() - kLastStageWithoutSavings, 0);
  // The miner's price caps the savings, so late stages don't hold back more than he costs.
  return Gems() - std::min<double>(stages * kSavedEachStage, HardCurrencyPurchaseManager::GetPrice(kMiner));
}

}  // namespace app::Keen

/*
 * Carries what the player was shown of a product through its payment. Start-up hooks add sellers
 * to the shared state, and the first loaded scene with a CastleRewardManager turns them into
 * receivers for PurchasingManager. At the sale NoteOnSale writes the shown offer into a note; at
 * the grant CanGrant and HandOver read it back, or fall back on the tables, and HandOver converts
 * the coins before it calls the seller's function.
 */
#include "game/rewards/paid_goods.h"

#include <algorithm>
#include <map>

#include "engine/loop/hooks.h"
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/castle_reward_info.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/save/serialization/serializer.h"
#include "game/ui/transitions/castle_scene_transition.h"

namespace Gameplay::Castle {
namespace {

using engine::Time;
using Stages::StageManager;
using Zorv::Purchasing::PurchasingManager;
using Zorv::Serialization::Serializer;

// A product as the player saw it.
struct Offer {
  std::vector<CastleReward> goods;
  double income = 0;  // Coins are seconds of it.
  int stage = 0;
  engine::DateTime begun;

  // These names are written into the note, which a later run may read, so renaming one breaks
  // notes that are still on their way.
  static void Describe(engine::TypeOf<Offer>& type) {
    type.Field("goods", &Offer::goods)
        .Field("income", &Offer::income)
        .Field("stage", &Offer::stage)
        .Field("begun", &Offer::begun);
  }
};

struct Seller {
  PaidGoods::Products products;
  PaidGoods::Goods goods;
  PaidGoods::Grant grant;
};

struct State {
  std::vector<Seller> sellers;
  std::map<std::string, engine::Action<>> receivers;  // Kept, since a receiver is known by its action.
  std::map<std::string, PaidGoods::Goods> goods;
  std::map<std::string, Offer> shown;
};
// constinit makes it ready before dynamic initializers run, so another file's hook can call Add in
// whatever order files are initialized.
constinit engine::Static<State> state;

Offer OfferOf(const std::vector<CastleReward>& goods) {
  return {goods, CastleRewardInfo::IncomePerSecond(), StageManager::OverallStageIndex(), Time::TrustedUtcNow()};
}

std::vector<CastleReward> GoodsInTheTables(const std::string& productId) {
  const auto goods = state->goods.find(productId);
  return goods == state->goods.end() ? std::vector<CastleReward>() : goods->second(productId);
}

std::string NoteOnSale(const std::string& productId) {
  const auto shown = state->shown.find(productId);
  Offer offer = shown == state->shown.end() ? OfferOf(GoodsInTheTables(productId)) : shown->second;
  if (offer.goods.empty()) return "";
  // Income and stage stay those of the showing; only the time moves on to the sale.
  offer.begun = Time::TrustedUtcNow();
  return Serializer::Serialize(offer);
}

Offer WhatWasOffered(const std::string& productId, const std::string& note) {
  try {
    if (!note.empty()) return Serializer::Deserialize<Offer>(note);
  } catch (const engine::Error&) {
    // Another phone may know kinds of goods that this version doesn't.
  }
  return OfferOf(GoodsInTheTables(productId));
}

bool IsCoins(const CastleReward& reward) { return reward.RewardType() == CastleRewardType::reward_sc; }

bool CanGrant(const std::string& productId, const std::string& note) {
  if (!engine::Scenes::Get<CastleRewardManager>()) return false;
  // none_of is true for an empty list, so a product without goods needs only the reward manager.
  return std::ranges::none_of(WhatWasOffered(productId, note).goods, &IsCoins) ||
         (CastleRewardManager::IsMineThere() && Stages::StageStarHandling::HasStarForSale());
}

// The same amount as on the tile, in the present income's seconds. A later stage's coins are worth less: there it is
// what the seconds are worth, if that is more.
CastleReward AtPresentIncome(const CastleReward& coins, const Offer& offer) {
  // Say 60 s were shown at an income of 10, which is 600 coins. At 12 the change is 0.83, so 50 s
  // still bring 600; in another stage the change is raised to 1, and 60 s bring 720.
  const double change = offer.income / CastleRewardInfo::IncomePerSecond();
  const bool isSameStage = offer.stage == StageManager::OverallStageIndex();
  return coins.CreateReward(
      static_cast<float>(coins.RewardMagnitude() * (isSameStage ? change : std::max(change, 1.0))));
}

void HandOver(const std::string& productId, PaidGoods::Grant grant) {
  const Offer offer = WhatWasOffered(productId, PurchasingManager::NoteInGrant());
  PaidGoods::Payment payment{offer.goods, offer.begun};
  for (CastleReward& reward : payment.goods) {
    if (IsCoins(reward)) reward = AtPresentIncome(reward, offer);
  }
  // Only payment.goods was converted, so the offer still holds the shown seconds and can be
  // compared with the tables.
  if (offer.goods == GoodsInTheTables(productId)) PurchasingManager::ForgetNoteInGrant();
  const RewardsFlyLater celebrated;
  grant(productId, payment);
}

void Receive() {
  if (!engine::Scenes::Get<CastleRewardManager>()) return;
  // Building the map again would replace the actions by which PurchasingManager knows the
  // receivers.
  if (!state->receivers.empty()) return PurchasingManager::SettleSoon();
  PurchasingManager::SetCanGrant(&CanGrant);
  PurchasingManager::SetNoteOnSale(&NoteOnSale);
  for (const auto& [products, goods, grant] : state->sellers) {
    for (const std::string& id : products()) {
      // If two sellers name the same id, the later one wins in both maps.
      state->receivers[id] = [id, grant = grant] { HandOver(id, grant); };
      state->goods[id] = goods;
    }
  }
  // Receivers come last, so a payment handed over from here on finds both callbacks set and both
  // maps full.
  for (const auto& [id, receiver] : state->receivers) PurchasingManager::AddReceiver(id, receiver);
}

const engine::StartupHook hook([] {
  Zorv::Lifecycle::SceneLoader::LoadedSceneAction() += [](const engine::Scene&) { Receive(); };
  CastleSceneTransition::OnTransitionComplete() += &PurchasingManager::SettleSoon;
});

}  // namespace

// At 09:00 on the 5th, a payment begun 12 hours ago gives 21:00 on the 4th, so the 4th. The span
// is taken from the trusted clock alone.
engine::DateTime PaidGoods::Payment::Day() const { return (Time::LocalNow() - (Time::TrustedUtcNow() - begun)).Date(); }

void PaidGoods::Add(Products products, Goods goods, Grant grant) { state->sellers.push_back({products, goods, grant}); }

// Throws until Receive has run in a scene with a CastleRewardManager.
engine::Action<> PaidGoods::ReceiverOf(const std::string& productId) {
  const auto receiver = state->receivers.find(productId);
  if (receiver == state->receivers.end()) throw engine::Error("Nobody says what " + productId + " stands for.");
  return receiver->second;
}

void PaidGoods::Show(const std::string& productId, const std::vector<CastleReward>& goods) {
  state->shown[productId] = OfferOf(goods);
}

}  // namespace Gameplay::Castle

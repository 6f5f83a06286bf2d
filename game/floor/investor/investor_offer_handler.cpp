/*
 * Runs the investor's visits: a timer asks for the prompt, a tap on it draws an offer and opens
 * the popup, and a claim pays the wallet and starts the next wait. tappedPrompt marks an open
 * offer; claims and declines do nothing without it, and further taps are ignored while it is set.
 * The reward's type and amounts are shared members, so the popup and the payment use the same
 * draw.
 */
#include "game/floor/investor/investor_offer_handler.h"

#include <algorithm>

#include "engine/random/random.h"
#include "engine/types/describe.h"
#include "game/adverts/remove_adverts_manager.h"
#include "game/data/store/data_accessor.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/floor/investor/investor_popup.h"
#include "game/floor/investor/investor_prompt_object.h"
#include "game/framework/time/set_timer.h"
#include "game/save/saved.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/flights/currency_blast.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Economy {
namespace {

using namespace Zorv::Adverts;
using namespace Zorv::Haptic;

constexpr double kMinimumCoins = 20;
constexpr int kFlyingCoins = 25;
constexpr int kFlyingGems = 5;

::Data::DataAssetInvestor& InvestorTable() { return *Zorv::Data::DataAccessor::GetData<::Data::DataAssetInvestor>(); }

Zorv::Save::StaticSaved<InvestorOfferHandler, Zorv::Save::SaveValueBool> saveIsKnown("InvestorIsKnown",
                                                                                     Zorv::Save::SaveOnChange());

}  // namespace

bool InvestorOfferHandler::IsInvestorKnown() { return saveIsKnown->Value(); }

const ::Data::DataInvestor& InvestorOfferHandler::InvestorData() { return InvestorTable().Data(); }

void InvestorOfferHandler::WhenStarted() {
  InvestorPromptObject::OnInvestorPromptClicked() += {this, &InvestorOfferHandler::ShowOffer};
  GenerateNewOffer();
  StartFirstTimer();
  InvestorTable().DetectedRemoteDataChangeAction += {this, &InvestorOfferHandler::StartFirstTimer};
}

void InvestorOfferHandler::StartFirstTimer() {
  // Runs at the start and on each remote data change, so an investor who was disabled at first can
  // still begin his visits. The flag keeps a later change from starting a second timer beside the
  // first.
  if (InvestorEnabled() && !displayTimerActive) StartNextDisplayTimer();
}

void InvestorOfferHandler::StartNextDisplayTimer() {
  Zorv::Timing::SetTimer::StartTimer(SpawnFrequency(), {this, &InvestorOfferHandler::DisplayPrompt});
  displayTimerActive = true;
}

void InvestorOfferHandler::DisplayPrompt() {
  if (InvestorEnabled()) RequestDisplayInvestorPrompt().Raise();
}

void InvestorOfferHandler::GenerateNewOffer() {
  if (GemOfferChance() >= engine::Random::Value()) {
    rewardType = CurrencyType::HardCurrency;
    rewardValue = GemAmount();
    currentAdMultiplier = BoostedGemMultiplier();
  } else {
    const double income = CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true);
    rewardType = CurrencyType::SoftCurrency;
    // The minimum applies before the advert multiplier. An income of 0.5 a second, 30 seconds of
    // it and an investor multiplier of 1 give 15, which is raised to 20; an advert multiplier of 3
    // then makes the boosted value 60.
    rewardValue = std::max(income * CoinAmount() * investorValueMultiplier, kMinimumCoins);
    currentAdMultiplier = BoostedCoinMultiplier();
  }
  boostedValue = rewardValue * currentAdMultiplier;
}

void InvestorOfferHandler::ShowOffer(InvestorPromptObject& prompt) {
  if (tappedPrompt) return;
  if (!IsInvestorKnown()) saveIsKnown->SetValue(true);
  // Drawn again at the tap, so that coins follow the present income and not the one at the start.
  GenerateNewOffer();
  tappedPrompt = prompt;
  popup->Get<InvestorPopup>().ShowInvestorOffer(rewardType, rewardValue, currentAdMultiplier, ShouldOfferFreeReward());
}

void InvestorOfferHandler::ClaimOffer(bool boosted) {
  if (!tappedPrompt) return;
  // Read before CloseOffer, which empties tappedPrompt; the blast still needs the place.
  const engine::Vec3 figurePosition = tappedPrompt->Owner().Position();
  // Closing before paying means that a second claim arriving during the payment or its events
  // stops at the check above.
  CloseOffer();
  CurrencyWallet::GetWalletInstance(rewardType)->AddCurrency(boosted ? boostedValue : rewardValue, {"investor"});
  OnClaimReward.Raise();
  PlayClaimBlast(figurePosition);
  OnOfferClaimed().RaiseGuarded(boosted);
  StartNextDisplayTimer();
}

void InvestorOfferHandler::DeclineOffer() {
  if (!tappedPrompt) return;
  if (ShouldOfferFreeReward()) {
    // With free rewards on, declining still pays: the plain value, or the boosted one if reward
    // adverts are removed.
    ClaimOffer(RemoveAdvertsManager::IsAdvertTypeRemoved(AdType::VideoReward));
  } else {
    CloseOffer();
  }
  // Has to follow the claim, which pays from the values this replaces.
  GenerateNewOffer();
  HapticManager::Haptic(HapticType::Light);
  OnDeclineReward.Raise();
}

void InvestorOfferHandler::CloseOffer() {
  // The member is emptied before the prompt is told to leave, so anything that call sets off sees
  // no open offer. Callers check tappedPrompt first, as an empty one can't be used here.
  std::exchange(tappedPrompt, {})->TimeoutInvestor();
  popup->Hide();
}

void InvestorOfferHandler::PlayClaimBlast(engine::Vec3 figurePosition) const {
  // Depends on rewardType still naming what was paid, so it must run before a new offer is drawn.
  const bool isGems = rewardType == CurrencyType::HardCurrency;
  Game::Audio::AudioManager::Instance()->Play(isGems ? "GemCollect" : "ClaimCoins");
  (isGems ? gemBlaster : coinBlaster)
      ->Burst(Game::UI::CurrencyBlaster::GetPositionFromWorld(figurePosition), isGems ? kFlyingGems : kFlyingCoins);
  HapticManager::Haptic(HapticType::Light);
}

void InvestorOfferHandler::Describe(engine::TypeOf<InvestorOfferHandler>& type) {
  using Self = InvestorOfferHandler;
  type.Base<engine::Component>()
      .Field("popup", &Self::popup)
      .Field("coinBlaster", &Self::coinBlaster)
      .Field("gemBlaster", &Self::gemBlaster)
      .Field("OnClaimReward", &Self::OnClaimReward)
      .Field("OnDeclineReward", &Self::OnDeclineReward)
      .Operation("ClaimOffer", &Self::ClaimOffer)
      .Operation("DeclineOffer", &Self::DeclineOffer)
      .Operation("SetInvestorOfferMultiplier", &Self::SetInvestorOfferMultiplier);
}
static const engine::Registered<InvestorOfferHandler> registered;

}  // namespace Gameplay::Economy

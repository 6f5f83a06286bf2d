/*
 * Carries the special offer from the press to the payment, and keeps its state in three saved
 * values: the claimed offers, the offer pressed last and the reward that waits. A press stores the
 * offer's id, and SetPendingReward stores what is owed. Once the reward time has passed, the popup
 * is requested by the timer, by the hub becoming available or by a press on the banner. Claiming
 * pays first and only then clears the saved values, so an error on the way leaves the reward
 * waiting.
 */
#include "game/earnhub/special/earnings_hub_special_offer_handler.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/earnhub/display/earn_hub_display.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/special/earn_hub_reward_claimer.h"
#include "game/earnhub/special/special_offer_reward_time_handler.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/sats/claims/one_time_claims.h"
#include "game/sats/wallet/enable_sats_system_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/on_demand.h"

namespace Zorv::EarningHub::SpecialOffer {
namespace {

using Conditions::ConditionManager;
using Handler = EarningsHubSpecialOfferHandler;
using SaveValueEarnHubSpecialOfferData = Save::SaveValueOf<std::shared_ptr<SaveDataEarnHubSpecialOffer>>;

// The strings are the keys in the player's save. Under a changed key, earlier claims and waiting
// rewards would no longer be found.
Save::StaticSaved<Handler, Save::SaveValueListString> saveClaimedOffers("earnHubClaimedOffersSave");
Save::StaticSaved<Handler, Save::SaveValueString> saveCurrentOfferId("earnHubCurrentOfferId");
Save::StaticSaved<Handler, SaveValueEarnHubSpecialOfferData> saveRewardData("earnHubSpecialOfferRewardData");

}  // namespace

std::shared_ptr<EarningHub::SpecialOffer::SpecialOfferData> EarningsHubSpecialOfferHandler::SpecialOfferData() {
  return EarningHubManager::Settings().SpecialOfferData();
}

// Claims are remembered by id, so an offer served under a new id is shown even to a player who
// claimed the last one.
bool EarningsHubSpecialOfferHandler::HasOfferToShow() {
  return SpecialOfferData()->Enabled() && !HasClaimedOffer(SpecialOfferData()->OfferId());
}

bool EarningsHubSpecialOfferHandler::HasClaimedOffer(const std::string& offerId) {
  return std::ranges::count(ClaimedOfferUids(), offerId) > 0;
}

const std::vector<std::string>& EarningsHubSpecialOfferHandler::ClaimedOfferUids() {
  return saveClaimedOffers->Value();
}

// Compares with the id stored by the last press, which a claim clears.
bool EarningsHubSpecialOfferHandler::IsIdValid(const std::string& offerId) {
  return saveCurrentOfferId->Value() == offerId;
}

std::shared_ptr<SaveDataEarnHubSpecialOffer> EarningsHubSpecialOfferHandler::PendingReward() {
  return saveRewardData->Value();
}

// There is room for one reward, so a new one replaces whatever still waits.
void EarningsHubSpecialOfferHandler::SetPendingReward(SaveDataEarnHubSpecialOffer reward) {
  saveRewardData->SetValue(std::make_shared<SaveDataEarnHubSpecialOffer>(std::move(reward)));
}

// What was begun is paid, also when the offer is served no more.
bool EarningsHubSpecialOfferHandler::ShouldShowClaimPopup() {
  return PendingReward() && SpecialOfferRewardTimeHandler::HasPassedRewardTime();
}

void EarningsHubSpecialOfferHandler::ClaimOfferReward() {
  // Holds the reward through the whole claim, also after the saved pointer is set to null.
  const std::shared_ptr<SaveDataEarnHubSpecialOffer> reward = PendingReward();
  if (!reward) return;
  const int paid = reward->RewardValue();
  // Made from the offer's id alone, so every attempt for the same offer carries the same credit
  // id. If the run ends after the payment but before the save, the repeated claim can be
  // recognised by it.
  const std::string creditId = Security::OneTimeClaims::CreditIdOf("EarnHubSpecialOffer", reward->OfferId());
  // Throws when it can't be paid now, which skips everything below and leaves the reward to be
  // claimed later.
  EarningHubManager::Settings().RewardClaimer().GetClaimer().OnSatoshiRewardEarned(paid, creditId);

  AddCurrentToClaimed(reward->OfferId());
  saveCurrentOfferId->SetValue(std::nullopt);
  saveRewardData->SetValue(nullptr);
  // It is paid, whatever fails after it.
  OfferRewardRedeemAction().RaiseGuarded(paid);
  // Comes after the saved values have changed, so a listener such as the banner already sees the
  // offer as claimed.
  OfferClaimedAction().RaiseGuarded();
}

// Keeps each id in the list once, however often it is added.
void EarningsHubSpecialOfferHandler::AddCurrentToClaimed(const std::string& offerId) {
  if (!HasClaimedOffer(offerId)) saveClaimedOffers->Value().push_back(offerId);
}

void EarningsHubSpecialOfferHandler::WhenStarted() {
  OfferButtonPressedAction() += {this, &EarningsHubSpecialOfferHandler::OnOfferButtonPressed};
  OfferClaimRequestedAction() += {this, &EarningsHubSpecialOfferHandler::OpenPopup};
  SpecialOfferRewardTimeHandler::RewardTimerCompletedAction() += {this, &EarningsHubSpecialOfferHandler::RequestPopup};
  // An open popup goes away when sats are switched off, because OpenPopup wouldn't have shown it
  // in that state.
  Game::Vuz::EnableSatsSystemManager::SatsSystemEnabledAction() += {this, [this](bool areSatsOn) {
                                                                      if (!areSatsOn) claimPopup->Hide();
                                                                    }};
  // Asks for a call right away, because the hub may already be showable and then no change would
  // follow.
  ConditionManager::SubscribeToConditionEnableStateChange(EarnHubConditionIds::EarnHubCanShow(),
                                                          {this, &EarningsHubSpecialOfferHandler::OnCanShowChanged},
                                                          /*triggerActionOnSubscribe=*/true);
}

void EarningsHubSpecialOfferHandler::OnCanShowChanged(bool canShow) {
  if (!canShow) return;
  // Counts on an active display whenever the hub can show. The condition can turn true several
  // times, and Resubscribe keeps OpenPopup from being added each time.
  EarningHubManager::ActiveDisplay()->OpenComplete.Resubscribe({this, &EarningsHubSpecialOfferHandler::OpenPopup});
  RequestPopup();
}

// Whoever is in the hub sees the countdown end, or has come for the reward. Elsewhere the popup takes its turn, once.
void EarningsHubSpecialOfferHandler::RequestPopup() {
  if (!ShouldShowClaimPopup()) return;
  // May be null here, as the timer can end before there is a display.
  const auto* display = EarningHubManager::ActiveDisplay();
  if (display && display->IsDisplaying()) return OpenPopup();
  // The exchange gives back the old value: the first request finds false and asks for a turn, and
  // further ones end here until TakeTurn has run.
  if (std::exchange(isPopupRequested, true)) return;
  Game::UI::DialogTurns::Ask({this, &EarningsHubSpecialOfferHandler::TakeTurn}, Game::UI::Weight::Guide);
}

void EarningsHubSpecialOfferHandler::TakeTurn() {
  // Cleared before the popup is tried, so that a later request can ask for a turn again even if
  // nothing opens now.
  isPopupRequested = false;
  OpenPopup();
}

// While sats are off, the reward waits. The hub can't be shown then, and asks again when it can.
void EarningsHubSpecialOfferHandler::OpenPopup() {
  // Checked again here, since a turn may come long after it was asked for, and the reward may be
  // claimed or sats switched off by then. An open popup isn't displayed or reported a second time.
  if (!ShouldShowClaimPopup() || !Game::Vuz::VuzManager::CanEarnSats() || claimPopup->IsDisplaying()) return;
  claimPopup->Display();
  Analytics::AnalyticsManager::SendAnalyticEvent("ui_navigate", {{"screen", "earnhub_special_offer_claim"}});
}

void EarningsHubSpecialOfferHandler::OnOfferButtonPressed() {
  const std::string& offerId = SpecialOfferData()->OfferId();
  // An offer that was already claimed doesn't become the current one again.
  if (!HasClaimedOffer(offerId)) saveCurrentOfferId->SetValue(offerId);
}

void EarningsHubSpecialOfferHandler::Describe(engine::TypeOf<EarningsHubSpecialOfferHandler>& type) {
  type.Base<engine::Component>().Field("claimPopup", &EarningsHubSpecialOfferHandler::claimPopup);
}
static const engine::Registered<EarningsHubSpecialOfferHandler> registered;

}  // namespace Zorv::EarningHub::SpecialOffer

/*
 * Runs a reusable row for one offer, from opening its target through the wait to collecting the
 * reward. DisplayOffer copies the offer, asks the data accessor for its state and fills the
 * matching look; a press asks for the state again and either opens the target or claims. Answers
 * about icons and claims come back with a uid, which is compared with the offer now on display.
 * isClaiming holds off further presses until the claim fails, the celebration ends or the row is
 * disabled. ResetDisplay prepares the row for its next offer.
 */
#include "game/earnhub/offers/earn_hub_offer_display.h"

#include "engine/platform/reachability.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "engine/ui/raw_image.h"
#include "game/earnhub/earn_hub_audio_manager.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/offers/earn_hub_remote_texture_handler.h"
#include "game/earnhub/offers/earn_hub_v3_data_accessor.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/earnhub/offers/earn_hub_v3_timer_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/time/set_timer.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/localisation/labels/timer_display_localized.h"
#include "loc_ids/zorv_earn_hub.h"

namespace Zorv::EarningHub::UI {

using Localization::LocalizationManager;
using NativeDialog::Dialog;
using V3::EarnHubOfferState;
using V3::EarnHubV3DataAccessor;
using V3::EarnHubV3Manager;
using V3::EarnHubV3TimerManager;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

// The sats fly off and are there before the row goes.
constexpr float kSecondsBeforeRowFades = 1;

void ShowCopy(Localization::BaseLocalizationHandler& label, const std::string& copy) {
  // Labels are reused, so words that were set by hand for an earlier offer have to go first. An id
  // is then assigned as an id, and anything else as plain words.
  label.RemoveManuallySetText();
  LocalizationManager::HasText(copy) ? label.AssignText(copy) : label.AssignTextManually(copy);
}

void EarnHubOfferDisplay::WhenCreated() {
  // The three buttons share one handler, which goes by the offer's state and not by which button
  // was pressed.
  for (const Look* look : {&available, &waiting, &claimable}) {
    look->button->OnClick() += {this, &EarnHubOfferDisplay::OnOfferButtonPressed};
  }
}

// A claim that is still on its way pays without the row.
void EarnHubOfferDisplay::WhenDisabled() {
  // The timer and the manager live outside the row, so without these calls they would keep calling
  // a row that is switched off.
  LeaveTimer();
  EndClaim();
}

void EarnHubOfferDisplay::DisplayOffer(const V3::EarnHubOfferData& offer, bool animate) {
  const EarnHubOfferState progress = EarnHubV3DataAccessor::GetOfferState(offer.uid);
  // Without a known state the row is left as it was, with its former offer and timer.
  if (progress == EarnHubOfferState::Unassigned) return;
  SetAnimateState(animate);
  offerDisplayed = offer;
  // Celebrate sets this to 0, so a row that is used again has to be made visible.
  stdElements->SetOpacity(1);
  // Lets go of the former offer's timer before the state is looked at, because only a waiting
  // offer takes a new one below.
  LeaveTimer();
  // Relies on the order of the enum: Claimable and Archived both come after Waiting, so both get
  // the claimable look and the dot.
  const bool isReady = progress > EarnHubOfferState::Waiting;
  ShowLook(progress == EarnHubOfferState::Available ? &available : isReady ? &claimable : &waiting);
  notificationContainer->SetActive(isReady);
  RefreshContent(progress);
  RefreshIcon();
  if (progress == EarnHubOfferState::Waiting) RefreshTimerDisplay();
}

void EarnHubOfferDisplay::ResetDisplay() {
  offerDisplayed.reset();
  // The picture gives way to the fallback, so the next offer doesn't start out with the icon of
  // the last one.
  offerGraphicContainer->SetActive(false);
  fallbackAmount->SetText("");
  fallbackGraphic->SetActive(true);
  notificationContainer->SetActive(false);
  claimVisual->SetActive(false);
  // Claim disables the button and a successful claim doesn't enable it again, so a collected row
  // gets it back here.
  claimable.button->SetInteractable(true);
  Owner().SetActive(false);
}

void EarnHubOfferDisplay::ShowLook(const Look* shown) {
  // Looks are compared by address, so shown has to point at a member of this row and not at a
  // copy. Null matches none and hides all three.
  for (const Look* look : {&available, &waiting, &claimable}) look->container->SetActive(look == shown);
}

void EarnHubOfferDisplay::RefreshContent(EarnHubOfferState progress) {
  // offerDisplayed has to be set before this is called. Title and body are shared by the three
  // looks, so each branch writes them, while every look has a reward label of its own.
  const V3::EarnHubOfferData& offer = *offerDisplayed;
  const std::string amount = std::to_string(offer.rewardAmount);
  if (progress == EarnHubOfferState::Waiting) {
    ShowCopy(*titleLabel, offer.TimerTitleCopy());
    ShowCopy(*bodyLabel, offer.TimerBodyCopy());
    waiting.reward->SetText(amount);
  } else if (progress > EarnHubOfferState::Waiting) {
    ShowCopy(*titleLabel, offer.ClaimTitleCopy());
    ShowCopy(*bodyLabel, offer.ClaimBodyCopy());
    offerClaimCostLabel->AssignTextWithParametersOnly({offer.rewardAmount});
    claimable.reward->SetText(amount);
  } else {
    ShowCopy(*titleLabel, offer.titleCopy);
    ShowCopy(*bodyLabel, offer.bodyCopy);
    ShowCopy(*costLabel, offer.CostCopy());
    available.reward->SetText(amount);
  }
}

void EarnHubOfferDisplay::RefreshTimerDisplay() {
  offerTimer = EarnHubV3TimerManager::TryGetTimer(offerDisplayed->uid);
  if (!offerTimer) {
    return kLog.Warning("Cannot get timer instance for " + offerDisplayed->uid);
  }
  // Shows the time at once, so that the label doesn't keep an older value until the timer's next
  // update.
  OnTimerTicked(offerTimer->SecondsRemaining());
  offerTimer->SecondsRemainingUpdatedAction().Resubscribe({this, &EarnHubOfferDisplay::OnTimerTicked});
}

void EarnHubOfferDisplay::OnTimerTicked(int seconds) { timerLabel->UpdateDisplay(seconds); }

void EarnHubOfferDisplay::LeaveTimer() {
  // Unsubscribing needs the reference, so it comes before the reference is cleared. Without a
  // timer nothing happens, which lets DisplayOffer and WhenDisabled call this at any time.
  if (offerTimer) offerTimer->SecondsRemainingUpdatedAction() -= {this, &EarnHubOfferDisplay::OnTimerTicked};
  offerTimer = {};
}

void EarnHubOfferDisplay::RefreshIcon() {
  // The uid is captured by value, because the row may show another offer, or none, by the time the
  // picture arrives.
  V3::EarnHubRemoteTextureHandler::GetTextureForOffer(
      offerDisplayed->uid, {this, [this, uid = offerDisplayed->uid](const V3::EarnHubTextureDownloadResult& result) {
                              OnIcon(uid, result);
                            }});
}

void EarnHubOfferDisplay::OnIcon(const std::string& uid, const V3::EarnHubTextureDownloadResult& result) {
  // Drops a late picture: if the row has moved from offer A to offer B, the answer for A must not
  // replace B's icon.
  if (!offerDisplayed || offerDisplayed->uid != uid) return;
  offerGraphic->SetTexture(result.Data);
  // Exactly one of the icon and the fallback is switched on, depending on the download.
  offerGraphicContainer->SetActive(result.WasSuccessful());
  fallbackGraphic->SetActive(!result.WasSuccessful());
  fallbackAmount->SetText(std::to_string(offerDisplayed->rewardAmount));
}

void EarnHubOfferDisplay::OnOfferButtonPressed() {
  // Ignoring presses during a claim keeps one row from sending a second claim for the same reward.
  if (!offerDisplayed || isClaiming || IsLeaving()) return;
  // The state is read anew, since the wait may have ended after the row was drawn. A press on the
  // waiting look then collects.
  const EarnHubOfferState progress = EarnHubV3DataAccessor::GetOfferState(offerDisplayed->uid);
  kLog.Info("Offer pressed: " + engine::EnumName(progress));
  // Checked before either path, so without a connection no target is opened, no wait begins and no
  // claim is sent.
  if (!engine::Platform::Get<engine::Reachability>().IsConnected()) {
    return Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog();
  }
  if (progress == EarnHubOfferState::Unassigned) return;
  EarnHubAudioManager::PlayButtonClick();
  // Available opens the target and starts the wait, Waiting opens it again without a restart, and
  // the later states collect.
  progress > EarnHubOfferState::Waiting ? Claim() : OpenTarget(/*startTimer=*/progress == EarnHubOfferState::Available);
}

void EarnHubOfferDisplay::OpenTarget(bool startTimer) {
  // Has to come before the manager is called, so that an offer without an address doesn't start
  // its wait.
  if (!offerDisplayed->TargetUrlValid()) {
    return Dialog::OpenDialog(LocalizationManager::GetText(LocIdsZorvEarnHub::VivuvovazeModuleEarnhubV3Error800Title),
                              LocalizationManager::GetText(LocIdsZorvEarnHub::VivuvovazeModuleEarnhubV3Error800Body));
  }
  EarnHubV3Manager::OpenOfferTarget(*offerDisplayed, startTimer);
  // Draws the row again now that the wait was asked for. The copy keeps the argument apart from
  // offerDisplayed, which DisplayOffer assigns to.
  if (startTimer) DisplayOffer(V3::EarnHubOfferData(*offerDisplayed), /*animate=*/true);
}

void EarnHubOfferDisplay::Claim() {
  // The flag, the button and both subscriptions are in place before ClaimOffer, so an answer that
  // comes within that call isn't missed.
  isClaiming = true;
  claimable.button->SetInteractable(false);
  EarnHubV3Manager::OfferClaimed().Resubscribe({this, &EarnHubOfferDisplay::OnOfferClaimed});
  EarnHubV3Manager::OfferClaimedFailed().Resubscribe({this, &EarnHubOfferDisplay::OnOfferClaimedFailed});
  EarnHubV3Manager::ClaimOffer(*offerDisplayed, offerClaimVisualStartPos->Position());
}

void EarnHubOfferDisplay::EndClaim() {
  isClaiming = false;
  EarnHubV3Manager::OfferClaimed() -= {this, &EarnHubOfferDisplay::OnOfferClaimed};
  EarnHubV3Manager::OfferClaimedFailed() -= {this, &EarnHubOfferDisplay::OnOfferClaimedFailed};
}

void EarnHubOfferDisplay::OnOfferClaimed(const std::string& uid) {
  // The event tells of any offer by uid, so a row has to pass over claims that aren't its own.
  if (!offerDisplayed || offerDisplayed->uid != uid) return;
  onCollected.Raise();
  StartRoutine(Celebrate());
  EarnHubAudioManager::PlayCollectReward();
}

void EarnHubOfferDisplay::OnOfferClaimedFailed(const std::string& uid) {
  if (!offerDisplayed || offerDisplayed->uid != uid) return;
  // Clears isClaiming along with the subscriptions; without that, the enabled button would still
  // be ignored and the player couldn't try again.
  EndClaim();
  claimable.button->SetInteractable(true);
}

// isClaiming stays true through both waits, so presses do nothing until the celebration is over.
engine::Routine EarnHubOfferDisplay::Celebrate() {
  notificationContainer->SetActive(false);
  claimVisual->SetActive(true);
  co_await engine::Seconds{kSecondsBeforeRowFades};
  stdElements->SetOpacity(0);
  ShowLook(nullptr);
  // claimVisualSeconds counts from the start of the celebration: the default of 1.6 leaves 0.6
  // seconds here. It must not be less than 1, or this wait would be negative.
  co_await engine::Seconds{claimVisualSeconds - kSecondsBeforeRowFades};
  // Its place stays empty until the list is filled anew in a moment: the panel would jump.
  EndClaim();
  // Marks the row as free. OnIcon and the press handler both stop at an empty offer.
  offerDisplayed.reset();
}

void EarnHubOfferDisplay::Look::Describe(engine::TypeOf<Look>& type) {
  type.Field("container", &Look::container).Field("button", &Look::button).Field("reward", &Look::reward);
}

void EarnHubOfferDisplay::Describe(engine::TypeOf<EarnHubOfferDisplay>& type) {
  using Self = EarnHubOfferDisplay;
  type.Base<EarnHubDisplayRow>()
      .Field("stdElements", &Self::stdElements)
      .Field("available", &Self::available)
      .Field("waiting", &Self::waiting)
      .Field("claimable", &Self::claimable)
      .Field("offerGraphicContainer", &Self::offerGraphicContainer)
      .Field("offerGraphic", &Self::offerGraphic)
      .Field("fallbackGraphic", &Self::fallbackGraphic)
      .Field("fallbackAmount", &Self::fallbackAmount)
      .Field("titleLabel", &Self::titleLabel)
      .Field("bodyLabel", &Self::bodyLabel)
      .Field("costLabel", &Self::costLabel)
      .Field("offerClaimCostLabel", &Self::offerClaimCostLabel)
      .Field("timerLabel", &Self::timerLabel)
      .Field("offerClaimVisualStartPos", &Self::offerClaimVisualStartPos)
      .Field("notificationContainer", &Self::notificationContainer)
      .Field("claimVisual", &Self::claimVisual)
      .Field("claimVisualSeconds", &Self::claimVisualSeconds)
      .Field("onCollected", &Self::onCollected);
}
static const engine::Registered<EarnHubOfferDisplay> registered;

}  // namespace Zorv::EarningHub::UI

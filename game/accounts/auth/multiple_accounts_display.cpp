/*
 * Puts two accounts side by side on cards, asks the player to confirm the one tapped, and reports
 * the answer through one of three events. OnRetrievedMultipleAccountsInfo fills the cards, keeps
 * what the question will need and sets isChoosing; a tap then goes through AskToConfirm to the
 * second screen. Confirming and cancelling both take isChoosing away before they raise anything,
 * so one showing gives at most one answer. After a confirmation the cards stay open until HideAll
 * is called.
 */
#include "game/accounts/auth/multiple_accounts_display.h"

#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/accounts/auth/auth_component.h"
#include "game/accounts/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/dialog.h"
#include "game/localisation/localization_manager.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "loc_ids/accounts.h"

namespace Zorv::Authentication {
namespace {

using Localization::LocalizationManager;
using UI::UiScreenManager;

constexpr Debugging::CategoryLog<Debugging::AuthenticationLogs> kLog;

// A screen that is already in the wanted state is left alone, so HideAll may run whether or not
// the question was ever opened.
void Show(UI::UiScreen& screen, bool display) {
  if (display == screen.IsDisplaying()) return;
  display ? screen.DisplayEventFriendly() : screen.HideEventFriendly();
}

}  // namespace

void UiElementAccountSelect::SetInfo(AuthComponent& authComponent, const ReadableAccountInfo& info) {
  // Inactive labels count too: the loop below switches off those it doesn't need, and a later call
  // must find them again.
  const auto textAccountInfos = textAccountInfosParent->AllBelow<engine::Label>(engine::Include::Inactive);
  if (textAccountInfos.size() < info.size()) {
    // The surplus is merely logged. With three entries and two labels the first two entries are
    // shown and the third is dropped.
    kLog.Error("Multiple account display error. There are more account info entries than text objects to display them");
  }
  textPlatformTitle->SetText(authComponent.IsPrimaryAuth()
                                 ? LocalizationManager::GetText(LocIdsAccounts::AccountThisDevice)
                                 : authComponent.Meta().DisplayName);
  auto entry = info.begin();
  for (engine::Label* label : textAccountInfos) {
    // Labels and entries advance together. With one entry and three labels, the first label shows
    // it and the other two are switched off, since the iterator stays at the end.
    label->Owner().SetActive(entry != info.end());
    if (entry == info.end()) continue;
    label->SetText(entry->first + " : " + entry->second);
    ++entry;
  }
  // Without a sprite an image is a plain square.
  imagePlatform->SetSprite(authComponent.Meta().Sprite);
  imagePlatform->Owner().SetActive(authComponent.Meta().Sprite != nullptr);
}

void UiElementAccountSelect::Describe(engine::TypeOf<UiElementAccountSelect>& type) {
  using Self = UiElementAccountSelect;
  type.Base<engine::Component>()
      .Field("textPlatformTitle", &Self::textPlatformTitle)
      .Field("imagePlatform", &Self::imagePlatform)
      .Field("textAccountInfosParent", &Self::textAccountInfosParent)
      .Operation("OnSelectButtonPressed", &Self::OnSelectButtonPressed);
}
static const engine::Registered<UiElementAccountSelect> card;

void MultipleAccountsDisplay::WhenCreated() {
  using Self = MultipleAccountsDisplay;
  primaryElementAccountSelect->onButtonPressed += {this, &Self::OnPrimaryAccountSelected};
  recoverableElementAccountSelect->onButtonPressed += {this, &Self::OnRecoverableAccountSelected};
  // Hiding the cards, by whatever means, arrives at the cancel handler, which ignores it once
  // isChoosing is gone.
  objectAccountsSelect->beginHideAction += {this, &Self::OnCancelAccountSelectPressed};
  UiScreenManager::ScreenDisplayAction() += {this, &Self::KeepTheBackKey};
  // No scene brought them along, and whatever waits for a clear view must wait for them too.
  UiScreenManager::ScreenMadeAction().Raise(*objectAccountsSelect);
  UiScreenManager::ScreenMadeAction().Raise(*objectConfirmChooseAccount);
}

// Both components must be set, and the recoverable account must have a save: value() throws
// without one. An account that never saved has to be settled without these cards.
void MultipleAccountsDisplay::OnRetrievedMultipleAccountsInfo(const AuthMultipleAccountsInfoDetailed& info) {
  UpdateAccountDisplay(*info.PrimaryAuthComponent, info.PrimaryCloudSaveState, *primaryElementAccountSelect);
  UpdateAccountDisplay(*info.RecoverableAuthComponent, info.RecoverableCloudSaveState.value(),
                       *recoverableElementAccountSelect);
  primaryPlayTime = PlayTimeText(info.PrimaryCloudSaveState.playTime);
  recoverablePlayTime = PlayTimeText(info.RecoverableCloudSaveState->playTime);
  // Those of an account that nobody can reach any more come along, whichever mine is kept.
  leavesSats = false;
  // Listeners can turn the flag to true through the reference. Nobody is asked when the account is
  // left without an identity, and the flag stays false.
  if (info.PrimaryAccountStaysInUse) MultipleAccountsController::HoldsSats().Raise(leavesSats);
  isChoosing = true;
  DisplayAccounts(true);
}

// Minutes are rounded down: 3723 seconds are 62 minutes, which gives "1h" and "02". Zero, negative
// numbers and NaN all fail the comparison and give "00" without hours, while 59 seconds give
// "0h00".
std::string MultipleAccountsDisplay::PlayTimeText(double seconds) {
  // The limit comes before the cast, because converting a double beyond the range of the integer
  // is undefined. Infinity is cut to it as well.
  constexpr double kMostSeconds = 1e12;  // A record may say anything.
  const auto minutes = static_cast<std::int64_t>(seconds > 0 ? std::min(seconds, kMostSeconds) / 60 : 0);
  return (seconds > 0 ? std::to_string(minutes / 60) + "h" : "") + engine::FormatInvariant("{0:D2}", minutes % 60);
}

void MultipleAccountsDisplay::UpdateAccountDisplay(AuthComponent& authComponent, const CloudSave::CloudSaveState& state,
                                                   UiElementAccountSelect& card) {
  ReadableAccountInfo info;
  info[LocalizationManager::GetText(LocIdsAccounts::AccountTimePlayed)] = PlayTimeText(state.playTime);
  card.SetInfo(authComponent, info);
}

void MultipleAccountsDisplay::AskToConfirm(bool primary) {
  hasChosenPrimary = primary;
  // Both texts get the two times in the same order, the device's first, whichever card was tapped.
  std::string text = LocalizationManager::GetText(
      primary ? LocIdsAccounts::AccountConfirmDevice : LocIdsAccounts::AccountConfirmRecovery,
      {primaryPlayTime, recoverablePlayTime});
  if (leavesSats) text += "\n" + LocalizationManager::GetText(LocIdsAccounts::AccountConfirmSats);
  textConfirmation->SetText(text);
  DisplayAccountSelectConfirmation(true);
}

void MultipleAccountsDisplay::OnConfirmAccountSelectPressed() {
  // A second press, or one that comes after a cancel, ends here.
  if (!std::exchange(isChoosing, false)) return;
  DisplayAccountSelectConfirmation(false);
  (hasChosenPrimary ? ChosePrimaryAccountAction : ChoseRecoveryAccountAction).Raise();
}

void MultipleAccountsDisplay::OnCancelAccountSelectPressed() {
  // The flag goes first: HideAll hides the cards, which can lead back here, and that second pass
  // must not raise the event again.
  if (!std::exchange(isChoosing, false)) return;
  CancelSelectAccountAction.Raise();
  HideAll();
}

void MultipleAccountsDisplay::HideAll() {
  // Cleared before the cards close, or closing them would count as a cancel by the player.
  isChoosing = false;
  DisplayAccountSelectConfirmation(false);
  DisplayAccounts(false);
}

void MultipleAccountsDisplay::OnError() { NativeDialog::Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog(); }

void MultipleAccountsDisplay::DisplayAccounts(bool display) { Show(*objectAccountsSelect, display); }
void MultipleAccountsDisplay::DisplayAccountSelectConfirmation(bool display) {
  Show(*objectConfirmChooseAccount, display);
}

// The back key goes to the screen that opened last, even if that lies hidden below these.
void MultipleAccountsDisplay::KeepTheBackKey() {
  if (!isChoosing || UiScreenManager::ActiveUiScreens().back()->Owner().IsBelow(Owner())) return;
  // The question is registered after the cards, so that with both open the back key takes back the
  // question first.
  for (const auto& screen : {objectAccountsSelect, objectConfirmChooseAccount}) {
    if (screen->IsDisplaying()) UiScreenManager::RegisterOpenUIScreen(*screen);
  }
}

void MultipleAccountsDisplay::Describe(engine::TypeOf<MultipleAccountsDisplay>& type) {
  using Self = MultipleAccountsDisplay;
  type.Base<UiCanvas>()
      .Field("objectAccountsSelect", &Self::objectAccountsSelect)
      .Field("objectConfirmChooseAccount", &Self::objectConfirmChooseAccount)
      .Field("primaryElementAccountSelect", &Self::primaryElementAccountSelect)
      .Field("recoverableElementAccountSelect", &Self::recoverableElementAccountSelect)
      .Field("textConfirmation", &Self::textConfirmation)
      .Operation("OnConfirmAccountSelectPressed", &Self::OnConfirmAccountSelectPressed)
      .Operation("OnCancelAccountSelectPressed", &Self::OnCancelAccountSelectPressed);
}
static const engine::Registered<MultipleAccountsDisplay> display;

}  // namespace Zorv::Authentication

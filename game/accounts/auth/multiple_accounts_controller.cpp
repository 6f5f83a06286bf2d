#include "game/accounts/auth/multiple_accounts_controller.h"

#include "engine/loop/hooks.h"
#include "engine/time/time_span.h"
#include "game/accounts/auth/auth_component.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/auth/multiple_accounts_display.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/accounts/cloudsave/play_fab_helper.h"
#include "game/accounts/log_categories.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Authentication {
namespace {

using CloudSave::CloudSaveManager;
using CloudSave::CloudSaveState;
using engine::Action;
using Controller = AuthenticationController;
using Progress = CloudSaveManager::Progress;
using Self = MultipleAccountsController;
namespace PlayFabHelper = CloudSave::PlayFabHelper;

constexpr Debugging::CategoryLog<Debugging::AuthenticationLogs> kLog;
constexpr Debugging::CategoryLog<Debugging::CloudSaveLogs> kSaveLog;

constexpr float kSecondsBetweenLogins = 3;

struct State {
  AuthMultipleAccountsInfo currentAuthMultipleAccountsInfo;
  AuthMultipleAccountsInfoDetailed currentAuthMultipleAccountsInfoDetailed;
  std::string recoveryPlayerId;
  bool waitsForSync = false;
};
constinit engine::Static<State> state;

MultipleAccountsDisplay& Display() { return UI::UiController::GetUiCanvas<MultipleAccountsDisplay>(); }
void DisplayLoading(bool display) { UI::LoadingScreenController::Display(display, typeid(Self)); }
void End() { Self::ResolutionEndedAction().RaiseGuarded(); }

// Tries until it succeeds. Only the first try keeps the player waiting: the line may be down for long.
void LogDeviceBackIn(const Action<>& onLoggedIn, const Action<>& onFirstFailure = {}) {
  Controller::AuthenticatePrimary(
      [onLoggedIn] {
        Controller::EnableLoadingUi(true);
        onLoggedIn();
      },
      [=] {
        Controller::EnableLoadingUi(false);
        onFirstFailure();
        Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsBetweenLogins,
                                                               [onLoggedIn] { LogDeviceBackIn(onLoggedIn); });
      });
}

void TellOfFailure() {
  DisplayLoading(false);
  Display().HideAll();
  MultipleAccountsDisplay::OnError();
}

// What support put back would come again, and undo what was played of it since. Now it is this phone's own.
void OnRecoverableLoaded() {
  const CloudSaveState& record = *state->currentAuthMultipleAccountsInfoDetailed.RecoverableCloudSaveState;
  if (record.overwriteLocal) CloudSaveManager::RememberChoice(state->recoveryPlayerId, record, Progress::Local);
  End();
}

void OnLinked(bool useRecoverable) {
  DisplayLoading(false);
  Display().HideAll();
  // A download follows the end, for the record is as old as the cards, and another phone may have gone on.
  const auto& record = state->currentAuthMultipleAccountsInfoDetailed.RecoverableCloudSaveState;
  if (useRecoverable) return CloudSaveManager::LoadIntoGame(record.value(), &OnRecoverableLoaded);
  CloudSaveManager::UploadSaveState(/*forceUpload=*/true);  // It waits for the download.
  End();
}

// The backend may have moved the device though its answer was lost: the next login tells.
void OnLinkFailed(bool useRecoverable) {
  const auto wasTold = std::make_shared<bool>(false);
  const auto tellOnce = [wasTold] {
    if (!std::exchange(*wasTold, true)) TellOfFailure();
  };
  const auto onLoggedIn = [=] {
    if (Controller::PlayerId() == state->recoveryPlayerId) return OnLinked(useRecoverable);
    CloudSaveManager::ForgetChoice();
    tellOnce();
    End();
  };
  LogDeviceBackIn(onLoggedIn, tellOnce);
}

void ResolveAccounts(bool useRecoverable) {
  kLog.Info(std::string("Resolve accounts begin. Using '") + (useRecoverable ? "Recovery" : "Primary") +
            " account' as the new player account. This means the data in '" +
            (useRecoverable ? "Primary" : "Recovery") + "' will be overwritten");
  DisplayLoading(true);
  const AuthMultipleAccountsInfoDetailed& accounts = state->currentAuthMultipleAccountsInfoDetailed;
  if (const auto& record = accounts.RecoverableCloudSaveState) {
    CloudSaveManager::RememberChoice(state->recoveryPlayerId, *record,
                                     useRecoverable ? Progress::Cloud : Progress::Local,
                                     /*leavesAccountInUse=*/useRecoverable && accounts.PrimaryAccountStaysInUse);
  } else {
    CloudSaveManager::ForgetChoice();  // One that a kill cut short was about a save that is gone.
  }
  Controller::LinkAccount(
      *accounts.PrimaryAuthComponent, /*forceLink=*/true, [=] { OnLinked(useRecoverable); },
      [=] { OnLinkFailed(useRecoverable); });
}

void OnChosePrimaryAccount() { ResolveAccounts(false); }
void OnChoseRecoveryAccount() { ResolveAccounts(true); }
void OnCancelButtonPressed() { LogDeviceBackIn(&End); }

void OfferChoice() {
  MultipleAccountsDisplay& display = Display();
  display.ChosePrimaryAccountAction.Resubscribe(&OnChosePrimaryAccount);
  display.ChoseRecoveryAccountAction.Resubscribe(&OnChoseRecoveryAccount);
  display.CancelSelectAccountAction.Resubscribe(&OnCancelButtonPressed);
  display.OnRetrievedMultipleAccountsInfo(state->currentAuthMultipleAccountsInfoDetailed);
  DisplayLoading(false);
}

void OnReadFailed() {
  kLog.Error("Failed to get recoverable account player info. Cannot resolve accounts with the info");
  TellOfFailure();
  LogDeviceBackIn(&End);
}

// The account's record is as old as the login, and it is the local game that the player would keep or lose.
CloudSaveState PrimaryState() {
  const double played = CloudSaveManager::LocalTimePlayed();
  const auto stored =
      PlayFabHelper::TryGetCloudStateFromPlayFabUserData(Controller::PrimaryAccountPlayerCombinedInfo()->UserData);
  if (stored && stored->playTime >= played) return *stored;
  return CloudSaveManager::ConvertLocalSaveToCloudSave(engine::TimeSpan::FromSeconds(played), false);
}

bool IsFitToLoad(CloudSaveState& record) {
  record.RemoveCloudExcludedSaveValues();
  return record.saveState && !record.saveState->saveStateEntries.empty() &&
         CloudSaveManager::VerifyCloudSaveState(record);
}

void OnRecoveryAccountRead(const Controller::CombinedInfo& recovery) {
  kLog.Info("Successfully got recoverable account info");
  std::optional<CloudSaveState> record;
  if (PlayFabHelper::HoldsCloudState(recovery.UserData)) {
    // A save that can't be read is still somebody's progress, and mustn't be taken for none.
    record = PlayFabHelper::TryGetCloudStateFromPlayFabUserData(recovery.UserData);
    if (!record || !IsFitToLoad(*record)) return OnReadFailed();
  }
  const auto [primary, recoverable] = state->currentAuthMultipleAccountsInfo;
  const auto& device = Controller::PrimaryAccountPlayerCombinedInfo()->AccountInfo;
  auto& accounts = state->currentAuthMultipleAccountsInfoDetailed = {primary, PrimaryState(), recoverable, record,
                                                                     recoverable->IsPlatformAuthenticated(device)};
  state->recoveryPlayerId = recovery.AccountInfo.PlayFabId;
  kSaveLog.Info("Primary account CloudSaveState: \n" + accounts.PrimaryCloudSaveState.ToString());
  kSaveLog.Info(record ? "Recovery account CloudSaveState: \n" + record->ToString()
                       : "Recovery account CloudSaveState is EMPTY");
  record ? OfferChoice() : ResolveAccounts(false);
}

void TryGetAccountsData() {
  DisplayLoading(true);
  kLog.Info("Will now try to get the player account info for the recoverable account");
  Controller::GetPlayerAccountInfo(state->currentAuthMultipleAccountsInfo.RecoverableAuthComponent,
                                   Controller::InfoRequestParameters{.GetUserAccountInfo = true, .GetUserData = true},
                                   &OnRecoveryAccountRead, &OnReadFailed);
}

// The device's own cloud save comes first: on a wiped phone that is the progress of "This Device".
void OnMultipleAccountsDetected(const AuthMultipleAccountsInfo& info) {
  kLog.Info("Detected multiple player accounts. Now will run resolve process");
  state->currentAuthMultipleAccountsInfo = info;
  if (std::exchange(state->waitsForSync, true)) return;
  CloudSaveManager::EnsureSynced([] {
    state->waitsForSync = false;
    Self::ResolutionStartedAction().RaiseGuarded();
    TryGetAccountsData();
  });
}

const engine::StartupHook hook(&Self::Initialize);

}  // namespace

const AuthMultipleAccountsInfoDetailed& MultipleAccountsController::CurrentAuthMultipleAccountsInfoDetailed() {
  return state->currentAuthMultipleAccountsInfoDetailed;
}

void MultipleAccountsController::Initialize() {
  Controller::MultipleAccountsDetectedAction() += &OnMultipleAccountsDetected;
}

}  // namespace Zorv::Authentication

/*
 * Starts the hub once its condition allows it, keeps its state for the run, and opens and closes
 * its screen or web page. A startup hook leads to Initialize, which copies the hub's object from a
 * template, collects the steps found in it and runs them. Each step reports back, and the last
 * report marks the hub ready and raises the event that others wait for. All of this is static and
 * works on one shared state. Opening chooses between the web page and the hub's own screen, which
 * has more checks to pass.
 */
#include "game/earnhub/earning_hub_manager.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/loop/hooks.h"
#include "engine/scene/scene_file.h"
#include "game/analytics/analytics_manager.h"
#include "game/earnhub/analytics/earn_hub_events.h"
#include "game/earnhub/button/notification_check.h"
#include "game/earnhub/display/earn_hub_display.h"
#include "game/earnhub/display/earnings_hub_display_handler.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/identity/user_id_handler.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/earnhub/offers/receipt_info_cache.h"
#include "game/earnhub/platforms/earning_hub_platform_manager.h"
#include "game/earnhub/webview/earning_hub_webview_handler.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/dialog.h"
#include "game/localisation/localization_manager.h"
#include "game/save/saved.h"

namespace Zorv::EarningHub {
namespace {

using Analytics::AnalyticsManager;
using Conditions::ConditionManager;
using Localization::LocalizationManager;
using NativeDialog::Dialog;
using V3::ReceiptInfoCache;

constexpr std::string_view kTemplate = "++Earning Hub";
constexpr std::string_view kObjectName = "[DND] ++Earnings Hub";
// The places of two groups among the children of the hub's object.
constexpr std::size_t kExtras = 2;
// Both places depend on the order of the children in the template: moving a child there would hand
// out the wrong group without changing this code.
constexpr std::size_t kTimers = 3;

Save::StaticSaved<EarningHubManager, Save::SaveValueBool> savedHasOpenedInGameEarnhub("HasOpenedInGameEarnhub");

struct State {
  std::shared_ptr<EarningHubSettings> cachedSettings;
  // Set by the last step's report and not cleared here. From then on Initialize and further
  // reports do nothing.
  bool isInitialized = false;
  // Keeps a repeated Initialize from subscribing again while the condition is still off.
  bool isConditionSubscribed = false;

  engine::Ref<engine::Object> sceneInstance;
  engine::Ref<UI::EarningsHubDisplayHandler> hubDisplay;
  engine::Ref<engine::Object> extrasParent;
  engine::Ref<engine::Object> timersParent;
  std::vector<engine::Ref<Notifications::NotificationCheck>> notificationChecks;

  // The steps that the start waits for. Once it holds any, Initialize takes the start as begun and
  // won't build the list again.
  std::vector<IEarnHubInitializer*> initializeSteps;
  // Holds a step at most once, so its size alone tells how many of the awaited steps are over.
  std::vector<IEarnHubInitializer*> completedSteps;
};
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog(typeid(EarningHubManager));

// Asked anew each time, so a change in the remote settings can alter how the hub opens after its
// steps were chosen.
bool ListsOffers() { return EarningHubManager::Settings().V3Settings()->enabled; }

// Starting

void WaitForCondition() {
  if (state->isConditionSubscribed) return;
  const std::string& condition = EarnHubConditionIds::EarnHubCanInitialize();
  // The callback runs Initialize from the top, condition check included. Should the condition be
  // enabled again later, the checks on readiness and on existing steps stop a second start.
  ConditionManager::SubscribeToConditionEnableStateChange(condition, [](bool isEnabled) {
    if (isEnabled) EarningHubManager::Initialize();
  });
  kLog.Info("Earning hub waiting for condition to be enabled.");
  state->isConditionSubscribed = true;
}

// Copies the template into a lasting object and keeps references to the parts that others ask for.
// False means that the template wasn't found; the state is then untouched, so a later Initialize
// can try again.
bool CreateHubObject() {
  const auto original = engine::Resources::Load<engine::Template>(kTemplate);
  if (!original) return false;
  engine::Object& hub = original->Root().Copy();
  hub.SetName(std::string(kObjectName));
  hub.Persist();
  state->sceneInstance = hub;
  // Inactive objects are searched too, so a display that is switched off in the template is still
  // found.
  state->hubDisplay = hub.GetBelow<UI::EarningsHubDisplayHandler>(engine::Include::Inactive);
  state->extrasParent = hub.Children().at(kExtras);
  state->timersParent = hub.Children().at(kTimers);
  for (auto* check : hub.AllBelow<Notifications::NotificationCheck>()) state->notificationChecks.emplace_back(*check);
  return true;
}

// Finds a step in the hub's object, which must exist by now, and adds it to the awaited ones. A
// missing step throws out of Initialize before RunSteps, so no step has been started by then.
template <class Step>
void AddStep() {
  auto* step = state->sceneInstance->GetBelow<Step>(engine::Include::Inactive);
  if (!step) throw engine::Error("The hub's object has no " + engine::SimpleName(typeid(Step)) + ".");
  state->initializeSteps.push_back(step);
}

void OnCanShowStateChanged() { EarningHubManager::CanShowStateChangeAction().Raise(); }

// A step that reports again, as a platform does that was tried once more, stands for no other.
void OnStepCompleted(IEarnHubInitializer* step) {
  if (state->isInitialized || std::ranges::count(state->completedSteps, step) > 0) return;
  state->completedSteps.push_back(step);
  // With offers listed three steps are awaited: after the first and second report 1 < 3 and 2 < 3
  // end the call here, and the third goes on to mark the hub ready. Without offers the second
  // report does.
  if (state->completedSteps.size() < state->initializeSteps.size()) {
    kLog.Info("A init step was completed!");
    return;
  }
  // Set before the event is raised, so that listeners who ask IsInitialized already get true.
  state->isInitialized = true;
  EarningHubManager::Initialized().Raise();
  kLog.Info("Earning hub is now Initialized and ready for use!");
  ConditionManager::SubscribeToConditionEnableStateChange(EarnHubConditionIds::EarnHubCanShow(),
                                                          &OnCanShowStateChanged);
  // A condition that is already on may not change again, so without this call listeners could wait
  // in vain.
  if (EarningHubManager::CanShow()) OnCanShowStateChanged();
}

// Runs only after every step was added. If each were run as it was added, one that reports at once
// would find 1 of 1 done and declare the hub ready too early.
void RunSteps() {
  const std::vector<IEarnHubInitializer*> steps = state->initializeSteps;
  for (IEarnHubInitializer* step : steps) {
    // The callback carries its own step, which is how a repeated report is told from a new one.
    step->OnEarnHubInitialized([step] { OnStepCompleted(step); });
  }
}

const engine::StartupHook hook(&EarningHubManager::Initialize, engine::HookPhase::AfterFirstScene);

// Opening

bool LacksUserId() {
  // Without offers a user ID is always wanted; with offers only if the settings force the login.
  const bool isWanted = !ListsOffers() || EarningHubManager::Settings().V3Settings()->forceVuzLogin;
  // A missing ID counts only when getting it takes the user's action. Otherwise it doesn't hold up
  // the opening.
  return isWanted && !UserIdHandler::HasUserId() && UserIdHandler::RequiresUserActions();
}

// Why the hub's own screen can't open, told to the player.
bool RefuseToOpen() {
  // The two reasons exclude each other: with offers only the receipt cache counts, without them
  // only whether there are platforms or games.
  if (ListsOffers() && !ReceiptInfoCache::HasCache()) {
    kLog.Info("Cannot open hub as the cache for the offers has not been generated from the receipt system yet.");
    Dialog::OpenDialog(LocalizationManager::GetText("vivuvovaze_module_earnhub_v3_error_802_title"),
                       LocalizationManager::GetText("vivuvovaze_module_earnhub_v3_error_802_body"));
    return true;
  }
  if (!ListsOffers() && !EarningHubManager::HubCanShowAnything()) {
    kLog.Info("Cannot open hub as there are no platforms to display.");
    Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog();
    return true;
  }
  return false;
}

}  // namespace

const std::string& EarnHubConditionIds::EarnHubCanInitialize() {
  return EarningHubManager::Settings().InitConditionId();
}
const std::string& EarnHubConditionIds::EarnHubCanShow() { return EarningHubManager::Settings().CanShowConditionId(); }

// Loads the asset on first use and keeps it. If none is found, a default one takes its place for
// the run, so callers get a reference and need no null check. By its defaults the hub waits for no
// condition.
EarningHubSettings& EarningHubManager::Settings() {
  if (!state->cachedSettings) {
    state->cachedSettings = Lifecycle::ZorvResourcesHelper::LoadObject<EarningHubSettings>();
    if (!state->cachedSettings) state->cachedSettings = std::make_shared<EarningHubSettings>();
  }
  return *state->cachedSettings;
}

// Bears repeated calls: it returns when the hub is ready, waits while a required condition is off,
// and leaves existing steps alone. If the object can't be made no steps exist yet, so a later call
// can start over.
void EarningHubManager::Initialize() {
  if (state->isInitialized) return;
  if (RequiresConditionToInit() && !InitConditionIsEnabled()) return WaitForCondition();

  UserIdHandler::InitializeUserIdRetrieval();
  kLog.Info("Earning hub initializing!");
  // An object left from an earlier call is used again, so there is no second copy of the hub.
  if (!state->sceneInstance && !CreateHubObject()) {
    kLog.Error("The earning hub's object could not be made.");
    return;
  }
  if (!state->initializeSteps.empty()) {
    kLog.Warning("Already has steps defined, not repeating logic!");
    return;
  }

  // Decided once, when the steps are collected: offers that are switched on later add no step to
  // this run.
  if (ListsOffers()) {
    kLog.Info("Initializing V3 setup!");
    AddStep<V3::EarnHubV3Manager>();
  }
  kLog.Info("Waiting for SDK platforms to initialize.");
  AddStep<EarningHubPlatformManager>();
  AddStep<UI::EarningsHubDisplayHandler>();
  RunSteps();
  // Follows the starting of the steps, not their end: some may still have to report.
  EarningHubWebviewHandler::Initialize(Settings().WebviewSettings());
}

bool EarningHubManager::RequiresConditionToInit() { return Settings().OnlyInitOnCondition(); }
bool EarningHubManager::InitConditionIsEnabled() {
  return ConditionManager::IsConditionEnabled(EarnHubConditionIds::EarnHubCanInitialize());
}
bool EarningHubManager::IsInitialized() { return state->isInitialized; }
bool EarningHubManager::CanShow() {
  return ConditionManager::IsConditionEnabled(EarnHubConditionIds::EarnHubCanShow());
}

// The web page, where enabled, opens without the checks for the hub's own screen. That screen
// needs a user ID if one is wanted, a display, something to show, and to be fully closed. Without
// the ID the result is false even if the link logic was started, so the caller has to try again
// afterwards.
bool EarningHubManager::TryOpenEarningHub(bool showIdLinkIfNoUserId) {
  if (EarningHubWebviewHandler::WebviewEnabled()) {
    OpenWebview();
  } else {
    if (LacksUserId()) {
      if (showIdLinkIfNoUserId) UserIdHandler::RunUserLinkLogic();
      return false;
    }
    // The order counts: the display is null until the hub's object is made, and RefuseToOpen may
    // show a dialog, so it is asked only when there is a display to open.
    if (!ActiveDisplay() || RefuseToOpen() || !ActiveDisplay()->IsClosed()) return false;
    ActiveDisplay()->Toggle(true);
    SetHasOpenedInGameEarnhub(true);
    // Raised only in this branch, because OpenWebview raises it itself.
    DisplayStateChangeAction().Raise();
  }
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventEarnHubInteraction("hub_display_opened"));
  return true;
}

void EarningHubManager::OpenWebview() {
  EarningHubWebviewHandler::OpenWebview();
  DisplayStateChangeAction().Raise();
}

void EarningHubManager::ForceCloseEarningHub() {
  if (!ActiveDisplay() || !ActiveDisplay()->IsDisplaying()) {
    kLog.Info("Tried to force close the earning hub, but was unsuccessful as the hub is not open.");
    return;
  }
  kLog.Info("Force closing the earning hub.");
  ActiveDisplay()->Toggle(false);
  EarningHubWebviewHandler::ForceCloseWebView();
  DisplayStateChangeAction().Raise();
}

bool EarningHubManager::IsDisplayingEarnhub() {
  // Readiness comes first because the display is used without a null check, and before the hub's
  // object exists there is none.
  return IsInitialized() && (EarningHubWebviewHandler::IsWebviewOpen() || ActiveDisplay()->IsDisplaying());
}

bool EarningHubManager::HasAvailablePlatforms(EarningHubPlatformCategory category) {
  return !EarningHubPlatformManager::GetActivePlatformsOfType(category).empty();
}
bool EarningHubManager::HasAnyPlatformsToShow() {
  return HasAvailablePlatforms(EarningHubPlatformCategory::OfferWall) ||
         HasAvailablePlatforms(EarningHubPlatformCategory::GiftCard);
}
bool EarningHubManager::HasGamesToShow() { return Games::EarningHubGamesManager::HasEnabledGames(); }
bool EarningHubManager::HubCanShowAnything() {
  // Until the platform manager is ready the answer is no, even if there are games to show.
  return EarningHubPlatformManager::IsInitialized() && (HasAnyPlatformsToShow() || HasGamesToShow());
}

bool EarningHubManager::HasOpenedInGameEarnhub() { return savedHasOpenedInGameEarnhub->Value(); }
void EarningHubManager::SetHasOpenedInGameEarnhub(bool value) { savedHasOpenedInGameEarnhub->SetValue(value); }
bool EarningHubManager::HasPreviouslyInteractedWithEarnhub() {
  // Each way of opening has its own record, so switching the web page on or off can change the
  // answer.
  return EarningHubWebviewHandler::WebviewEnabled()
             ? EarningHubWebviewHandler::HasOpenedEarnhubWebview()
             : HasOpenedInGameEarnhub() || Notifications::NotificationCheckSeenHub::HasSeenHub();
}

engine::Object* EarningHubManager::SceneInstance() { return state->sceneInstance.Get(); }
UI::EarningsHubDisplayHandler* EarningHubManager::HubDisplay() { return state->hubDisplay.Get(); }
UI::EarnHubDisplay* EarningHubManager::ActiveDisplay() {
  return state->hubDisplay ? state->hubDisplay->ActiveDisplay() : nullptr;
}
const std::vector<engine::Ref<Notifications::NotificationCheck>>& EarningHubManager::NotificationChecks() {
  return state->notificationChecks;
}
engine::Object* EarningHubManager::ExtrasParent() { return state->extrasParent.Get(); }
engine::Object* EarningHubManager::TimersParent() { return state->timersParent.Get(); }

}  // namespace Zorv::EarningHub

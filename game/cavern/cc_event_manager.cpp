/*
 * Decides whether the cavern event is on, notices when a new one has replaced the last, and moves
 * the player in and out of its scenes. Each refresh of the schedule ends in OnSetEventState, which
 * compares the scheduled dates with the saved ones and, for a newer event, runs ResetEventData
 * before it stores the new dates. The ways in pass through Enter, while the way out is open at any
 * time. Handlers hear of entering the menu and of returning home, once at the start and once more
 * after a completed save.
 */
#include "game/cavern/cc_event_manager.h"

#include <memory>
#include <string>
#include <vector>

#include "engine/base/static.h"
#include "engine/input/input.h"
#include "engine/loop/hooks.h"
#include "engine/scene/scenes.h"
#include "game/analytics/events/navigation_events.h"
#include "game/cavern/cc_event_handler.h"
#include "game/cavern/menu/cc_scene_preloader.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/events/schedule/event_status_info.h"
#include "game/events/schedule/limited_time_event_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/environment_detection.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "game/ui/transitions/castle_scene_transition.h"

namespace Events::CrystalCavern {

using namespace Zorv::LimitedTimeEvents;
using namespace Zorv::Save;
using engine::DateTime;
using Gameplay::Castle::CastleSceneTransition;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using Gameplay::Stages::StageManager;
using Zorv::Lifecycle::SceneLoader;
using Zorv::Serialization::SerializableDateTime;

// Of the last event that was seen.
static StaticSaved<CCEventManager, SaveValueDateTime> saveEventStart("CCEventStart");
static StaticSaved<CCEventManager, SaveValueDateTime> saveEventEnd("CCEventEnd");
static const engine::StartupHook hook(&CCEventManager::OnRuntimeInitialize);

namespace {

struct State {
  std::vector<std::shared_ptr<CCEventHandler>> eventHandlers;
  // Set by a reset and not taken back, so that a controller created later in the same run can
  // still learn of it.
  bool flagForReset = false;
  bool lockTime = false;  // Set by a developer, who wants the next start to begin a new event.
  // True from a reset inside an event scene until the next scene has loaded. RestartWallets clears
  // it.
  bool walletsAwaitScene = false;
};
constinit engine::Static<State> state;

bool IsInEventScene() {
  const std::string scene = engine::Scenes::Active().Name();
  return scene == CCEventManager::CCEventSceneName || scene == CCEventManager::CCMiniGameSceneName;
}

// Now for all handlers, and again once everything is saved.
void TellHandlers(void (CCEventHandler::*now)(), void (CCEventHandler::*onceSaved)()) {
  for (const auto& handler : state->eventHandlers) (handler.get()->*now)();
  if (state->eventHandlers.empty()) return;
  // The callback stays subscribed after it has run, and this shared flag limits it to the first
  // completed save. Without it, each later save would tell the handlers again.
  const auto isDone = std::make_shared<bool>(false);
  SaveManager::SavedAllAction() += [isDone, onceSaved] {
    if (std::exchange(*isDone, true)) return;
    for (const auto& handler : state->eventHandlers) (handler.get()->*onceSaved)();
  };
}

void RestartWallets() {
  state->walletsAwaitScene = false;
  for (const CurrencyType currency : {CurrencyType::EventCurrency, CurrencyType::EventXp}) {
    CurrencyWallet::GetWalletInstance(currency)->BeginAnew();
  }
}

void OnStateChange(const EventStateChangeInfo& change) {
  const bool isOver = change.EventStateTransition.ToState() == EventState::Concluded;
  // Nobody may stay in the menu or the cave of a concluded event. Elsewhere in the game the change
  // needs no move.
  if (isOver && IsInEventScene()) StageManager::LoadCurrentStage();
}

void FollowDebugKeys() {
  using engine::Input;
  if (!Zorv::Debugging::EnvironmentDetection::IsDevelopment()) return;
  if (Input::KeyWentDown(engine::Key::KeypadMultiply)) {
    // The saved end is put an hour before the saved start, so the running event itself looks
    // newer. With a start on 6 January at 00:00 the end becomes 5 January at 23:00, and on the
    // next launch the start lies after it, which leads to a reset. The lock keeps a refresh in
    // this run from doing that early or overwriting the date.
    saveEventEnd->SetValue(SerializableDateTime(saveEventStart->DateTime() - engine::TimeSpan::FromHours(1)));
    state->lockTime = true;
  }
  if (Input::KeyWentDown(engine::Key::KeypadMinus)) CCEventManager::ResetEventData();
}

}  // namespace

void CCEventManager::OnRuntimeInitialize() {
  state->eventHandlers = Zorv::Helper::AssemblyHelper::CreateInstancesOf<CCEventHandler>();
  Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &FollowDebugKeys;
  LimitedTimeEventManager::RefreshedAction() += &CCEventManager::OnSetEventState;
  LimitedTimeEventManager::EventStateChangeAction() += &OnStateChange;
  LimitedTimeEventManager::WhenReady(&CCEventManager::OnSetEventState);
  // Wallets of a player who was in the event are restarted here, once a scene has loaded after the
  // reset.
  SceneLoader::LateLoadedSceneAction() += [] {
    if (state->walletsAwaitScene) RestartWallets();
  };
}

bool CCEventManager::IsEventActive() {
  return LimitedTimeEventManager::IsEventActive() && LimitedTimeEventManager::GetEventId() == CCEventId;
}

engine::TimeSpan CCEventManager::TimeLeft() {
  return IsEventActive() ? LimitedTimeEventManager::GetEventActiveRemainingTime() : engine::TimeSpan();
}

engine::TimeSpan CCEventManager::TimeUntilStart() {
  const bool isAnnounced = LimitedTimeEventManager::GetEventState() == EventState::Preview &&
                           LimitedTimeEventManager::GetEventId() == CCEventId;
  return isAnnounced ? LimitedTimeEventManager::GetPreviewTimeRemaining() : engine::TimeSpan();
}

bool CCEventManager::FlagForReset() { return state->flagForReset; }

int CCEventManager::WeekIndex() { return GetWeekIndex(LimitedTimeEventManager::GetEventStatusInfo()->StartDate()); }

DateTime CCEventManager::EventStart() { return saveEventStart->DateTime(); }

// Whole weeks since the reference date, with the fraction cut off. 20 January 2025 at 12:00 is
// 14.5 days on, cut to 14, which gives week 2. Earlier dates give 0, since a negative index could
// come out otherwise.
int CCEventManager::GetWeekIndex(DateTime date) {
  if (date < InitialDateTimeReference()) return 0;
  return static_cast<int>((date - InitialDateTimeReference()).TotalDays()) / 7;
}

void CCEventManager::OnSetEventState() {
  // Raised ahead of the early returns, so listeners hear of each refresh even when the dates are
  // left alone.
  OnSetEventActive().Raise(IsEventActive());
  if (LimitedTimeEventManager::LastRefreshedEventState() == EventState::Disabled || state->lockTime) return;
  const auto status = LimitedTimeEventManager::GetEventStatusInfo();
  // An event that was ended by hand may have no dates. Noting them would let its week begin anew once it is back.
  if (status->StartDate() >= status->EndDate()) return;
  if (saveEventStart->IsPopulated() && status->IsOutdated(saveEventStart->DateTime())) return;
  // Must come before the two saves below, which overwrite the dates it compares. With a saved end
  // of 12 January, a start on 6 January is the same event and just has its dates renewed, even if
  // its end has moved; a start on 13 January clears the old progress. On a first run no end is
  // saved and nothing is reset.
  if (saveEventEnd->IsPopulated() && status->StartDate() > saveEventEnd->DateTime()) ResetEventData();
  saveEventStart->SetValue(SerializableDateTime(status->StartDate()));
  saveEventEnd->SetValue(SerializableDateTime(status->EndDate()));
  // Comes after a possible reset, so that listeners work out the new week from cleared data.
  OnSetWeekIndex().Raise(WeekIndex());
}

// Whoever is in the event is sent home, and what its scene still writes on the way is refused.
void CCEventManager::ResetEventData() {
  const bool leaves = IsInEventScene();
  OnPreEventReset().Raise();
  state->flagForReset = true;
  if (leaves) {
    // Set before the stage is loaded, because the callback that restarts the wallets looks at it
    // when a scene has loaded.
    state->walletsAwaitScene = true;
    LimitedTimeEventManager::ClearSpecificEventSavedValues();
    StageManager::LoadCurrentStage();
  } else {
    const auto* table = Zorv::Data::DataAccessor::GetData<DataAssetLimitedTimeEvent>();
    ClearEventSaveValuesNoBlock::ClearValues(table->Data().clearEventSaveValuesData);
    RestartWallets();
  }
  // Raised on both paths. Outside the event the wallets have begun anew by now; for a player who
  // is being sent home, that still waits for the scene.
  OnEventDataReset().Raise();
}

// The common gate of both ways in. Analytics and the access event are sent only when it opens.
static bool Enter(const char* screen) {
  if (!CCEventManager::IsEventActive()) return false;
  AnalyticsHelper::SendUiNavigateEvent(screen);
  CCEventManager::OnRegisterEventAccess().Raise();
  return true;
}

void CCEventManager::OpenEventMenuScene() {
  if (!Enter("crystal_caverns_mainmenu")) return;
  TellHandlers(&CCEventHandler::PreEnterEventMode, &CCEventHandler::EnterEventMode);
  CastleSceneTransition::FadeTransition([] { SceneLoader::LoadScene(CCEventSceneName); });
}

// The handlers aren't told here: entering event mode belongs to the menu, and the cave is a step
// further in.
void CCEventManager::LoadMiniGame() {
  if (!Enter("crystal_caverns_minigame")) return;
  CastleSceneTransition::FadeTransition([] {
    // Asked inside the transition's callback and not before the fade, so a preload that finishes
    // in between is still used.
    if (CCScenePreloader::IsLoaded()) return OnRequestLoadPreLoadedScene().Raise();
    SceneLoader::LoadScene(CCMiniGameSceneName);
  });
}

// Doesn't ask whether the event is on, since a player must be able to leave after it has ended.
void CCEventManager::ReturnToMainGameScene() {
  TellHandlers(&CCEventHandler::PreExitEventMode, &CCEventHandler::ExitEventMode);
  CastleSceneTransition::FadeTransition([] { StageManager::LoadCurrentStage(); });
}

}  // namespace Events::CrystalCavern

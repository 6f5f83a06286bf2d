/*
 * Holds the stage of the run and is the one place that changes it. Handlers in the scene raise
 * requests; each request is checked against the current stage, and if it fits, the stage changes
 * first, then the handlers are told, then the matching static event is raised for everyone else.
 * The stage lives outside the component, so handlers and other code can read it without a manager
 * at hand. Leaving the run also picks the scene that comes next.
 */
#include "game/cavern/run/cc_gameplay_manager.h"

#include <initializer_list>

#include "engine/base/static.h"
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/cavern/cc_event_manager.h"

namespace Events::CrystalCavern {
namespace {

using Stage = CCGameplayStage;

// Shared by all managers of a session. A new manager sets the stage back, but nothing resets
// hasCompleted.
struct RunState {
  Stage stage = Stage::Inactive;
  bool hasCompleted = false;
  bool didExitWithoutCompleting = false;
};
constinit engine::Static<RunState> run;

bool IsIn(std::initializer_list<Stage> stages) { return std::ranges::count(stages, run->stage) > 0; }

}  // namespace

CCGameplayStage CCGameplayHandler::CurrentGameplayStage() { return run->stage; }

void CCGameplayHandler::Describe(engine::TypeOf<CCGameplayHandler>& type) { type.Base<engine::Component>(); }
static const engine::Registered<CCGameplayHandler> registeredHandler;

CCGameplayStage CCGameplayManager::CurrentGameplayStage() { return run->stage; }
bool CCGameplayManager::HasCompletedGameplayThisSession() { return run->hasCompleted; }
bool CCGameplayManager::DidExitWithoutCompletingGameplay() { return run->didExitWithoutCompleting; }

void CCGameplayManager::WhenCreated() {
  run->stage = Stage::Initializing;
  // Inactive objects are included, so a handler on an object that starts switched off is wired
  // too. One added to the scene later is neither heard nor told.
  for (CCGameplayHandler* handler : Owner().GetScene().All<CCGameplayHandler>(engine::Include::Inactive)) {
    gameplayHandlers.emplace_back(handler);
    handler->requestEnterGameplay += {this, &CCGameplayManager::EnterGameplay};
    handler->requestExitGameplay += {this, &CCGameplayManager::ExitGameplay};
    handler->requestGameplayComplete += {this, &CCGameplayManager::CompleteGameplay};
    handler->requestPauseGameplay += {this, &CCGameplayManager::PauseGameplay};
    handler->requestResumeGameplay += {this, &CCGameplayManager::ResumeGameplay};
  }
  // Runs after all handlers are wired. A request raised from inside Initialize is still ignored,
  // as no transition starts from Initializing.
  TellHandlers(&CCGameplayHandler::Initialize);
}

void CCGameplayManager::WhenStarted() {
  run->stage = Stage::PreGameplay;
  TellHandlers(&CCGameplayHandler::OnEnterPreGameplay);
}

void CCGameplayManager::EnterGameplay() {
  if (!IsIn({Stage::PreGameplay})) return;
  run->stage = Stage::ActiveGameplay;
  TellHandlers(&CCGameplayHandler::OnEnterGameplay);
  GameplayEnterAction().Raise();
}

void CCGameplayManager::CompleteGameplay() {
  // A second request finds the stage Concluded and is dropped, so the end is told once unless the
  // run is resumed in between.
  if (!IsIn({Stage::ActiveGameplay, Stage::Paused})) return;
  run->stage = Stage::Concluded;
  run->hasCompleted = true;
  TellHandlers(&CCGameplayHandler::OnGameplayComplete);
  GameplayCompleteAction().Raise();
}

void CCGameplayManager::PauseGameplay() {
  if (!IsIn({Stage::ActiveGameplay})) return;
  run->stage = Stage::Paused;
  TellHandlers(&CCGameplayHandler::OnGameplayPause);
  GameplayPauseAction().Raise();
}

void CCGameplayManager::ResumeGameplay() {
  if (!IsIn({Stage::Paused, Stage::Concluded})) return;
  // Keeps the old stage while setting the new one. Handlers need it to tell a pause that ends from
  // a run that goes on after its end.
  const Stage resumedFrom = std::exchange(run->stage, Stage::ActiveGameplay);
  TellHandlers(&CCGameplayHandler::OnGameplayResume, resumedFrom);
  GameplayResumeAction().Raise();
}

void CCGameplayManager::ExitGameplay() {
  // A run in full play can't be left directly: it has to be paused or over.
  if (!IsIn({Stage::PreGameplay, Stage::Paused, Stage::Concluded})) return;
  // Both values are taken from the old stage, so they must be read before it becomes Exit. From
  // Paused they are true and true, from Concluded true and false, from PreGameplay false and true.
  const bool hasBegun = run->stage != Stage::PreGameplay;
  run->didExitWithoutCompleting = run->stage != Stage::Concluded;
  run->stage = Stage::Exit;
  TellHandlers(&CCGameplayHandler::OnRequestExitGameplay);
  GameplayExitAction().Raise();
  if (hasBegun) {
    Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(
        "progression", {{"progression", "crystal_caverns"}, {"progression1", "complete"}});
  }
  // Once the event is over there is no menu to go back to.
  if (CCEventManager::IsEventActive()) return CCEventManager::OpenEventMenuScene();
  CCEventManager::ReturnToMainGameScene();
}

template <class... Parameters, class... Arguments>
void CCGameplayManager::TellHandlers(void (CCGameplayHandler::*step)(Parameters...), Arguments... arguments) const {
  // Handlers are told in the order they were found, and one that has gone since is skipped.
  for (const engine::Ref<CCGameplayHandler>& handler : gameplayHandlers) {
    if (handler) engine::Guarded(handler.Get(), [&] { ((*handler).*step)(arguments...); });
  }
}

void CCGameplayManager::Describe(engine::TypeOf<CCGameplayManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<CCGameplayManager> registered;

}  // namespace Events::CrystalCavern

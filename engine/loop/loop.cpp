/*
 * Drives a run of the game: Start brings up hooks, foundations and the first scene, RunFrame takes
 * components and engine modules through one frame in a fixed order, and Quit ends it. Work that
 * would disturb a running step, such as destroying objects or changing scenes, is put off to set
 * points in the frame.
 */
#include "engine/loop/loop.h"

#include "engine/base/static.h"
#include "engine/loop/focus.h"
#include "engine/loop/foundations.h"
#include "engine/loop/frame_costs.h"
#include "engine/loop/hooks.h"
#include "engine/scene/component_life.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"

namespace engine {
namespace {

struct State {
  bool isGameRunning = false;
  bool hasQuit = false;
  std::int64_t fixedStepsTaken = 0;
  Event<> readyToDraw;
};
constinit Static<State> state;

void RunFixedSteps() {
  // Counted from the total game time and not added up per frame, so rounding errors don't pile up.
  // If a step took 0.02 seconds, 0.05 seconds of game time would make 2 steps due. A long frame
  // catches up on several, a short one may run none.
  const auto due = static_cast<std::int64_t>(Clock::GameSeconds() / Component::kFixedStepSeconds);
  for (; state->fixedStepsTaken < due; ++state->fixedStepsTaken) ComponentLife::Run(FrameStep::Fixed);
}

}  // namespace

void Loop::Start(const StartOptions& options) {
  const Preferences::Turn turn;
  // Set before the first hook, so hooks already see a running game.
  state->isGameRunning = true;
  RunStartupHooks(HookPhase::CodeLoaded, options.hookShuffleSeed);
  LayFoundations();
  RunStartupHooks(HookPhase::BeforeFirstScene, options.hookShuffleSeed);
  if (options.firstScene.empty()) {
    Scenes::Load(0);
  } else {
    Scenes::Load(options.firstScene);
  }
  // The scene has to be in place before the hooks of AfterFirstScene run.
  Scenes::CarryOutRequests();
  RunStartupHooks(HookPhase::AfterFirstScene, options.hookShuffleSeed);
  ComponentLife::CarryOutDestroys();
}

void Loop::RunFrame() {
  if (!Focus::Has() || state->hasQuit) return;
  const Preferences::Turn turn;
  Clock::BeginFrame();
  RunFrameTasks(FramePhase::Deliver);
  FrameCosts::Book("Deliveries");

  ComponentLife::Run(FrameStep::Start);
  RunFrameTasks(FramePhase::Pointer);
  FrameCosts::Book("Pointer");
  RunFixedSteps();

  ComponentLife::Run(FrameStep::EachFrame);
  Routines::RunDue();
  FrameCosts::Book("Routines");
  ComponentLife::Run(FrameStep::Advance);
  RunFrameTasks(FramePhase::Advance);
  FrameCosts::Book("Tweens");
  ComponentLife::Run(FrameStep::AfterUpdate);
  ComponentLife::Run(FrameStep::Gui);

  // Destroyed objects go before the layout and the drawing, so neither still counts them in.
  ComponentLife::CarryOutDestroys();
  RunFrameTasks(FramePhase::Layout);
  FrameCosts::Book("Destroying and layout");
  state->readyToDraw.RaiseGuarded();

  // Scenes change only after the frame was drawn.
  Scenes::CarryOutRequests();
  RunFrameTasks(FramePhase::End);
  Focus::CarryOutRequest();
  FrameCosts::Book("Scenes and saves");
}

void Loop::Quit() {
  if (state->hasQuit) return;
  const Preferences::Turn turn(/*mayBeLast=*/true);
  // Must come before `hasQuit` is set, because Focus::Set does nothing after the quit, and
  // components would miss the loss. In the background it changes nothing, and only the quit is
  // told.
  Focus::Set(false);
  state->hasQuit = true;
  ComponentLife::TellQuit();
}

bool Loop::IsGameRunning() { return state->isGameRunning; }

bool Loop::HasQuit() { return state->hasQuit; }

Event<>& Loop::ReadyToDraw() { return state->readyToDraw; }

}  // namespace engine

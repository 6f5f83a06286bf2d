#include "engine/loop/loop.h"

#include "engine/base/static.h"
#include "engine/loop/focus.h"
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
  const auto due = static_cast<std::int64_t>(Clock::GameSeconds() / Component::kFixedStepSeconds);
  for (; state->fixedStepsTaken < due; ++state->fixedStepsTaken) ComponentLife::Run(FrameStep::Fixed);
}

}  // namespace

void Loop::Start(const StartOptions& options) {
  const Preferences::Turn turn;
  state->isGameRunning = true;
  RunStartupHooks(HookPhase::CodeLoaded, options.hookShuffleSeed);
  RunStartupHooks(HookPhase::BeforeFirstScene, options.hookShuffleSeed);
  if (options.firstScene.empty()) {
    Scenes::Load(0);
  } else {
    Scenes::Load(options.firstScene);
  }
  Scenes::CarryOutRequests();
  RunStartupHooks(HookPhase::AfterFirstScene, options.hookShuffleSeed);
  ComponentLife::CarryOutDestroys();
}

void Loop::RunFrame() {
  if (!Focus::Has() || state->hasQuit) return;
  const Preferences::Turn turn;
  Clock::BeginFrame();
  RunFrameTasks(FramePhase::Deliver);

  ComponentLife::Run(FrameStep::Start);
  RunFrameTasks(FramePhase::Pointer);
  RunFixedSteps();

  ComponentLife::Run(FrameStep::EachFrame);
  Routines::RunDue();
  ComponentLife::Run(FrameStep::Advance);
  RunFrameTasks(FramePhase::Advance);
  ComponentLife::Run(FrameStep::AfterUpdate);
  ComponentLife::Run(FrameStep::Gui);

  ComponentLife::CarryOutDestroys();
  RunFrameTasks(FramePhase::Layout);
  state->readyToDraw.RaiseGuarded();

  Scenes::CarryOutRequests();
  RunFrameTasks(FramePhase::End);
  Focus::CarryOutRequest();
}

void Loop::Quit() {
  if (state->hasQuit) return;
  const Preferences::Turn turn(/*mayBeLast=*/true);
  Focus::Set(false);
  state->hasQuit = true;
  ComponentLife::TellQuit();
}

bool Loop::IsGameRunning() { return state->isGameRunning; }

bool Loop::HasQuit() { return state->hasQuit; }

Event<>& Loop::ReadyToDraw() { return state->readyToDraw; }

}  // namespace engine

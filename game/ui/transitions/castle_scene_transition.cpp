/*
 * Covers a change of scene with a fade to full opacity, runs the caller's action under it and
 * fades back. One cover is copied from a template once the first valid scene has loaded, and is
 * kept for all later fades. A call switches it on and starts a routine, which switches it off
 * again at the end.
 */
#include "game/ui/transitions/castle_scene_transition.h"

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/loop/hooks.h"
#include "engine/scene/scene_file.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Gameplay::Castle {
namespace {

struct State {
  engine::Ref<CastleSceneTransition> instance;
};
constinit engine::Static<State> state;

void SetupInstance() {
  engine::Object& cover = engine::Resources::Load<engine::Template>("Castle/CastleSceneTransition")->Root().Copy();
  cover.Persist();
  cover.SetActive(false);
  state->instance = cover.Require<CastleSceneTransition>();
}

}  // namespace

void CastleSceneTransition::Initialise() {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &SetupInstance;
}
static const engine::StartupHook hook(&CastleSceneTransition::Initialise);

// Needs the cover that SetupInstance makes. IsTransitioning may be asked earlier and answers
// false.
void CastleSceneTransition::FadeTransition(engine::Action<> action) {
  state->instance->BeginTransition(std::move(action));
}
bool CastleSceneTransition::IsTransitioning() { return state->instance && state->instance->transitioning; }

void CastleSceneTransition::BeginTransition(engine::Action<> action) {
  if (transitioning) return;
  Owner().SetActive(true);
  // Set before the routine starts, so that a second call is turned away at once.
  transitioning = true;
  StartRoutine(Transition(std::move(action)));
}

engine::Routine CastleSceneTransition::Transition(engine::Action<> action) {
  co_await Fade(0, 1);
  // Fade sets the final opacity without waiting, so this gives full cover a frame before the
  // action, which may take long.
  co_await engine::NextFrame{};
  // An action that fails must not leave the screen dark for good.
  if (action) engine::Guarded(this, action);
  co_await engine::NextFrame{};
  co_await engine::RealSeconds{transitionDelay};
  co_await Fade(1, 0);
  // The flag and the object are settled before the event, so a listener may begin the next fade:
  // its call isn't dropped, and its cover isn't switched off.
  transitioning = false;
  Owner().SetActive(false);
  OnTransitionComplete().Raise();
}

engine::Routine CastleSceneTransition::Fade(float from, float to) {
  // With a fadeTime of 1 and frames of 0.3 s, t takes 0, 0.3, 0.6 and 0.9. The next value, 1.2,
  // ends the loop, so the line after it sets the exact end.
  for (float t = 0; t <= 1; t += engine::Time::UnscaledDelta() / fadeTime) {
    fadeGroup->SetOpacity(engine::Lerp(from, to, t));
    co_await engine::NextFrame{};
  }
  fadeGroup->SetOpacity(to);
}

void CastleSceneTransition::Describe(engine::TypeOf<CastleSceneTransition>& type) {
  type.Base<engine::Component>()
      .Field("fadeTime", &CastleSceneTransition::fadeTime)
      .Field("transitionDelay", &CastleSceneTransition::transitionDelay)
      .Field("fadeGroup", &CastleSceneTransition::fadeGroup);
}
static const engine::Registered<CastleSceneTransition> sceneTransition;

}  // namespace Gameplay::Castle

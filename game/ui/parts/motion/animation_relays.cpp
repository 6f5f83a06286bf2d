/*
 * Passes calls from scene events and clips on to clip players, animators, particles or further
 * events. Each component works by itself and is set up through its described fields; they share no
 * state. Some keep a request or a wait across frames, while the others act at once on what they
 * were given.
 */
#include "game/ui/parts/motion/animation_relays.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/animation/clip_player.h"
#include "engine/animation/particles.h"
#include "engine/text/compare.h"
#include "engine/types/describe.h"

void QuickAnimationPlay::PlayAnimation() {
  // A request made while the object is hidden isn't lost: it becomes the playOnEnable flag, which
  // WhenEnabled picks up.
  if (!Owner().IsActiveInHierarchy()) return PlayAnimationOnEnable();
  Owner().Require<engine::ClipPlayer>().Play();
}

void QuickAnimationPlay::WhenEnabled() {
  // The flag is cleared before playing, so each request plays once. Were the object still inactive
  // in its hierarchy, PlayAnimation would set the flag again, and that must not be overwritten.
  if (std::exchange(playOnEnable, false)) PlayAnimation();
}

void QuickAnimationPlay::Describe(engine::TypeOf<QuickAnimationPlay>& type) {
  type.Base<engine::Component>()
      .Field("playOnEnable", &QuickAnimationPlay::playOnEnable)
      .Operation("PlayAnimation", &QuickAnimationPlay::PlayAnimation)
      .Operation("PlayAnimationOnEnable", &QuickAnimationPlay::PlayAnimationOnEnable);
}
static const engine::Registered<QuickAnimationPlay> quickAnimationPlay;

void QuickAnimationEventHandler::TriggerEvent(const std::string& id) {
  // The id must match exactly, case included. With two entries of the same id only the first is
  // raised, and an unknown id is passed over silently.
  const auto found = std::ranges::find(animationEvents, id, &AnimationEventData::id);
  if (found != animationEvents.end()) found->animationEvent.Raise();
}

void QuickAnimationEventHandler::AnimationEventData::Describe(engine::TypeOf<AnimationEventData>& type) {
  type.Field("id", &AnimationEventData::id).Field("animationEvent", &AnimationEventData::animationEvent);
}

void QuickAnimationEventHandler::Describe(engine::TypeOf<QuickAnimationEventHandler>& type) {
  type.Base<engine::Component>()
      .Field("animationEvents", &QuickAnimationEventHandler::animationEvents)
      .Operation("TriggerEvent", &QuickAnimationEventHandler::TriggerEvent);
}
static const engine::Registered<QuickAnimationEventHandler> quickAnimationEventHandler;

engine::Routine TriggerMultipleAnimators::TriggerInTurn() {
  for (const auto& animator : animators) {
    // An empty entry is skipped without costing a delay.
    if (!animator) continue;
    animator->SetTrigger(triggerName);
    co_await engine::Seconds{delayBetween};
  }
}

void TriggerMultipleAnimators::Describe(engine::TypeOf<TriggerMultipleAnimators>& type) {
  type.Base<engine::Component>()
      .Field("animators", &TriggerMultipleAnimators::animators)
      .Field("delayBetween", &TriggerMultipleAnimators::delayBetween)
      .Field("triggerName", &TriggerMultipleAnimators::triggerName)
      .Operation("TriggerAll", &TriggerMultipleAnimators::TriggerAll);
}
static const engine::Registered<TriggerMultipleAnimators> triggerMultipleAnimators;

void AnimParticleHelper::PlayParticles(const std::string& particleName) { Named(particleName).Play(); }
void AnimParticleHelper::StopParticles(const std::string& particleName) { Named(particleName).Stop(); }
// Places count from 1, so 1 is the first entry. A 0 becomes -1, which turns into a huge unsigned
// index, and at() throws for it just as for a place past the end.
void AnimParticleHelper::PlayParticlesIndex(int indexInList) { particles.at(indexInList - 1)->Play(); }
void AnimParticleHelper::StopParticlesIndex(int indexInList) { particles.at(indexInList - 1)->Stop(); }

// Returns the first match in list order, so of two objects whose names differ only in case the
// later can't be reached by name. It throws rather than returning null, which lets the callers use
// the result directly.
engine::Particles& AnimParticleHelper::Named(const std::string& particleName) const {
  for (const auto& candidate : particles) {
    if (engine::EqualsIgnoringCase(candidate->Owner().Name(), particleName)) return *candidate;
  }
  throw engine::Error("There are no particles named \"" + particleName + "\".");
}

void AnimParticleHelper::Describe(engine::TypeOf<AnimParticleHelper>& type) {
  type.Base<engine::Component>()
      .Field("particles", &AnimParticleHelper::particles)
      .Operation("PlayParticles", &AnimParticleHelper::PlayParticles)
      .Operation("StopParticles", &AnimParticleHelper::StopParticles)
      .Operation("PlayParticlesIndex", &AnimParticleHelper::PlayParticlesIndex)
      .Operation("StopParticlesIndex", &AnimParticleHelper::StopParticlesIndex);
}
static const engine::Registered<AnimParticleHelper> animParticleHelper;

void SetAnimatorSpeedFromMovement::Describe(engine::TypeOf<SetAnimatorSpeedFromMovement>& type) {
  type.Base<engine::Component>()
      .Field("movement", &SetAnimatorSpeedFromMovement::movement)
      .Field("animator", &SetAnimatorSpeedFromMovement::animator)
      .Operation("SetAnimator", &SetAnimatorSpeedFromMovement::SetAnimator);
}
static const engine::Registered<SetAnimatorSpeedFromMovement> setAnimatorSpeedFromMovement;

namespace Gameplay::Castle::Extensions {

// The animator must be set beforehand, as there is no fallback to one on the same object.
void AnimationBoolSetter::SetValue(bool value) { animator->SetBool(targetBool, value); }

void AnimationBoolSetter::Describe(engine::TypeOf<AnimationBoolSetter>& type) {
  type.Base<engine::Component>()
      .Field("animator", &AnimationBoolSetter::animator)
      .Field("targetBool", &AnimationBoolSetter::targetBool)
      .Operation("SetValue", &AnimationBoolSetter::SetValue);
}
static const engine::Registered<AnimationBoolSetter> animationBoolSetter;

}  // namespace Gameplay::Castle::Extensions

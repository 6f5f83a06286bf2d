/*
 * Lines looping states up with the game's clock, and carries animator parameters over a time in
 * which their objects are off. AnimatorClipResyncRequest drives both for a whole branch of
 * objects: it has the preservers store their values before hiding, and after showing has them
 * write these back before the clips are replayed. SyncAnimatorClip can also be used alone, once or
 * in each frame.
 */
#include "game/ui/parts/motion/animator_sync.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Game::UI {

using engine::Animator;
using Kind = engine::AnimatorParameterType;

void SyncAnimatorClip::PlaySynchronized() {
  if (!animator) animator = Owner().Require<Animator>();
  // The phase comes from the clock and not from when play began, so clips of equal length agree
  // whenever they were started. At time 7.5 with a length of 2, Repeat gives 1.5 and the state
  // plays from 0.75. The length must not be 0.
  animator->Play(animationStateName, engine::Repeat(engine::Time::Now(), clipLength) / clipLength);
  hasStarted = true;
}

void SyncAnimatorClip::Resynchronise() {
  // A clip that was never started, or for which StopSync was called, is left alone. StopSync
  // itself doesn't halt the animator.
  if (hasStarted) PlaySynchronized();
}

void SyncAnimatorClip::EachFrame() {
  if (syncContinuously) Resynchronise();
}

void SyncAnimatorClip::Describe(engine::TypeOf<SyncAnimatorClip>& type) {
  type.Base<engine::Component>()
      .Field("animator", &SyncAnimatorClip::animator)
      .Field("animationStateName", &SyncAnimatorClip::animationStateName)
      .Field("clipLength", &SyncAnimatorClip::clipLength)
      .Field("syncContinuously", &SyncAnimatorClip::syncContinuously)
      .Operation("PlaySynchronized", &SyncAnimatorClip::PlaySynchronized)
      .Operation("Resynchronise", &SyncAnimatorClip::Resynchronise)
      .Operation("StopSync", &SyncAnimatorClip::StopSync);
}
static const engine::Registered<SyncAnimatorClip> syncAnimatorClip;

void AnimatorParameterPreserver::WhenCreated() {
  // An object without an animator is allowed here; caching and restoring then do nothing.
  if (!animator) animator = Owner().Get<Animator>();
}

void AnimatorParameterPreserver::CacheParameters() {
  if (!animator) return;
  // Clearing first keeps parameters from an earlier caching out of the next restore.
  parameterCache.clear();
  for (const engine::AnimatorParameter& parameter : animator->Parameters()) {
    const std::string& name = parameter.name;
    const Kind kind = parameter.type;
    if (kind == Kind::Float) parameterCache[name] = {.type = kind, .floatValue = animator->GetFloat(name)};
    if (kind == Kind::Int) parameterCache[name] = {.type = kind, .intValue = animator->GetInteger(name)};
    if (kind == Kind::Bool) parameterCache[name] = {.type = kind, .boolValue = animator->GetBool(name)};
  }
}

// Writes back by stored type and keeps the cache, so it can be repeated. Before any caching the
// map is empty and nothing is changed.
void AnimatorParameterPreserver::RestoreParameters() {
  if (!animator) return;
  for (const auto& [name, value] : parameterCache) {
    if (value.type == Kind::Float) animator->SetFloat(name, value.floatValue);
    if (value.type == Kind::Int) animator->SetInteger(name, value.intValue);
    if (value.type == Kind::Bool) animator->SetBool(name, value.boolValue);
  }
}

void AnimatorParameterPreserver::Describe(engine::TypeOf<AnimatorParameterPreserver>& type) {
  type.Base<engine::Component>()
      .Field("animator", &AnimatorParameterPreserver::animator)
      .Operation("CacheParameters", &AnimatorParameterPreserver::CacheParameters)
      .Operation("RestoreParameters", &AnimatorParameterPreserver::RestoreParameters);
}
static const engine::Registered<AnimatorParameterPreserver> animatorParameterPreserver;

void AnimatorClipResyncRequest::CacheAllAnimatorStates() {
  for (auto* preserver : Owner().AllBelow<AnimatorParameterPreserver>()) preserver->CacheParameters();
}

void AnimatorClipResyncRequest::ResynchroniseAnimators() {
  // The parameters go back first, so that each clip is replayed with its animator's values already
  // in place.
  for (auto* preserver : Owner().AllBelow<AnimatorParameterPreserver>()) preserver->RestoreParameters();
  for (auto* clip : Owner().AllBelow<SyncAnimatorClip>()) clip->Resynchronise();
}

void AnimatorClipResyncRequest::Describe(engine::TypeOf<AnimatorClipResyncRequest>& type) {
  type.Base<engine::Component>()
      .Operation("CacheAllAnimatorStates", &AnimatorClipResyncRequest::CacheAllAnimatorStates)
      .Operation("ResynchroniseAnimators", &AnimatorClipResyncRequest::ResynchroniseAnimators);
}
static const engine::Registered<AnimatorClipResyncRequest> animatorClipResyncRequest;

}  // namespace Game::UI

/*
 * Moves a clip's time by hand towards one end and poses the object at each frame. Both kinds of
 * start go through Play, which picks the end to reach, and EachFrame then advances until it is
 * there and calls the stored action. An instant start poses the end at once and leaves the
 * completion to the base class.
 */
#include "game/ui/transitions/transition_animation_forward_backward.h"

#include "engine/animation/clip_player.h"
#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/ui/scene/animation_helper.h"

namespace Zorv::UI {

void TransitionAnimationForwardBackward::WhenCreated() {
  BaseTransition::WhenCreated();
  Initialize();
}

// Also called by each start, so that one which comes before WhenCreated finds its player and
// clips. Later calls return at once. After a throw isInitialized stays false, and the next start
// tries again.
void TransitionAnimationForwardBackward::Initialize() {
  if (isInitialized) return;
  if (!manuallyAssignAnimationComponent) animationComponent = Owner().Require<engine::ClipPlayer>();
  if (!animationClip) animationClip = animationComponent->DefaultClip();
  if (!animationClip || (useSeparateOutAnimation && !outAnimationClip)) {
    throw engine::Error(NameInLog() + " lacks a clip.");
  }
  animationComponent->AddClip(animationClip);
  if (useSeparateOutAnimation) animationComponent->AddClip(outAnimationClip);
  isInitialized = true;
}

void TransitionAnimationForwardBackward::StartTransitionIn(bool instant, engine::Action<> onComplete) {
  Initialize();
  Play(animationClip, /*backwards=*/false, instant, std::move(onComplete));
}

void TransitionAnimationForwardBackward::StartTransitionOut(bool instant, engine::Action<> onComplete) {
  Initialize();
  // Without a second clip the first runs backwards. A second clip runs forwards.
  Play(useSeparateOutAnimation ? outAnimationClip : animationClip, /*backwards=*/!useSeparateOutAnimation, instant,
       std::move(onComplete));
}

void TransitionAnimationForwardBackward::Play(const std::shared_ptr<engine::Clip>& clip, bool backwards, bool instant,
                                              engine::Action<> onComplete) {
  animationComponent->SetDefaultClip(clip);
  transitionRequestedAction.Raise();
  // Replaces the action of a start that was overtaken. An instant start keeps none, as
  // TransitionIn and TransitionOut complete it themselves.
  completeAction = instant ? nullptr : std::move(onComplete);
  isTransitioning = !instant;
  targetAnimationTime = backwards ? 0 : clip->Length();
  // For a clip of 0.5 s, forwards goes from 0 to 0.5 and backwards from 0.5 to 0. A start begins
  // at its clip's far end even if it overtakes another midway.
  Pose(instant ? targetAnimationTime : clip->Length() - targetAnimationTime);
  if (instant) animationReachedEndAction.Raise();
}

void TransitionAnimationForwardBackward::EachFrame() {
  if (!isTransitioning) return;
  const float seconds = useUnscaledTime ? engine::Time::UnscaledDelta() : engine::Time::Delta();
  // MoveTowards doesn't pass its target, so the last step lands on the end of the clip however
  // long the frame was.
  Pose(engine::MoveTowards(currentAnimationTime, targetAnimationTime, seconds));
  if (!engine::Approximately(currentAnimationTime, targetAnimationTime)) return;

  // Cleared, and the action taken out, before anybody is told: a listener may start another
  // transition, whose state must not be overwritten. The action called below then belongs to an
  // overtaken start, and the base class ignores it.
  isTransitioning = false;
  const engine::Action<> complete = std::exchange(completeAction, nullptr);
  animationReachedEndAction.Raise();
  complete();
}

void TransitionAnimationForwardBackward::Pose(float seconds) {
  currentAnimationTime = seconds;
  AnimationHelper::SampleAnimation(*animationComponent, seconds, true);
}

void TransitionAnimationForwardBackward::Describe(engine::TypeOf<TransitionAnimationForwardBackward>& type) {
  using Self = TransitionAnimationForwardBackward;
  type.Base<BaseTransition>()
      .Field("manuallyAssignAnimationComponent", &Self::manuallyAssignAnimationComponent)
      .Field("animationComponent", &Self::animationComponent)
      .Field("animationClip", &Self::animationClip)
      .Field("useSeparateOutAnimation", &Self::useSeparateOutAnimation)
      .Field("outAnimationClip", &Self::outAnimationClip)
      .Field("useUnscaledTime", &Self::useUnscaledTime);
}
static const engine::Registered<TransitionAnimationForwardBackward> registered;

}  // namespace Zorv::UI

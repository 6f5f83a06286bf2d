/*
 * Moves a ClipPlayer to a chosen time and applies the pose within the call, with the normalized
 * form turning a share into seconds first.
 */
#include "game/ui/scene/animation_helper.h"

namespace AnimationHelper {

void SampleAnimation(engine::ClipPlayer& animation, float sampleTime, bool stopAnimationAfterSample) {
  animation.Play();
  animation.SetTime(sampleTime);
  // The pose has to be taken before Stop, while the clip is still at the sampled time.
  animation.PoseNow();
  if (stopAnimationAfterSample) animation.Stop();
}

void SampleAnimationNormalized(engine::ClipPlayer& animation, float normalizedSampleTime,
                               bool stopAnimationAfterSample) {
  // A quarter of a 2-second clip is 0.5 seconds. Without a default clip the length counts as 0,
  // and so does the time.
  const float length = animation.DefaultClip() ? animation.DefaultClip()->Length() : 0;
  SampleAnimation(animation, normalizedSampleTime * length, stopAnimationAfterSample);
}

}  // namespace AnimationHelper

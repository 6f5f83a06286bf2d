// Poses an object as its default clip has it at a chosen time.
#pragma once

#include "engine/animation/clip_player.h"

namespace AnimationHelper {

void SampleAnimation(engine::ClipPlayer& animation, float sampleTime, bool stopAnimationAfterSample);
// The time as a share of the clip's length.
void SampleAnimationNormalized(engine::ClipPlayer& animation, float normalizedSampleTime,
                               bool stopAnimationAfterSample);

}  // namespace AnimationHelper

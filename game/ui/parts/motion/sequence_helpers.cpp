/*
 * Lets a scene control sequence players through named operations. One helper looks up the player
 * on its own object at every call, and drops the call when nothing is playing or paused. The other
 * holds an assigned player and poses it at a chosen time.
 */
#include "game/ui/parts/motion/sequence_helpers.h"

#include "engine/base/log.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

void SequenceDirectorHelper::SetSpeed(float speed) {
  if (auto* director = PlayingDirector()) director->SetSpeed(speed);
}

void SequenceDirectorHelper::SkipSequence() {
  if (auto* director = PlayingDirector()) director->JumpToEnd();
}

engine::SequencePlayer* SequenceDirectorHelper::PlayingDirector() const {
  auto* director = Owner().Get<engine::SequencePlayer>();
  // A paused sequence counts too, so it can still be skipped.
  if (!director || !(director->IsPlaying() || director->IsPaused())) return nullptr;
  engine::Log::Info("Valid", this);
  return director;
}

void SequenceDirectorHelper::Describe(engine::TypeOf<SequenceDirectorHelper>& type) {
  type.Base<engine::Component>()
      .Operation("SetSpeed", &SequenceDirectorHelper::SetSpeed)
      .Operation("SkipSequence", &SequenceDirectorHelper::SkipSequence);
}
static const engine::Registered<SequenceDirectorHelper> sequenceDirectorHelper;

void ManualSequenceEvaluator::EvaluateTime(float time) {
  // The time must be set first, as the pose is taken at the player's time.
  director->SetTime(time);
  director->PoseNow();
}

void ManualSequenceEvaluator::EvaluatePercentage(float percent) {
  // For a sequence of 4 seconds, 0.25 gives 1, and 1.5 is clamped to give 4.
  EvaluateTime(engine::Clamp01(percent) * director->Duration());
}

void ManualSequenceEvaluator::Describe(engine::TypeOf<ManualSequenceEvaluator>& type) {
  type.Base<engine::Component>()
      .Field("director", &ManualSequenceEvaluator::director)
      .Operation("EvaluateTime", &ManualSequenceEvaluator::EvaluateTime)
      .Operation("EvaluatePercentage", &ManualSequenceEvaluator::EvaluatePercentage);
}
static const engine::Registered<ManualSequenceEvaluator> manualSequenceEvaluator;

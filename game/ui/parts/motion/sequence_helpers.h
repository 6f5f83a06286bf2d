// Lets a scene speed up, skip or scrub a sequence.
#pragma once

#include "engine/animation/sequence_player.h"

// Stands beside a SequencePlayer, and does nothing unless that is playing or paused.
class SequenceDirectorHelper : public engine::Component {
 public:
  void SetSpeed(float speed);
  void SkipSequence();

  static void Describe(engine::TypeOf<SequenceDirectorHelper>& type);

 private:
  engine::SequencePlayer* PlayingDirector() const;
};

class ManualSequenceEvaluator : public engine::Component {
 public:
  void EvaluateTime(float time);
  // From 0 to 1.
  void EvaluatePercentage(float percent);

  static void Describe(engine::TypeOf<ManualSequenceEvaluator>& type);

 private:
  engine::Ref<engine::SequencePlayer> director;
};

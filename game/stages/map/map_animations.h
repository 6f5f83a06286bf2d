// Plays the map's two moves, down a floor and into a new mine, and lets the player skip them.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Graphic;
class SequencePlayer;
}  // namespace engine

namespace Gameplay::Stages {

class MineProgressAnimationHandler : public engine::Component {
 public:
  // Cues of the floor's sequence, which doesn't know its tiers.
  void CueLevelComplete() { OnCueLevelComplete().Raise(cachedInitialIndex); }
  void CueLevelUnlock();

  static inline engine::StaticEvent<int> OnCueLevelComplete;
  static inline engine::StaticEvent<int> OnCueLevelUnlock;
  static inline engine::StaticEvent<> OnAnimationSkipped;

  static void Describe(engine::TypeOf<MineProgressAnimationHandler>& type);

 private:
  void WhenStarted() override;
  void HandleTransition(int from, int to);
  void RequestSkip();

  engine::Ref<engine::SequencePlayer> floorSequence;
  engine::Ref<engine::SequencePlayer> newMineSequence;

  engine::Ref<engine::SequencePlayer> currentSequence;
  int cachedInitialIndex = 0;
  int cachedTargetIndex = 0;
  bool waitingToTriggerUnlock = false;
};

// A first tap shows a prompt, and a second one while that shows skips.
class MineProgressionAnimationSkipRequestBehaviour : public engine::Component {
 public:
  void Tap();
  static inline engine::StaticEvent<> OnRequestSkip;

  static void Describe(engine::TypeOf<MineProgressionAnimationSkipRequestBehaviour>& type);

 private:
  void WhenStarted() override;
  void EachFrame() override;

  engine::Ref<engine::Graphic> confirmSkip;
  float maxDelayBetweenTaps = 4;

  float timeSinceLastTap = 0;
  bool hasTapped = false;
};

}  // namespace Gameplay::Stages

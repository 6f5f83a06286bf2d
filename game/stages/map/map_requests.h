// What the controls of the map ask of its manager.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Gameplay::Stages {

// The event is static, so a control needs no reference to the manager, and the manager needn't
// know how many controls there are.
class MineProgressionMapRequestNextLevelBehaviour : public engine::Component {
 public:
  void RequestProgress() { OnRequestProgress().Raise(); }
  static inline engine::StaticEvent<> OnRequestProgress;

  static void Describe(engine::TypeOf<MineProgressionMapRequestNextLevelBehaviour>& type);
};

// Has a static event of its own, apart from the one with the same name above, so a subscriber
// hears only the kind of progress it asked for.
class MineProgressionMapRequestNextMineBehaviour : public engine::Component {
 public:
  // Raised for each tap, with no guard against repeats. The receiver has to see to it that two
  // quick taps open one mine.
  void RequestProgress() { OnRequestProgress().Raise(); }
  static inline engine::StaticEvent<> OnRequestProgress;

  static void Describe(engine::TypeOf<MineProgressionMapRequestNextMineBehaviour>& type);
};

// The request names no mine, so the receiver must know from its own state which one is meant.
class MineProgressionMapRequestCompleteMineBehaviour : public engine::Component {
 public:
  void RequestCompleteMine() { OnRequestCompleteMine().Raise(); }
  static inline engine::StaticEvent<> OnRequestCompleteMine;

  static void Describe(engine::TypeOf<MineProgressionMapRequestCompleteMineBehaviour>& type);
};

class MineProgressionMapRequestDisplayRewards : public engine::Component {
 public:
  void RequestReveal() { OnRequestRevealRewards().Raise(); }
  static inline engine::StaticEvent<> OnRequestRevealRewards;

  static void Describe(engine::TypeOf<MineProgressionMapRequestDisplayRewards>& type);
};

// Carries no state either: what there is to resolve is up to the receiver at the moment of the
// request.
class MineProgressionMapStateResolutionRequestBehaviour : public engine::Component {
 public:
  void RequestResolveState() { OnRequestStateResolve().Raise(); }
  static inline engine::StaticEvent<> OnRequestStateResolve;

  static void Describe(engine::TypeOf<MineProgressionMapStateResolutionRequestBehaviour>& type);
};

}  // namespace Gameplay::Stages

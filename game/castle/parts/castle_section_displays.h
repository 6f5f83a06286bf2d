// What shows a section's state beside its animation.
#pragma once

#include "game/castle/castle_section.h"
#include "game/castle/castle_section_behaviours.h"

namespace Gameplay::Castle {

// Its object is on in one state. Whoever places it tells it the state: a section doesn't.
class CastleSectionStateDisplay : public engine::Component {
 public:
  void SetupState(CastleSectionState state, CastleSection& section);

  static void Describe(engine::TypeOf<CastleSectionStateDisplay>& type);

 private:
  virtual CastleSectionState TargetState() const = 0;
  virtual void Setup(CastleSection& /*section*/) {}
};

class CastleSectionUnlockingState : public CastleSectionStateDisplay {
 public:
  void UpdateTimeRemaining(engine::TimeSpan remaining, float fraction) const;
  // Days are left out.
  static std::string FormatRemainingTime(engine::TimeSpan span);

  static void Describe(engine::TypeOf<CastleSectionUnlockingState>& type);

 private:
  CastleSectionState TargetState() const override { return CastleSectionState::Unlocking; }

  engine::Ref<engine::Label> remainingTimeText;
  engine::Ref<engine::Image> fillBar;
};

}  // namespace Gameplay::Castle

// What gives a section its look in each state.
#pragma once

#include "engine/time/date_time.h"
#include "game/castle/castle_section.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Castle {

// It stands on or below a section, which sets it up.
class CastleSectionStateChangeBehaviour : public engine::Component {
 public:
  // Only the first call counts.
  void Setup(CastleSection& section);

  static void Describe(engine::TypeOf<CastleSectionStateChangeBehaviour>& type);

 private:
  virtual void OnSetup(CastleSection& section) = 0;
  virtual void UpdateState(CastleSectionState state) = 0;

  bool setup = false;
};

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

// What gives a section its look in each state.
#pragma once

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

}  // namespace Gameplay::Castle

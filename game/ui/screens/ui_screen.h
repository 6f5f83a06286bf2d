// Base of every screen and popup.
#pragma once

#include "engine/scene/component.h"

namespace Zorv::UI {

// It has no transitions yet: instant or not, it appears and goes at once.
class UiScreen : public engine::Component {
 public:
  void Display(bool instant);
  void Hide(bool instant);

  static void Describe(engine::TypeOf<UiScreen>& type);
};

}  // namespace Zorv::UI

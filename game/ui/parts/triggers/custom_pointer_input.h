// Hands out what the interface last saw of a pointer.
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/ui_pointer.h"

namespace Game::UI {

class CustomPointerInput : public engine::Component {
 public:
  // The interface follows only the primary pointer, 0: any other has none.
  const engine::PointerEvent* GetLastPointerDataPublic(int pointerId) const {
    return pointerId == 0 ? &engine::UiPointer::LastEvent() : nullptr;
  }

  static void Describe(engine::TypeOf<CustomPointerInput>& type);
};

}  // namespace Game::UI

// Cuts off whatever its object's children show outside its rectangle, for the eye and for the pointer.
#pragma once

#include "engine/ui/ui_component.h"

namespace engine {

class RectMask final : public UiComponent {
 public:
  static void Describe(TypeOf<RectMask>& type);
};

}  // namespace engine

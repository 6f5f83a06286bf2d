// Tells that nothing shows through its rectangle, so that the world behind a large panel isn't painted for nothing.
#pragma once

#include "engine/ui/ui_component.h"

namespace engine {

class OpaqueArea final : public UiComponent {
 public:
  static void Describe(TypeOf<OpaqueArea>& type);

 private:
  void WhenStarted() override;
  void HideWorld(Rect& hidden) const;
  bool IsOpaque() const;

  float inset = 0;  // As far as the rim has round corners.
};

}  // namespace engine

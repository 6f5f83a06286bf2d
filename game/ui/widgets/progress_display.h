// Shows how far something has come: as a fill, or as a colour.
#pragma once

#include "engine/ui/image.h"

namespace Game::UI {

class ProgressDisplay : public engine::Component {
 public:
  void SetFill(float amount) { fillObject->SetFillAmount(amount); }

  static void Describe(engine::TypeOf<ProgressDisplay>& type);

 private:
  engine::Ref<engine::Image> fillObject;
};

}  // namespace Game::UI

// On a worker's model: says where the progress bar belongs.
#pragma once

#include "engine/base/action.h"
#include "engine/scene/object.h"

namespace Gameplay::Staff {

class StaffVisualHandler : public engine::Component {
 public:
  engine::Object& ProgressDisplayAnchor() const { return *progressDisplayAnchor; }
  void SetProgressDisplayAnchor(engine::Ref<engine::Object> anchor);

  engine::Action<engine::Object&> onProgressAnchorUpdated;

  static void Describe(engine::TypeOf<StaffVisualHandler>& type);

 private:
  engine::Ref<engine::Object> progressDisplayAnchor;
};

}  // namespace Gameplay::Staff

// Lists the children of an object whose positions a camera sees.
#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace engine {
class Camera;
}

namespace Game::UI {

class VisibleChildFinder : public engine::Component {
 public:
  std::vector<engine::Object*> GetVisibleChildren() const;

  static void Describe(engine::TypeOf<VisibleChildFinder>& type);

 private:
  engine::Ref<engine::Object> parent;  // None is its own object.
  engine::Ref<engine::Camera> targetCamera;
};

}  // namespace Game::UI

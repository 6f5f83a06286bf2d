// Holds the ground that a stage's people walk on.
#pragma once

#include "engine/navigation/floor_data.h"
#include "engine/scene/component.h"

namespace Gameplay::Navigation {

// The boxes of its data lie in the world, wherever its object is.
class NavigationManager : public engine::Component {
 public:
  // The active scene's; one is made when that has none.
  static NavigationManager& Instance();
  // It counts from the manager's creation, so this is for a stage that is being put together.
  void SetNavData(engine::FloorData data) { navData = std::move(data); }

  static void Describe(engine::TypeOf<NavigationManager>& type);

 private:
  void WhenCreated() override;
  void WhenDestroyed() override;

  engine::FloorData navData;
};

}  // namespace Gameplay::Navigation

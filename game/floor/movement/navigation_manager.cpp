/*
 * Ties the navigation floor to the life of a manager: it is set when one with data is created and
 * withdrawn when that one is destroyed.
 */
#include "game/floor/movement/navigation_manager.h"

#include "engine/navigation/navigation.h"
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "engine/types/describe.h"

namespace Gameplay::Navigation {

NavigationManager& NavigationManager::Instance() {
  // Looked up at each call and not kept, so a change of scene can't leave a reference to the old
  // one's manager.
  NavigationManager* found = engine::Scenes::Active().Get<NavigationManager>();
  return found ? *found : engine::Object::Create("NavigationManager").Add<NavigationManager>();
}

void NavigationManager::WhenCreated() {
  // A manager without boxes, such as one made by Instance(), sets no floor.
  if (!navData.boxes.empty()) engine::Navigation::SetFloor(*this, navData);
}

void NavigationManager::WhenDestroyed() { engine::Navigation::SetFloor(*this, std::nullopt); }

void NavigationManager::Describe(engine::TypeOf<NavigationManager>& type) {
  type.Base<engine::Component>().Field("navData", &NavigationManager::navData);
}
static const engine::Registered<NavigationManager> registered;

}  // namespace Gameplay::Navigation

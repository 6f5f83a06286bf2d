/*
 * Applies the current theme to the renderer of its own object once, at its start. Without a decor
 * manager or a theme at that moment, the object keeps the look that it was made with.
 */
#include "game/stages/parts/instance_material_setter.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/economy/looks/data_environment_theme.h"
#include "game/stages/decor/decor_manager.h"

namespace Gameplay::Stages {

using namespace engine;

void InstanceMaterialSetter::WhenStarted() {
  const DecorManager* manager = DecorManager::Instance();
  if (manager && manager->CurrentTheme()) Swap(*manager->CurrentTheme(), Owner().Require<ObjectRenderer>());
}

void InstanceMaterialSetter::Describe(TypeOf<InstanceMaterialSetter>& type) { type.Base<PlaceholderSetter>(); }
static const Registered<InstanceMaterialSetter> registeredForOne;

}  // namespace Gameplay::Stages

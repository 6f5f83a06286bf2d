/*
 * Chooses a scene's decorations and materials when its manager is created, or again when
 * LoadVisuals is called. The stage number seeds the choice among each node's alternatives, and the
 * mine decides the theme that limits them and supplies the materials. The theme is then
 * remembered, so that GetThemedMaterial can serve objects that come later.
 */
#include "game/stages/decor/decor_manager.h"

#include <algorithm>

#include "engine/random/random.h"
#include "engine/scene/scene.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/looks/data_environment_theme.h"
#include "game/economy/place/stage_manager.h"
#include "game/stages/decor/decor_node.h"
#include "game/stages/decor/material_setters.h"

namespace Gameplay::Stages {

using namespace engine;

namespace {

// Stage 7 seeds with 700 and stage 8 with 800.
constexpr std::int64_t kSeedPerStage = 100;

constinit Static<Ref<DecorManager>> instance;

}  // namespace

DecorManager* DecorManager::Instance() { return instance->Get(); }

void DecorManager::WhenCreated() {
  if (Instance()) {
    DestroyComponent();
  } else {
    *instance = this;
  }
  LoadVisuals();
}

void DecorManager::LoadVisuals() {
  const Scene scene = Owner().GetScene();
  std::vector<DecorNode*> nodes = scene.All<DecorNode>(Include::Inactive);
  // The nodes draw in turn from one seeded sequence, so their order decides who gets which number.
  // Sorting by name fixes it; nodes of the same name keep the order in which the scene gave them.
  std::ranges::stable_sort(nodes, {}, [](const DecorNode* node) { return std::string_view(node->Owner().Name()); });
  stageDecorNodes.assign(nodes.begin(), nodes.end());
  const auto& theme = Economy::CurrentLevelPropertiesAccessor::GetThemeData(StageManager::ClampedCurrentMine());

  // Must come before the seeding, and the restoring after the last draw, or other users of the
  // shared generator would go on from the stage's sequence.
  const RandomGenerator everybodyElses = Random::SaveState();
  Random::Seed(StageManager::RawCurrentStage() * kSeedPerStage);
  for (const Ref<DecorNode>& node : stageDecorNodes) node->Initialise(theme.themeId);
  // Inactive renderers are included, so an alternative that is hidden now is dressed too.
  const std::vector<ObjectRenderer*> renderers = scene.All<ObjectRenderer>(Include::Inactive);
  for (const Ref<EnvironmentMaterialSetter>& setter : materialSetters) setter->SetTheme(theme, renderers);
  // Only the address is kept, so the theme must outlive its use here.
  currentTheme = &theme;
  Random::RestoreState(everybodyElses);
}

std::shared_ptr<Material> DecorManager::GetThemedMaterial(std::string_view materialId) const {
  return currentTheme ? currentTheme->GetMaterial(materialId) : nullptr;
}

void DecorManager::Describe(TypeOf<DecorManager>& type) {
  type.Base<Component>()
      .Field("materialSetters", &DecorManager::materialSetters)
      .Operation("LoadVisuals", &DecorManager::LoadVisuals);
}
static const Registered<DecorManager> registered;

}  // namespace Gameplay::Stages

/*
 * Replaces placeholder materials on renderers with those that a theme holds under the setter's id.
 * Both setters share Swap and differ in where their renderers come from: one is handed them by its
 * caller, the other has its own list from the scene. Placeholders are recognised by name, not by
 * identity.
 */
#include "game/stages/decor/material_setters.h"

#include "engine/base/errors.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/economy/looks/data_environment_theme.h"

namespace Gameplay::Stages {

using namespace engine;
using ::Data::DataEnvironmentTheme;

// Works on a copy of the renderer's list and puts it back whole, so each material keeps its slot
// and those that don't match stay as they were.
void PlaceholderSetter::Swap(const DataEnvironmentTheme& theme, ObjectRenderer& renderer) const {
  // An empty name would be found in every other.
  if (!defaultMaterial || defaultMaterial->Name().empty()) throw Error("The placeholder must be a named material.");
  ObjectRenderer::MaterialList materials = renderer.SharedMaterials();
  for (std::shared_ptr<Material>& material : materials) {
    // A part of the name is enough: for "rocks", both "rocks" and "mossy rocks" match. The
    // placeholder should therefore have a name that no unrelated material contains. Empty slots
    // are skipped.
    const bool isPlaceholder = material && material->Name().find(defaultMaterial->Name()) != std::string::npos;
    if (isPlaceholder) material = theme.GetMaterial(materialId);
  }
  renderer.SetMaterials(std::move(materials));
}

void PlaceholderSetter::Describe(TypeOf<PlaceholderSetter>& type) {
  type.Base<Component>()
      .Field("materialId", &PlaceholderSetter::materialId)
      .Field("defaultMaterial", &PlaceholderSetter::defaultMaterial);
}

void EnvironmentMaterialSetter::SetTheme(const DataEnvironmentTheme& theme,
                                         const std::vector<ObjectRenderer*>& renderers) const {
  for (ObjectRenderer* renderer : renderers) Swap(theme, *renderer);
}

void EnvironmentMaterialSetter::Describe(TypeOf<EnvironmentMaterialSetter>& type) { type.Base<PlaceholderSetter>(); }
static const Registered<EnvironmentMaterialSetter> registeredForScene;

// Touches only the renderers named in the scene, whatever others carry the same placeholder.
void EnvironmentLimitedRendererMaterialSetter::SetTheme(const DataEnvironmentTheme& theme) const {
  for (const Ref<ObjectRenderer>& renderer : renderers) Swap(theme, *renderer);
}

void EnvironmentLimitedRendererMaterialSetter::Describe(TypeOf<EnvironmentLimitedRendererMaterialSetter>& type) {
  type.Base<PlaceholderSetter>().Field("renderers", &EnvironmentLimitedRendererMaterialSetter::renderers);
}
static const Registered<EnvironmentLimitedRendererMaterialSetter> registeredForSome;

}  // namespace Gameplay::Stages

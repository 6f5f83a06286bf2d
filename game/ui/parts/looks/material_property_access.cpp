/*
 * Keeps the list of materials that shader and property writes go to. The list is either handed
 * over through SetMaterials or fetched from the renderer when first needed, and then kept. The
 * typed variants registered at the end share this list and add the value they write.
 */
#include "game/ui/parts/looks/material_property_access.h"

#include "engine/types/describe.h"

namespace Zorv::General {

const MaterialPropertyAccess::MaterialList& MaterialPropertyAccess::Materials() {
  // An empty list means not fetched yet, so setting an empty one sends the next call back to the
  // renderer. With no renderer either, the list stays empty and writes do nothing.
  if (cachedMaterials.empty() && rendererComponent) SetMaterials(rendererComponent->Materials());
  return cachedMaterials;
}

void MaterialPropertyAccess::SetMaterials(MaterialList materials) {
  cachedMaterials = std::move(materials);
  // The loops over Materials() dereference each entry unchecked, so nulls must not get in.
  std::erase(cachedMaterials, nullptr);
}

void MaterialPropertyAccess::SetShader(const std::string& shader) {
  for (const auto& material : Materials()) material->SetShader(shader);
}

void MaterialPropertyAccess::Describe(engine::TypeOf<MaterialPropertyAccess>& type) {
  type.Base<engine::Component>()
      .Field("rendererComponent", &MaterialPropertyAccess::rendererComponent)
      .Field("shaderPropertyName", &MaterialPropertyAccess::shaderPropertyName)
      .Operation("SetMaterial", &MaterialPropertyAccess::SetMaterial)
      .Operation("SetRenderer", &MaterialPropertyAccess::SetRenderer)
      .Operation("SetShader", &MaterialPropertyAccess::SetShader);
}
static const engine::Registered<MaterialPropertyAccess> materialPropertyAccess;
static const engine::Registered<MaterialPropertyAccessColor> materialPropertyAccessColor;
static const engine::Registered<MaterialPropertyAccessFloat> materialPropertyAccessFloat;
static const engine::Registered<MaterialPropertyAccessVector4> materialPropertyAccessVector4;

}  // namespace Zorv::General

/*
 * Swaps the hue of another material's main colour into the wall's own by way of HSV, and writes
 * the result to the material its renderer owns. Without a material to copy from, nothing changes.
 */
#include "game/cavern/cave/cc_material_hue.h"

#include "engine/types/describe.h"

using namespace engine;

void CCMaterialHueOverrideSetter::SetHueFromMaterial(const std::shared_ptr<Material>& material) {
  if (!material) return;
  const std::shared_ptr<Material> own = myMeshRenderer->OwnMaterial();
  Hsv hsv = own->MainColor().ToHsv();
  hsv.hue = material->MainColor().ToHsv().hue;
  own->SetMainColor(Color::FromHsv(hsv));
}

void CCMaterialHueOverrideSetter::Describe(TypeOf<CCMaterialHueOverrideSetter>& type) {
  type.Base<Component>()
      .Field("myMeshRenderer", &CCMaterialHueOverrideSetter::myMeshRenderer)
      .Operation("SetHueFromMaterial", &CCMaterialHueOverrideSetter::SetHueFromMaterial);
}
static const Registered<CCMaterialHueOverrideSetter> registered;

/*
 * Copies the main colour of one of the theme's materials onto the material the rocks share, so
 * that a single write recolours them together.
 */
#include "game/cavern/cave/cc_rock_colour_setter.h"

#include "engine/types/describe.h"
#include "game/economy/looks/data_environment_theme.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCRockColourSetter::SetTheme(const ::Data::DataEnvironmentTheme& theme) const {
  const std::shared_ptr<Material> material = theme.GetMaterial(materialId);
  // If either material is missing, the rocks keep the colour they had.
  if (material && rockMaterial) rockMaterial->SetMainColor(material->MainColor());
}

void CCRockColourSetter::Describe(TypeOf<CCRockColourSetter>& type) {
  type.Base<Component>()
      .Field("materialId", &CCRockColourSetter::materialId)
      .Field("rockMaterial", &CCRockColourSetter::rockMaterial);
}
static const Registered<CCRockColourSetter> registered;

}  // namespace Events::CrystalCavern

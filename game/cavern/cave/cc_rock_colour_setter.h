// Colours the rocks of the cave for its theme.
#pragma once

#include <string>

#include "engine/draw/material.h"
#include "engine/scene/component.h"

namespace Data {
struct DataEnvironmentTheme;
}

namespace Events::CrystalCavern {

class CCRockColourSetter : public engine::Component {
 public:
  void SetTheme(const ::Data::DataEnvironmentTheme& theme) const;

  static void Describe(engine::TypeOf<CCRockColourSetter>& type);

 private:
  std::string materialId;                          // One of DecorationMaterialIds.
  std::shared_ptr<engine::Material> rockMaterial;  // All rocks share it.
};

}  // namespace Events::CrystalCavern

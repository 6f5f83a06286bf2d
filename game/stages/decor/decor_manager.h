// Dresses a stage's scene for the theme of the current mine.
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/draw/material.h"
#include "engine/scene/component.h"

namespace Data {
struct DataEnvironmentTheme;
}

namespace Gameplay::Stages {

class DecorNode;
class EnvironmentMaterialSetter;

class DecorManager : public engine::Component {
 public:
  // May be none.
  static DecorManager* Instance();

  // A stage looks the same at every load, and nobody else's random draws change by it.
  void LoadVisuals();
  // None before the first LoadVisuals.
  const ::Data::DataEnvironmentTheme* CurrentTheme() const { return currentTheme; }
  std::shared_ptr<engine::Material> GetThemedMaterial(std::string_view materialId) const;

  static void Describe(engine::TypeOf<DecorManager>& type);

 private:
  void WhenCreated() override;

  std::vector<engine::Ref<EnvironmentMaterialSetter>> materialSetters;

  std::vector<engine::Ref<DecorNode>> stageDecorNodes;
  const ::Data::DataEnvironmentTheme* currentTheme = nullptr;
};

}  // namespace Gameplay::Stages

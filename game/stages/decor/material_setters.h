// Put a theme's materials in the place of the placeholders that scenes are built with.
#pragma once

#include <string>
#include <vector>

#include "engine/draw/object_renderer.h"

namespace Data {
struct DataEnvironmentTheme;
}

namespace Gameplay::Stages {

// A placeholder, and the id of what a theme has for it.
class PlaceholderSetter : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlaceholderSetter>& type);

 protected:
  // Every material whose name contains the placeholder's, as those of a renderer's own copies do.
  void Swap(const ::Data::DataEnvironmentTheme& theme, engine::ObjectRenderer& renderer) const;

 private:
  std::string materialId;  // One of DecorationMaterialIds.
  std::shared_ptr<engine::Material> defaultMaterial;
};

// The DecorManager hands it all renderers of its scene.
class EnvironmentMaterialSetter : public PlaceholderSetter {
 public:
  void SetTheme(const ::Data::DataEnvironmentTheme& theme, const std::vector<engine::ObjectRenderer*>& renderers) const;

  static void Describe(engine::TypeOf<EnvironmentMaterialSetter>& type);
};

class EnvironmentLimitedRendererMaterialSetter : public PlaceholderSetter {
 public:
  void SetTheme(const ::Data::DataEnvironmentTheme& theme) const;

  static void Describe(engine::TypeOf<EnvironmentLimitedRendererMaterialSetter>& type);

 private:
  std::vector<engine::Ref<engine::ObjectRenderer>> renderers;
};

}  // namespace Gameplay::Stages

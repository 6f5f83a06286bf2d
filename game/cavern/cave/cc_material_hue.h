// Gives a wall the hue of the week's theme.
#pragma once

#include <memory>

#include "engine/draw/object_renderer.h"

class CCMaterialHueOverrideSetter : public engine::Component {
 public:
  // Its renderer keeps its own saturation and brightness.
  void SetHueFromMaterial(const std::shared_ptr<engine::Material>& material);

  static void Describe(engine::TypeOf<CCMaterialHueOverrideSetter>& type);

 private:
  engine::Ref<engine::ObjectRenderer> myMeshRenderer;
};

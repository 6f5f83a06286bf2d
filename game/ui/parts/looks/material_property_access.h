// Lets a scene's events write one property on all the materials of a renderer.
#pragma once

#include <string>

#include "engine/draw/object_renderer.h"

namespace Zorv::General {

class MaterialPropertyAccess : public engine::Component {
 public:
  using MaterialList = engine::ObjectRenderer::MaterialList;

  int ShaderPropertyId() const { return engine::PropertyId(shaderPropertyName); }
  // Those that were set, or else the renderer's own copies.
  const MaterialList& Materials();

  void SetMaterial(std::shared_ptr<engine::Material> material) { SetMaterials({std::move(material)}); }
  // Empty slots are dropped.
  void SetMaterials(MaterialList materials);
  // Materials that it has found already stay in use.
  void SetRenderer(engine::Ref<engine::ObjectRenderer> renderer) { rendererComponent = std::move(renderer); }
  void SetShader(const std::string& shader);

  static void Describe(engine::TypeOf<MaterialPropertyAccess>& type);

 private:
  engine::Ref<engine::ObjectRenderer> rendererComponent;
  std::string shaderPropertyName;
  MaterialList cachedMaterials;
};

template <class T, void (engine::Material::*Write)(int, T), T (engine::Material::*Read)(int) const>
class MaterialPropertyAccessOf : public MaterialPropertyAccess {
 public:
  void SetShaderValue(T value) {
    for (const auto& material : Materials()) (*material.*Write)(ShaderPropertyId(), value);
  }
  void SetDefaultValue() { SetShaderValue(DefaultValue); }
  // The first material's value; without a material, the default one.
  T GetShaderValue() { return Materials().empty() ? DefaultValue : (*Materials().front().*Read)(ShaderPropertyId()); }

  T DefaultValue{};

  template <class Self>
  static void Describe(engine::TypeOf<Self>& type) {
    type.template Base<MaterialPropertyAccess>()
        .Field("DefaultValue", &MaterialPropertyAccessOf::DefaultValue)
        .Operation("SetShaderValue", &MaterialPropertyAccessOf::SetShaderValue)
        .Operation("SetDefaultValue", &MaterialPropertyAccessOf::SetDefaultValue);
  }
};

class MaterialPropertyAccessColor
    : public MaterialPropertyAccessOf<engine::Color, &engine::Material::SetColor, &engine::Material::GetColor> {};
class MaterialPropertyAccessFloat
    : public MaterialPropertyAccessOf<float, &engine::Material::SetFloat, &engine::Material::GetFloat> {};
class MaterialPropertyAccessVector4
    : public MaterialPropertyAccessOf<engine::Vec4, &engine::Material::SetVector, &engine::Material::GetVector> {};

}  // namespace Zorv::General

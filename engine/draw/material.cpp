#include "engine/draw/material.h"

namespace engine {

Color Material::MainColor() const { return HasProperty(kColor) ? GetColor(kColor) : Color{1, 1, 1, 1}; }

bool Material::HasProperty(int id) const { return numbers.contains(id) || textures.contains(id); }

float Material::GetFloat(int id) const { return GetVector(id).x; }

Vec4 Material::GetVector(int id) const {
  const auto found = numbers.find(id);
  return found == numbers.end() ? Vec4{} : found->second;
}

Color Material::GetColor(int id) const {
  const Vec4 value = GetVector(id);
  return {value.x, value.y, value.z, value.w};
}

std::shared_ptr<Texture> Material::GetTexture(int id) const {
  const auto found = textures.find(id);
  return found == textures.end() ? nullptr : found->second;
}

void Material::SetTexture(int id, std::shared_ptr<Texture> value) {
  if (id == kMainTexture) sprite = value ? Sprite::FromTexture(value) : nullptr;
  textures[id] = std::move(value);
}

TextEffects Material::Effects() const {
  const Vec4 offset = GetVector(kShadowOffset);
  return {GetFloat(kOutlineWidth), GetColor(kOutlineColor), {offset.x, offset.y}, GetColor(kShadowColor)};
}

}  // namespace engine

/*
 * Keeps a material's properties by id and reads them back as a number, a vector or a colour, all
 * by way of GetVector and SetVector. The main colour lives in a field of its own, and both of
 * these turn to it when given its id. Textures have a separate map, and setting the main one
 * replaces the sprite as well. The Describe functions lay down how the fields are written in
 * files.
 */
#include "engine/draw/material.h"

#include "engine/assets/authored_reader.h"
#include "engine/base/errors.h"
#include "engine/types/describe.h"

namespace engine {

float Material::GetFloat(int id) const { return GetVector(id).x; }

Vec4 Material::GetVector(int id) const {
  if (id == kColor) return {color.r, color.g, color.b, color.a};
  const auto found = properties.find({id});
  return found == properties.end() ? Vec4{} : found->second.numbers;
}

Color Material::GetColor(int id) const {
  const Vec4 value = GetVector(id);
  return {value.x, value.y, value.z, value.w};
}

std::shared_ptr<Texture> Material::GetTexture(int id) const {
  const auto found = textures.find(id);
  return found == textures.end() ? nullptr : found->second;
}

void Material::SetVector(int id, Vec4 value) {
  // In the map the colour would be lost, as GetVector and MainColor look for it in the field.
  if (id == kColor) return SetMainColor({value.x, value.y, value.z, value.w});
  properties[{id}] = {value};
}

void Material::SetTexture(int id, std::shared_ptr<Texture> value) {
  // Has to come before the move below, which empties `value`. A null texture takes the sprite away
  // too.
  if (id == kMainTexture) sprite = value ? Sprite::FromTexture(value) : nullptr;
  textures[id] = std::move(value);
}

TextEffects Material::Effects() const {
  // Properties that were never set come out as zeros, which means no outline width and a shadow
  // without alpha.
  const Vec4 offset = GetVector(kShadowOffset);
  return {GetFloat(kOutlineWidth), GetColor(kOutlineColor), {offset.x, offset.y}, GetColor(kShadowColor)};
}

void Material::Key::Describe(TypeOf<Key>& type) {
  type.Field("id", &Key::id).ShortForm([](Key& key, const Json& json) {
    key.id = PropertyId(json.AsText());
    // GetVector would never look at such an entry, so the file is refused.
    if (key.id == kColor) throw Error("the main colour is the field color");
  });
}

void Material::Value::Describe(TypeOf<Value>& type) {
  type.Field("numbers", &Value::numbers).ShortForm([](Value& value, const Json& json) {
    // Text is read as a colour, whose parts become x, y, z and w in the order GetColor takes them
    // back.
    if (!json.IsText()) return AuthoredReader().Read(TypeFor<Vec4>(), &value.numbers, json);
    Color named;
    AuthoredReader().Read(TypeFor<Color>(), &named, json);
    value.numbers = {named.r, named.g, named.b, named.a};
  });
}

void Material::Describe(TypeOf<Material>& type) {
  type.Base<Asset>()
      .Field("color", &Material::color)
      .Field("sprite", &Material::sprite)
      .Field("textureOffset", &Material::textureOffset)
      .Field("shader", &Material::shader)
      .Field("properties", &Material::properties);
}
static const Registered<Material> registered;

}  // namespace engine

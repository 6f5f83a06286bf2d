// How a surface or a text looks: a shader's name and its properties. All that share a material change with it.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/sprite.h"
#include "engine/math/vector.h"

namespace engine {

// The number by which a material knows a property: the same in every run, and never negative.
constexpr int PropertyId(std::string_view name) {
  std::uint32_t hash = 2166136261;
  for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619;
  return static_cast<int>(hash >> 1);
}

// What a text is dressed in. Lengths are shares of the font size, and reach a fifth of it at most.
struct TextEffects {
  float outlineWidth = 0;
  Color outlineColor{0, 0, 0, 0};
  Vec2 shadowOffset;
  Color shadowColor{0, 0, 0, 0};
};

// In a file: { color: "#A3623A", sprite: "sprites/stage/crate", properties: { _OutlineWidth: 0.1, _OutlineColor: "#000"
// } }
class Material : public Asset {
 public:
  // The properties that the engine's own drawing reads.
  static constexpr int kColor = PropertyId("_Color");
  static constexpr int kMainTexture = PropertyId("_MainTex");
  static constexpr int kOutlineWidth = PropertyId("_OutlineWidth");
  static constexpr int kOutlineColor = PropertyId("_OutlineColor");
  static constexpr int kShadowOffset = PropertyId("_ShadowOffset");
  static constexpr int kShadowColor = PropertyId("_ShadowColor");
  // A mesh is shaded by the side it turns to the light, unless its material has this shader.
  static constexpr std::string_view kUnlitShader = "Unlit";

  std::shared_ptr<Material> Copy() const { return std::make_shared<Material>(*this); }

  const std::string& Shader() const { return shader; }
  void SetShader(std::string shaderName) { shader = std::move(shaderName); }

  // The property kColor; white unless set.
  Color MainColor() const { return color; }
  void SetMainColor(Color value) { color = value; }

  // What covers a mesh, repeated at the sprite's own size in the world.
  const std::shared_ptr<Sprite>& MainSprite() const { return sprite; }
  void SetMainSprite(std::shared_ptr<Sprite> value) { sprite = std::move(value); }
  // In repeats of the picture; a growing offset moves it to the left and down.
  Vec2 MainTextureOffset() const { return textureOffset; }
  void SetMainTextureOffset(Vec2 offset) { textureOffset = offset; }

  // A property that was never set reads as zero, or none.
  float GetFloat(int id) const;
  Vec4 GetVector(int id) const;
  Color GetColor(int id) const;
  std::shared_ptr<Texture> GetTexture(int id) const;
  void SetFloat(int id, float value) { SetVector(id, {value, 0, 0, 0}); }
  void SetVector(int id, Vec4 value);
  void SetColor(int id, Color value) { SetVector(id, {value.r, value.g, value.b, value.a}); }
  void SetTexture(int id, std::shared_ptr<Texture> value);

  TextEffects Effects() const;

  static void Describe(TypeOf<Material>& type);

 private:
  // A property's id, written in a file as its name.
  struct Key {
    int id = 0;

    auto operator<=>(const Key&) const = default;
    static void Describe(TypeOf<Key>& type);
  };
  // Written as a number, a list of up to four, or a colour.
  struct Value {
    Vec4 numbers;

    static void Describe(TypeOf<Value>& type);
  };

  Color color;
  std::string shader;
  std::shared_ptr<Sprite> sprite;
  Vec2 textureOffset;
  std::map<Key, Value> properties;
  std::map<int, std::shared_ptr<Texture>> textures;
};

}  // namespace engine

// A sequence: clips and material values laid out along one stretch of time.
#pragma once

#include <optional>

#include "engine/animation/clip.h"

namespace engine {

// Before its start it shows its first pose only if no earlier clip has the same target; after its end, its last.
struct SequenceClip {
  float start = 0;
  std::string target;  // A path of names from the player's object.
  std::shared_ptr<Clip> clip;

  static void Describe(TypeOf<SequenceClip>& type);
};

// A value that counts fully from start + fadeIn to end - fadeOut, and not at all outside start and end.
struct ShaderControlAsset {
  float WeightAt(float time) const;

  float start = 0;
  float end = 0;
  float FloatVal = 0;  // Its track reads one of the three.
  Vec4 VectorVal;
  Color ColorVal = Color::Black();
  float fadeIn = 0;
  float fadeOut = 0;

  static void Describe(TypeOf<ShaderControlAsset>& type);
};

// Writes the weighted sum of its spans into the target's own material.
struct ShaderTrack {
  enum class ShaderControlType { SetFloat, SetVector, SetColor };

  // None while the weights come to less than a half. A colour is added to opaque black.
  // Where one span ends and another begins, only the second counts.
  std::optional<Vec4> MixAt(float time) const;

  std::string target;
  std::string ShaderVarName;
  ShaderControlType VariableType = ShaderControlType::SetFloat;
  std::vector<ShaderControlAsset> spans;

  static void Describe(TypeOf<ShaderTrack>& type);
};

class Sequence : public Asset {
 public:
  static void Describe(TypeOf<Sequence>& type);

  float duration = 0;               // As written, or else up to the end of its last clip or span.
  std::vector<SequenceClip> clips;  // In order of start.
  std::vector<ShaderTrack> materials;

 private:
  void Measure();
};

}  // namespace engine

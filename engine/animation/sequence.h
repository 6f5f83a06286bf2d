// A sequence: clips and material values laid out along one stretch of time.
#pragma once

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
struct MaterialSpan {
  float WeightAt(float time) const;

  float start = 0;
  float end = 0;
  Vec4 value;
  float fadeIn = 0;
  float fadeOut = 0;

  static void Describe(TypeOf<MaterialSpan>& type);
};

// Writes the weighted sum of its spans into the target's own material, while their weights come to at least a half.
struct MaterialTrack {
  std::string target;
  std::string property;
  std::vector<MaterialSpan> spans;

  static void Describe(TypeOf<MaterialTrack>& type);
};

class Sequence : public Asset {
 public:
  static void Describe(TypeOf<Sequence>& type);

  float duration = 0;               // As written, or else up to the end of its last clip or span.
  std::vector<SequenceClip> clips;  // In order of start.
  std::vector<MaterialTrack> materials;

 private:
  void Measure();
};

}  // namespace engine

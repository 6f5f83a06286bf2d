// A clip: how the objects below an animated one move over time, and what is called on the way.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/json/json.h"
#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace engine {

class Sprite;

// How a value comes to a key from the one before. Overshoot swings a little past it.
enum class Ease { Smooth, Linear, In, Out, Overshoot, Jump };

float Eased(Ease ease, float share);

// Written [time, value] or [time, value, ease], in order of time.
template <class T>
struct ClipKey {
  float time = 0;
  T value{};
  Ease ease = Ease::Smooth;

  static void Describe(TypeOf<ClipKey>& type);
};

// What a clip does to one object. A property without keys is left alone.
struct ClipTrack {
  std::string target;                   // A path of names from the animated object; empty for that object itself.
  std::vector<ClipKey<Vec3>> offset;    // From where the object rests.
  std::vector<ClipKey<Vec3>> rotation;  // Local, in degrees.
  std::vector<ClipKey<float>> scale;    // These two multiply the scale at rest.
  std::vector<ClipKey<Vec3>> stretch;   //
  std::vector<ClipKey<Color>> color;    // Of its graphic or sprite renderer.
  std::vector<ClipKey<float>> opacity;  // Of its canvas group, or else of that.
  std::vector<ClipKey<std::shared_ptr<Sprite>>> sprite;
  std::vector<ClipKey<bool>> active;
  // Described fields of its components, each under "Class.field": floats, and bools.
  std::map<std::string, std::vector<ClipKey<float>>> numbers;
  std::map<std::string, std::vector<ClipKey<bool>>> flags;

  static void Describe(TypeOf<ClipTrack>& type);
};

// Written [time, { call: "Class.Operation", ... }]. The call is looked up from each object that plays the clip.
struct ClipCall {
  float time = 0;
  Json call;

  static void Describe(TypeOf<ClipCall>& type);
};

class Clip : public Asset {
 public:
  // As written, or else up to the last key or call.
  float Length() const { return length; }
  bool Loops() const { return loop; }
  const std::vector<ClipTrack>& Tracks() const { return tracks; }
  const std::vector<ClipCall>& Calls() const { return calls; }

  static void Describe(TypeOf<Clip>& type);

 private:
  void Measure();

  float length = 0;
  bool loop = false;
  std::vector<ClipTrack> tracks;
  std::vector<ClipCall> calls;
};

}  // namespace engine

// A sound or a tune, written as notes so that a diff can show it.
#pragma once

#include <string>
#include <vector>

#include "engine/assets/asset.h"

namespace engine {

enum class Timbre { Pure, Bell, Reed, Noise };

// Written [start, seconds, "C#5"], optionally with a volume and a timbre. It swells at once and dies away.
struct Note {
  float start = 0;
  float seconds = 0;
  std::string pitch = "A4";
  float volume = 0.3f;
  Timbre timbre = Timbre::Pure;

  static void Describe(TypeOf<Note>& type);
};

class AudioClip : public Asset {
 public:
  static constexpr int kSamplesPerSecond = 44100;

  // As written, or else up to the end of its last note.
  float Length() const { return length; }
  // Made when it is first heard.
  const std::vector<float>& Samples() const;

  static void Describe(TypeOf<AudioClip>& type);

 private:
  void Measure();

  float length = 0;
  std::vector<Note> notes;
  mutable std::vector<float> samples;
};

}  // namespace engine

// A sound or a tune, written as notes so that a diff can show it.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/sound/timbre.h"

namespace engine {

// Written [start, seconds, "C#5"], optionally with a volume, a timbre and the pitch that it slides to.
struct Note {
  float start = 0;
  float seconds = 0;
  std::string pitch = "A4";
  float volume = 0.3f;
  Timbre timbre = Timbre::Pure;
  std::string slideTo;

  static void Describe(TypeOf<Note>& type);
};

// One player's part in a tune, a bar to each text: "E5 - G5 . C4+E4 -". The steps of a bar share its time. A step is a
// pitch or several joined by "+"; "-" holds the step before, also across bars, and "." rests.
struct Voice {
  Timbre timbre = Timbre::Pure;
  float volume = 0.1f;
  float ring = 0;  // Seconds that a note sounds on after its steps.
  float echo = 0;  // Each note comes again three eighths of a bar later, at this share of its volume.
  std::vector<std::string> bars;

  static void Describe(TypeOf<Voice>& type);
};

// It keeps no samples: they are worked out as they are heard, so a tune of minutes costs no time to load.
class AudioClip : public Asset {
 public:
  static constexpr int kSamplesPerSecond = 44100;

  // As written, or else up to the end of its last bar or note.
  float Length() const { return length; }
  std::size_t SampleCount() const;
  // The samples from `first` on; after the last come the first again.
  void Render(std::size_t first, std::span<float> output) const;
  std::vector<float> Samples() const;

  static void Describe(TypeOf<AudioClip>& type);

 private:
  void Measure();
  void AddTones(const Voice& voice);

  float length = 0;
  std::vector<Note> notes;
  float barSeconds = 2;
  std::vector<Voice> voices;

  std::vector<Tone> tones;
};

}  // namespace engine

// The instruments, and how a tone on one of them becomes samples.
#pragma once

#include <cstddef>
#include <span>

namespace engine {

// Pad and Wind swell and ebb; the others are struck and die away. Wind is a rustle around its pitch, and
// Chime rings as metal does, far above it.
enum class Timbre { Pure, Bell, Reed, Noise, Harp, Wood, Pad, Wind, Chime };

// A note, ready to be played. Its times are counted in samples.
struct Tone {
  std::size_t start = 0;
  std::size_t samples = 0;
  double hertz = 0;
  double endHertz = 0;
  float volume = 0;
  Timbre timbre = Timbre::Pure;

  // Adds what it sounds within a stretch that begins at the sample `first`.
  void AddTo(std::span<float> stretch, std::size_t first) const;
};

}  // namespace engine

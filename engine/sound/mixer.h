// Adds up what the audio sources play, under named levels.
#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace engine {

class AudioSource;

class Mixer {
 public:
  static constexpr float kSilentDecibels = -80;

  // A level that was never set stands at 0 dB.
  static float Level(const std::string& name);
  static void SetLevel(const std::string& name, float decibels) { state->levels[name] = decibels; }
  static float Gain(const std::string& name);

  // The player plugged something in or out.
  static Event<>& OutputChanged() { return state->outputChanged; }

  static void Connect(AudioSource& source);
  // The next stretch of sound: one channel, from -1 to 1. It is made loud enough for a phone's speaker, and many sounds
  // at once are turned down together instead of being cut off at the top.
  static void Mix(std::span<float> output);

 private:
  static void DropSilent();
  static void Limit(std::span<float> output);

  struct State {
    std::map<std::string, float> levels;
    std::vector<Ref<AudioSource>> sources;
    Event<> outputChanged;
    float loudest = 0;  // Of late: it falls slowly.
  };
  static inline constinit Static<State> state;
};

}  // namespace engine

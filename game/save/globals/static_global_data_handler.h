// Saved truth values and numbers that no subsystem owns, under keys that their users choose.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/event.h"

namespace Gameplay {

// A key that was never set reads as 0 or false. The events tell of every set, and once a run, when the first scene
// starts, of everything stored.
class StaticGlobalDataHandler {
 public:
  static float GetSavedFloat(std::string_view key);
  static void SetSavedFloat(std::string_view key, float value);
  static inline engine::StaticEvent<std::string, float> OnUpdateFloatValue;

  static int GetSavedInt(std::string_view key) { return TryGetSavedInt(key).value_or(0); }
  static std::optional<int> TryGetSavedInt(std::string_view key);
  static void SetSavedInt(std::string_view key, int value);
  static inline engine::StaticEvent<std::string, int> OnUpdateIntValue;

  static bool GetSavedBool(std::string_view key) { return TryGetSavedBool(key).value_or(false); }
  static std::optional<bool> TryGetSavedBool(std::string_view key);
  static void SetSavedBool(std::string_view key, bool value);
  static inline engine::StaticEvent<std::string, bool> OnUpdateBoolValue;

  static void Initialise();

 private:
  static void Replay();
};

}  // namespace Gameplay

// The key-value store that everything saved ends up in.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"

namespace engine {

// Texts and whole numbers under case-sensitive keys. They live in memory, and the file has them as of the last flush,
// however the run ends: nothing is flushed at its end. To look inside:
//
//   sqlite3 preferences.sqlite 'SELECT * FROM preferences'
class Preferences {
 public:
  // An entry that stands here after a damaged file was replaced by what could be rescued of it, until it is deleted.
  static constexpr std::string_view kHasLossesKey = "HasLosses";

  // Any use opens the file. This lets a run find out first that it can't: a StorageError.
  static void Open();

  static bool HasKey(std::string_view key);
  static bool HasInt(std::string_view key);
  // A key that holds the other kind of value gives the fallback too.
  static std::string GetString(std::string_view key, std::string_view fallback = "");
  static int GetInt(std::string_view key, int fallback = 0);
  // Sorted.
  static std::vector<std::string> Keys();

  static void SetString(std::string_view key, std::string_view text);
  static void SetInt(std::string_view key, int number);
  static void DeleteKey(std::string_view key);
  static void DeleteAll();

  // A flush writes what has changed, all or nothing. One that fails is logged, once, and tried until it works.

  // At the end of the frame; outside one, at once.
  static void Flush();
  // Within five seconds, and before the game goes into the background. Unless it is asked all the time, in this frame.
  static void FlushSoon();
  // Also in the middle of a frame, and synced to the disk. Tells whether it worked.
  [[nodiscard]] static bool FlushNow();

  // Raised before each flush, for whoever holds entries that belong with the others.
  static Event<>& Flushing();
  // Raised with the reason, once, when flushes have been failing for some seconds.
  static Event<std::string>& KeepsFailing();
  static bool HasLastFlushFailed();

  // The loop's side: a frame, a change of focus or the quit, while which the game is halfway between two states. What
  // is asked for meanwhile is flushed when the outermost turn ends.
  class Turn {
   public:
    // After one that may be the last, nothing is left waiting, and the flush is synced.
    explicit Turn(bool mayBeLast = false);
    Turn(const Turn&) = delete;
    Turn& operator=(const Turn&) = delete;
    ~Turn();
  };
};

}  // namespace engine

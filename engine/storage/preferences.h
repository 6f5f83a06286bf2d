// The key-value store that everything saved ends up in.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Texts and whole numbers under case-sensitive keys. They live in memory, and the file has them as of the last flush,
// however the run ends: nothing is flushed at its end. To look inside:
//
//   sqlite3 preferences.sqlite 'SELECT * FROM preferences'
class Preferences {
 public:
  static bool HasKey(std::string_view key);
  // A key that holds the other kind of value gives the fallback too.
  static std::string GetString(std::string_view key, std::string_view fallback = "");
  static int GetInt(std::string_view key, int fallback = 0);
  // Sorted.
  static std::vector<std::string> Keys();

  static void SetString(std::string_view key, std::string_view text);
  static void SetInt(std::string_view key, int number);
  static void DeleteKey(std::string_view key);
  static void DeleteAll();

  // Writes what has changed, all or nothing. A failure throws, and the changes wait for the next flush.
  static void Flush();
  // After a single write that must last: has the loop flush when the frame, or the change of focus, is over.
  static void FlushSoon();
  // The loop's side of FlushSoon.
  static void FlushIfAsked();
};

}  // namespace engine

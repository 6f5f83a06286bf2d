// The SQLite file behind the preferences: one table of keys and values.
#pragma once

#include <filesystem>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;

namespace engine {

// What fails is a StorageError.
class PreferencesFile {
 public:
  using Value = std::variant<std::monostate, std::string, int>;
  using Rows = std::vector<std::pair<std::string, Value>>;
  struct Change {
    std::string_view key;
    const Value* value;  // A value of nothing deletes the row.
  };
  enum class Care {
    Quick,   // Outlasts the process. Gives up at once on a file that another program has locked.
    Synced,  // Outlasts a power cut, as does all that was written before. Waits for a lock.
  };

  // Gives all that the file holds, and fails on one that can't be written. A damaged file is set aside, and a new one
  // with the rows that could be rescued takes its place.
  Rows Open(const std::filesystem::path& file);
  // Somebody has deleted it. Open then begins a new one.
  bool IsGone() const;
  // One transaction.
  void Write(std::span<const Change> changes, Care care);

 private:
  struct Close {
    void operator()(sqlite3* database) const;
  };

  void Connect(const std::filesystem::path& file, int flags);
  Rows ConnectAndRead();
  void CreateWith(const Rows& rows);
  void Replace(std::string_view damage);

  std::filesystem::path path;
  int saves = 0;
  std::unique_ptr<sqlite3, Close> database;
};

}  // namespace engine

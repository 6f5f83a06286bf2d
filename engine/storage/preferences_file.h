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

class PreferencesFile {
 public:
  using Value = std::variant<std::monostate, std::string, int>;
  using Rows = std::vector<std::pair<std::string, Value>>;
  struct Change {
    std::string_view key;
    const Value* value;  // A value of nothing deletes the row.
  };

  // Gives all that the file holds. A damaged file is set aside, and a new one takes its place.
  Rows Open(const std::filesystem::path& path);
  // One transaction.
  void Write(std::span<const Change> changes);

 private:
  struct Close {
    void operator()(sqlite3* database) const;
  };

  Rows ConnectAndRead(const std::filesystem::path& path);

  std::unique_ptr<sqlite3, Close> database;
};

}  // namespace engine

// An SQLite file in which an outside party keeps what it knows. Several games may have it open at once.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/json/json.h"

struct sqlite3;

namespace services {

// Values go in and come out as JSON: null, a whole number (also for a truth value), a real or a text.
// What fails is an engine::Error.
//
//   database.Run("INSERT INTO balances VALUES (?, ?)", {playerId, 5});
//   const engine::Json sats = database.Value("SELECT sats FROM balances WHERE player = ?", {playerId});
class Database {
 public:
  using Values = std::vector<engine::Json>;

  explicit Database(const std::filesystem::path& file);

  // Any number of statements, without values.
  void RunScript(const std::string& sql);
  // Gives the number of rows that it changed.
  int Run(const char* sql, const Values& values = {});
  std::vector<Values> Rows(const char* sql, const Values& values = {});
  // The first column of the first row; null without a row.
  engine::Json Value(const char* sql, const Values& values = {});

  // Other games wait meanwhile. If the work throws, nothing of it stays.
  void InTransaction(const std::function<void()>& work);

 private:
  int Checked(int result) const;

  std::unique_ptr<sqlite3, int (*)(sqlite3*)> connection;
};

}  // namespace services

#include "engine/storage/preferences_file.h"

#include <sqlite3.h>

#include "engine/base/log.h"
#include "engine/storage/files.h"

namespace engine {
namespace {

// With a write-ahead log a commit is whole whenever the process or the machine dies, and needn't wait for the disk.
constexpr const char* kSetUp = R"(
  PRAGMA busy_timeout = 2000;
  PRAGMA journal_mode = WAL;
  PRAGMA synchronous = NORMAL;
  CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY NOT NULL, value NOT NULL) WITHOUT ROWID;
)";

struct Damaged : Error {
  using Error::Error;
};

int Checked(sqlite3* database, int result) {
  if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return result;
  const std::string reason = sqlite3_errmsg(database);
  if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) throw Damaged(reason);
  throw Error("The preferences file can't be used: " + reason);
}

void Execute(sqlite3* database, const char* sql) {
  Checked(database, sqlite3_exec(database, sql, nullptr, nullptr, nullptr));
}

class Statement {
 public:
  Statement(sqlite3* database, const char* sql) : database(database) {
    Checked(database, sqlite3_prepare_v2(database, sql, -1, &statement, nullptr));
  }
  Statement(const Statement&) = delete;
  Statement& operator=(const Statement&) = delete;
  ~Statement() { sqlite3_finalize(statement); }

  void Bind(int place, std::string_view text) {
    Checked(database, sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8));
  }
  void Bind(int place, int number) { Checked(database, sqlite3_bind_int(statement, place, number)); }

  bool NextRow() { return Checked(database, sqlite3_step(statement)) == SQLITE_ROW; }
  void Run() {
    NextRow();
    sqlite3_reset(statement);
  }

  std::string Text(int column) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
    return text ? std::string(text, sqlite3_column_bytes(statement, column)) : std::string();
  }
  PreferencesFile::Value Value(int column) {
    if (sqlite3_column_type(statement, column) == SQLITE_INTEGER) return sqlite3_column_int(statement, column);
    return Text(column);
  }

 private:
  sqlite3* database;
  sqlite3_stmt* statement = nullptr;
};

void CheckSoundness(sqlite3* database) {
  Statement check(database, "PRAGMA quick_check(1)");
  if (check.NextRow() && check.Text(0) != "ok") throw Damaged(check.Text(0));
}

void WriteRows(sqlite3* database, std::span<const PreferencesFile::Change> changes) {
  Statement put(database, "INSERT INTO preferences VALUES (?1, ?2) ON CONFLICT (key) DO UPDATE SET value = ?2");
  Statement erase(database, "DELETE FROM preferences WHERE key = ?1");
  for (const auto& [key, value] : changes) {
    Statement& statement = std::holds_alternative<std::monostate>(*value) ? erase : put;
    statement.Bind(1, key);
    if (const auto* text = std::get_if<std::string>(value)) statement.Bind(2, *text);
    if (const int* number = std::get_if<int>(value)) statement.Bind(2, *number);
    statement.Run();
  }
}

}  // namespace

void PreferencesFile::Close::operator()(sqlite3* database) const { sqlite3_close(database); }

PreferencesFile::Rows PreferencesFile::Open(const std::filesystem::path& path) {
  try {
    return ConnectAndRead(path);
  } catch (const Damaged& damage) {
    // The log holds the latest saves: it goes with its file as it is, for whoever tries a rescue.
    sqlite3_db_config(database.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    database.reset();
    const std::string aside = Files::SetAside(path);
    if (const std::string log = path.string() + "-wal"; Files::Exists(log))
      std::filesystem::rename(log, aside + "-wal");
    Files::Delete(path.string() + "-shm");
    Log::Error("The preferences file is damaged (" + std::string(damage.what()) + "), and was set aside as " + aside);
  }
  return ConnectAndRead(path);
}

PreferencesFile::Rows PreferencesFile::ConnectAndRead(const std::filesystem::path& path) {
  sqlite3* opened = nullptr;
  const int flags = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX;
  const int result = sqlite3_open_v2(path.c_str(), &opened, flags, nullptr);
  database.reset(opened);
  Checked(opened, result);
  Execute(opened, kSetUp);
  CheckSoundness(opened);

  Rows rows;
  Statement all(opened, "SELECT key, value FROM preferences");
  while (all.NextRow()) rows.emplace_back(all.Text(0), all.Value(1));
  return rows;
}

void PreferencesFile::Write(std::span<const Change> changes) {
  Execute(database.get(), "BEGIN IMMEDIATE");
  try {
    WriteRows(database.get(), changes);
    Execute(database.get(), "COMMIT");
  } catch (...) {
    sqlite3_exec(database.get(), "ROLLBACK", nullptr, nullptr, nullptr);
    throw;
  }
}

}  // namespace engine

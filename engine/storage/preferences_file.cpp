#include "engine/storage/preferences_file.h"

#include <sqlite3.h>

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <utility>

#include "engine/base/log.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "engine/storage/preferences_rescue.h"
#include "engine/storage/storage_error.h"

namespace engine {
namespace {

namespace fs = std::filesystem;
using Rows = PreferencesFile::Rows;

constexpr const char* kTable = "CREATE TABLE preferences (key TEXT PRIMARY KEY NOT NULL, value NOT NULL) WITHOUT ROWID";
// With a write-ahead log a commit is whole whenever the process or the machine dies, and needn't wait for the disk.
// What is deleted is wiped, so that no rescue brings it back.
constexpr const char* kSetUp = "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA secure_delete = ON";
constexpr int kPatientMilliseconds = 2000;

struct Damaged : StorageError {
  using StorageError::StorageError;
};

int Checked(sqlite3* database, int result) {
  if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return result;
  const std::string reason = sqlite3_errmsg(database);
  // The statements are sound, so a plain error too is the file's.
  if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_ERROR) throw Damaged(reason);
  throw StorageError(reason);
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
  std::int64_t Number(int column) { return sqlite3_column_int64(statement, column); }
  bool IsText(int column) { return sqlite3_column_type(statement, column) == SQLITE_TEXT; }
  PreferencesFile::Value Value(int column) {
    const bool isInt = sqlite3_column_type(statement, column) == SQLITE_INTEGER && std::in_range<int>(Number(column));
    if (isInt) return static_cast<int>(Number(column));
    return Text(column);
  }

 private:
  sqlite3* database;
  sqlite3_stmt* statement = nullptr;
};

std::string Ask(sqlite3* database, const char* sql) {
  Statement question(database, sql);
  return question.NextRow() ? question.Text(0) : "";
}

// The number of keys and a digest of them, which the file keeps as its version. SQLite misses a key that was changed.
class KeyCensus {
 public:
  void Count(std::string_view key) {
    ++count;
    for (const unsigned char letter : key) digest = (digest * 257 + letter) % kDigests;
  }
  std::int64_t Version() const { return digest * kCounts + count % kCounts; }
  // A row that somebody added or deleted by hand changes the count as well, and is no damage.
  bool Contradicts(std::int64_t version) const { return version % kCounts == count % kCounts && version != Version(); }

 private:
  static constexpr std::int64_t kCounts = 4096;
  static constexpr std::int64_t kDigests = 524287;  // A prime.

  std::int64_t count = 0;
  std::int64_t digest = 0;
};

void NoteKeyCensus(sqlite3* database) {
  KeyCensus census;
  for (Statement keys(database, "SELECT key FROM preferences"); keys.NextRow();) census.Count(keys.Text(0));
  Execute(database, ("PRAGMA user_version = " + std::to_string(census.Version())).c_str());
}

Rows ReadSoundRows(sqlite3* database) {
  if (Ask(database, "SELECT sql FROM sqlite_schema WHERE name = 'preferences'") != kTable) {
    throw Damaged("its table is not as it was made");
  }
  if (const std::string verdict = Ask(database, "PRAGMA quick_check(1)"); verdict != "ok") throw Damaged(verdict);

  Rows rows;
  KeyCensus census;
  for (Statement all(database, "SELECT key, value FROM preferences"); all.NextRow();) {
    if (!all.IsText(0) || (!rows.empty() && all.Text(0) <= rows.back().first)) throw Damaged("a key is out of order");
    rows.emplace_back(all.Text(0), all.Value(1));
    census.Count(rows.back().first);
  }
  if (census.Contradicts(std::stoll(Ask(database, "PRAGMA user_version")))) throw Damaged("a key was changed");
  return rows;
}

// SQLite opens a file for reading when it can do no better, and complains only at the first write.
void CheckWritable(sqlite3* database) {
  sqlite3_busy_timeout(database, 0);
  const int result = sqlite3_exec(database, "BEGIN; DELETE FROM preferences WHERE 0", nullptr, nullptr, nullptr);
  if (result != SQLITE_BUSY) Checked(database, result);
  Execute(database, "ROLLBACK");
}

void WriteRows(sqlite3* database, std::span<const PreferencesFile::Change> changes) {
  Statement update(database, "UPDATE preferences SET value = ?2 WHERE key = ?1");
  Statement insert(database, "INSERT INTO preferences VALUES (?1, ?2)");
  Statement erase(database, "DELETE FROM preferences WHERE key = ?1");
  const auto run = [database](Statement& statement, const PreferencesFile::Change& change) {
    statement.Bind(1, change.key);
    if (const auto* text = std::get_if<std::string>(change.value)) statement.Bind(2, *text);
    if (const int* number = std::get_if<int>(change.value)) statement.Bind(2, *number);
    statement.Run();
    return sqlite3_changes(database) > 0;
  };

  bool keysChanged = false;
  for (const PreferencesFile::Change& change : changes) {
    if (std::holds_alternative<std::monostate>(*change.value)) {
      keysChanged |= run(erase, change);
    } else if (!run(update, change)) {
      keysChanged |= run(insert, change);
    }
  }
  if (keysChanged) NoteKeyCensus(database);
}

// What has left the log was synced when it did.
void SyncLog(sqlite3* database) {
  sqlite3_file* log = nullptr;
  Checked(database, sqlite3_file_control(database, "main", SQLITE_FCNTL_JOURNAL_POINTER, static_cast<void*>(&log)));
  if (!log || !log->pMethods) return;
  const int result = log->pMethods->xSync(log, SQLITE_SYNC_FULL);
  if (result != SQLITE_OK) throw StorageError(sqlite3_errstr(result));
}

fs::path LogOf(const fs::path& file) { return file.string() + "-wal"; }

std::string ContentsOf(const fs::path& file) { return Files::Exists(file) ? Files::ReadText(file) : ""; }

// SQLite gives each new log the rights of its file. Whoever doesn't own them can't, and needn't, change them.
void HideFromOtherUsers(const fs::path& file) {
  std::error_code refusal;
  for (const fs::path& part : {file, LogOf(file)}) {
    fs::permissions(part, fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove, refusal);
  }
}

// The number of saves stands in the file and, as of the last synced one, beside it. SQLite takes any log that it finds
// for that of the file, and an older one would bring an older game back.
int SavesIn(sqlite3* database) { return std::stoi(Ask(database, "PRAGMA application_id")); }

void SetSavesIn(sqlite3* database, int saves) {
  Execute(database, ("PRAGMA application_id = " + std::to_string(saves)).c_str());
}

fs::path CountBeside(const fs::path& file) { return file.string() + ".saves"; }

int SavesNotedBeside(const fs::path& file) {
  return std::atoi(ContentsOf(CountBeside(file)).c_str());  // What is no number is no reason to complain.
}

fs::path WholeDraftOf(const fs::path& file) { return file.string() + ".whole"; }

// From the moment a whole draft has that name, any start can go on from here: a kill may have come at each step.
void CompleteExchange(const fs::path& file) {
  if (!fs::exists(WholeDraftOf(file))) return;
  Files::Delete(LogOf(file));
  Files::Delete(file.string() + "-shm");
  fs::rename(WholeDraftOf(file), file);
}

}  // namespace

void PreferencesFile::Close::operator()(sqlite3* database) const { sqlite3_close(database); }

Rows PreferencesFile::Open(const fs::path& file) try {
  path = file;
  CompleteExchange(path);
  if (!fs::exists(path) && !fs::exists(LogOf(path))) CreateWith({});
  try {
    return ConnectAndRead();
  } catch (const Damaged& damage) {
    Replace(damage.what());
  }
  return ConnectAndRead();
} catch (const std::exception& error) {
  throw StorageError("The saved game in " + file.string() + " can't be used: " + error.what());
}

void PreferencesFile::Connect(const fs::path& file, int flags) {
  sqlite3* opened = nullptr;
  const int result = sqlite3_open_v2(file.c_str(), &opened, flags | SQLITE_OPEN_NOMUTEX, nullptr);
  database.reset(opened);
  Checked(opened, result);
  HideFromOtherUsers(file);
  sqlite3_busy_timeout(opened, kPatientMilliseconds);
}

Rows PreferencesFile::ConnectAndRead() {
  // SQLite would take it for a new file, and delete the log.
  if (!fs::exists(path) || (Files::Exists(path) && fs::file_size(path) <= 1)) throw Damaged("it is empty");
  Connect(path, SQLITE_OPEN_READWRITE);
  Rows rows = ReadSoundRows(database.get());
  saves = SavesIn(database.get());
  if (const int noted = SavesNotedBeside(path); saves < noted) {
    throw Damaged("it has gone back by " + std::to_string(noted - saves) + " saves");
  }
  Execute(database.get(), kSetUp);
  CheckWritable(database.get());
  return rows;
}

void PreferencesFile::CreateWith(const Rows& rows) {
  const fs::path draft = path.string() + ".writing";
  Files::Delete(draft);
  Connect(draft, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE);
  Execute(database.get(), "PRAGMA page_size = 4096; PRAGMA journal_mode = MEMORY");
  if (rows.empty()) Execute(database.get(), "PRAGMA synchronous = OFF");
  Execute(database.get(), kTable);
  saves = std::max(saves, SavesNotedBeside(path));
  SetSavesIn(database.get(), saves);
  std::vector<Change> changes;
  for (const auto& [key, value] : rows) changes.push_back({key, &value});
  Write(changes, Care::Quick);
  database.reset();

  fs::rename(draft, WholeDraftOf(path));
  CompleteExchange(path);
}

// The file and its log, which holds the latest saves, are kept as they were found.
void PreferencesFile::Replace(std::string_view damage) {
  if (database) sqlite3_db_config(database.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
  database.reset();
  const std::string contents = ContentsOf(path);
  const std::string log = ContentsOf(LogOf(path));
  const fs::path aside = Files::NameForDamaged(path);
  Files::WriteSecret(aside, AsBytes(contents));
  if (!log.empty()) Files::WriteSecret(LogOf(aside), AsBytes(log));

  Rows rescued = RescuePreferences(contents, log);
  const std::string count = std::to_string(rescued.size());
  rescued.emplace_back(Preferences::kHasLossesKey, 1);
  CreateWith(rescued);
  Log::Error("The preferences file is damaged (" + std::string(damage) + "), and was set aside as " + aside.string() +
             ". Entries carried over: " + count);
}

bool PreferencesFile::IsGone() const { return !fs::exists(path); }

void PreferencesFile::Write(std::span<const Change> changes, Care care) {
  sqlite3_busy_timeout(database.get(), care == Care::Synced ? kPatientMilliseconds : 0);
  if (!changes.empty()) {
    Execute(database.get(), "BEGIN IMMEDIATE");
    try {
      WriteRows(database.get(), changes);
      SetSavesIn(database.get(), saves + 1);
      Execute(database.get(), "COMMIT");
    } catch (...) {
      sqlite3_exec(database.get(), "ROLLBACK", nullptr, nullptr, nullptr);
      throw;
    }
    ++saves;
  }
  if (care != Care::Synced) return;
  SyncLog(database.get());
  Files::WriteText(CountBeside(path), std::to_string(saves));
}

}  // namespace engine

/*
 * Wraps an SQLite connection so that callers deal in JSON values and exceptions. Run and Value
 * both go through Rows, which prepares one statement, binds the values, steps through the result
 * and copies every cell out. Result codes pass through Checked, which turns errors into
 * exceptions; only the rollback in InTransaction ignores its own.
 */
#include "services/backend/database.h"

#include <sqlite3.h>

#include "engine/base/errors.h"

namespace services {
namespace {

using engine::Json;

// How long a statement waits for another connection's lock before it fails.
constexpr int kPatientMilliseconds = 5000;

int Bind(sqlite3_stmt* statement, int place, const Json& value) {
  if (value.IsNull()) return sqlite3_bind_null(statement, place);
  if (value.IsBool()) return sqlite3_bind_int(statement, place, value.AsBool());
  if (value.IsInteger()) return sqlite3_bind_int64(statement, place, value.AsInteger());
  if (value.IsReal()) return sqlite3_bind_double(statement, place, value.AsNumber());
  const std::string& text = value.AsText();
  // SQLITE_STATIC means that SQLite doesn't copy the text, so the values must outlive the
  // stepping; Rows holds them by reference until it returns.
  return sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
}

Json Cell(sqlite3_stmt* statement, int column) {
  const int type = sqlite3_column_type(statement, column);
  if (type == SQLITE_NULL) return nullptr;
  if (type == SQLITE_INTEGER) return static_cast<std::int64_t>(sqlite3_column_int64(statement, column));
  if (type == SQLITE_FLOAT) return sqlite3_column_double(statement, column);
  const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
  return text ? std::string(text, sqlite3_column_bytes(statement, column)) : std::string();
}

}  // namespace

Database::Database(const std::filesystem::path& file) : connection(nullptr, &sqlite3_close) {
  sqlite3* opened = nullptr;
  const int result = sqlite3_open(file.c_str(), &opened);
  // Owned before the check, because a failed open usually still gives a handle, which holds the
  // message and must be closed.
  connection.reset(opened);
  Checked(result);
  sqlite3_busy_timeout(opened, kPatientMilliseconds);
  // A transaction still outlasts a killed game, and no frame waits for the disk.
  RunScript("PRAGMA synchronous = OFF");
}

int Database::Checked(int result) const {
  if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return result;
  throw engine::Error(std::string("The database says: ") + sqlite3_errmsg(connection.get()));
}

void Database::RunScript(const std::string& sql) {
  Checked(sqlite3_exec(connection.get(), sql.c_str(), nullptr, nullptr, nullptr));
}

int Database::Run(const char* sql, const Values& values) {
  Rows(sql, values);
  // Counts for INSERT, UPDATE and DELETE; after another statement SQLite still gives the number of
  // the last such change.
  return sqlite3_changes(connection.get());
}

std::vector<Database::Values> Database::Rows(const char* sql, const Values& values) {
  sqlite3_stmt* statement = nullptr;
  Checked(sqlite3_prepare_v2(connection.get(), sql, -1, &statement, nullptr));
  // Made before the binding, which may throw: a statement left unfinalized would keep
  // sqlite3_close from closing the connection.
  const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> finalizer(statement, &sqlite3_finalize);
  // SQLite counts parameters from 1, but columns from 0.
  for (int place = 1; const Json& value : values) Checked(Bind(statement, place++, value));

  std::vector<Values> rows;
  while (Checked(sqlite3_step(statement)) == SQLITE_ROW) {
    Values& row = rows.emplace_back();
    for (int column = 0; column < sqlite3_column_count(statement); ++column) row.push_back(Cell(statement, column));
  }
  return rows;
}

Json Database::Value(const char* sql, const Values& values) {
  const std::vector<Values> rows = Rows(sql, values);
  // A null cell and a missing row look the same to the caller.
  return rows.empty() ? Json() : rows.front().at(0);
}

void Database::InTransaction(const std::function<void()>& work) {
  // IMMEDIATE takes the write lock at the start, so that any waiting happens before the work and
  // not halfway through it.
  RunScript("BEGIN IMMEDIATE");
  try {
    work();
    RunScript("COMMIT");
  } catch (...) {
    // Not checked: SQLite may have rolled back by itself, and a second exception would hide the
    // first.
    sqlite3_exec(connection.get(), "ROLLBACK", nullptr, nullptr, nullptr);
    throw;
  }
}

}  // namespace services

// What saving a thousand changed values costs, and reading them at the start; and the same texts through plain SQLite.
#include <benchmark/benchmark.h>
#include <sqlite3.h>
#include <unistd.h>

#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::Save {
namespace {

// Must be even, since the loops take the values in pairs.
constexpr int kValues = 1000;

std::string KeyOf(int index) { return "SavedValue" + std::to_string(index); }

// Half are balances, half are short lists.
double BalanceOf(int index, int round) { return 1234.5 * round + index; }
// The round is part of the content, so each round differs from the one before and there is
// something to write: ListOf(1, 2) is {1, 2, 3, 40, 500}.
std::vector<int> ListOf(int index, int round) { return {index, round, 3, 40, 500}; }

// Declared first in each benchmark, so that it is destroyed last, after the values and databases
// that use the folder. It drops the game's statics before it deletes the files under them.
struct Folder {
  Folder() { engine::Folders::Open(root); }
  ~Folder() {
    engine::DropStatics();
    engine::Files::DeleteTree(root);
  }

  // The process id keeps two runs at the same time out of each other's files.
  const engine::Files::Path root = std::filesystem::temp_directory_path() / ("mine-saves-" + std::to_string(getpid()));
};

struct Values {
  Values() {
    for (int i = 0; i < kValues; i += 2) {
      // Even numbers are balances and odd ones lists, so both vectors share the index i / 2: for i
      // = 6, entry 3 holds SavedValue6 and SavedValue7.
      balances.push_back(SaveValue::CreateInstance<SaveValueDouble>(KeyOf(i)));
      lists.push_back(SaveValue::CreateInstance<SaveValueListInt>(KeyOf(i + 1)));
    }
  }

  void ChangeAndSave(int round) {
    for (int i = 0; i < kValues; i += 2) {
      balances[i / 2]->SetValue(BalanceOf(i, round));
      lists[i / 2]->SetValue(ListOf(i + 1, round));
    }
    // Without this second on the game's clock, a round could follow the last within 10 ms and be
    // measured as a save that is put off.
    engine::Clock::Pass(1);
    SaveManager::SaveAll();
  }

  std::vector<Saved<SaveValueDouble>> balances;
  std::vector<Saved<SaveValueListInt>> lists;
};

void SaveAThousandValues(benchmark::State& timer) {
  const Folder folder;
  Values values;
  int round = 0;
  for (auto _ : timer) values.ChangeAndSave(++round);
}
BENCHMARK(SaveAThousandValues)->Unit(benchmark::kMillisecond);

// The worst that saving on change can cost: one value is set all the time, beside a thousand that the game has in use.
void CommitForAnHour(benchmark::State& timer) {
  const Folder folder;
  Values values;
  // Stores everything once, so that in the timed loop only the coins differ from what is saved.
  values.ChangeAndSave(1);
  // The save system isn't started here, so nothing listens to flushes yet. This does the main work
  // of the manager's own listener: it asks every value whether it has changed.
  engine::Preferences::Flushing() += [] {
    for (const auto& [key, value] : SaveManager::AllSaveValueInstancesLookup()) value->SaveIfChanged();
  };
  SaveValueDouble& coins = *values.balances.front();
  coins.SetSaveOnChangeValue(true);
  for (auto _ : timer) {
    // One timed iteration is a whole hour, in 3600 frames of a second each.
    for (int second = 0; second < 3600; ++second) {
      // Lives for one pass of the loop, so each second is a turn of its own and what is set in it
      // falls into that turn.
      const engine::Preferences::Turn frame;
      engine::Clock::Pass(1);
      coins.SetValue(coins.Value() + 1);
    }
  }
}
BENCHMARK(CommitForAnHour)->Unit(benchmark::kMillisecond);

void ReadAThousandValues(benchmark::State& timer) {
  const Folder folder;
  Values().ChangeAndSave(1);
  for (auto _ : timer) {
    // Drops what is in memory, so that the values made below have to come from the file. This and
    // the reopening are part of the measured time.
    engine::DropStatics();
    engine::Folders::Open(folder.root);
    benchmark::DoNotOptimize(Values().balances.back()->Value());
  }
}
BENCHMARK(ReadAThousandValues)->Unit(benchmark::kMillisecond);

using Rows = std::vector<std::pair<std::string, std::string>>;

// The same keys and contents as in Values, turned into text by the game's serializer, so that the
// two saves can be compared.
Rows RowsOf(int round) {
  Rows rows;
  for (int i = 0; i < kValues; i += 2) {
    rows.emplace_back(KeyOf(i), Serialization::Serializer::Serialize(BalanceOf(i, round)));
    rows.emplace_back(KeyOf(i + 1), Serialization::Serializer::Serialize(ListOf(i + 1, round)));
  }
  return rows;
}

// With the table and the settings of the preferences file.
class PlainDatabase {
 public:
  PlainDatabase() {
    sqlite3_open((engine::Folders::Root() / "plain.sqlite").c_str(), &database);
    // In WAL mode with NORMAL, a commit appends to the log without waiting for a sync. The table
    // is made only if absent, because the reading benchmark opens the same file again and again.
    Execute(
        "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
        "CREATE TABLE IF NOT EXISTS texts (key TEXT PRIMARY KEY NOT NULL, value NOT NULL) WITHOUT ROWID");
  }
  ~PlainDatabase() { sqlite3_close(database); }

  void Write(const Rows& rows) {
    // One transaction for all rows. Without it each insert would be a commit of its own, and the
    // commits would dominate the measurement.
    Execute("BEGIN");
    sqlite3_stmt* put = Prepare("INSERT OR REPLACE INTO texts VALUES (?1, ?2)");
    for (const auto& [key, text] : rows) {
      // SQLITE_STATIC makes no copy, so the text has to stay in place until the step is done.
      // `rows` outlives the loop, which ensures that.
      sqlite3_bind_text(put, 1, key.c_str(), -1, SQLITE_STATIC);
      sqlite3_bind_text(put, 2, text.c_str(), -1, SQLITE_STATIC);
      sqlite3_step(put);
      // A statement has to be reset before it can be bound again. That way it is prepared once and
      // serves all rows.
      sqlite3_reset(put);
    }
    sqlite3_finalize(put);
    Execute("COMMIT");
  }

  Rows Read() {
    Rows rows;
    sqlite3_stmt* all = Prepare("SELECT key, value FROM texts");
    // SQLite's pointer is good only until the next step, so emplace_back copies the text into
    // strings right away.
    const auto text = [&](int column) { return reinterpret_cast<const char*>(sqlite3_column_text(all, column)); };
    while (sqlite3_step(all) == SQLITE_ROW) rows.emplace_back(text(0), text(1));
    sqlite3_finalize(all);
    return rows;
  }

 private:
  void Execute(const char* sql) {
    if (sqlite3_exec(database, sql, nullptr, nullptr, nullptr) != SQLITE_OK)
      throw engine::Error(sqlite3_errmsg(database));
  }
  // The caller owns the statement and must finalize it, as the database can't close properly while
  // one is open.
  sqlite3_stmt* Prepare(const char* sql) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(database, sql, -1, &statement, nullptr);
    return statement;
  }

  sqlite3* database = nullptr;
};

void SaveAThousandTextsInPlainSqlite(benchmark::State& timer) {
  const Folder folder;
  PlainDatabase database;
  // Both sets are made before the timing, so serializing isn't measured. Taking turns between them
  // (2, 1, 2 and so on) makes each write change the rows.
  const Rows rounds[] = {RowsOf(1), RowsOf(2)};
  int round = 0;
  for (auto _ : timer) database.Write(rounds[++round % 2]);
}
BENCHMARK(SaveAThousandTextsInPlainSqlite)->Unit(benchmark::kMillisecond);

void ReadAThousandTextsInPlainSqlite(benchmark::State& timer) {
  const Folder folder;
  PlainDatabase().Write(RowsOf(1));
  // Each iteration opens the file, reads all rows and closes it again, as a start of the game
  // would have to.
  for (auto _ : timer) benchmark::DoNotOptimize(PlainDatabase().Read());
}
BENCHMARK(ReadAThousandTextsInPlainSqlite)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Zorv::Save

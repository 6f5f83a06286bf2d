// What the preferences keep, and what they survive.
#include "engine/storage/preferences.h"

#include <sqlite3.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class PreferencesTest : public EngineFixture {
 protected:
  static void RunSql(const char* sql) {
    sqlite3* database = nullptr;
    sqlite3_open(Folders::PreferencesFile().c_str(), &database);
    EXPECT_EQ(sqlite3_exec(database, sql, nullptr, nullptr, nullptr), SQLITE_OK) << sqlite3_errmsg(database);
    sqlite3_close(database);
  }
};

TEST_F(PreferencesTest, KeepsTextsAndNumbersAsOfTheLastFlush) {
  const std::string odd("it's\0 \xff", 7);
  Preferences::SetString("", "");
  Preferences::SetString("Coins", "12");
  Preferences::SetInt("coins", -12);
  Preferences::SetString(odd, odd);
  Preferences::Flush();
  Preferences::SetInt("unflushed", 1);
  KillAndReopen();

  EXPECT_THAT(Preferences::Keys(), ElementsAre("", "Coins", "coins", odd));
  EXPECT_EQ(Preferences::GetString("", "absent"), "");
  EXPECT_EQ(Preferences::GetString("Coins"), "12");
  EXPECT_EQ(Preferences::GetInt("Coins", 7), 7);
  EXPECT_EQ(Preferences::GetInt("coins"), -12);
  EXPECT_EQ(Preferences::GetString(odd), odd);
}

TEST_F(PreferencesTest, DeletionsLast) {
  for (const char* key : {"a", "b", "c"}) Preferences::SetInt(key, 1);
  Preferences::Flush();
  Preferences::DeleteKey("a");
  EXPECT_FALSE(Preferences::HasKey("a"));
  Preferences::Flush();
  KillAndReopen();
  EXPECT_THAT(Preferences::Keys(), ElementsAre("b", "c"));

  Preferences::DeleteAll();
  Preferences::SetInt("c", 1);
  Preferences::Flush();
  KillAndReopen();
  EXPECT_THAT(Preferences::Keys(), ElementsAre("c"));
}

TEST_F(PreferencesTest, AFlushWritesOnlyWhatChanged) {
  Preferences::SetString("same", "text");
  Preferences::Flush();
  RunSql("UPDATE preferences SET value = 'untouched' WHERE key = 'same'");
  Preferences::SetString("same", "text");
  Preferences::SetInt("other", 1);
  Preferences::Flush();
  KillAndReopen();
  EXPECT_EQ(Preferences::GetString("same"), "untouched");
}

TEST_F(PreferencesTest, FlushSoonLastsFromTheEndOfTheFrameOrTheLossOfFocus) {
  Preferences::SetInt("in a frame", 1);
  Preferences::FlushSoon();
  Step();
  Preferences::SetInt("unasked", 1);
  Step();
  KillAndReopen();
  Preferences::SetInt("on leaving", 1);
  Preferences::FlushSoon();
  Leave(1);
  KillAndReopen();
  EXPECT_THAT(Preferences::Keys(), ElementsAre("in a frame", "on leaving"));
}

TEST_F(PreferencesTest, AFailedFlushWritesNothingAndLosesNothing) {
  Preferences::SetInt("value", 1);
  Preferences::SetInt("digest", 1);
  RunSql("CREATE TRIGGER full BEFORE INSERT ON preferences WHEN NEW.key = 'digest' BEGIN SELECT RAISE(FAIL, 'x'); END");
  EXPECT_THROW(Preferences::Flush(), Error);
  RunSql("DROP TRIGGER full; INSERT INTO preferences VALUES ('value', 'the key is still free')");

  Preferences::Flush();
  KillAndReopen();
  EXPECT_EQ(Preferences::GetInt("value"), 1);
  EXPECT_EQ(Preferences::GetInt("digest"), 1);
}

TEST_F(PreferencesTest, ADamagedFileIsSetAside) {
  const std::filesystem::path file = Folders::PreferencesFile();
  Preferences::SetInt("a", 1);
  Preferences::Flush();
  KillAndReopen();
  std::string badPage = Files::ReadText(file);
  badPage.replace(4096, 64, 64, '\x7f');

  int number = 0;
  for (const std::string& damaged : {badPage, std::string(300, 'x')}) {
    Files::WriteText(file, damaged);
    EXPECT_FALSE(Preferences::HasKey("a"));
    Preferences::SetInt("a", 2);
    Preferences::Flush();
    KillAndReopen();
    EXPECT_EQ(Files::ReadText(file.string() + ".damaged-" + std::to_string(++number)), damaged);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("set aside")));
  }
  EXPECT_EQ(Preferences::GetInt("a"), 2);
}

constexpr int kValues = 200;

std::string TextOfSave(int save) { return std::string(100 + save % 50, 'x') + std::to_string(save); }

// Tells the number of each finished save through the pipe.
[[noreturn]] void SaveForever(int pipe) {
  for (int save = Preferences::GetInt("save") + 1;; ++save) {
    Preferences::SetInt("save", save);
    for (int i = 0; i < kValues; ++i) Preferences::SetString(std::to_string(i), TextOfSave(save));
    Preferences::Flush();
    if (write(pipe, &save, sizeof save) < 0) _exit(1);
  }
}

TEST_F(PreferencesTest, AKilledProcessLeavesItsLastSaveWhole) {
  for (int round = 0; round < 40; ++round) {
    KillAndReopen();
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const pid_t child = fork();
    ASSERT_GE(child, 0);
    if (child == 0) SaveForever(ends[1]);
    close(ends[1]);

    int finished = 0;
    ASSERT_GT(read(ends[0], &finished, sizeof finished), 0);
    usleep(round * 97);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    while (read(ends[0], &finished, sizeof finished) > 0) continue;
    close(ends[0]);

    const int save = Preferences::GetInt("save");
    ASSERT_THAT(save, testing::AnyOf(finished, finished + 1));
    for (int i = 0; i < kValues; ++i) ASSERT_EQ(Preferences::GetString(std::to_string(i)), TextOfSave(save));
  }
}

}  // namespace
}  // namespace engine

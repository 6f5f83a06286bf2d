// What the preferences keep, and what they survive.
#include "engine/storage/preferences.h"

#include <sqlite3.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/storage/sealing.h"
#include "engine/storage/storage_error.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class PreferencesTest : public EngineFixture {
 protected:
  // Works through a connection of its own, so a test can change rows or the schema without
  // Preferences knowing. Each statement commits by itself, as no transaction is begun.
  static void RunSql(const char* sql) {
    sqlite3* database = nullptr;
    sqlite3_open(Folders::PreferencesFile().c_str(), &database);
    EXPECT_EQ(sqlite3_exec(database, sql, nullptr, nullptr, nullptr), SQLITE_OK) << sqlite3_errmsg(database);
    sqlite3_close(database);
  }
};

TEST_F(PreferencesTest, KeepsTextsAndNumbersAsOfTheLastFlush) {
  // A quote, a zero byte and a byte that UTF-8 doesn't allow. The length 7 has to be given, or the
  // text would end at the zero byte, after "it's".
  const std::string odd("it's\0 \xff", 7);
  Preferences::SetString("", "");
  Preferences::SetString("Coins", "12");
  Preferences::SetInt("coins", -12);
  Preferences::SetString(odd, odd);
  Preferences::Flush();
  Preferences::SetInt("unflushed", 1);
  KillAndReopen();

  // "unflushed" was set after the flush and must be gone. The order is by byte, so "Coins" and
  // "coins" are two keys, with the capital first.
  EXPECT_THAT(Preferences::Keys(), ElementsAre("", "Coins", "coins", odd));
  EXPECT_EQ(Preferences::GetString("", "absent"), "");
  EXPECT_EQ(Preferences::GetString("Coins"), "12");
  // The text "12" isn't turned into a number: asked for as one, the key gives the default.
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

  // Both calls fall into one flush, and "c" is also a row in the file. The later call must win for
  // "c", while "b" goes.
  Preferences::DeleteAll();
  Preferences::SetInt("c", 1);
  Preferences::Flush();
  KillAndReopen();
  EXPECT_THAT(Preferences::Keys(), ElementsAre("c"));
}

TEST_F(PreferencesTest, AFlushWritesOnlyWhatChanged) {
  Preferences::SetString("same", "text");
  Preferences::Flush();
  // Marks the row where Preferences can't see it. If the next flush wrote "same" again, the mark
  // would be overwritten; setting an equal value must not count as a change.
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
  // FlushSoon was used up by the first Step. Without another call, the second Step must write
  // nothing, and the kill loses this key.
  Preferences::SetInt("unasked", 1);
  Step();
  KillAndReopen();
  Preferences::SetInt("on leaving", 1);
  Preferences::FlushSoon();
  // No Step comes between FlushSoon and the kill, so it is Leave that has to bring the write
  // about.
  Leave(1);
  KillAndReopen();
  EXPECT_THAT(Preferences::Keys(), ElementsAre("in a frame", "on leaving"));
}

TEST_F(PreferencesTest, AFailedFlushWritesNothingAndLosesNothing) {
  Preferences::SetInt("value", 1);
  Preferences::SetInt("digest", 1);
  // FAIL stops the statement but, unlike ROLLBACK, leaves the transaction open with what it wrote
  // before. The flush must undo that itself.
  RunSql("CREATE TRIGGER full BEFORE INSERT ON preferences WHEN NEW.key = 'digest' BEGIN SELECT RAISE(FAIL, 'x'); END");
  EXPECT_FALSE(Preferences::FlushNow());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("can't be saved")));
  // The INSERT succeeds only if the failed flush left no row for "value". The next flush must then
  // replace this text by the number it still holds in memory.
  RunSql("DROP TRIGGER full; INSERT INTO preferences VALUES ('value', 'the key is still free')");

  Preferences::Flush();
  KillAndReopen();
  EXPECT_EQ(Preferences::GetInt("value"), 1);
  EXPECT_EQ(Preferences::GetInt("digest"), 1);
}

TEST_F(PreferencesTest, AFolderThatIsDeletedDuringTheRunIsWrittenAnewWhole) {
  Preferences::SetString("secret", Seal("gold"));
  Preferences::SetInt("early", 1);
  Preferences::Flush();
  // Takes the sealing key's file along with the preferences. The next flush has to write "early",
  // which hasn't changed since the last one, and the key too, or "secret" couldn't be unsealed
  // after the restart.
  Files::DeleteTree(Folders::Root());
  Preferences::SetInt("late", 1);
  Preferences::Flush();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("deleted while the game ran")));
  KillAndReopen();
  EXPECT_EQ(Preferences::GetInt("early"), 1);
  EXPECT_EQ(Preferences::GetInt("late"), 1);
  EXPECT_EQ(Unseal(Preferences::GetString("secret")), "gold");
}

TEST_F(PreferencesTest, AFileThatCannotBeWrittenIsRefusedAtTheStart) {
  // Makes the file, so that there is one whose permissions can be taken away.
  Preferences::Open();
  KillAndReopen();
  using enum std::filesystem::perms;
  // The folder stays open to everyone, so after the change of user below it is the file alone that
  // refuses.
  std::filesystem::permissions(folder, all);
  std::filesystem::permissions(Folders::PreferencesFile(), owner_read | group_read | others_read);
  // Permission bits don't hold root back, so a test run as root gives up its effective user for
  // the one call. The real user stays root, which is what allows the way back.
  const bool mayWriteAnything = geteuid() == 0;
  if (mayWriteAnything && seteuid(65534) != 0) GTEST_SKIP();
  EXPECT_THAT(&Preferences::Open, testing::ThrowsMessage<StorageError>(HasSubstr("readonly")));
  // Without this the tests that follow in the same process would run without root's rights.
  if (mayWriteAnything) ASSERT_EQ(seteuid(0), 0);
}

// A store with rows of every kind and size, on several pages.
class DamagedPreferencesTest : public PreferencesTest {
 protected:
  static constexpr int kTexts = 200;

  DamagedPreferencesTest() {
    for (int i = 0; i < kTexts; ++i) Preferences::SetString(KeyOf(i), TextOf(i));
    for (const int number : {0, 1, -5, 70000, -2000000000}) Preferences::SetInt(std::to_string(number), number);
    Preferences::SetString("Coins", "1250.0");
    // Written by one flush and deleted by the next, so that its bytes may linger in the log or in
    // a page's free space. A rescue must not bring it back.
    Preferences::SetString("Deleted", "once");
    Preferences::Flush();
    Preferences::DeleteKey("Deleted");
    Preferences::Flush();
    keys = Preferences::Keys();
    // The log is taken before KillAndReopen and the file after it, when the rows have moved from
    // the one into the other. So each of the two can stand for the whole store.
    writeAheadLog = Files::ReadText(file.string() + "-wal");
    KillAndReopen();
    sound = Files::ReadText(file);
  }

  static std::string KeyOf(int i) { return "Text" + std::to_string(i); }
  // Every fortieth text is long: number 40 has 2400 letters, 80 has 4800 and 160 has 9600. From 80
  // on they exceed a page of 4096 bytes and spill over to further pages. The number at the end
  // tells the texts apart.
  static std::string TextOf(int i) { return std::string(i % 40 == 0 ? 60 * i : 50, 'x') + std::to_string(i); }

  // Changes the last occurrence. `to` should be as long as `from`, or everything behind it would
  // shift and more than the one spot be damaged. A `from` that isn't there makes replace throw.
  std::string With(std::string_view from, std::string_view to) const {
    return std::string(sound).replace(sound.rfind(from), from.size(), to);
  }

  // Gives the number of keys that are no longer there.
  int OpenDamaged(const std::string& contents) {
    // The store must be closed here, as the file is replaced under its name.
    Files::WriteText(file, contents);
    Preferences::Open();
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("set aside")));
    // The number goes up with each damage in the same folder, so earlier files that were set aside
    // are not overwritten.
    EXPECT_TRUE(Files::ReadText(file.string() + ".damaged-" + std::to_string(++timesDamaged)) == contents);

    int lost = 0;
    for (const std::string& key : keys) lost += !Preferences::HasKey(key);
    // The expected text is also the default, so a lost row passes here and is only counted above.
    // A row that came back garbled fails.
    for (int i = 0; i < kTexts; ++i) EXPECT_TRUE(Preferences::GetString(KeyOf(i), TextOf(i)) == TextOf(i)) << i;
    for (const int number : {0, 1, -5, 70000, -2000000000}) {
      EXPECT_EQ(Preferences::GetInt(std::to_string(number), number), number);
    }
    EXPECT_FALSE(Preferences::HasKey("Deleted"));

    // The file that replaces the damaged one has to take new writes and keep them over a restart.
    Preferences::SetString("Coins", "saved again");
    Preferences::Flush();
    KillAndReopen();
    EXPECT_EQ(Preferences::GetString("Coins"), "saved again");
    // GetString opened the store again; this closes it for the next call's WriteText.
    KillAndReopen();
    return lost;
  }

  // Set before the constructor's body runs, which needs it, and after the fixture's own
  // constructor.
  const std::filesystem::path file = Folders::PreferencesFile();
  std::vector<std::string> keys;
  std::string writeAheadLog;
  std::string sound;
  int timesDamaged = 0;
};

TEST_F(DamagedPreferencesTest, IsSetAsideAndEveryRowThatCanBeReadIsCarriedOver) {
  // The row survives under a key that nobody asks for, hence one lost. "Zoins" also stands out of
  // order, before the "Text" keys.
  EXPECT_EQ(OpenDamaged(With("Coins", "Zoins")), 1);
  EXPECT_EQ(OpenDamaged(With("Coins", "Coint")), 1) << "The keys are still in order.";
  EXPECT_EQ(OpenDamaged(With("CREATE TABLE", "CREATE TABLX")), 0);
  EXPECT_EQ(OpenDamaged(With("value NOT", "valve NOT")), 0);
  EXPECT_EQ(OpenDamaged(With("SQLite format", "Something new")), 0);
  // Overwrites the start of the second page, where SQLite keeps the page's header. Only rows on
  // that page may be lost.
  EXPECT_THAT(OpenDamaged(std::string(sound).replace(4096, 64, 64, '\x7f')), testing::Lt(20)) << "The tree's root.";
  EXPECT_THAT(OpenDamaged(sound.substr(0, sound.size() - 4096)), testing::Lt(kTexts / 2));
  // Nothing can be read from this, so every key is lost, yet the store must open and work.
  EXPECT_EQ(OpenDamaged(std::string(300, 'x')), std::ssize(keys));
  // An empty file counts as damage too, not as a store that was never used.
  EXPECT_EQ(OpenDamaged(""), std::ssize(keys));
}

TEST_F(DamagedPreferencesTest, AnEmptiedFileKeepsItsLogAndWhatThatHolds) {
  Files::WriteText(file.string() + "-wal", writeAheadLog);
  // The log alone holds every row, so none is lost although the file has no bytes.
  EXPECT_EQ(OpenDamaged(""), 0);
  EXPECT_TRUE(Files::ReadText(file.string() + ".damaged-1-wal") == writeAheadLog);
}

TEST_F(DamagedPreferencesTest, AnExchangeThatWasCutShortIsCompletedAtTheNextStart) {
  Files::WriteText(file, "");
  Files::WriteText(file.string() + "-wal", writeAheadLog);
  // It stops where a kill may come too: the log is gone, and the new file hasn't got its name.
  const std::filesystem::path obstacle = file.string() + "-shm";
  // A folder with a file in it takes the place of SQLite's shared-memory file, so Open can't get
  // past it and throws.
  Files::WriteText(obstacle / "file", "");
  EXPECT_THROW(Preferences::Open(), StorageError);
  Files::DeleteTree(obstacle);
  // Keys opens the store again, now without the obstacle, and must find the rows that the first
  // attempt had rescued.
  EXPECT_THAT(Preferences::Keys(), testing::IsSupersetOf(keys));
}

TEST_F(DamagedPreferencesTest, AnOlderLogBringsNoOlderGameBack) {
  Preferences::SetString("Coins", "2000.0");
  EXPECT_TRUE(Preferences::FlushNow());
  KillAndReopen();
  // This log still has "1250.0" for "Coins". It must neither replace the newer "2000.0" nor go
  // unreported.
  Files::WriteText(file.string() + "-wal", writeAheadLog);
  EXPECT_EQ(Preferences::GetString("Coins"), "2000.0");
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("gone back")));
}

TEST_F(DamagedPreferencesTest, OnlyItsOwnerMayReadItAndWhatIsSetAside) {
  Files::WriteText(file, "");
  Files::WriteText(file.string() + "-wal", writeAheadLog);
  Preferences::SetInt("new", 1);
  Preferences::Flush();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("set aside")));

  using enum std::filesystem::perms;
  int files = 0;
  // Looks while the store is open, since SQLite normally removes the log and index when the last
  // connection closes.
  for (const auto& entry : std::filesystem::directory_iterator(Folders::Root())) {
    if (!entry.path().filename().string().starts_with("preferences")) continue;
    EXPECT_EQ(entry.status().permissions() & (group_all | others_all), none) << entry.path();
    ++files;
  }
  EXPECT_EQ(files, 5) << "The file, its log and index; the damaged file and its log.";
}

TEST_F(DamagedPreferencesTest, ARowAddedByHandIsNoDamage) {
  // A new row with a sound structure must be taken as it is, and the file not set aside.
  RunSql("INSERT INTO preferences VALUES ('Gems', '5')");
  EXPECT_EQ(Preferences::GetString("Gems"), "5");
}

constexpr int kValues = 200;

// Both the length and the ending depend on the save: number 203 gives 103 letters and "203". A
// value left over from another save can't pass for this one's.
std::string TextOfSave(int save) { return std::string(100 + save % 50, 'x') + std::to_string(save); }

// Tells the number of each finished save through the pipe.
[[noreturn]] void SaveForever(int pipe) {
  // Goes on from the number in the file, so numbers keep rising over the rounds.
  for (int save = Preferences::GetInt("save") + 1;; ++save) {
    Preferences::SetInt("save", save);
    for (int i = 0; i < kValues; ++i) Preferences::SetString(std::to_string(i), TextOfSave(save));
    Preferences::Flush();
    // An int is small enough for a pipe to take in one piece, so the reader never gets half a
    // number. _exit leaves without running the exit handlers copied from the test process.
    if (write(pipe, &save, sizeof save) < 0) _exit(1);
  }
}

TEST_F(PreferencesTest, AKilledProcessLeavesItsLastSaveWhole) {
  for (int round = 0; round < 40; ++round) {
    // Closes the store before the fork, because an open SQLite connection must not be carried into
    // a child process.
    KillAndReopen();
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const pid_t child = fork();
    ASSERT_GE(child, 0);
    if (child == 0) SaveForever(ends[1]);
    // The parent must not keep a writing end, or the reading loop below would wait forever instead
    // of ending with the child.
    close(ends[1]);

    int finished = 0;
    // Waits for one finished save, so the kill can't come before there is anything to check.
    ASSERT_GT(read(ends[0], &finished, sizeof finished), 0);
    // From 0 to 3783 microseconds, so that the kills fall on different moments of a save.
    usleep(round * 97);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    while (read(ends[0], &finished, sizeof finished) > 0) continue;
    close(ends[0]);

    const int save = Preferences::GetInt("save");
    // One more than reported is right too: the kill may come after the flush but before the number
    // went through the pipe.
    ASSERT_THAT(save, testing::AnyOf(finished, finished + 1));
    for (int i = 0; i < kValues; ++i) ASSERT_EQ(Preferences::GetString(std::to_string(i)), TextOfSave(save));
  }
}

}  // namespace
}  // namespace engine

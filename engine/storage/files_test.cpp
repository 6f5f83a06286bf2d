// Whole files, and the folders of a run.
#include "engine/storage/files.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/storage/folders.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

using testing::ElementsAre;
using FilesTest = EngineFixture;

TEST_F(FilesTest, AWriteReplacesTheWholeFileAndLeavesNothingElse) {
  const Files::Path file = folder / "new" / "a.txt";
  // More than two of ReadText's chunks of 16384, so the text has to be put together from three
  // reads.
  Files::WriteText(file, std::string(40000, 'x'));
  EXPECT_EQ(Files::ReadText(file).size(), 40000);
  // Far shorter than before, so any remainder of the old contents would show. The bytes 0 and 255
  // prove that nothing is treated as text.
  Files::WriteBytes(file, Bytes{0, 255});
  EXPECT_THAT(Files::ReadBytes(file), ElementsAre(0, 255));
  EXPECT_THAT(Files::List(folder / "new"), ElementsAre(file));
}

TEST_F(FilesTest, TwoGamesMayWriteOneFileAtOnce) {
  const auto write = [this] {
    for (int time = 0; time < 500; ++time) Files::WriteText(folder / "shared.txt", "text");
  };
  const pid_t other = fork();
  // The child leaves by _exit, so that it doesn't run the clean-up of the test process that it is
  // a copy of.
  if (other == 0) _exit(Guarded("the other game", write) ? 0 : 1);
  EXPECT_NO_THROW(write());
  // Starts as a failure, so that a wait that fails can't pass for success.
  int outcome = 1;
  waitpid(other, &outcome, 0);
  EXPECT_EQ(outcome, 0);
}

TEST_F(FilesTest, TheNextWriteTakesUpWhatAKilledOneLeft) {
  const Files::Path file = folder / "new" / "a.txt";
  Files::WriteText(file, "old");
  const pid_t other = fork();
  if (other == 0) {
    // Writes a megabyte over and over, so that the kill has a good chance to land in the middle of
    // a draft.
    Guarded("the other game", [&] {
      while (true) Files::WriteText(file, std::string(1 << 20, 'x'));
    });
    _exit(1);
  }
  // The wait for the draft also ends if the child exits early, so the test can't hang on it.
  const Files::Path draft = file.string() + ".writing";
  while (!Files::Exists(draft) && waitpid(other, nullptr, WNOHANG) == 0) usleep(10);
  kill(other, SIGKILL);
  // Once the child has been waited for, its descriptors are closed and its lock is gone.
  waitpid(other, nullptr, 0);
  Files::WriteText(file, "new");
  // The draft left behind may be far longer than "new", so this fails unless it is emptied first.
  EXPECT_EQ(Files::ReadText(file), "new");
  EXPECT_THAT(Files::List(folder / "new"), ElementsAre(file));
}

TEST_F(FilesTest, FailuresThrow) {
  Files::MakeFolders(folder / "new" / "taken");
  EXPECT_THROW(Files::ReadText(folder / "absent"), Error);
  EXPECT_THROW(Files::ReadText(folder), Error);
  // The draft can be written, but a file can't be renamed over a folder. The empty list below
  // shows that the draft was removed again.
  EXPECT_THROW(Files::WriteText(folder / "new" / "taken", "text"), Error);
  EXPECT_THAT(Files::List(folder / "new"), ElementsAre());
}

TEST_F(FilesTest, KnowsWhichNamesStayInTheirFolder) {
  for (const char* name : {"my level", "v1.2", "_autosave", "Größe"}) EXPECT_TRUE(Files::IsPlainName(name)) << name;
  for (const char* name : {"", " ", "..", "../x", "a/b", "a\\b", "C:x", "line\n", ".hidden"}) {
    EXPECT_FALSE(Files::IsPlainName(name)) << name;
  }
  EXPECT_FALSE(Files::IsPlainName(std::string(300, 'a')));
}

TEST_F(FilesTest, TellsWhenAFileWasWritten) {
  // Rounded down to a whole second, since a file's time may be coarser than the clock and lie
  // slightly before it.
  const auto second = std::chrono::floor<std::chrono::seconds>(std::chrono::system_clock::now()).time_since_epoch();
  Files::WriteText(folder / "new.txt", "");
  const TimeSpan since = Files::TimeOf(folder / "new.txt") - (DateTime::UnixEpoch().AddSeconds(second.count()));
  EXPECT_GE(since.TotalSeconds(), 0);
  EXPECT_LT(since.TotalMinutes(), 10);
}

TEST_F(FilesTest, ListsByEndingAndClearsOnlyTheCache) {
  const Files::Path data = Folders::PersistentData();
  // The last name makes a folder that itself ends in ".txt": the list must neither include it nor
  // look inside, and clearing must remove it with its contents.
  for (const char* name : {"b.txt", "a.txt", "a.png", "deep.txt/c.txt"}) {
    Files::WriteText(data / name, "");
    Files::WriteText(Folders::DownloadCache() / name, "");
  }
  Folders::ClearDownloadCache();
  EXPECT_TRUE(std::filesystem::is_empty(Folders::DownloadCache()));
  EXPECT_THAT(Files::List(data, ".txt"), ElementsAre(data / "a.txt", data / "b.txt"));
}

}  // namespace
}  // namespace engine

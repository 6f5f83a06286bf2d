/*
 * Checks that the outside folder outlives a change or a wipe of the phone, and that edits of the
 * remote table leave the rest of its file alone. The first test puts one file on the phone and one
 * outside and sees which is still there after each step; the second starts from an asset and
 * compares the text of the edited file.
 */
#include "services/outside.h"

#include "engine/platform/app_facts.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/game_fixture.h"

namespace services {
namespace {

using engine::Files::Exists;
using engine::Files::WriteText;
using OutsideTest = GameFixture;

std::filesystem::path Diary() { return engine::Folders::PersistentData() / "diary.txt"; }

TEST_F(OutsideTest, PhonesShareTheOutsideAndNothingElse) {
  WriteText(Diary(), "Dug all day.");
  WriteText(Outside::File("accounts.txt"), "Tom");

  SwitchToPhone("tablet");
  EXPECT_EQ(engine::Platform::Get<engine::AppFacts>().deviceId, "tablet");
  EXPECT_FALSE(Exists(Diary()));
  EXPECT_TRUE(Exists(Outside::File("accounts.txt")));

  // The empty name leads back to the phone on which the diary was written.
  SwitchToPhone("");
  EXPECT_TRUE(Exists(Diary()));

  WipePhone();
  EXPECT_FALSE(Exists(Diary()));
  EXPECT_TRUE(Exists(Outside::File("accounts.txt")));
}

TEST_F(OutsideTest, TheRemoteTableStartsFromTheAssetAndKeepsItsComments) {
  // Has a commented key, a line that ends in \r\n and a value with "=" in it, where only the first
  // "=" parts the key from the value.
  WriteAsset("outside/remote_config.txt", "# price = 1\nprice = 2\r\nsum = a=b\nold = 1\n");
  EXPECT_EQ(RemoteConfigTable::Read().at("price"), "2");

  RemoteConfigTable::Set("price", "3");
  RemoteConfigTable::Set("new", "yes");
  RemoteConfigTable::Remove("old");
  // A removed key stays as a comment, and a new one goes to the end.
  EXPECT_EQ(engine::Files::ReadText(outside / "remote_config.txt"),
            "# price = 1\nprice = 3\nsum = a=b\n# old = 1\nnew = yes\n");
  EXPECT_EQ(RemoteConfigTable::Read().at("sum"), "a=b");
  EXPECT_THROW(RemoteConfigTable::Set("a=b", "1"), engine::Error);

  // The folder of a player whose game is newer than its file.
  engine::Files::WriteText(outside / "remote_config.txt", "#old = 1\nprice = 3\n");
  // A key that is commented out counts as known: `sum` is added, but `old` doesn't come back.
  RemoteConfigTable::MakeFile();
  const auto values = RemoteConfigTable::Read();
  EXPECT_EQ(values.at("price"), "3");
  EXPECT_EQ(values.at("sum"), "a=b");
  EXPECT_FALSE(values.contains("old"));
}

}  // namespace
}  // namespace services

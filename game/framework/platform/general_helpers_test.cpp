// Files and paths, identifiers, number comparison and platform questions.
#include <set>

#include "engine/random/random.h"
#include "engine/storage/files.h"
#include "game/framework/ids/guid_helper.h"
#include "game/framework/numbers/math_helper.h"
#include "game/framework/platform/file_helper.h"
#include "game/framework/platform/platform_helper.h"
#include "testing/engine_fixture.h"

namespace Zorv::Helper {
namespace {

using GeneralHelpers = EngineFixture;

TEST_F(GeneralHelpers, PathsStartAtTheAssetsFolder) {
  const std::string root = folder.string() + "/";
  for (const char* path : {"Assets/x.txt", "/x.txt", "x.txt"}) {
    EXPECT_EQ(FilePathHelper::GetAbsolutePath(path), root + "Assets/x.txt");
  }
  EXPECT_EQ(FilePathHelper::GetProjectRootFolder(), root);
  // Backslashes come back as slashes, because the data path has none of its own.
  EXPECT_EQ(FilePathHelper::TryGetRelativePathFromAbsolute(root + "Assets\\a\\x.txt"), "Assets/a/x.txt");
  // Begins with the same letters as the assets folder but lies beside it, so a bare prefix check
  // would let it through.
  EXPECT_FALSE(FilePathHelper::TryGetRelativePathFromAbsolute(root + "AssetsOld/x.txt"));

  // This test has made neither "a" nor "b", so the parent must be created too.
  FilePathHelper::CreateDirectory("Assets/a/b");
  EXPECT_TRUE(engine::Files::FolderExists(root + "Assets/a/b"));
}

TEST_F(GeneralHelpers, DigestsAFile) {
  const std::string file = folder / "abc.txt";
  // The file isn't written yet: this must fail, and not give the digest of an empty text.
  EXPECT_ANY_THROW(FileHelper::CalculateMD5(file));
  engine::Files::WriteText(file, "abc");
  EXPECT_EQ(FileHelper::CalculateMD5(file), "900150983cd24fb0d6963f7d28e17f72");
}

TEST_F(GeneralHelpers, IdsUseTheirWholeAlphabetAndNotTheSharedGenerator) {
  // The state is compared again at the end, since an id drawn from the shared generator would
  // shift every seeded draw after it.
  const engine::RandomGenerator before = engine::Random::SaveState();
  EXPECT_THAT(GUIDHelper::CreateNumericGUID(6), testing::MatchesRegex("[0-9]{6}"));
  // With 5000 characters from 36, the chance that one never occurs is negligible. The set also
  // sorts them, digits before letters, as the expected text has them.
  const std::string id = GUIDHelper::CreateAlphanumericGUID(5000);
  const std::set<char> used(id.begin(), id.end());
  EXPECT_EQ(std::string(used.begin(), used.end()), "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ");
  EXPECT_TRUE(engine::Random::SaveState() == before);
}

TEST_F(GeneralHelpers, ComparesAndProjects) {
  EXPECT_TRUE(MathHelper::Approximately(1, 1 + 1e-11));
  // The difference equals the tolerance exactly, which no longer counts as close.
  EXPECT_FALSE(MathHelper::Approximately(1, 1.5, 0.5));
  // The 7 stands at right angles to the line and falls away: 1 of 2 units along gives 0.5.
  EXPECT_EQ(Vector3Helper::InverseLerp({1, 0, 0}, {3, 0, 0}, {2, 7, 0}), 0.5f);
  // Not clamped: 4 units along a line of 2 give 2.
  EXPECT_EQ(Vector3Helper::InverseLerp({1, 0, 0}, {3, 0, 0}, {5, 0, 0}), 2);
  // A line without length gives 0 where a division by its length would fail.
  EXPECT_EQ(Vector3Helper::InverseLerp({1, 0, 0}, {1, 0, 0}, {5, 0, 0}), 0);
}

TEST_F(GeneralHelpers, OnlyAndroidHasAnSdkLevel) {
  auto& facts = engine::Platform::Get<engine::AppFacts>();
  facts.apiLevel = 25;
  EXPECT_EQ(AndroidVersionHelper::GetSDKLevel(), 25);

  facts.platform = engine::RuntimePlatform::IPhone;
  EXPECT_EQ(AndroidVersionHelper::GetSDKLevel(), 0);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
}  // namespace Zorv::Helper

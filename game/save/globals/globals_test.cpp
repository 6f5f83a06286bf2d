// The saved global values.
#include "game/save/globals/static_global_data_handler.h"
#include "game/save/save_fixture_test.h"

namespace Gameplay {
namespace {

using namespace testing;
using Globals = StaticGlobalDataHandler;
using GlobalsTest = Zorv::Save::SaveFixture;

TEST_F(GlobalsTest, StoredValuesAreAnnouncedOnceAtTheFirstSceneStartAndEverySetAlways) {
  Start();
  // The same absence reads as nullopt through the Try form and as false through the plain getter.
  EXPECT_EQ(Globals::TryGetSavedInt("count"), std::nullopt);
  EXPECT_FALSE(Globals::GetSavedBool("open"));
  Globals::SetSavedInt("count", 3);
  Globals::SetSavedFloat("share", 0.5f);
  Globals::SetSavedBool("open", true);
  SaveAll();
  EXPECT_EQ(Stored("Static Save Floats"), R"({"share":0.5})");

  Restart();
  std::vector<std::string> heard;
  // Doubles before the cast to int, so that 0.5 doesn't vanish: 0.5 gives "share1", 3 gives
  // "count6" and true gives "open2".
  const auto hear = [&](const std::string& key, auto value) { heard.push_back(key + std::to_string(int(value * 2))); };
  Globals::OnUpdateIntValue() += hear;
  Globals::OnUpdateFloatValue() += hear;
  Globals::OnUpdateBoolValue() += hear;
  Step(3);
  Globals::SetSavedInt("count", 3);
  // The first three come from the replay, in its order of bools, floats, ints. The second "count6"
  // is the set above, announced although 3 was already stored.
  EXPECT_THAT(heard, ElementsAre("open2", "share1", "count6", "count6"));
  EXPECT_EQ(Globals::GetSavedFloat("share"), 0.5f);
  EXPECT_EQ(Globals::GetSavedInt("other"), 0);
}

}  // namespace
}  // namespace Gameplay

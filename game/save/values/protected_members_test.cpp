/*
 * Takes a list of lockers through start, save and restart to check what becomes of its protected
 * member. The code must be hidden in the entry and left out of the serialized state, yet be back
 * after a restart.
 */
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "game/save/save_fixture_test.h"
#include "game/save/states/save_state_manager.h"

namespace Zorv::Save {
namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

struct Locker {
  static void Describe(engine::TypeOf<Locker>& type) { type.Field("name", &Locker::name).Field("code", &Locker::code); }

  std::string name;
  std::string code;
};
StaticSaved<Locker, SaveValueOf<std::vector<Locker>>> lockers("Lockers", ProtectedMemberAttribute{"code"});

using ProtectedMemberTest = SaveFixture;

TEST_F(ProtectedMemberTest, OnlyTheMemberIsHiddenAndOnlyItIsLostWithTheKey) {
  Store("Lockers", R"([{"name":"top","code":"sesame"}])");
  Start();
  SaveAll();
  const auto hidesTheCode = AllOf(HasSubstr("top"), Not(HasSubstr("sesame")));
  EXPECT_THAT(Stored("Lockers"), hidesTheCode);
  EXPECT_THAT(SaveStateManager::GetCurrentSaveStateSerialized(), AllOf(hidesTheCode, Not(HasSubstr("sealed"))));
  Restart();
  EXPECT_EQ(lockers->Value().at(0).code, "sesame");

  // Without the key file the sealed code no longer opens and becomes empty, so name and code join
  // to "top" + "" = "top".
  engine::Files::Delete(engine::Folders::SealingKeyFile());
  Restart();
  EXPECT_EQ(lockers->Value().at(0).name + lockers->Value().at(0).code, "top");
}

TEST_F(ProtectedMemberTest, AnUnreadableValueIsNeitherQuotedNorSetAsideInTheClear) {
  // An object in place of the list fails to load, and the logged line carries no reason because
  // the value holds credentials.
  Store("Lockers", R"({"code":"sesame"})");
  Start();
  EXPECT_THAT(TakeErrors(), testing::ElementsAre("Could not load save value: Lockers"));
  EXPECT_THAT(Stored("unreadable1:Lockers"), testing::StartsWith("sealed:"));
}

}  // namespace
}  // namespace Zorv::Save

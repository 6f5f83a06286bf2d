/*
 * Runs StaticSaved through starts, a kill, a change of variant and a reset. The values stand at
 * namespace scope, so they are declared before any test starts the game.
 */
#include "game/save/fields/static_saved.h"

#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "testing/game_fixture.h"

namespace Zorv::Save {
namespace {

class Brazier {};
StaticSaved<Brazier, SaveValueInt> wicks("BrazierWicks", SaveOnChange());
StaticSaved<Brazier, MultiSaveValueOf<SaveValueInt>> oil("BrazierOil", MultiSaveGroup::GameplayType);

class Heirloom {};
// Has an Owner of its own because the mark lands on the class: on Brazier it would shield wicks
// from the reset too.
StaticSaved<Heirloom, SaveValueInt> age("HeirloomAge", BlockContainedSaveValuesFromRuntimeResetAttribute());

using StaticSavedTest = GameFixture;

TEST_F(StaticSavedTest, OneThatSavesOnChangeSurvivesAKill) {
  EXPECT_FALSE(wicks.IsLoaded());
  Start();
  wicks->SetValue(3);
  Play(6);
  // No full save is asked for before the kill, so the 3 has to come from SaveOnChange.
  KillAndReopen();
  Start();
  EXPECT_EQ(wicks->Value(), 3);
}

TEST_F(StaticSavedTest, AMultiSaveValueFollowsItsGroup) {
  Start();
  oil->SetValue(5);
  SaveManager::SetMultiSaveGroupVariant(MultiSaveGroup::GameplayType, MultiSaveGroupVariantGameplayType::Challenge);
  EXPECT_EQ(oil->Value(), 0);
}

TEST_F(StaticSavedTest, AMarkForClassesGoesToTheOwner) {
  Start();
  wicks->SetValue(3);
  age->SetValue(80);
  SaveManager::Reset();
  EXPECT_EQ(wicks->Value(), 0);
  EXPECT_EQ(age->Value(), 80);
}

}  // namespace
}  // namespace Zorv::Save

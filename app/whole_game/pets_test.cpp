// Pets at work on a real floor.
#include "app/keen/keen_player.h"
#include "app/whole_game/full_stage_test.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/scene/scenes.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/pets/pet_behaviour.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/pets/pet_treasure_behaviour.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/framework/conditions/condition_manager.h"

namespace app {
namespace {

using Gameplay::Cosmetics::CosmeticManager;
using Gameplay::Pets::PetBehaviour;
using Gameplay::Pets::PetTreasureBehaviour;

class PetsTest : public PlayingFixture {
 protected:
  void EnterFullStage() {
    EnterAt(9);
    FillTheStage(engine::Scenes::Loaded().back());
    Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
    CosmeticManager::UnlockSlot("Pet01");
  }
  static std::string Own(const std::string& pet) {
    CosmeticManager::AddItem("cosmetic_pet_" + pet);
    return CosmeticManager::GetCosmeticFromItemId("cosmetic_pet_" + pet)->instanceId;
  }
  static int PetsOnTheFloor() { return static_cast<int>(engine::Scenes::All<PetBehaviour>().size()); }
};

TEST_F(PetsTest, EachWalksAlongAloneAndLeavesWhenItIsTakenOff) {
  EnterFullStage();
  for (const char* name :
       {"petrock", "goldfish", "pigeon", "mushroom", "frog", "piggyb", "hamsterball", "babyhippo", "capybara"}) {
    SCOPED_TRACE(name);
    const std::string pet = Own(name);
    CosmeticManager::EquipItem(pet, "Pet01");
    for (int refresh = 0; refresh < 3; ++refresh) {
      CosmeticManager::OnSlotUpdated().Raise("Pet01");
      Play(16);
      EXPECT_EQ(PetsOnTheFloor(), 1);
    }
    CosmeticManager::UnequipItem(pet);
    for (int second = 0; second < 200 && PetsOnTheFloor() > 0; ++second) Play(1);
    EXPECT_EQ(PetsOnTheFloor(), 0) << "It leaves when it has done what it had begun.";
  }
}

TEST_F(PetsTest, TheHandLeadsToTheNest) {
  services::RemoteConfigTable::Set("pets_unlock_stage", "0");
  engine::Preferences::SetString("Current Stage", "4");
  Enter();
  Gameplay::Tutorial::TutorialManager::Instance()->ForceTutorialStepCompleted("CosmeticTutorial");
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
  Gameplay::Pets::PetEggManager::AddEgg("pet_egg_mvp");
  Keen::PlayUntil([] { return Gameplay::Pets::PetEggManager::HasEggHatching(); }, 300);

  CloseAndReopen();
  Boot();
  Play(4);
  EXPECT_TRUE(Zorv::Conditions::ConditionManager::IsConditionEnabled("PetsShouldDisplayEggQueue"));
  EXPECT_FALSE(Zorv::Conditions::ConditionManager::IsConditionEnabled("PetsMissingEggHatching"));
}

TEST_F(PetsTest, ATreasurePaysOnceAndKeepsItsFinderThere) {
  EnterFullStage();
  const std::string snail = Own("bigsnail");
  CosmeticManager::EquipItem(snail, "Pet01");
  Play(200);
  const auto treasures = engine::Scenes::All<PetTreasureBehaviour>();
  ASSERT_EQ(treasures.size(), 1);
  CosmeticManager::UnequipItem(snail);
  Play(5);
  EXPECT_EQ(PetsOnTheFloor(), 1);

  Photograph("treasure");
  treasures.front()->Claim();
  treasures.front()->Claim();
  Play(5);
  EXPECT_EQ(PetsOnTheFloor(), 0);
}

}  // namespace
}  // namespace app

/*
 * Tests the nest of pet eggs through PetEggManager's static calls, on a fixture that can start,
 * step, close and reopen the game. The state of all places is read as one short string, so an
 * expectation also catches a change in a place that should have stayed as it was. Whether a pet
 * came out is read from the player's record of the frog. The cases cover the turn of the eggs,
 * time that passes while the game is closed, a clock set wrong, saved data of an unknown kind,
 * empty places, a reset and the choice by rarity.
 */
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/cosmetics/cosmetic_fixture_test.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/save/save_manager.h"

namespace Gameplay::Pets {
namespace {

constexpr char kEgg[] = "pet_egg_mvp";

class NestTest : public Cosmetics::CosmeticFixture {
 protected:
  // "." for a free place, and for an egg "w" while it waits, "h" while it hatches and "r" when it is ready.
  static std::string Nest() {
    std::string places;
    // Ready is asked before hatching, so an egg for which both hold shows as "r". A nest with a
    // waiting, a ready and two missing eggs gives "wr..".
    for (const PetEggSlot& slot : PetEggManager::GetEggs())
      places += !slot.HasEgg() ? "." : slot.IsReady() ? "r" : slot.IsHatching() ? "h" : "w";
    return places;
  }
  // The record may be missing, so it is tested before its unlocked flag is read.
  static bool HasFrog() { return Record("pet_frog") && Record("pet_frog")->unlocked; }
};

TEST_F(NestTest, EggsHatchOneAtATimeAlsoWhileTheGameIsClosed) {
  Start();
  for (int egg = 0; egg < 4; ++egg) PetEggManager::AddEgg(kEgg);
  std::vector<std::string> refused;
  // Listens only once four eggs have been added, so the list is expected to hold the fifth alone.
  PetEggManager::OnEggAddFailed() += [&](const std::string& id) { refused.push_back(id); };
  PetEggManager::AddEgg(kEgg);
  EXPECT_EQ(refused, std::vector<std::string>{kEgg});

  PetEggManager::StartEggHatchingTimer(1);
  EXPECT_EQ(Nest(), "whww");
  PetEggManager::StartEggHatchingTimer(0);
  EXPECT_EQ(Nest(), "whww") << "Another one has its turn.";
  // With false the call hatches only an egg that is ready. This one is still at it, so it must
  // stay and give no pet.
  EXPECT_FALSE(PetEggManager::HatchEggFromQueue(1, false));
  EXPECT_FALSE(HasFrog());

  CloseAndReopen(61);
  Start();
  EXPECT_EQ(Nest(), "wrww");
  PetEggManager::StartEggHatchingTimer(0);
  EXPECT_EQ(Nest(), "wrww") << "It keeps its turn until it is opened.";
  EXPECT_TRUE(PetEggManager::HatchEggFromQueue(1, false));
  EXPECT_EQ(Nest(), "w.ww");
  EXPECT_TRUE(HasFrog());
}

TEST_F(NestTest, AWrongDateThatIsPutRightMakesNoEggTakeLonger) {
  Start();
  PetEggManager::AddEgg(kEgg);
  engine::Clock::SetUtc(engine::Time::TrustedUtcNow().AddYears(3));
  PetEggManager::StartEggHatchingTimer(0);
  // The start that was noted now lies three years ahead. The remaining time must then be the full
  // hatch time and not three years on top of it.
  engine::Clock::SetUtc(engine::Time::TrustedUtcNow().AddYears(-3));
  EXPECT_EQ(PetEggManager::GetEgg(0)->TimeRemaining(), PetEggManager::GetEgg(0)->HatchTime());
  CloseAndReopen(61);
  Start();
  EXPECT_EQ(Nest(), "r...");
}

TEST_F(NestTest, AnEggOfAKindThatAVersionLacksStillHatches) {
  // The saved egg has an unknown id and no start time, only the mark that it hatches. It must
  // still become ready and yield a pet.
  engine::Preferences::SetString("Current Eggs", R"([{ "eggId": "pet_egg_old", "isHatching": true }])");
  Start();
  Step(2);
  EXPECT_EQ(Nest(), "r...");
  EXPECT_TRUE(PetEggManager::HatchEggFromQueue(0, false));
  EXPECT_TRUE(HasFrog());
}

TEST_F(NestTest, AnEmptyPlaceHatchesNothing) {
  Start();
  PetEggManager::AddEgg(kEgg);
  // With true an egg hatches even though its timer was never started. The second call finds the
  // place empty and must report false.
  EXPECT_TRUE(PetEggManager::HatchEggFromQueue(0, true));
  EXPECT_FALSE(PetEggManager::HatchEggFromQueue(0, true));
  PetEggManager::StartEggHatchingTimer(0);
  EXPECT_EQ(Nest(), "....");
}

TEST_F(NestTest, AResetLeavesAnEmptyNest) {
  Start();
  PetEggManager::AddEgg(kEgg);
  Zorv::Lifecycle::ResetGameHandler::ResetGame({}, {}, [] { Zorv::Save::SaveManager::Reset(); });
  Play(2);
  EXPECT_EQ(Nest(), "....");
}

TEST_F(NestTest, ARarityWithoutPetsLeavesItsChanceToTheOthers) {
  // With weights of 1000 to 1, a draw that could land on an empty epic group would fail about 1000
  // times in 1001, so a single call is enough to show it.
  WriteAsset("data/cosmetics/PetEggs.asset", R"({ $type: "DataAssetPetEgg", data: [
      { eggID: "pet_egg_mvp", hatchTime: 60, availablePetIds: ["cosmetic_pet_frog"], weightEpic: 1000, weightCommon: 1 }] })");
  Start();
  EXPECT_EQ(PetEggManager::SelectPetFromEgg(kEgg), "cosmetic_pet_frog");
}

}  // namespace
}  // namespace Gameplay::Pets

// What a pet digs up.
#include "engine/assets/resources.h"
#include "engine/draw/sprite.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/scenes.h"
#include "engine/storage/files.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/pets/pet_treasure_behaviour.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/sats/requests/sats_fixture_test.h"
#include "services/remote_config/remote_config_table.h"

namespace Gameplay::Pets {
namespace {

using Cosmetics::CosmeticManager;
using Game::Vuz::Books;

class TreasureFinderTest : public Zorv::Security::SatsFixture {
 protected:
  TreasureFinderTest() {
    // Sats are the one kind in this table, so a treasure in these tests can be nothing else.
    WriteAsset("data/cosmetics/PetTreasures.asset",
               R"({ $type: "DataAssetPetTreasureDropRates", data: [["reward_sats", 1, 1, 2]] })");
    services::RemoteConfigTable::Set("pets_unlock_stage", "0");
    // Here nobody wears it: its skill goes by what counts for all.
    const std::string table = "data/cosmetics/Cosmetics.asset";
    // Changes one flag in the real table and leaves the rest as it is, so the snail keeps its own
    // values.
    WriteAsset(table, engine::Replace(engine::Files::ReadText(engine::Resources::Locate(table)),
                                      R"("buffPetFinder", false)", R"("buffPetFinder", true)"));
  }

  // Goes from an empty floor to a worn pet. The item must be added before it is looked up, and the
  // slot opened before it is filled; the raised event then tells the spawner. Also used after a
  // reopening, to enter the same save again.
  void EnterWithSnail() {
    Open(R"({ name: "Floor", children: [{ name: "Wallet", VuzManager: {} }, { template: "rewards/Dispatcher" },
                                        { name: "Place", PetSpawner: { slotId: "Pet01", isPetSceneInstance: true } }] })");
    Castle::GatedContentManager::Instance().UnlockContent(Castle::GatedContentType::Cosmetics);
    Stages::StageManager::OnStageSceneLoaded().Raise();
    CosmeticManager::UnlockSlot("Pet01");
    CosmeticManager::AddItem("cosmetic_pet_bigsnail");
    CosmeticManager::EquipItem(CosmeticManager::GetCosmeticFromItemId("cosmetic_pet_bigsnail")->instanceId, "Pet01");
    CosmeticManager::OnSlotUpdated().Raise("Pet01");
    Wait(1);
  }

  // It rests for three minutes of the game, which a long frame counts in part.
  PetTreasureBehaviour* AwaitTreasure() {
    // Looks once a second for up to 600 seconds, well beyond one rest. A treasure that already
    // lies there is returned without waiting; null means that none came in all that time.
    for (int seconds = 0; seconds < 600; ++seconds) {
      const auto treasures = engine::Scenes::All<PetTreasureBehaviour>();
      if (!treasures.empty()) return treasures.front();
      Wait(1);
    }
    return nullptr;
  }

  void CollectATreasure() {
    PetTreasureBehaviour* treasure = AwaitTreasure();
    // In a helper this ends the helper alone: the test goes on, and its next check of the books
    // fails as well.
    ASSERT_TRUE(treasure);
    treasure->Claim();
    // Sends the claim now and gives the answer time to arrive, so that Books() is read after the
    // matter is settled.
    Zorv::Security::AddBatchManager::ForceSendAddRequests();
    Wait(5);
  }
};

TEST_F(TreasureFinderTest, ADayThatBeginsAnewAfterAWrongDatePaysTheSameSatsOnce) {
  EnterWithSnail();
  CollectATreasure();
  EXPECT_EQ(Books(), "1 = 1 + 0, paid 0");
  // The clock goes three years back and then three forward from there, so the second round is on
  // the original date again. Each time the pet starts anew with the same save.
  for (const int years : {-3, 3}) {
    CloseAndReopen();
    engine::Clock::SetUtc(engine::Time::TrustedUtcNow().AddYears(years));
    EnterWithSnail();
  }
  // The count began again at 0, so this find is number 1 of that day once more and carries the
  // note of the first. The books stay at 1; the next find is number 2, a new note, and brings them
  // to 2.
  CollectATreasure();
  EXPECT_EQ(Books(), "1 = 1 + 0, paid 0");
  CollectATreasure();
  EXPECT_EQ(Books(), "2 = 2 + 0, paid 0");
}

TEST_F(TreasureFinderTest, WhoeverTakesItOffAndPutsItOnAgainGetsNoMore) {
  EnterWithSnail();
  const std::string snail = CosmeticManager::GetCosmeticFromItemId("cosmetic_pet_bigsnail")->instanceId;
  const auto takeOffAndPutOn = [&] {
    CosmeticManager::UnequipItem(snail);
    CosmeticManager::OnSlotUpdated().Raise("Pet01");
    // Lets the pet really go before it is put on again. Without these steps the same pet might
    // simply stay, and nothing would be read back from the save.
    Step(2);
    CosmeticManager::EquipItem(snail, "Pet01");
    CosmeticManager::OnSlotUpdated().Raise("Pet01");
  };
  for (int find = 0; find < 2; ++find) {
    PetTreasureBehaviour* treasure = AwaitTreasure();
    ASSERT_TRUE(treasure);
    treasure->Claim();
    // Straight after the tap, with no wait between, so the count survives only through the save
    // that OnClaim makes itself.
    takeOffAndPutOn();
  }
  EXPECT_FALSE(AwaitTreasure()) << "There are two a day.";
  Zorv::Security::AddBatchManager::ForceSendAddRequests();
  Wait(5);
  EXPECT_EQ(Books(), "2 = 2 + 0, paid 0");
}

TEST_F(TreasureFinderTest, AFoundSatIsAGemWhileThePlayerMayHaveNone) {
  EnterWithSnail();
  // Changes the setting while a treasure already lies there, and returns the icon it shows
  // afterwards. The icon has to follow in both directions, not just when the treasure is laid
  // down.
  const auto lookAfter = [&](const char* areSatsOn) {
    services::RemoteConfigTable::Set("sats_system_enabled", areSatsOn);
    Leave(70);
    Wait(1);
    return AwaitTreasure()->Owner().FindBelow("Reward")->Require<engine::SpriteRenderer>().Sprite();
  };
  ASSERT_TRUE(AwaitTreasure());
  EXPECT_EQ(lookAfter("false"), engine::Resources::Load<engine::Sprite>("sprites/icons/gem"));
  EXPECT_EQ(lookAfter("true"), engine::Resources::Load<engine::Sprite>("sprites/icons/sat"));
  // Off again before the tap: what counts is the setting at the claim, so no sat may reach the
  // books although a sat was drawn.
  lookAfter("false");
  CollectATreasure();
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 0");
}

TEST_F(TreasureFinderTest, ItFindsNothingWhilePetsAreSwitchedOff) {
  // Has to be set before the floor is opened, as the pet would otherwise be there already.
  services::RemoteConfigTable::Set("pets_enabled", "false");
  EnterWithSnail();
  EXPECT_FALSE(AwaitTreasure());
}

}  // namespace
}  // namespace Gameplay::Pets

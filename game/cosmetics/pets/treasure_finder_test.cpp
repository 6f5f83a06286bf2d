// What a pet digs up.
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "game/cosmetics/pets/pet_treasure_behaviour.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/sats/requests/sats_fixture_test.h"

namespace Gameplay::Pets {
namespace {

using Cosmetics::CosmeticManager;
using Game::Vuz::Books;

class TreasureFinderTest : public Zorv::Security::SatsFixture {
 protected:
  TreasureFinderTest() {
    WriteAsset("data/cosmetics/PetTreasures.asset",
               R"({ $type: "DataAssetPetTreasureDropRates", data: [["reward_sats", 1, 1, 2]] })");
  }

  void EnterWithSnail() {
    Open(R"({ name: "Floor", children: [{ name: "Wallet", VuzManager: {} }, { template: "rewards/Dispatcher" },
                                        { name: "Place", PetSpawner: { slotId: "Pet01", isPetSceneInstance: true } }] })");
    CosmeticManager::UnlockSlot("Pet01");
    CosmeticManager::AddItem("cosmetic_pet_bigsnail");
    CosmeticManager::EquipItem(CosmeticManager::GetCosmeticFromItemId("cosmetic_pet_bigsnail")->instanceId, "Pet01");
    CosmeticManager::OnSlotUpdated().Raise("Pet01");
    Wait(1);
  }

  void CollectATreasure() {
    const auto treasures = [] { return engine::Scenes::All<PetTreasureBehaviour>(); };
    for (int seconds = 0; seconds < 300 && treasures().empty(); ++seconds) Wait(1);
    ASSERT_EQ(treasures().size(), 1);
    treasures().front()->Claim();
    Zorv::Security::AddBatchManager::ForceSendAddRequests();
    Wait(5);
  }
};

TEST_F(TreasureFinderTest, ADayThatBeginsAnewAfterAWrongDatePaysTheSameSatsOnce) {
  EnterWithSnail();
  CollectATreasure();
  EXPECT_EQ(Books(), "1 = 1 + 0, paid 0");
  for (const int years : {-3, 3}) {
    CloseAndReopen();
    engine::Clock::SetUtc(engine::Time::TrustedUtcNow().AddYears(years));
    EnterWithSnail();
  }
  CollectATreasure();
  EXPECT_EQ(Books(), "1 = 1 + 0, paid 0");
  CollectATreasure();
  EXPECT_EQ(Books(), "2 = 2 + 0, paid 0");
}

}  // namespace
}  // namespace Gameplay::Pets

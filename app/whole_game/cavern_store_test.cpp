// The workshop's store.
#include "app/whole_game/playing_fixture_test.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/economy/current_level_properties_accessor.h"

namespace app {
namespace {

using namespace ::Events::CrystalCavern;

using CavernStoreTest = PlayingFixture;

// Opens the cavern's workshop from a mine at stage 4 and checks that fuel is paid for once and
// kept, and that prizes in coins follow the mine's income. The tests go in through
// OpenEventMenuScene and play six seconds before they tap or measure. Fuel is counted before and
// after, so the amount at the start doesn't matter.
TEST_F(CavernStoreTest, FuelThatAnAdvertHasPaidForOutlivesAKill) {
  OpenTheCavern();
  EnterAt(4);
  CCEventManager::OpenEventMenuScene();
  Play(6);
  Tap("FuelTank");
  const int before = CCFuelHandler::CurrentFuel();
  WatchAdvert("WatchForFuel");
  ASSERT_EQ(CCFuelHandler::CurrentFuel(), before + 1);
  // No save is asked for between the advert and the kill, so the fuel must be stored as it is
  // given.
  KillAndReturn();
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), before + 1);
}

TEST_F(CavernStoreTest, FuelThatCostsAnAdvertIsFreeForWhoeverHasRemovedThem) {
  OpenTheCavern();
  EnterAt(4);
  CCEventManager::OpenEventMenuScene();
  Play(6);
  Tap("FuelTank");
  EXPECT_FALSE(CanTap("TakeFuel"));
  services::RemoteConfigTable::Set("adverts_removed", "true");
  // The removal is met by a fresh start, after which the workshop has to be opened again.
  KillAndReturn();
  CCEventManager::OpenEventMenuScene();
  Play(6);
  Tap("FuelTank");
  Photograph("fuel_without_advert");
  EXPECT_FALSE(CanTap("WatchForFuel"));
  const int before = CCFuelHandler::CurrentFuel();
  Tap("TakeFuel");
  Play(3);
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), before + 1);
  EXPECT_FALSE(CanTap("TakeFuel"));
  EXPECT_FALSE(CanTap("WatchForFuel"));
}

TEST_F(CavernStoreTest, PrizesInCoinsAreWorthWhatTheMineEarnsWithItsSpells) {
  OpenTheCavern();
  EnterAt(4);
  const auto income = [] {
    return Gameplay::Economy::CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true);
  };
  const double before = income();
  for (const char* spell : {"all_income_boost", "gen_speed"}) {
    Gameplay::Artifacts::ArtifactManager::GetArtifact(spell)->Unlock();
  }
  const double inTheMine = income();
  // Without this rise, spells that are lost in the workshop would go unnoticed by the last line.
  ASSERT_GT(inTheMine, before);
  CCEventManager::OpenEventMenuScene();
  Play(6);
  EXPECT_EQ(income(), inTheMine);
}

}  // namespace
}  // namespace app

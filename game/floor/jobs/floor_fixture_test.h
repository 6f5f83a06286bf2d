// The fixture of tests that need the first stage's two stations and its staff, but no customers.
#pragma once

#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/stations/item_manager.h"
#include "game/floor/stations/item_station.h"
#include "game/ui/scene/raycast_on_touch.h"
#include "testing/game_fixture.h"

namespace Gameplay {

class FloorFixture : public GameFixture {
 protected:
  using Tables = Economy::CurrentLevelPropertiesAccessor;
  using Timers = Economy::ProcessTimerManager;

  // In the second stage, where nothing is built from the start.
  FloorFixture() {
    engine::Preferences::SetString("Current Stage", "1");
    StartGame();
  }

  void StartGame() {
    Start();
    Step(3);
    Timers::OnSkipRequested() += [this](const std::string& id) { skipRequests.push_back(id); };
  }

  // In place of the floor before, as a load of the stage does.
  void LoadFloor() {
    if (floor) floor->Destroy();
    Step();
    floor = Build(R"({ name: "Floor", children: [
      { name: "Ground", NavigationManager: { navData: { boxes: [[[0, 0, 0], [16, 0, 12]]] } } },
      { template: "floor/Station", name: "Station1", itemId: 0, position: [-4, 0, 3] },
      { template: "floor/Station", name: "Station2", itemId: 1, position: [3, 0, 3] },
      { name: "Jobs", GeneralJobManager: {} },
      { name: "Items", ItemManager: {} },
      { name: "Staff",
        GeneralStaffManager: { jobManager: "Jobs", itemManager: "Items", staffTemplate: "@floor/Worker",
                               staffParent: ".", staffSpawnPoints: ["West", "East"] },
        children: [{ name: "West", position: [-2, 0, 0] }, { name: "East", position: [2, 0, 0] }] }] })");
    Step(2);
  }

  template <class T>
  T& The(std::string_view name) const {
    return floor->FindBelow(name)->Require<T>();
  }
  ItemManager& Items() const { return The<ItemManager>("Items"); }
  ItemStation& Station(int product) const { return *Items().GetStationForItem(product); }
  ItemSpawner& Spawner(int product, int slot) const {
    return *Station(product).Owner().AllBelow<ItemSpawner>(engine::Include::Inactive).at(slot);
  }

  static int Level(int product) { return Economy::UpgradeManager::GetProductUpgradeLevel(product); }
  // To the level that has that many, and on until they work.
  static void BuildSpawners(int product, int count) {
    while (Tables::GetProductSpawnerCount(product, Level(product)) < count) {
      Economy::UpgradeManager::AddProductLevels(product, 1);
    }
    Timers::IncrementTimers(-3600);
    Step(3);
  }
  static void Tap(const engine::Component& thing) { RaycastOnTouch::OnRaycastHit().Raise({&thing.Owner()}); }

  engine::Ref<engine::Object> floor;
  std::vector<std::string> skipRequests;
};

}  // namespace Gameplay

/*
 * Hands the objects of a loaded level to the managers of the scene. Each handler gathers the
 * helpers of its kind through TryAdd, and HandlePostLoad makes of them what the game needs. The
 * handlers hold plain pointers, so HandlePostLoad must run after the helpers' PostLoad, which
 * finds partners and stations, and before their CleanUp, which destroys them.
 */
#include "game/leveleditor/import/level_editor_post_import_handlers.h"

#include <algorithm>
#include <set>

#include "engine/navigation/navigation_link.h"
#include "game/floor/customers/counter_upgrade_handler.h"
#include "game/floor/staff/general_staff_manager.h"
#include "game/floor/stations/item_manager.h"
#include "game/floor/stations/item_station.h"
#include "game/framework/lifecycle/scene_helper.h"

namespace LevelEditor {

using Zorv::Lifecycle::SceneHelper::GetComponentInScene;

void LevelEditorCounterPostImportHandler::HandlePostLoad() {
  auto* manager = GetComponentInScene<Gameplay::Economy::CounterUpgradeHandler>();
  if (!manager) return;
  // The manager gets one list and a number, so those built from the start must lie in front.
  // Within both groups the order of the level stays: of A, B, C and D with B and D built, it makes
  // B, D, A, C.
  std::ranges::stable_partition(importHelpers, &LevelEditorCounterImportHandler::IsBuiltFromTheStart);
  Gameplay::Economy::CounterUpgradeHandler::Counters counters;
  for (const auto* helper : importHelpers) {
    if (helper->GetCounter()) counters.emplace_back(helper->GetCounter());
  }
  const auto fromTheStart = std::ranges::count_if(importHelpers, &LevelEditorCounterImportHandler::IsBuiltFromTheStart);
  manager->SetCounters(std::move(counters), static_cast<int>(fromTheStart));
}

void LevelEditorPortalPostImportHandler::HandlePostLoad() {
  std::set<std::string> joined;
  for (const auto* portal : importHelpers) {
    // The first of a pair makes the link and notes both ids, so its partner is passed over. So is
    // a portal that names one already joined.
    if (!portal->LinkedObject() || joined.contains(portal->ObjectId()) || joined.contains(portal->LinkedId())) continue;
    // Each pair adds two ids, so half their number counts the links: 0 / 2 = 0, then 2 / 2 = 1.
    const std::string name = "PortalLinker_" + std::to_string(joined.size() / 2);
    auto& link = engine::Object::Create(name, portal->Owner().Parent()).Add<engine::NavigationLink>();
    link.Join(portal->Owner(), *portal->LinkedObject(), 0);
    joined.insert({portal->ObjectId(), portal->LinkedId()});
  }
}

void LevelEditorSpawnerPostImportHandler::HandlePostLoad() {
  auto* manager = GetComponentInScene<Gameplay::Staff::GeneralStaffManager>();
  if (!manager) return;
  std::vector<engine::Ref<engine::Object>> points;
  for (const auto* spawner : importHelpers) {
    if (spawner->SpawnerId() == ObjectTypes::kStaffSpawn) points.emplace_back(spawner->Owner());
  }
  // A level without staff spawns leaves the manager the points it has.
  if (!points.empty()) manager->SetStaffSpawnPoints(std::move(points));
}

void LevelEditorStationPostImportHandler::HandlePostLoad() {
  auto* manager = GetComponentInScene<Gameplay::ItemManager>();
  if (!manager) return;
  std::vector<engine::Ref<Gameplay::ItemStation>> stations;
  for (const auto* helper : importHelpers) {
    if (helper->TryGetStation()) stations.emplace_back(helper->TryGetStation());
  }
  // Unlike the spawn points, an empty list is handed over too.
  manager->SetStations(std::move(stations));
}

// The handlers never empty their lists, so each load needs a new set.
PostImportHandlers MakePostImportHandlers() {
  PostImportHandlers handlers;
  handlers.push_back(std::make_unique<LevelEditorCounterPostImportHandler>());
  handlers.push_back(std::make_unique<LevelEditorPortalPostImportHandler>());
  handlers.push_back(std::make_unique<LevelEditorSpawnerPostImportHandler>());
  handlers.push_back(std::make_unique<LevelEditorStationPostImportHandler>());
  return handlers;
}

}  // namespace LevelEditor

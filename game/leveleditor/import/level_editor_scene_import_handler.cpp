/*
 * Builds a stage's layout in a fixed order: walls first, then one helper object for each record
 * whose type the catalogue knows, then further passes over those helpers, and last the navigation
 * floor and the markers. The order matters, because helpers are given the map of made objects only
 * once it is complete, and they clean up only after the handlers are done. Walls and objects take
 * their positions from GetPositionForCoord and their parents from GetParentFromRoot, so both share
 * one origin and one object tree.
 */
#include "game/leveleditor/import/level_editor_scene_import_handler.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/scene/scenes.h"
#include "engine/text/strings.h"
#include "game/leveleditor/import/level_editor_nav_mesh_manager.h"
#include "game/leveleditor/import/level_editor_post_import_handlers.h"
#include "game/leveleditor/import/level_editor_post_import_layout_manager.h"
#include "game/leveleditor/level/level_editor_save_manager.h"
#include "game/leveleditor/placeables/data_asset_placeable_info.h"

namespace LevelEditor {

using engine::Object;
using engine::Vec3;

namespace {

using InfoLookup = std::map<std::string_view, const LevelEditorPlaceableInfoData*>;

// The lookup points at the catalogue's rows instead of copying them, so it is good only while
// those rows stay where they are.
InfoLookup GetInfoLookup() {
  InfoLookup lookup;
  for (const LevelEditorPlaceableInfoData& row : Data::DataAssetPlaceableInfo::Catalogue()) {
    // A row without a template or a helper is left out, so Load treats its type as unknown and
    // CreateObject can use loadImportHelper without a check.
    if (!row.editorObjectTemplate || !row.loadImportHelper) continue;
    // A second row with the same id would be dropped by emplace without a word; its false answer
    // turns that into an error.
    if (!lookup.emplace(row.ObjectTypeId(), &row).second) {
      throw engine::Error("The editor's catalogue has two rows for " + std::string(row.ObjectTypeId()) + ".");
    }
  }
  return lookup;
}

LevelEditorBaseImportHelper& CreateObject(const LevelEditorPlaceableInfoData& info,
                                          const LevelEditorPlaceableData& record, Vec3 position) {
  Object& parent = LevelEditorSceneImportHandler::GetParentFromRoot(info.rootObjectName);
  Object& made = info.worldTemplate ? info.worldTemplate->Copy(&parent) : Object::Create(record.objectType, &parent);
  // The cast isn't checked at run time: the type behind loadImportHelper has to derive from
  // LevelEditorBaseImportHelper.
  auto& helper = static_cast<LevelEditorBaseImportHelper&>(made.Add(*info.loadImportHelper->GetType()));
  helper.Setup(position, record);
  return helper;
}

}  // namespace

// A size of zero or less would put all cells on one spot or mirror them, so it counts as 1.
float CellSizeOf(const LevelEditorLevelData& level) { return level.gridSize > 0 ? level.gridSize : 1; }

Vec3 LevelEditorSceneImportHandler::GetPositionForCoord(LevelEditorCoordinate cell, const LevelEditorLevelData& level) {
  const float size = CellSizeOf(level);
  // The half moves from the cell's corner to its middle. With size 2, a cell at (2, 3) gives (5,
  // 7), which becomes x 5 and z 7 before the level's centre is taken off.
  const engine::Vec2 middle = (cell.AsVector() + engine::Vec2{0.5f, 0.5f}) * size;
  return Vec3{middle.x, 0, middle.y} - level.Centre();
}

std::optional<LevelEditorLevelData> LevelEditorSceneImportHandler::LoadData(const std::string& saveName) {
  // The name is checked before it becomes part of any path, for the saved file as well as for the
  // resource.
  if (!LevelEditorSaveManager::IsValidName(saveName)) return std::nullopt;
  if (std::optional<LevelEditorLevelData> saved = LevelEditorSaveManager::LoadData(saveName)) return saved;
  const auto file = engine::Resources::Load<engine::TextAsset>("levels/" + saveName);
  return file ? std::optional(LevelEditorLevelData::FromText(file->text)) : std::nullopt;
}

bool LevelEditorSceneImportHandler::Load(const std::string& saveName) {
  const std::optional<LevelEditorLevelData> level = LoadData(saveName);
  // Without a level nothing is made, and the scene stays as it was.
  if (level) Load(*level);
  return level.has_value();
}

void LevelEditorSceneImportHandler::Load(const LevelEditorLevelData& level) {
  struct Made {
    LevelEditorBaseImportHelper* helper;
    const LevelEditorPlaceableData* record;
  };
  // The catalogue is read before the first object is made, so a duplicate row throws while the
  // scene is still untouched.
  const InfoLookup catalogue = GetInfoLookup();
  const PostImportHandlers handlers = MakePostImportHandlers();
  const float cellSize = CellSizeOf(level);

  LevelEditorPostImportMarkers markers;
  const std::vector<Vec3> walls = InitialiseWalls(level);
  for (const Vec3 wall : walls) markers.push_back({LevelEditorPostImportMarkerType::Wall, wall, cellSize});

  std::vector<Made> made;
  LevelEditorBaseImportHelper::MadeObjects madeObjects;
  for (const LevelEditorPlaceableData& record : level.objectsData) {
    const auto info = catalogue.find(record.objectType);
    if (info == catalogue.end()) continue;
    auto& helper = CreateObject(*info->second, record, GetPositionForCoord(record.coordinate, level));
    // The record's address stays good because `level` isn't changed during the import.
    made.push_back({&helper, &record});
    madeObjects.emplace(record.uniqueId, helper.Owner());
    for (const auto& handler : handlers) handler->TryAdd(helper);
  }

  // A second pass, because a record may refer to an object further down the list, which isn't in
  // the map until the first pass has ended.
  for (const auto& [helper, record] : made) {
    helper->PostLoad(*record, madeObjects);
    helper->CompileMarkers(markers, cellSize);
  }
  // Handlers run once every helper has had its PostLoad, and before any CleanUp, so they meet the
  // helpers in their finished state.
  for (const auto& handler : handlers) handler->HandlePostLoad();
  for (const auto& [helper, record] : made) helper->CleanUp();

  LevelEditorNavMeshManager::SetupNavManager(walls, cellSize, level.LevelSize());
  LevelEditorPostImportLayoutManager::Instance().Setup(std::move(markers));
}

std::vector<Vec3> LevelEditorSceneImportHandler::InitialiseWalls(const LevelEditorLevelData& level) {
  const float size = CellSizeOf(level);
  std::vector<Vec3> positions;
  // Leaves before the parent is looked up, so a level without walls doesn't get an empty
  // "NavHelpers/Walls".
  if (level.wallsData.empty()) return positions;
  Object& parent = GetParentFromRoot("NavHelpers/Walls");
  for (const LevelEditorCoordinate cell : level.wallsData) {
    Object& blocker = Object::Create("NavBlocker", &parent);
    // emplace_back returns the stored position, so the blocker stands exactly where the returned
    // list says.
    blocker.SetPosition(positions.emplace_back(GetPositionForCoord(cell, level)));
    // The box is centred half a cell up so that it stands on the floor: with size 2 its centre is
    // at height 1 and it reaches from 0 to 2.
    blocker.Add<engine::NavigationObstacle>().SetBox({0, size / 2, 0}, Vec3::One() * size);
  }
  return positions;
}

Object& LevelEditorSceneImportHandler::GetParentFromRoot(const std::string& path) {
  Object* found = nullptr;
  // Walks down one name at a time: for "NavHelpers/Walls" it seeks NavHelpers among the scene's
  // roots, then Walls among its children. The path has to give at least one name, since the last
  // one found is returned.
  for (const std::string& name : engine::Split(path, '/')) {
    const std::vector<Object*> candidates = found ? found->Children() : engine::Scenes::Active().Roots();
    const auto known = std::ranges::find(candidates, name, &Object::Name);
    // `found` is still the parent here, or null for a root. Below a newly made object the rest of
    // the path is made too.
    found = known == candidates.end() ? &Object::Create(name, found) : *known;
  }
  return *found;
}

LevelEditorLevelDataImportOverride& LevelEditorSceneImportHandler::InitialiseLevelImportOverride(
    const std::string& levelName, const LevelEditorLevelData& level, Object* object) {
  Object& holder = object ? *object : Object::Create("LevelImportDataOverride");
  // It hands over what it holds as soon as it wakes.
  const bool wasActive = holder.IsActiveSelf();
  holder.SetActive(false);
  auto& rows = holder.Add<LevelEditorLevelDataImportOverride>();
  rows.Setup(level, levelName);
  // An object that was inactive before stays so, and its rows wait until someone activates it.
  holder.SetActive(wasActive);
  return rows;
}

}  // namespace LevelEditor

/*
 * Builds a stage from a level's data when the component is created, then shifts the scenery to
 * line up with the counters. The data is loaded by name, kept in levelData and handed to the
 * import handler. Questions about the counters are answered from that same copy and not from the
 * objects made.
 */
#include "game/leveleditor/import/drawn_stage.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "game/leveleditor/import/level_trial.h"

namespace LevelEditor {

using engine::Scenes;
using engine::Vec3;

void DrawnStage::WhenCreated() {
  const std::string& name = level.empty() ? LevelTrial::LevelName() : level;
  std::optional<LevelEditorLevelData> data = LevelEditorSceneImportHandler::LoadData(name);
  if (!data) throw engine::Error("There is no level " + name + " to build the stage from.");
  levelData = std::move(*data);

  // The import works on the active scene, which is the interface's.
  const engine::Scene activeScene = Scenes::Active();
  Scenes::SetActive(Owner().GetScene());
  // A level named in the field skips this step.
  if (level.empty()) LevelEditorSceneImportHandler::InitialiseLevelImportOverride(name, levelData);
  engine::Guarded(this, [this] { LevelEditorSceneImportHandler::Load(levelData); });
  Scenes::SetActive(activeScene);

  // The shift is added to where each object already stands, so it may run only once.
  for (const auto& object : surroundings) object->SetPosition(object->Position() + MiddleOfCounters());
}

std::vector<Vec3> DrawnStage::PlacesOfCounters() const {
  std::vector<Vec3> places;
  for (const LevelEditorPlaceableData& object : levelData.objectsData) {
    if (object.objectType != ObjectTypes::kCounter) continue;
    places.push_back(LevelEditorSceneImportHandler::GetPositionForCoord(object.coordinate, levelData));
  }
  return places;
}

Vec3 DrawnStage::MiddleOfCounters() const {
  const std::vector<Vec3> places = PlacesOfCounters();
  if (places.empty()) return {};
  // Halfway between the outermost counters, not their average: counters at x = -2, 0 and 4 give 1,
  // not 0.67.
  const auto [west, east] = std::ranges::minmax(places, {}, &Vec3::x);
  return {(west.x + east.x) / 2, 0, std::ranges::min(places, {}, &Vec3::z).z};
}

bool DrawnStage::HasOneRowOfCounters() const {
  const std::vector<Vec3> places = PlacesOfCounters();
  // Without counters the test never runs, so front() isn't touched and the answer is true.
  return std::ranges::all_of(places, [&](Vec3 place) { return place.z == places.front().z; });
}

void DrawnStage::Describe(engine::TypeOf<DrawnStage>& type) {
  type.Base<engine::Component>().Field("level", &DrawnStage::level).Field("surroundings", &DrawnStage::surroundings);
}
static const engine::Registered<DrawnStage> registered;

}  // namespace LevelEditor

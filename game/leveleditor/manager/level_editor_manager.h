// The level editor itself: it knows what can be placed, and the layout that is being drawn.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/draw/sprite.h"
#include "engine/scene/scene_event.h"
#include "game/leveleditor/level/level_editor_level_data.h"

namespace LevelEditor {

class LevelEditorCursorPreview;
class LevelEditorPlaceable;
struct LevelEditorPlaceableInfoData;

class LevelEditorManager : public engine::Component {
 public:
  static constexpr const char* kUntitled = "Untitled";

  static LevelEditorManager& Instance();

  // The types for the create menu, as the catalogue lists them.
  const std::vector<std::string>& CreateOptions() const { return createOptions; }
  // None for a type that the catalogue doesn't have.
  const LevelEditorPlaceable* TryGetTemplate(std::string_view objectTypeId) const;
  const LevelEditorCursorPreview* TryGetCursorTemplate(std::string_view objectTypeId) const;
  // False also for a type that the create menu doesn't offer; its name and sprite are given all the same.
  bool TryGetDisplayInfo(std::string_view objectTypeId, std::string& displayName,
                         std::shared_ptr<engine::Sprite>& displaySprite) const;

  const std::string& CurrentLevelName() const { return currentLevelName; }
  void SetCurrentLevelName(std::string name);

  // The layout as it stands. An invalid one can be saved too, and says so.
  LevelEditorLevelData Save() const;
  void LoadLevel(const LevelEditorLevelData& level);
  void ClearLevel();

  // When the layout is about to go.
  engine::Event<> onLevelClear;
  // When another one stands in its place.
  engine::Event<> onLevelLoad;

  static void Describe(engine::TypeOf<LevelEditorManager>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override { onSetLevelName.Raise(currentLevelName); }
  const LevelEditorPlaceableInfoData* Find(std::string_view objectTypeId) const;

  engine::SceneEvent<std::string> onSetLevelName;
  engine::OrderedMap<std::string, const LevelEditorPlaceableInfoData*> dataLookup;
  std::vector<std::string> createOptions;
  std::string currentLevelName = kUntitled;
};

}  // namespace LevelEditor

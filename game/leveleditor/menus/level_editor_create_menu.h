// The editor's menu of what can be placed.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/sprite.h"
#include "engine/scene/scene_event.h"

namespace engine {
// A declaration is enough here, as the header only holds references to images.
class Image;
}

namespace LevelEditor {

class LevelEditorCreateInputModule;

// One type of object.
class LevelEditorCreateMenuOption : public engine::Component {
 public:
  void SetupOption(std::string id, const std::string& displayName, std::shared_ptr<engine::Sprite> displaySprite,
                   engine::Action<std::string> onSelect);
  // Needs SetupOption to have run, which stores both the id and the action.
  void SelectOption() { selectAction(itemId); }
  // Marks it, if it is the chosen one.
  void SetTarget(std::string_view chosenId) { SetSelected(chosenId == itemId); }
  // Changes the icon's tint and the backdrop together.
  void SetSelected(bool isSelected);

  static void Describe(engine::TypeOf<LevelEditorCreateMenuOption>& type);

 private:
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Image> backdrop;
  engine::Color activeColour;
  // Dark grey, to dim the icon of an option that isn't chosen.
  engine::Color inactiveColour{0.2F, 0.2F, 0.2F};
  std::shared_ptr<engine::Sprite> inactiveBackground;
  std::shared_ptr<engine::Sprite> activeBackground;
  engine::SceneEvent<std::string> onSetDisplayName;

  // Both the value sent on selection and the one that SetTarget compares with.
  std::string itemId;
  engine::Action<std::string> selectAction;
};

class LevelEditorCreateMenu : public engine::Component {
 public:
  void SetActive(bool active);
  // With nothing chosen.
  void Open();
  // The options are marked in any mode, but the module and the displayed name follow in create
  // mode alone.
  void Select(const std::string& objectTypeId);
  void SelectNone();
  void ExitCreateMode();

  static void Describe(engine::TypeOf<LevelEditorCreateMenu>& type);

 private:
  void MakeOptions();

  // Its object is copied for each option, and the copies go below holder.
  engine::Ref<LevelEditorCreateMenuOption> createOptionTemplate;
  engine::Ref<engine::Object> holder;
  engine::SceneEvent<std::string> setDisplayName;  // Of the chosen type; empty without one.

  std::vector<engine::Ref<LevelEditorCreateMenuOption>> activeOptions;
  // Set by the first Open and not reset, so the options are made once for each menu.
  bool initialised = false;
};

}  // namespace LevelEditor

/*
 * Fills the create menu with one option for each type that the editor offers, and passes the
 * designer's choice on to the create input module. The options are copied from a template when the
 * menu first opens and are kept from then on. An option's SelectOption calls the menu's Select
 * with its id, which marks the options, tells the module and raises the name to display. The
 * module is there in create mode alone, so its users check for null first.
 */
#include "game/leveleditor/menus/level_editor_create_menu.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/leveleditor/input/level_editor_create_input_module.h"
#include "game/leveleditor/manager/level_editor_manager.h"

namespace LevelEditor {

using namespace engine;

void LevelEditorCreateMenuOption::SetupOption(std::string id, const std::string& displayName,
                                              std::shared_ptr<Sprite> displaySprite, Action<std::string> onSelect) {
  itemId = std::move(id);
  // The id has been moved into itemId, so the parameter can't be used any more.
  Owner().SetName(itemId);
  selectAction = std::move(onSelect);
  icon->SetSprite(std::move(displaySprite));
  onSetDisplayName.Raise(displayName);
}

void LevelEditorCreateMenuOption::SetSelected(bool isSelected) {
  icon->SetColor(isSelected ? activeColour : inactiveColour);
  backdrop->SetSprite(isSelected ? activeBackground : inactiveBackground);
}

void LevelEditorCreateMenuOption::Describe(TypeOf<LevelEditorCreateMenuOption>& type) {
  using Self = LevelEditorCreateMenuOption;
  type.Base<Component>()
      .Field("icon", &Self::icon)
      .Field("backdrop", &Self::backdrop)
      .Field("activeColour", &Self::activeColour)
      .Field("inactiveColour", &Self::inactiveColour)
      .Field("inactiveBackground", &Self::inactiveBackground)
      .Field("activeBackground", &Self::activeBackground)
      .Field("onSetDisplayName", &Self::onSetDisplayName)
      .Operation("SelectOption", &Self::SelectOption);
}
static const Registered<LevelEditorCreateMenuOption> option;

// None in any other mode.
static LevelEditorCreateInputModule* CreateModule() {
  return LevelEditorInputManager::Instance().GetModuleActive<LevelEditorCreateInputModule>(
      LevelEditorInputMode::Create);
}

void LevelEditorCreateMenu::SetActive(bool active) {
  Owner().SetActive(active);
  // Opening again on each showing drops the choice left from the last time.
  if (active) Open();
}

void LevelEditorCreateMenu::Open() {
  // The exchange gives back the old value: false on the first call, which makes the options, and
  // true on later ones, which don't. Without it each opening would add another full set.
  if (!std::exchange(initialised, true)) MakeOptions();
  SelectNone();
}

void LevelEditorCreateMenu::MakeOptions() {
  const LevelEditorManager& editor = LevelEditorManager::Instance();
  for (const std::string& id : editor.CreateOptions()) {
    std::string displayName;
    std::shared_ptr<Sprite> displaySprite;
    // The list was drawn up when the editor manager was created, while this asks the template
    // again, so a type that has since left the menu is skipped.
    if (!editor.TryGetDisplayInfo(id, displayName, displaySprite)) continue;
    // The whole object of the template is copied below the holder, and the copy's own option
    // component is then set up.
    auto& option = createOptionTemplate->Owner().Copy(holder.Get()).Require<LevelEditorCreateMenuOption>();
    option.SetupOption(id, displayName, displaySprite, {this, &LevelEditorCreateMenu::Select});
    activeOptions.emplace_back(&option);
  }
}

void LevelEditorCreateMenu::SelectNone() {
  // The marks go before the mode is checked, so they are cleared even if no create module is
  // active.
  for (const auto& option : activeOptions) option->SetSelected(false);
  LevelEditorCreateInputModule* module = CreateModule();
  if (!module) return;
  module->SelectNone();
  setDisplayName.Raise("");
}

void LevelEditorCreateMenu::Select(const std::string& objectTypeId) {
  // Every option compares its own id with the chosen one, so the same pass marks the new choice
  // and unmarks the old.
  for (const auto& option : activeOptions) option->SetTarget(objectTypeId);
  LevelEditorCreateInputModule* module = CreateModule();
  if (!module) return;
  module->SelectObject(objectTypeId);
  std::string displayName;
  std::shared_ptr<Sprite> displaySprite;
  if (LevelEditorManager::Instance().TryGetDisplayInfo(objectTypeId, displayName, displaySprite)) {
    setDisplayName.Raise(displayName);
  }
}

void LevelEditorCreateMenu::ExitCreateMode() {
  // In another mode, such as linking, this does nothing, so a late call can't throw the designer
  // out of that mode.
  if (CreateModule()) LevelEditorInputManager::Instance().SetModuleActive(LevelEditorInputMode::Standard);
}

void LevelEditorCreateMenu::Describe(TypeOf<LevelEditorCreateMenu>& type) {
  type.Base<Component>()
      .Field("createOptionTemplate", &LevelEditorCreateMenu::createOptionTemplate)
      .Field("holder", &LevelEditorCreateMenu::holder)
      .Field("setDisplayName", &LevelEditorCreateMenu::setDisplayName)
      .Operation("ExitCreateMode", &LevelEditorCreateMenu::ExitCreateMode);
}
static const Registered<LevelEditorCreateMenu> menu;

}  // namespace LevelEditor

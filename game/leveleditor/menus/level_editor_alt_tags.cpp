// Hints that say what a part of the editor's interface is for, and which key does the same.
#include <algorithm>

#include "engine/input/input.h"
#include "engine/input/screen.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer_handlers.h"
#include "game/localisation/localization_ids.h"
#include "game/localisation/localization_manager.h"

namespace LevelEditor {

using namespace engine;

// Shows its text while the pointer rests on it.
class LevelEditorAltTag : public Component, public HoverHandler {
 public:
  static inline StaticEvent<std::string, Ref<LevelEditorAltTag>> ShowTag;
  static inline StaticEvent<Ref<LevelEditorAltTag>> HideTag;

  // A name, in place of a text of its own.
  void SetName(const std::string& value) { name = value; }

  static void Describe(TypeOf<LevelEditorAltTag>& type) {
    type.Base<Component>()
        .Field("textToDisplay", &LevelEditorAltTag::textToDisplay, Zorv::Localization::SearchLocalizationLocId())
        .Operation("SetName", &LevelEditorAltTag::SetName);
  }

 private:
  void WhenPointerEntered(const PointerEvent& /*event*/) override {
    ShowTag().Raise(name.empty() ? Zorv::Localization::LocalizationManager::GetText(textToDisplay) : name, this);
  }
  void WhenPointerExited(const PointerEvent& /*event*/) override { HideTag().Raise(this); }
  void WhenDisabled() override { HideTag().Raise(this); }

  std::string textToDisplay;
  std::string name;
};
static const Registered<LevelEditorAltTag> altTag;

// The one panel in which all of them show, at the pointer.
class LevelEditorAltTagManager : public Component {
 public:
  void ShowTag(const std::string& text, const Ref<LevelEditorAltTag>& source) {
    if (std::ranges::count(activeTags, source, &Shown::source) > 0) return;
    activeTags.push_back({source, text});
    ShowLatest();
  }

  // Another one that the pointer is still on shows again.
  void HideTag(const Ref<LevelEditorAltTag>& source) {
    if (std::erase_if(activeTags, [&source](const Shown& shown) { return shown.source == source; }) > 0) ShowLatest();
  }

  static void Describe(TypeOf<LevelEditorAltTagManager>& type) {
    type.Base<Component>()
        .Field("tagObject", &LevelEditorAltTagManager::tagObject)
        .Field("displayText", &LevelEditorAltTagManager::displayText);
  }

 private:
  struct Shown {
    Ref<LevelEditorAltTag> source;
    std::string text;
  };

  void WhenEnabled() override {
    LevelEditorAltTag::ShowTag().Resubscribe({this, &LevelEditorAltTagManager::ShowTag});
    LevelEditorAltTag::HideTag().Resubscribe({this, &LevelEditorAltTagManager::HideTag});
  }

  void EachFrame() override {
    if (activeTags.empty()) return;
    // Whoever presses has read enough, and may have opened something in front.
    if (Input::PointerWentDown()) activeTags.clear();
    ShowLatest();
  }

  void ShowLatest() {
    tagObject->SetActive(!activeTags.empty());
    if (activeTags.empty()) return;
    displayText->SetText(activeTags.back().text);
    FollowPointer();
  }

  // It opens towards the middle of the screen.
  void FollowPointer() {
    const Vec2 pointer = Input::PointerPosition();
    const Vec2 middle = Screen::Size() / 2;
    const Vec3 towardsMiddle{pointer.x > middle.x ? -1.0F : 1.0F, pointer.y < middle.y ? -1.0F : 1.0F, 1};
    tagObject->SetPosition(ToVec3(pointer));
    tagObject->SetLocalScale(towardsMiddle);
    // Mirrored twice, the text reads as ever.
    displayText->Owner().SetLocalScale(towardsMiddle);
  }

  Ref<Object> tagObject;
  Ref<Label> displayText;

  std::vector<Shown> activeTags;  // The latest last.
};
static const Registered<LevelEditorAltTagManager> manager;

}  // namespace LevelEditor

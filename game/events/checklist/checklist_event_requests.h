// How buttons and other rooms ask for the checklist and its popups, without knowing who shows them.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Gameplay::Events::ChecklistEvent {

enum class ChecklistEventPopupType { Intro, Info, Ended, Offer };

class ChecklistEventPopupRequestOpenBehaviour : public engine::Component {
 public:
  void RequestOpen() { RequestOpenPopup(popupType); }
  static void RequestOpenPopup(ChecklistEventPopupType type) { OnRequestOpenPopup().Raise(type); }
  static inline engine::StaticEvent<ChecklistEventPopupType> OnRequestOpenPopup;

  static void Describe(engine::TypeOf<ChecklistEventPopupRequestOpenBehaviour>& type);

 private:
  ChecklistEventPopupType popupType{};
};

// Lies beside a popup and opens it.
class ChecklistEventPopupRequestOpenListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ChecklistEventPopupRequestOpenListener>& type);

 private:
  void WhenCreated() override;

  ChecklistEventPopupType popupType{};
  engine::SceneEvent<> onRequestOpen;
};

// Asks for the checklist itself, and says where from.
class ChecklistEventRequestScreenOpenBehaviour : public engine::Component {
 public:
  void RequestOpen() { RequestOpenScreen(openSource); }
  static void RequestOpenScreen(const std::string& source) { OnRequestScreenOpen().Raise(source); }
  static inline engine::StaticEvent<std::string> OnRequestScreenOpen;

  static void Describe(engine::TypeOf<ChecklistEventRequestScreenOpenBehaviour>& type);

 private:
  std::string openSource = "main";
};

}  // namespace Gameplay::Events::ChecklistEvent

// What tells of the checklist in the mine: its introduction, once, and each week a hint until the player has looked.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/checklist/checklist_event_requests.h"
#include "game/events/checklist/checklist_event_screen.h"
#include "game/events/schedule/mini_event_manager.h"
#include "game/save/saved.h"
#include "game/ui/hud/dialog_turns.h"

// A new week clears what the checklist's own namespace has saved, and nobody is introduced to it twice.
namespace Gameplay::Events {
namespace {

using namespace ChecklistEvent;
using Zorv::Save::SaveValueBool;
using Zorv::Save::StaticSaved;

class ChecklistEventShowIntroListener : public engine::Component {
  using Self = ChecklistEventShowIntroListener;

 public:
  static void Describe(engine::TypeOf<Self>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override;
  void CheckShouldDisplay();
  void RequestDisplay();
  void OpenScreen();

  bool hasDisplayRequested = false;
};
const engine::Registered<ChecklistEventShowIntroListener> introListener;

StaticSaved<ChecklistEventShowIntroListener, SaveValueBool> saveHasShownIntro("Checklist Event Intro Shown");

void ChecklistEventShowIntroListener::WhenStarted() {
  MiniEventManager::RefreshedAction() += {this, &Self::CheckShouldDisplay};
  // Whoever has found the way alone needs no telling.
  ChecklistEventScreen::OnScreenOpened() += {this, [] { saveHasShownIntro->SetValue(true); }};
  CheckShouldDisplay();
}

void ChecklistEventShowIntroListener::CheckShouldDisplay() {
  if (ChecklistEventManager::IsOpenToPlayer()) RequestDisplay();
}

void ChecklistEventShowIntroListener::RequestDisplay() {
  if (saveHasShownIntro->Value() || std::exchange(hasDisplayRequested, true)) return;
  Game::UI::DialogTurns::Ask({this, &Self::OpenScreen}, Game::UI::Weight::Guide);
}

void ChecklistEventShowIntroListener::OpenScreen() {
  if (saveHasShownIntro->Value() || !ChecklistEventManager::IsOpenToPlayer()) return;
  saveHasShownIntro->SetValue(true);
  ChecklistEventPopupRequestOpenBehaviour::RequestOpenPopup(ChecklistEventPopupType::Intro);
}

}  // namespace
}  // namespace Gameplay::Events

namespace Gameplay::Events::ChecklistEvent {
namespace {

class ChecklistFirstTimeExperiencePrompt : public engine::Component {
  using Self = ChecklistFirstTimeExperiencePrompt;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("onSetPromptActive", &Self::onSetPromptActive)
        .Field("onSetPromptInactive", &Self::onSetPromptInactive)
        .Operation("NoteSeen", &Self::NoteSeen);
  }

 private:
  void WhenStarted() override;
  void NoteSeen();

  engine::SceneEvent<> onSetPromptActive;
  engine::SceneEvent<> onSetPromptInactive;
};
const engine::Registered<ChecklistFirstTimeExperiencePrompt> firstTimePrompt;

// Static, since a new week may begin before the mine has loaded, and must find it to clear it.
Zorv::Save::StaticSaved<ChecklistFirstTimeExperiencePrompt, Zorv::Save::SaveValueBool> saveHasSeen(
    "Checklist Prompt Has Seen");

void ChecklistFirstTimeExperiencePrompt::WhenStarted() {
  (saveHasSeen->Value() ? onSetPromptInactive : onSetPromptActive).Raise();
  ChecklistEventScreen::OnScreenOpened() += {this, &Self::NoteSeen};
}

void ChecklistFirstTimeExperiencePrompt::NoteSeen() {
  if (saveHasSeen->Value()) return;
  saveHasSeen->SetValue(true);
  onSetPromptInactive.Raise();
}

}  // namespace
}  // namespace Gameplay::Events::ChecklistEvent

// What tells of the checklist in the mine: its introduction, once, and a hint until the player has looked.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/checklist/checklist_event_requests.h"
#include "game/events/checklist/checklist_event_screen.h"
#include "game/events/schedule/mini_event_manager.h"
#include "game/save/saved.h"
#include "game/ui/services/post_offline_earnings_display_request_handler.h"

// A new week clears what the checklist's own namespace has saved, and nobody is told or led there twice.
namespace Gameplay::Events {
namespace {

using namespace ChecklistEvent;
using Zorv::Save::ManagedSaveValueAttribute;
using Zorv::Save::Saved;
using Zorv::Save::SaveValueBool;

class ChecklistEventShowIntroListener : public engine::Component {
  using Self = ChecklistEventShowIntroListener;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("saveHasShownIntro", &Self::saveHasShownIntro,
                                         ManagedSaveValueAttribute("Checklist Event Intro Shown"));
  }

 private:
  void WhenStarted() override {
    MiniEventManager::RefreshedAction() += {this, &Self::CheckShouldDisplay};
    // Whoever has found the way alone needs no telling.
    ChecklistEventScreen::OnScreenOpened() += {this, [this] { saveHasShownIntro->SetValue(true); }};
    CheckShouldDisplay();
  }

  void CheckShouldDisplay() {
    if (ChecklistEventManager::IsOpenToPlayer()) RequestDisplay();
  }

  void RequestDisplay() {
    if (saveHasShownIntro->Value() || std::exchange(hasDisplayRequested, true)) return;
    Economy::PostOfflineEarningsDisplayRequestHandler::RequestDisplayPostOfflineEarnings({this, &Self::OpenScreen});
  }

  void OpenScreen() {
    if (saveHasShownIntro->Value() || !ChecklistEventManager::IsOpenToPlayer()) return;
    saveHasShownIntro->SetValue(true);
    ChecklistEventPopupRequestOpenBehaviour::RequestOpenPopup(ChecklistEventPopupType::Intro);
  }

  Saved<SaveValueBool> saveHasShownIntro;
  bool hasDisplayRequested = false;
};
const engine::Registered<ChecklistEventShowIntroListener> introListener;

class ChecklistFirstTimeExperiencePrompt : public engine::Component {
  using Self = ChecklistFirstTimeExperiencePrompt;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("saveHasSeen", &Self::saveHasSeen, ManagedSaveValueAttribute("Checklist Prompt Has Seen"))
        .Field("onSetPromptActive", &Self::onSetPromptActive)
        .Field("onSetPromptInactive", &Self::onSetPromptInactive);
  }

 private:
  void WhenStarted() override {
    (saveHasSeen->Value() ? onSetPromptInactive : onSetPromptActive).Raise();
    ChecklistEventScreen::OnScreenOpened() += {this, &Self::OnMainScreenOpened};
  }

  void OnMainScreenOpened() {
    if (saveHasSeen->Value()) return;
    saveHasSeen->SetValue(true);
    onSetPromptInactive.Raise();
  }

  Saved<SaveValueBool> saveHasSeen;
  engine::SceneEvent<> onSetPromptActive;
  engine::SceneEvent<> onSetPromptInactive;
};
const engine::Registered<ChecklistFirstTimeExperiencePrompt> firstTimePrompt;

}  // namespace
}  // namespace Gameplay::Events

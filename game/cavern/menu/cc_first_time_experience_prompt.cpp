// Points at the event until the player has been there once.
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"
#include "game/save/saved.h"

// A new week clears what the cavern's own namespace has saved, and nobody is led there twice.
namespace Gameplay::Events {

using ::Events::CrystalCavern::CCEventManager;

class CCFirstTimeExperiencePrompt : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCFirstTimeExperiencePrompt>& type);

 private:
  void WhenStarted() override;
  void OnEventAccessed();

  Zorv::Save::Saved<Zorv::Save::SaveValueBool> saveHasSeen;
  engine::SceneEvent<> onSetPromptActive;
  engine::SceneEvent<> onSetPromptInactive;
};

void CCFirstTimeExperiencePrompt::WhenStarted() {
  (saveHasSeen->Value() ? onSetPromptInactive : onSetPromptActive).Raise();
  CCEventManager::OnRegisterEventAccess() += {this, &CCFirstTimeExperiencePrompt::OnEventAccessed};
}

void CCFirstTimeExperiencePrompt::OnEventAccessed() {
  if (saveHasSeen->Value()) return;
  saveHasSeen->SetValue(true);
  onSetPromptInactive.Raise();
}

void CCFirstTimeExperiencePrompt::Describe(engine::TypeOf<CCFirstTimeExperiencePrompt>& type) {
  type.Base<engine::Component>()
      .Field("saveHasSeen", &CCFirstTimeExperiencePrompt::saveHasSeen,
             Zorv::Save::ManagedSaveValueAttribute("CCPromptHasSeen"))
      .Field("onSetPromptActive", &CCFirstTimeExperiencePrompt::onSetPromptActive)
      .Field("onSetPromptInactive", &CCFirstTimeExperiencePrompt::onSetPromptInactive);
}
static const engine::Registered<CCFirstTimeExperiencePrompt> registered;

}  // namespace Gameplay::Events

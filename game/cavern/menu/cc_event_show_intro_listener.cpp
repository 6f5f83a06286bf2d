// Tells of the crystal cavern, in the mine, until the player has been told or has found it alone.
#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/menu/cc_event_popups.h"
#include "game/events/schedule/limited_time_event_manager.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/save/saved.h"
#include "game/ui/hud/dialog_turns.h"

// A new week clears what the cavern's own namespace has saved, and nobody is told twice.
namespace Gameplay::Events {

using namespace ::Events::CrystalCavern;
using Zorv::Conditions::ConditionManager;
using Zorv::LimitedTimeEvents::LimitedTimeEventManager;

class CCEventShowIntroListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCEventShowIntroListener>& type) {
    type.Base<engine::Component>().Field("saveHasShownIntro", &CCEventShowIntroListener::saveHasShownIntro,
                                         Zorv::Save::ManagedSaveValueAttribute("CCEventIntroShown"));
  }

 private:
  void WhenCreated() override {
    LimitedTimeEventManager::RefreshedAction() += {this, &CCEventShowIntroListener::CheckShouldDisplay};
    CCEventManager::OnRegisterEventAccess() += {this, [this] { saveHasShownIntro->SetValue(true); }};
  }
  void WhenStarted() override { CheckShouldDisplay(); }

  void CheckShouldDisplay() {
    if (hasDisplayRequested || saveHasShownIntro->Value() || !CCEventManager::IsEventActive()) return;
    if (!ConditionManager::IsConditionEnabled(Zorv::Conditions::ConditionIdConstants::EventsUnlocked)) return;
    hasDisplayRequested = true;
    Game::UI::DialogTurns::Ask({this, &CCEventShowIntroListener::Open}, Game::UI::Weight::Guide);
  }

  void Open() {
    if (saveHasShownIntro->Value() || !CCEventManager::IsEventActive()) return;
    saveHasShownIntro->SetValue(true);
    CCEventPopupRequestBehaviour::RequestOpen(CCEventPopupId::Intro, "");
  }

  Zorv::Save::Saved<Zorv::Save::SaveValueBool> saveHasShownIntro;
  bool hasDisplayRequested = false;
};
static const engine::Registered<CCEventShowIntroListener> registered;

}  // namespace Gameplay::Events

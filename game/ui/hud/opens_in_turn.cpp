// Lets a screen open by itself, when its turn comes.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/hud/told.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"

namespace Game::UI {

// It opens once each time its condition turns on, or when a scene event calls Ask; what stays waits behind a door.
//   { name: "SeasonIntro", OnDemand: "screens/SeasonIntro", OpensInTurn: { when: "SeasonHasBegun", weight: "Event" } }
class OpensInTurn : public engine::Component {
 public:
  void Ask() {
    if (std::exchange(isWaiting, true)) return;
    DialogTurns::Ask({this, &OpensInTurn::Open}, weight);
  }

  static void Describe(engine::TypeOf<OpensInTurn>& type) {
    type.Base<engine::Component>()
        .Field("when", &OpensInTurn::when)
        .Field("weight", &OpensInTurn::weight)
        .Operation("Ask", &OpensInTurn::Ask);
  }

 private:
  void WhenStarted() override {
    if (when.Value().empty()) return;
    Zorv::Conditions::ConditionManager::SubscribeToConditionEnableStateChange(when, {this, &OpensInTurn::OnCondition},
                                                                              true);
  }
  void OnCondition(bool holds) {
    if (holds && !Told::Has(Owner().Name())) Ask();
    // At a start the condition may only not hold yet.
    if (std::exchange(hasHeld, holds) && !holds) Told::Forget(Owner().Name());
  }

  void Open() {
    isWaiting = false;
    if (!when.Value().empty() && !Zorv::Conditions::ConditionManager::IsConditionEnabled(when)) return;
    if (!when.Value().empty()) Told::Note(Owner().Name());
    if (auto* place = Owner().Get<Zorv::UI::OnDemand>()) return place->Display();
    Owner().Require<Zorv::UI::UiScreen>().Display(/*instant=*/false);
  }

  Zorv::Conditions::DropdownConditionId when;
  Weight weight = Weight::Event;
  bool isWaiting = false;
  bool hasHeld = false;
};
static const engine::Registered<OpensInTurn> registered;

}  // namespace Game::UI

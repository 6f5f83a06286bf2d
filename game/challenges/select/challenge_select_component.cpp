/*
 * Links components in a scene to the challenge manager's events. The base subscribes its virtual
 * handlers when it is created, and as these do nothing by default, a subclass overrides just the
 * ones it cares about. The subclass below turns four of them into scene events, so a scene can
 * react to them without code of its own.
 */
#include "game/challenges/select/challenge_select_component.h"

#include "engine/types/describe.h"
#include "game/challenges/mode/challenge_manager.h"

namespace Gameplay::Challenges {

using Base = ChallengeSelectMenuSceneComponent;
using Manager = ChallengeManager;

// These three ask the manager at each call and keep no copy, so a subclass sees the state as it is
// now.
bool Base::IsChallengeActive() { return Manager::IsChallengeActive(); }
bool Base::IsChallengeSelected() { return Manager::IsChallengeSelected(); }
std::string Base::CurrentSelectedChallengeId() { return Manager::SelectedChallengeId(); }

// The handlers are virtual, so a pointer to the base's method still runs the override. A subclass
// that overrides this without calling it would get none of the events.
void Base::WhenCreated() {
  Manager::DisplayChallengesAction() += {this, &Base::OnDisplayChallenges};
  Manager::HideChallengesAction() += {this, &Base::OnHideChallenges};
  Manager::DisplayChallengeInfoAction() += {this, &Base::OnDisplayChallengeInfo};
  Manager::HideChallengeInfoAction() += {this, &Base::OnHideChallengeInfo};
  Manager::SelectedChallengeAction() += {this, &Base::OnSelectChallenge};
  Manager::DeselectedChallengeAction() += {this, &Base::OnDeselectChallenge};
  Manager::RefreshChallengesTimeRemainingUpdatedAction() += {this, &Base::OnRefreshChallengesTimeRemainingUpdated};
  Manager::RefreshChallengeAction() += {this, &Base::OnRefreshChallenge};
  Manager::FailedChallengeRetryTimerUpdatedAction() += {this, &Base::OnFailedChallengeRetryTimerUpdated};
  Manager::FailedChallengeBecomesAvailableAction() += {this, &Base::OnFailedChallengeBecomesAvailable};
}

void Base::Describe(engine::TypeOf<Base>& type) { type.Base<engine::Component>(); }

namespace {

// The info, refresh and retry handlers keep their empty bodies here, so those six events of the
// manager raise nothing in the scene.
class ChallengeSelectMenuSceneComponentWithEvents : public Base {
 public:
  static void Describe(engine::TypeOf<ChallengeSelectMenuSceneComponentWithEvents>& type) {
    using Self = ChallengeSelectMenuSceneComponentWithEvents;
    type.Base<Base>()
        .Field("displayChallengesEvent", &Self::displayChallengesEvent)
        .Field("hideChallengesEvent", &Self::hideChallengesEvent)
        .Field("challengeSelectedEvent", &Self::challengeSelectedEvent)
        .Field("challengeDeselectedEvent", &Self::challengeDeselectedEvent);
  }

 private:
  void OnDisplayChallenges() override { displayChallengesEvent.Raise(); }
  void OnHideChallenges() override { hideChallengesEvent.Raise(); }
  // The one event of the four that carries a value: the id of the selected challenge.
  void OnSelectChallenge(const std::string& id) override { challengeSelectedEvent.Raise(id); }
  void OnDeselectChallenge() override { challengeDeselectedEvent.Raise(); }

  engine::SceneEvent<> displayChallengesEvent;
  engine::SceneEvent<> hideChallengesEvent;
  engine::SceneEvent<std::string> challengeSelectedEvent;
  engine::SceneEvent<> challengeDeselectedEvent;
};
const engine::Registered<ChallengeSelectMenuSceneComponentWithEvents> withEvents;

}  // namespace
}  // namespace Gameplay::Challenges

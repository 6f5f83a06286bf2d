// Tells a lesson that the player has chosen a challenge.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/challenges/mode/challenge_manager.h"

namespace Gameplay::Tutorial {
namespace {

class ChallengeSelectedListener : public engine::Component {
 public:
  // Any challenge will do, so the id is dropped; the parameter stays because the manager's event
  // passes one. Being registered as an operation too, it can also be called from the scene.
  void OnChallengeSelect(const std::string& /*challengeId*/) { onChallengeSelected.Raise(); }

  static void Describe(engine::TypeOf<ChallengeSelectedListener>& type) {
    type.Base<engine::Component>()
        .Field("onChallengeSelected", &ChallengeSelectedListener::onChallengeSelected)
        .Operation("OnChallengeSelect", &ChallengeSelectedListener::OnChallengeSelect);
  }

 private:
  using ChallengeManager = Challenges::ChallengeManager;

  // Listens only while enabled, so a choice made before the lesson switches this on is not
  // reported. WhenDisabled must name the same object and method to undo it.
  void WhenEnabled() override {
    ChallengeManager::SelectedChallengeAction() += {this, &ChallengeSelectedListener::OnChallengeSelect};
  }
  void WhenDisabled() override {
    ChallengeManager::SelectedChallengeAction() -= {this, &ChallengeSelectedListener::OnChallengeSelect};
  }

  engine::SceneEvent<> onChallengeSelected;
};
const engine::Registered<ChallengeSelectedListener> challengeSelectedListener;

}  // namespace
}  // namespace Gameplay::Tutorial

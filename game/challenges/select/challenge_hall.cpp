// The castle's hall of mirrors: its button, and what that opens.
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/castle/castle_manager.h"
#include "game/castle/castle_section.h"
#include "game/castle/gated_content/castle_display_gated_content.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/challenges/select/challenge_select_component.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/framework/conditions/criterion.h"
#include "game/localisation/formats/timer_display.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Challenges {
namespace {

using engine::Ref;
using Manager = ChallengeManager;

// A run that was left waits here, to be gone on with or given up.
class PausedChallengeWaitingPanel : public ChallengeSelectMenuSceneComponent {
 public:
  void RefreshDisplay() {
    panelHolder->SetActive(IsChallengeActive());
    if (mirrorRoomAccessButton) mirrorRoomAccessButton->SetActive(!IsChallengeActive());
    if (!IsChallengeActive()) return;
    timeRemainingLabel->UpdateDisplay(Manager::GameplayTimeRemaining());
    if (!progressLabel) return;
    const int stars = Stages::StageStarHandling::GetCollectedStarsForChallenge(CurrentSelectedChallengeId());
    progressLabel->SetText(std::to_string(stars) + "/" +
                           std::to_string(Manager::SelectedChallengeInfo().StarsRequired()));
  }
  void PlayButtonClicked() { Manager::LoadChallenge(); }
  void QuitButtonClicked() {
    Manager::DeselectChallenge();
    RefreshDisplay();
  }

  static void Describe(engine::TypeOf<PausedChallengeWaitingPanel>& type) {
    using Self = PausedChallengeWaitingPanel;
    type.Base<ChallengeSelectMenuSceneComponent>()
        .Field("panelHolder", &Self::panelHolder)
        .Field("progressLabel", &Self::progressLabel)
        .Field("timeRemainingLabel", &Self::timeRemainingLabel)
        .Field("mirrorRoomAccessButton", &Self::mirrorRoomAccessButton)
        .Operation("RefreshDisplay", &Self::RefreshDisplay)
        .Operation("PlayButtonClicked", &Self::PlayButtonClicked)
        .Operation("QuitButtonClicked", &Self::QuitButtonClicked);
  }

 private:
  void WhenCreated() override {
    ChallengeSelectMenuSceneComponent::WhenCreated();
    RefreshDisplay();
  }

  Ref<engine::Object> panelHolder;
  Ref<engine::Label> progressLabel;  // May be none.
  Ref<Zorv::Timing::TimerDisplay> timeRemainingLabel;
  Ref<engine::Object> mirrorRoomAccessButton;  // May be none.
};
const engine::Registered<PausedChallengeWaitingPanel> waitingPanel;

class OpenChallengeHelper : public engine::Component {
 public:
  void RequestOpen() { (Manager::IsChallengeActive() ? waitingPanel : offerScreen)->Display(); }

  static void Describe(engine::TypeOf<OpenChallengeHelper>& type) {
    type.Base<engine::Component>()
        .Field("offerScreen", &OpenChallengeHelper::offerScreen)
        .Field("waitingPanel", &OpenChallengeHelper::waitingPanel)
        .Operation("RequestOpen", &OpenChallengeHelper::RequestOpen);
  }

 private:
  Ref<Zorv::UI::OnDemand> offerScreen;
  Ref<Zorv::UI::OnDemand> waitingPanel;
};
const engine::Registered<OpenChallengeHelper> openHelper;

// Hangs the hall's button over the hall.
class MirrorRoomSign : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MirrorRoomSign>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    using namespace Castle;
    const auto overlays = CastleDisplayComponentManager::Instance();
    const auto hall = CastleSectionAnchorComponent::TryGetAnchor(CastleSectionAnchorType::MirrorRoom);
    auto* sign = overlays ? overlays->TryGetNewDisplayComponent<CastleDisplayMirrorRoomComponent>() : nullptr;
    if (sign && hall) sign->SetupAnchor(hall->DisplayAnchor());
  }
};
const engine::Registered<MirrorRoomSign> mirrorRoomSign;

}  // namespace
}  // namespace Gameplay::Challenges

namespace Zorv::Conditions {
namespace {

using Gameplay::Challenges::ChallengeManager;

// From the player's first look at the list on.
class CriterionHasViewedChallenges : public Criterion {
 public:
  bool IsEnabled() const override { return ChallengeManager::HasViewedChallenges(); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    ChallengeManager::HideChallengesAction() += onRefreshState;
    // Whoever starts one from the list never closes it.
    ChallengeManager::SelectedChallengeAction() += [onRefreshState](const std::string&) { onRefreshState(); };
  }
};
const engine::Registered<CriterionHasViewedChallenges> hasViewedChallenges;

// A run that was left, or that the phone has ended. Only a stage tells of it, so that is when it is looked up, and when
// it is given up there.
class CriterionChallengeWaits : public Criterion {
 public:
  bool IsEnabled() const override { return ChallengeManager::IsChallengeActive() && !ChallengeManager::ModeEnabled(); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    Gameplay::Stages::StageManager::OnStageSceneLoaded() += onRefreshState;
    ChallengeManager::DeselectedChallengeAction() += onRefreshState;
  }
};
const engine::Registered<CriterionChallengeWaits> challengeWaits;

}  // namespace
}  // namespace Zorv::Conditions

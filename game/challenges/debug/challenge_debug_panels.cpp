// Plain panels and buttons that drive the challenges in a test scene, without the player's screens.
#include <map>

#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/challenges/run/challenge_gameplay_component.h"
#include "game/challenges/select/challenge_select_component.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/localisation/formats/timer_display.h"

namespace Gameplay::Challenges {
namespace {

using engine::Ref;
using engine::SceneEvent;
using Manager = ChallengeManager;
using SelectBase = ChallengeSelectMenuSceneComponent;
using Stages::StageStarHandling;

// Collected stars over required ones: 2 of 5 gives "2/5".
std::string StarsOf(const std::string& id) {
  return std::to_string(StageStarHandling::GetCollectedStarsForChallenge(id)) + "/" +
         std::to_string(Manager::GetChallengeInfo(id).StarsRequired());
}

// From then on a switch loads the same scene again.
class ChallengeActivateDebugMode : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ChallengeActivateDebugMode>& type) { type.Base<engine::Component>(); }

 private:
  // The flag belongs to the manager, and this component doesn't clear it when it goes away.
  void WhenCreated() override { Manager::SetIsDebugMode(true); }
};
const engine::Registered<ChallengeActivateDebugMode> activateDebugMode;

// Offers to go on with the selected challenge or to give it up. It decides on start whether to
// show itself, and the manager's announcement that the challenge is deselected hides it.
class ActiveChallengeResumePanel : public SelectBase {
 public:
  void Play() { Manager::LoadChallenge(); }
  // Doesn't touch the panel; OnDeselectChallenge hides it, so it also goes when something else
  // deselects the challenge.
  void Quit() { Manager::DeselectChallenge(); }

  static void Describe(engine::TypeOf<ActiveChallengeResumePanel>& type) {
    using Self = ActiveChallengeResumePanel;
    type.Base<SelectBase>()
        .Field("uiParent", &Self::uiParent)
        .Field("textChallenge", &Self::textChallenge)
        .Field("timeRemainingDisplay", &Self::timeRemainingDisplay)
        .Field("textStars", &Self::textStars)
        .Operation("Play", &Self::Play)
        .Operation("Quit", &Self::Quit);
  }

 private:
  void WhenStarted() override {
    uiParent->SetActive(IsChallengeActive());
    // Without an active challenge there is no id to look up, so the labels keep their texts from
    // the scene.
    if (!IsChallengeActive()) return;
    const std::string id = CurrentSelectedChallengeId();
    textChallenge->SetText(id);
    // Written once, with the time left at the start of the panel; nothing in this class updates it
    // later.
    timeRemainingDisplay->UpdateDisplay(Manager::GameplayTimeRemaining());
    textStars->SetText(StarsOf(id));
  }
  void OnDeselectChallenge() override { uiParent->SetActive(false); }

  Ref<engine::Object> uiParent;
  Ref<engine::Label> textChallenge;
  Ref<Zorv::Timing::TimerDisplay> timeRemainingDisplay;
  Ref<engine::Label> textStars;
};
const engine::Registered<ActiveChallengeResumePanel> resumePanel;

// Holds the button that opens the list. It is the counterpart of ChallengeSelectPanel: both follow
// the same announcements of the manager, and one hides when the other shows.
class ChallengeRequestDisplayPanel : public SelectBase {
 public:
  void RequestDisplay() { Manager::DisplayChallenges(); }

  static void Describe(engine::TypeOf<ChallengeRequestDisplayPanel>& type) {
    type.Base<SelectBase>()
        .Field("uiParent", &ChallengeRequestDisplayPanel::uiParent)
        .Operation("RequestDisplay", &ChallengeRequestDisplayPanel::RequestDisplay);
  }

 private:
  void WhenCreated() override {
    // This override replaces the base's method, whose own setup would be skipped without the call.
    SelectBase::WhenCreated();
    // With a challenge already active the button starts hidden, and OnDeselectChallenge brings it
    // back.
    uiParent->SetActive(!IsChallengeActive());
  }
  void OnDisplayChallenges() override { uiParent->SetActive(false); }
  void OnHideChallenges() override { uiParent->SetActive(true); }
  void OnDeselectChallenge() override { uiParent->SetActive(true); }

  Ref<engine::Object> uiParent;
};
const engine::Registered<ChallengeRequestDisplayPanel> requestDisplayPanel;

// One challenge of the list, with a section for each state.
class ChallengeSelectElement : public engine::Component {
 public:
  using Request = engine::Event<const ChallengeSelectElement&>;

  const std::string& ChallengeId() const { return challengeId; }
  // Shows exactly one of the fail lock, complete and playable sections. The lock goes first: a
  // challenge that is both locked and completed shows the lock alone, and one that is neither can
  // be played.
  void Refresh() {
    const bool isLocked = Manager::IsChallengeLockedFromFail(challengeId);
    const bool isComplete = Manager::IsChallengeCompleted(challengeId);
    // No state here stands for a level lock, so its section is switched off at each refresh,
    // whatever the scene had.
    levelLockedSection->SetActive(false);
    failLockSection->SetActive(isLocked);
    completeSection->SetActive(!isLocked && isComplete);
    canPlaySection->SetActive(!isLocked && !isComplete);
  }

  // Like the three requests below, it passes the element itself along, so that one handler can
  // serve all elements and read the id from its argument. The element never calls the manager to
  // change anything.
  void Play() { requestPlayAction.Raise(*this); }
  void RequestRefresh() { requestRefreshAction.Raise(*this); }
  void DisplayInfo() { requestDisplayInfoAction.Raise(*this); }
  void RemoveFailLock() { requestRemoveFailLockAction.Raise(*this); }

  // ChallengeSelectPanel subscribes to these four when it is created; until then a press has no
  // effect through it.
  Request requestPlayAction;
  Request requestRefreshAction;
  Request requestDisplayInfoAction;
  Request requestRemoveFailLockAction;

  static void Describe(engine::TypeOf<ChallengeSelectElement>& type) {
    using Self = ChallengeSelectElement;
    type.Base<engine::Component>()
        .Field("challengeId", &Self::challengeId)
        .Field("levelLockedSection", &Self::levelLockedSection)
        .Field("canPlaySection", &Self::canPlaySection)
        .Field("completeSection", &Self::completeSection)
        .Field("failLockSection", &Self::failLockSection)
        .Operation("Play", &Self::Play)
        .Operation("RequestRefresh", &Self::RequestRefresh)
        .Operation("DisplayInfo", &Self::DisplayInfo)
        .Operation("RemoveFailLock", &Self::RemoveFailLock);
  }

 private:
  // Set in the scene. It is the key under which ChallengeSelectPanel finds this element, so no two
  // elements of a panel should share one.
  std::string challengeId;
  Ref<engine::Object> levelLockedSection;
  Ref<engine::Object> canPlaySection;
  Ref<engine::Object> completeSection;
  Ref<engine::Object> failLockSection;
};
const engine::Registered<ChallengeSelectElement> selectElement;

// The list of challenges, standing between its elements and the manager. A press goes from the
// element's event to a call on the manager; the answer comes back through the overrides below,
// which find the element by id and refresh it.
class ChallengeSelectPanel : public SelectBase {
 public:
  // Asks the manager instead of hiding the panel directly, so that ChallengeRequestDisplayPanel
  // hears of it too and shows its button again.
  void Close() { Manager::HideChallenges(); }

  static void Describe(engine::TypeOf<ChallengeSelectPanel>& type) {
    type.Base<SelectBase>()
        .Field("uiParent", &ChallengeSelectPanel::uiParent)
        .Operation("Close", &ChallengeSelectPanel::Close);
  }

 private:
  using Element = ChallengeSelectElement;

  void WhenCreated() override {
    // Needed for the same reason as in ChallengeRequestDisplayPanel: the base's setup doesn't run
    // by itself once the method is overridden.
    SelectBase::WhenCreated();
    // Inactive objects are included, since elements that are switched off in the scene would
    // otherwise get neither handlers nor a place in the map.
    for (Element* element : Owner().AllBelow<Element>(engine::Include::Inactive)) {
      elements[element->ChallengeId()] = element;
      // The order matters: LoadChallenge takes no id, so the chosen challenge must be selected
      // first.
      element->requestPlayAction += {this, [](const Element& chosen) {
                                       Manager::SelectChallenge(chosen.ChallengeId());
                                       Manager::LoadChallenge();
                                     }};
      element->requestRefreshAction +=
          {this, [](const Element& chosen) { Manager::RefreshChallenge(chosen.ChallengeId()); }};
      element->requestDisplayInfoAction +=
          {this, [](const Element& chosen) { Manager::DisplayChallengeInfo(chosen.ChallengeId()); }};
      element->requestRemoveFailLockAction +=
          {this, [](const Element& chosen) { Manager::RemoveFailLock(chosen.ChallengeId()); }};
    }
    // The list starts closed, whatever the scene says, and opens with OnDisplayChallenges.
    uiParent->SetActive(false);
  }
  void OnDisplayChallenges() override {
    uiParent->SetActive(true);
    // States can change while the list is closed, so all elements are brought up to date at each
    // opening.
    for (const auto& [id, element] : elements) element->Refresh();
  }
  void OnHideChallenges() override { uiParent->SetActive(false); }
  // The id must belong to an element of this panel: at() throws std::out_of_range for one that
  // isn't in the map.
  void OnRefreshChallenge(const std::string& id) override { elements.at(id)->Refresh(); }
  // The lock after a failure has ended, so the refresh replaces that section with the playable or
  // the complete one. The rule on ids is the same as above.
  void OnFailedChallengeBecomesAvailable(const std::string& id) override { elements.at(id)->Refresh(); }

  Ref<engine::Object> uiParent;
  // Filled once, in WhenCreated, so an element added to the scene later is neither heard nor
  // refreshed.
  std::map<std::string, Ref<Element>> elements;
};
const engine::Registered<ChallengeSelectPanel> selectPanel;

// Hands the retry countdown of one failed challenge to whatever the scene attaches to the event.
class DebugChallengeFailLockTimer : public SelectBase {
 public:
  static void Describe(engine::TypeOf<DebugChallengeFailLockTimer>& type) {
    type.Base<SelectBase>()
        .Field("challengeId", &DebugChallengeFailLockTimer::challengeId)
        .Field("timeRemainingUpdatedEvent", &DebugChallengeFailLockTimer::timeRemainingUpdatedEvent);
  }

 private:
  void OnFailedChallengeRetryTimerUpdated(const std::string& id, int seconds) override {
    // The callback names the challenge whose timer moved, so the times of others are dropped here.
    if (id == challengeId) timeRemainingUpdatedEvent.Raise(seconds);
  }

  std::string challengeId;
  SceneEvent<int> timeRemainingUpdatedEvent;
};
const engine::Registered<DebugChallengeFailLockTimer> failLockTimer;

// Hands on the countdown to the next refresh of the challenges. It isn't tied to one challenge, so
// there is no id to compare.
class DebugChallengeRefreshCountdownDisplay : public SelectBase {
 public:
  static void Describe(engine::TypeOf<DebugChallengeRefreshCountdownDisplay>& type) {
    type.Base<SelectBase>().Field("refreshCountdownTimerUpdatedEvent",
                                  &DebugChallengeRefreshCountdownDisplay::refreshCountdownTimerUpdatedEvent);
  }

 private:
  void OnRefreshChallengesTimeRemainingUpdated(int seconds) override {
    refreshCountdownTimerUpdatedEvent.Raise(seconds);
  }

  SceneEvent<int> refreshCountdownTimerUpdatedEvent;
};
const engine::Registered<DebugChallengeRefreshCountdownDisplay> refreshCountdown;

class DebugChallengeFailedDisplay : public engine::Component {
 public:
  // Brings a failed run back with extra time, the amount being set in the scene.
  void Revive() { Manager::ReviveGameplayAfterFail(reviveTimeToAdd); }

  static void Describe(engine::TypeOf<DebugChallengeFailedDisplay>& type) {
    type.Base<engine::Component>()
        .Field("reviveTimeToAdd", &DebugChallengeFailedDisplay::reviveTimeToAdd)
        .Operation("Revive", &DebugChallengeFailedDisplay::Revive);
  }

 private:
  // Used when the scene gives no value of its own.
  int reviveTimeToAdd = 120;
};
const engine::Registered<DebugChallengeFailedDisplay> failedDisplay;

class DebugChallengeGameplayUiController : public ChallengeGameplaySceneComponent {
 public:
  // Described as an operation, so a scene event can show and hide the panel. Hiding is final when
  // DestroyOnHide is set, as the owning object goes with it; otherwise the panel can be shown
  // again.
  void Display(bool show) {
    uiParent->SetActive(show);
    if (!show && DestroyOnHide) Owner().Destroy();
  }

  static void Describe(engine::TypeOf<DebugChallengeGameplayUiController>& type) {
    type.Base<ChallengeGameplaySceneComponent>()
        .Field("uiParent", &DebugChallengeGameplayUiController::uiParent)
        .Field("DestroyOnHide", &DebugChallengeGameplayUiController::DestroyOnHide)
        .Operation("Display", &DebugChallengeGameplayUiController::Display);
  }

 private:
  Ref<engine::Object> uiParent;
  bool DestroyOnHide = false;
};
const engine::Registered<DebugChallengeGameplayUiController> gameplayUiController;

// Shows the stars of the current run and lets a tester add to them. The buttons change the count
// in StageStarHandling and leave the label alone, which is rewritten when OnCurrentStarsUpdated is
// raised.
class DebugChallengeProgressController : public ChallengeGameplaySceneComponent {
 public:
  void AddStar() { StageStarHandling::DebugIncrementStars(1); }
  // Takes no number, unlike AddStar, which asks for one star at a time.
  void FillStars() { StageStarHandling::DebugGetMaxStars(); }

  static void Describe(engine::TypeOf<DebugChallengeProgressController>& type) {
    type.Base<ChallengeGameplaySceneComponent>()
        .Field("textStarValue", &DebugChallengeProgressController::textStarValue)
        .Operation("AddStar", &DebugChallengeProgressController::AddStar)
        .Operation("FillStars", &DebugChallengeProgressController::FillStars);
  }

 private:
  void WhenCreated() override {
    // Outside the challenge mode there is no subscription, and the label keeps its text from the
    // scene.
    if (!IsInChallengeMode()) return;
    StageStarHandling::OnCurrentStarsUpdated() += {this, &DebugChallengeProgressController::ShowStars};
    // The event tells of later changes, so the count at creation has to be written here.
    ShowStars();
  }
  void ShowStars() {
    // Current stars over the total required, here with spaces: 2 of 5 gives "2 / 5".
    textStarValue->SetText(std::to_string(StageStarHandling::CurrentStars()) + " / " +
                           std::to_string(StageStarHandling::TotalStarsRequired()));
  }

  Ref<engine::Label> textStarValue;
};
const engine::Registered<DebugChallengeProgressController> progressController;

// Keeps no state. Its operation passes a press straight on to the manager, and so do the two
// structs that follow; each is a component of its own, so a scene can place these buttons
// separately.
struct DebugChallengeEndEarly : engine::Component {
  void EndEarly() { Manager::DebugEndChallengeEarly(); }
  static void Describe(engine::TypeOf<DebugChallengeEndEarly>& type) {
    type.Base<engine::Component>().Operation("EndEarly", &DebugChallengeEndEarly::EndEarly);
  }
};
const engine::Registered<DebugChallengeEndEarly> endEarly;

struct DebugChallengeExitHandler : engine::Component {
  void Exit() { Manager::ExitChallengeMode(); }
  static void Describe(engine::TypeOf<DebugChallengeExitHandler>& type) {
    type.Base<engine::Component>().Operation("Exit", &DebugChallengeExitHandler::Exit);
  }
};
const engine::Registered<DebugChallengeExitHandler> exitHandler;

struct DebugChallengeStartHandler : engine::Component {
  // Takes no id: which challenge starts is the manager's business, not this button's.
  void RequestStart() { Manager::RequestGameplayStart(); }
  static void Describe(engine::TypeOf<DebugChallengeStartHandler>& type) {
    type.Base<engine::Component>().Operation("RequestStart", &DebugChallengeStartHandler::RequestStart);
  }
};
const engine::Registered<DebugChallengeStartHandler> startHandler;

}  // namespace
}  // namespace Gameplay::Challenges

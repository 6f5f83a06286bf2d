// The buttons of the power rating that lead to where more power is to be had, and those that lead to the rating itself.
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_event_manager.h"
#include "game/challenges/power/power_tables.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/checklist/checklist_event_requests.h"
#include "game/floor/stations/item_station.h"
#include "game/localisation/formats/timer_display.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::PowerFeedback {
namespace {

using Economy::CurrentLevelPropertiesAccessor;
using Economy::UpgradeManager;
using engine::Ref;
using Zorv::UI::OnDemand;

// Opens the panel of the first station that has a level left. Near a stage's end there is none: its last upgrade is
// what costs most.
class PowerFeedbackMineralPrompt : public engine::Component {
 public:
  // Goes through the products in order of their index and stops at the first match, so the lowest
  // index wins, not the cheapest upgrade. Products without a station are passed over, as there is
  // no panel to open.
  void Prompt() {
    for (int product = 0; product < CurrentLevelPropertiesAccessor::GetCurrentStageProductCount(); ++product) {
      const int level = UpgradeManager::GetProductUpgradeLevel(product);
      ItemStation* station = StationOf(product);
      if (!station || CurrentLevelPropertiesAccessor::GetIsMaxLevel(product, level)) continue;
      // Raised before the station is selected, so what the scene has bound to it comes ahead of
      // the panel.
      onMineralFound.Raise();
      return station->SelectStation();
    }
    onNoneLeft.Raise();
  }

  static void Describe(engine::TypeOf<PowerFeedbackMineralPrompt>& type) {
    type.Base<engine::Component>()
        .Field("onMineralFound", &PowerFeedbackMineralPrompt::onMineralFound)
        .Field("onNoneLeft", &PowerFeedbackMineralPrompt::onNoneLeft)
        .Operation("Prompt", &PowerFeedbackMineralPrompt::Prompt);
  }

 private:
  // Searches all stations by item and gives null when none sells the product; Prompt relies on
  // that to skip it.
  static ItemStation* StationOf(int product) {
    for (ItemStation* station : ItemStation::All()) {
      if (station->ItemId() == product) return station;
    }
    return nullptr;
  }

  engine::SceneEvent<> onMineralFound;
  engine::SceneEvent<> onNoneLeft;
};
const engine::Registered<PowerFeedbackMineralPrompt> mineralPrompt;

// Opens the screen with the stage's unlocks straight away. Unlike the mineral prompt it does not
// look whether anything is left there, and it needs unlockScreen to be set in the scene.
class PowerFeedbackUpgradePromptHandler : public engine::Component {
 public:
  void Prompt() { unlockScreen->Display(); }

  static void Describe(engine::TypeOf<PowerFeedbackUpgradePromptHandler>& type) {
    type.Base<engine::Component>()
        .Field("unlockScreen", &PowerFeedbackUpgradePromptHandler::unlockScreen)
        .Operation("Prompt", &PowerFeedbackUpgradePromptHandler::Prompt);
  }

 private:
  Ref<OnDemand> unlockScreen;  // The list of the stage's unlocks.
};
const engine::Registered<PowerFeedbackUpgradePromptHandler> upgradePrompt;

// Leads to the event that is on: the cavern before the checklist.
class PowerFeedbackEventPrompt : public engine::Component {
 public:
  // Exactly one of three things happens: the cavern's menu opens, the scene is told that no event
  // is on, or the checklist's screen is requested. The cavern path raises neither of the two scene
  // events.
  void Prompt() {
    using ::Events::CrystalCavern::CCEventManager;
    using namespace Events::ChecklistEvent;
    if (CCEventManager::IsEventActive()) return CCEventManager::OpenEventMenuScene();
    if (!ChecklistEventManager::IsOpenToPlayer()) return onDisplayNoEventActive.Raise();
    onDisplayEventActive.Raise();
    ChecklistEventRequestScreenOpenBehaviour::RequestOpenScreen("tips");
  }

  static void Describe(engine::TypeOf<PowerFeedbackEventPrompt>& type) {
    type.Base<engine::Component>()
        .Field("onDisplayEventActive", &PowerFeedbackEventPrompt::onDisplayEventActive)
        .Field("onDisplayNoEventActive", &PowerFeedbackEventPrompt::onDisplayNoEventActive)
        .Operation("Prompt", &PowerFeedbackEventPrompt::Prompt);
  }

 private:
  engine::SceneEvent<> onDisplayEventActive;
  engine::SceneEvent<> onDisplayNoEventActive;
};
const engine::Registered<PowerFeedbackEventPrompt> eventPrompt;

// Counts down to the next weekly start of an event.
class PowerFeedbackNextEventDisplayHandler : public Zorv::Timing::TimerDisplay {
 public:
  // Starts the countdown; until it is called EachFrame does nothing. The start time is read once
  // here, so a countdown to the following event needs another call. Refresh fills the display at
  // once instead of at the next look.
  void Setup() {
    isOpen = true;
    cachedNextTime =
        Zorv::Data::DataAccessor::GetData<DataAssetPowerFeedbackExpectedEventStarts>()->Data().GetNextStart();
    Refresh();
  }

  static void Describe(engine::TypeOf<PowerFeedbackNextEventDisplayHandler>& type) {
    type.Base<Zorv::Timing::TimerDisplay>()
        .Field("onTimePassed", &PowerFeedbackNextEventDisplayHandler::onTimePassed)
        .Operation("Setup", &PowerFeedbackNextEventDisplayHandler::Setup);
  }

 private:
  // In seconds. It spares most frames the work, at the price that the end may be noticed about
  // half a second late.
  static constexpr double kSecondsBetweenLooks = 0.5;

  // For a start at 12:00:00, a look at 11:59:59.8 still refreshes the display. The next one, at
  // about 12:00:00.3, closes the countdown and raises onTimePassed once.
  void EachFrame() override {
    if (!isOpen || engine::Time::Now() < nextUpdate) return;
    if (engine::Time::UtcNow() < cachedNextTime) return Refresh();
    // Cleared before the event is raised, so that a listener may call Setup for the next countdown
    // without having it closed again.
    isOpen = false;
    onTimePassed.Raise();
  }
  // Engine time paces the looks, while the time left is measured against the UTC clock, as the
  // start is a calendar date.
  void Refresh() {
    nextUpdate = engine::Time::Now() + kSecondsBetweenLooks;
    UpdateDisplay(cachedNextTime - engine::Time::UtcNow());
  }

  engine::DateTime cachedNextTime;
  double nextUpdate = 0;
  engine::SceneEvent<> onTimePassed;
  // True from Setup until the start time has been noticed.
  bool isOpen = false;
};
const engine::Registered<PowerFeedbackNextEventDisplayHandler> nextEventDisplay;

// A request, and whoever answers it with a screen.
class PowerFeedbackRequestOpenBehaviour : public engine::Component {
 public:
  void RequestOpen() { OnRequestOpen().Raise(); }
  // Static, so all buttons share it and a button needs no reference to the screen it opens. A
  // listener may sit elsewhere in the scene.
  static inline engine::StaticEvent<> OnRequestOpen;

  static void Describe(engine::TypeOf<PowerFeedbackRequestOpenBehaviour>& type) {
    type.Base<engine::Component>().Operation("RequestOpen", &PowerFeedbackRequestOpenBehaviour::RequestOpen);
  }
};
const engine::Registered<PowerFeedbackRequestOpenBehaviour> requestOpen;

// Has an event of its own, apart from the one for the rating, so that asking for the tips does not
// open the rating's screen as well.
class PowerFeedbackTipsRequestOpenScreenBehaviour : public engine::Component {
 public:
  void RequestOpen() { OnRequestOpenTips().Raise(); }
  static inline engine::StaticEvent<> OnRequestOpenTips;

  static void Describe(engine::TypeOf<PowerFeedbackTipsRequestOpenScreenBehaviour>& type) {
    type.Base<engine::Component>().Operation("RequestOpen", &PowerFeedbackTipsRequestOpenScreenBehaviour::RequestOpen);
  }
};
const engine::Registered<PowerFeedbackTipsRequestOpenScreenBehaviour> requestOpenTips;

// Answers requests for the rating by displaying its screen. The link is made when the component
// starts, so an earlier request is not made up for.
class PowerFeedbackRequestOpenListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PowerFeedbackRequestOpenListener>& type) {
    type.Base<engine::Component>().Field("screen", &PowerFeedbackRequestOpenListener::screen);
  }

 private:
  void WhenStarted() override {
    PowerFeedbackRequestOpenBehaviour::OnRequestOpen() += {this, [this] { screen->Display(); }};
  }

  // Has to be set in the scene, since the handler uses it without a check.
  Ref<OnDemand> screen;
};
const engine::Registered<PowerFeedbackRequestOpenListener> requestOpenListener;

// The counterpart for the tips. It belongs on an object that starts before the button can be
// pressed, because the request is not stored.
class PowerFeedbackTipsRequestOpenScreenListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PowerFeedbackTipsRequestOpenScreenListener>& type) {
    type.Base<engine::Component>().Field("screen", &PowerFeedbackTipsRequestOpenScreenListener::screen);
  }

 private:
  void WhenStarted() override {
    PowerFeedbackTipsRequestOpenScreenBehaviour::OnRequestOpenTips() += {this, [this] { screen->Display(); }};
  }

  Ref<OnDemand> screen;
};
const engine::Registered<PowerFeedbackTipsRequestOpenScreenListener> requestOpenTipsListener;

}  // namespace
}  // namespace Gameplay::PowerFeedback

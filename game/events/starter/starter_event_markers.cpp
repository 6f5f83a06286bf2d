// What tells of the first week elsewhere: a new day, rewards to collect, its start, and the time that is left.
#include <cmath>

#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/events/starter/starter_event_screen_handler.h"
#include "game/localisation/formats/timer_display.h"
#include "game/save/saved.h"

namespace Game::StarterEvent {
namespace {

using Zorv::StarterEvent::StarterEventManager;

// Shows its image until the player has seen the new day.
class StarterEventNewDayNotification : public engine::Component {
  using Self = StarterEventNewDayNotification;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("notificationImage", &Self::notificationImage);
  }

 private:
  // Subscribes and then refreshes once, because the day may have begun before this object existed.
  void WhenStarted() override {
    StarterEventScreenHandler::OnNewDaySeen() += {this, &Self::Refresh};
    StarterEventManager::OnNewDayStarted() += {this, &Self::Refresh};
    Refresh();
  }
  // Asks for the pending state each time instead of switching back and forth, so repeated events
  // can't leave the image wrong.
  void Refresh() { notificationImage->SetEnabled(StarterEventScreenHandler::HasNewDayPending()); }

  engine::Ref<engine::Image> notificationImage;
};
const engine::Registered<StarterEventNewDayNotification> newDayNotification;

// Prompts the player until they have read it, or have opened the page.
class StarterEventFirstTimeExperiencePrompt : public engine::Component {
  using Self = StarterEventFirstTimeExperiencePrompt;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    // The save name is given together with the field, so the flag outlives a restart and the
    // prompt does not come back once seen.
    type.Base<engine::Component>()
        .Field("saveHasSeen", &Self::saveHasSeen, Zorv::Save::ManagedSaveValueAttribute("Starter Event Has Seen"))
        .Field("onSetPromptActive", &Self::onSetPromptActive)
        .Field("onSetPromptInactive", &Self::onSetPromptInactive)
        .Operation("NoteSeen", &Self::NoteSeen);
  }

 private:
  void WhenStarted() override {
    // Opening the page counts as having read the prompt. One of the two scene events is then
    // raised at once, so that the scene matches the saved flag from the start.
    StarterEventScreenHandler::OnScreenOpened() += {this, &Self::NoteSeen};
    (saveHasSeen->Value() ? onSetPromptInactive : onSetPromptActive).Raise();
  }
  void NoteSeen() {
    // The page can be opened many times, but the flag is written and the prompt switched off just
    // at the first.
    if (saveHasSeen->Value()) return;
    saveHasSeen->SetValue(true);
    onSetPromptInactive.Raise();
  }

  Zorv::Save::Saved<Zorv::Save::SaveValueBool> saveHasSeen;
  engine::SceneEvent<> onSetPromptActive;
  engine::SceneEvent<> onSetPromptInactive;
};
const engine::Registered<StarterEventFirstTimeExperiencePrompt> firstTimePrompt;

// Passes the start of the event on to the scene. A week that is merely resumed from the save does
// not raise OnStartEvent, so this stays silent then.
class StarterEventStartedListener : public engine::Component {
  using Self = StarterEventStartedListener;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("onStarterEventStarted", &Self::onStarterEventStarted);
  }

 private:
  // Subscribes at creation, as the start is announced once and is not repeated for a listener that
  // comes later.
  void WhenCreated() override {
    StarterEventManager::OnStartEvent() += {this, [this] { onStarterEventStarted.Raise(); }};
  }

  engine::SceneEvent<> onStarterEventStarted;
};
const engine::Registered<StarterEventStartedListener> startedListener;

enum class CountdownType { Event, Day };

// Shows the time left until the next day or until the end of the event, as countdownType says.
class StarterEventTimeRemainingDisplay : public engine::Component {
  using Self = StarterEventTimeRemainingDisplay;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("countdownType", &Self::countdownType).Field("display", &Self::display);
  }

 private:
  void WhenCreated() override {
    // Chosen once, at creation, so countdownType has to be set by then; changing it later would
    // not move the subscription.
    auto& countdown = countdownType == CountdownType::Day ? StarterEventManager::OnDayCountdownSecondsUpdated()
                                                          : StarterEventManager::OnEventCountdownSecondsUpdated();
    countdown += {this, [this](int seconds) { display->UpdateDisplay(static_cast<double>(seconds)); }};
  }

  // The countdown ticks once a second, and until then there would be nothing to read.
  void WhenStarted() override {
    // The same calculation as in the manager's tick, so the first value agrees with those that
    // follow. After 1.25 days, the Day kind shows the 64800 seconds until day 3.
    const engine::TimeSpan left = countdownType == CountdownType::Day
                                      ? StarterEventManager::GetTimeUntilDay(StarterEventManager::CurrentDay() + 1)
                                      : StarterEventManager::EventEndTime() - StarterEventManager::CurrentTime();
    // Whole seconds, as the ticks give them: 90.7 is shown as 90. When no time is left, the
    // display is not touched.
    if (left.TotalSeconds() > 0) display->UpdateDisplay(std::floor(left.TotalSeconds()));
  }

  CountdownType countdownType = CountdownType::Event;
  engine::Ref<Zorv::Timing::TimerDisplay> display;
};
const engine::Registered<StarterEventTimeRemainingDisplay> timeRemainingDisplay;

}  // namespace
}  // namespace Game::StarterEvent

/*
 * Runs the first week's page: day tabs, the tasks of the chosen day, the daily tip and the
 * countdown to days still locked. Choosing a tab leads to UpdateDisplayedDay, which shows that
 * day's tasks and keeps those of a day not yet seen hidden. PlayNewDay then starts the animation
 * for a new day and saves that it was seen, and RequestRevealTasks uncovers the tasks one after
 * another. The saved last day is what links these steps and also answers HasNewDayPending when no
 * page exists.
 */
#include "game/events/starter/starter_event_screen_handler.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/animator.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/scroll_view.h"
#include "game/analytics/events/navigation_events.h"
#include "game/events/starter/starter_event_day_tab.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/events/starter/starter_event_request_screen_open_behaviour.h"
#include "game/events/starter/starter_event_task_display.h"
#include "game/framework/time/set_timer.h"
#include "game/localisation/formats/timer_display.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/localisation/localization_manager.h"
#include "game/save/saved.h"
#include "game/ui/screens/ui_screen.h"
#include "loc_ids/starter_event.h"

namespace Game::StarterEvent {

using Zorv::StarterEvent::StarterEventManager;

constexpr engine::AnimatorId kNewDay("NewDay");
constexpr engine::AnimatorId kLocked("Locked");

// It lasts beyond the page, which is only made for who looks.
static Zorv::Save::StaticSaved<StarterEventScreenHandler, Zorv::Save::SaveValueInt> lastUnlockedDay("LastUnlockedDay");

// With day 2 saved and day 3 today it is true, until PlayNewDay saves 3.
bool StarterEventScreenHandler::HasNewDayPending() {
  return lastUnlockedDay->Value() < StarterEventManager::CurrentDay();
}

// Whoever asks for the page has just had it made.
void StarterEventScreenHandler::WhenCreated() {
  Game::UI::StarterEventRequestScreenOpenBehaviour::OnRequestScreenOpen() +=
      {this, &StarterEventScreenHandler::RequestOpenScreen};
  StarterEventDayTab::OnSelectedDayChanged() += {this, &StarterEventScreenHandler::UpdateDisplayedDay};
  // If the tab of the day that now begins is already open, it unlocks in front of the player. On
  // another tab PlayNewDay does nothing, and the day stays pending.
  StarterEventManager::OnNewDayStarted() += {this, [this] {
                                               PlayNewDay();
                                               ShowTip();
                                             }};
}

void StarterEventScreenHandler::WhenStarted() { SetUp(); }

void StarterEventScreenHandler::SetUp() {
  // Both the start and a request to open call this, and either may come first. The flag keeps
  // tabs, tasks and timer from being made twice.
  if (std::exchange(setup, true)) return;
  for (int day = 1; day <= StarterEventManager::EventDuration(); ++day) {
    auto& tab = dayTabTemplate->Owner().Copy(dayTabParent.Get()).Require<StarterEventDayTab>();
    tab.Owner().SetName("Day" + std::to_string(day));
    tab.Owner().SetActive(true);
    tab.SetDay(day);
  }
  for (const auto& task : StarterEventManager::EventTasks()) {
    auto& display = taskDisplayTemplate->Owner().Copy(taskDisplayParent.Get()).Require<StarterEventTaskDisplay>();
    display.Owner().SetName(task->TaskId);
    display.Setup(task);
    taskDisplays.emplace_back(display);
  }
  // Chosen after the task displays exist, because UpdateDisplayedDay goes through them to switch
  // them on or off.
  StarterEventDayTab::SelectDay(StarterEventManager::CurrentDay());
  Zorv::Timing::SetTimer::StartTimer(1, {this, &StarterEventScreenHandler::RefreshCountdown}, /*repeating=*/true,
                                     "TimerStarterEventCountdown");
}

// The screen may be displaying while the object with this component is off, so both are asked.
bool StarterEventScreenHandler::IsDisplayed() const { return screen->IsDisplaying() && Owner().IsActiveInHierarchy(); }

void StarterEventScreenHandler::RequestOpenScreen(const std::string& openSource) {
  SetUp();
  if (!screen->IsDisplaying()) screen->Display(/*instant=*/false);
  // Comes after Display, since PlayNewDay does nothing while the page is not displayed.
  StarterEventDayTab::SelectDay(StarterEventManager::CurrentDay());
  ShowTip();
  OnScreenOpened().Raise();
  AnalyticsHelper::SendUiNavigateEvent("starter_event_screen_" + openSource);
}

void StarterEventScreenHandler::RequestCloseScreen() const { screen->Hide(/*instant=*/false); }

void StarterEventScreenHandler::ShowTip() const {
  const int today = StarterEventManager::CurrentDay();
  // Tasks of later days do not count. On day 3, one unfinished task of days 1 to 3 is enough to
  // keep the ordinary tip of the day, and an unfinished one of day 4 is not.
  const bool isAllDone = std::ranges::all_of(
      StarterEventManager::EventTasks(), [today](const auto& task) { return task->Day() > today || task->Complete(); });
  if (!isAllDone) {
    return dailyTipLabel->AssignText(
        engine::Format("starterevent_mainpanel_dailytip_day{0}_1", StarterEventManager::ClampedCurrentDay()));
  }
  dailyTipLabel->AssignText(today == StarterEventManager::EventDuration()
                                ? LocIdsStarterEvent::StartereventMainpanelDailytipDay1to6complete
                                : LocIdsStarterEvent::StartereventMainpanelDailytipDay7complete);
}

void StarterEventScreenHandler::UpdateDisplayedDay(int day) {
  currentDisplayedDay = day;
  // Locked means that the day is still to come: on day 3 the tab of day 4 is locked, and those of
  // days 1 to 3 are open.
  taskDisplayAnimator->SetBool(kLocked, StarterEventManager::CurrentDay() < day);
  for (const auto& display : taskDisplays) {
    display->Owner().SetActive(display->Day() == day);
    // Those that are off would keep it in mind, and never be seen again.
    if (display->Day() == day && lastUnlockedDay->Value() < day) display->HideTask();
  }
  RefreshCountdown();
  // Has to follow the loop. PlayNewDay saves today as seen, and the loop would then no longer hide
  // the tasks that are about to be revealed.
  PlayNewDay();
}

void StarterEventScreenHandler::PlayNewDay() {
  // The day counts as seen just when its own tab is open on a displayed page; otherwise it stays
  // pending for a later visit.
  if (!IsDisplayed() || !HasNewDayPending() || currentDisplayedDay != StarterEventManager::CurrentDay()) return;
  taskDisplayAnimator->SetTrigger(kNewDay);
  taskDisplayAnimator->SetBool(kLocked, false);
  // Days skipped in between are settled too: going from 2 to 5, the tasks of days 3 and 4 are not
  // hidden when their tabs are opened afterwards.
  lastUnlockedDay->SetValue(StarterEventManager::CurrentDay());
  OnNewDaySeen().Raise();
}

void StarterEventScreenHandler::RefreshCountdown() const {
  // The timer keeps running, so this returns early when nobody is looking or the chosen day is
  // already open.
  if (!IsDisplayed() || StarterEventManager::CurrentDay() >= currentDisplayedDay) return;
  const engine::TimeSpan left = StarterEventManager::GetTimeUntilDay(currentDisplayedDay);
  // Rounded up, so that a part of a day counts as a whole one: 1.2 days left read as 2, and 0.4 as
  // 1 with the singular text.
  const int days = static_cast<int>(std::ceil(static_cast<float>(left.TotalDays())));
  const std::string_view unit =
      days == 1 ? LocIdsStarterEvent::StartereventMainpanelXday : LocIdsStarterEvent::StartereventMainpanelXdays;
  unlockInDaysLabel->AssignText(LocIdsStarterEvent::StartereventMainpanelUnlockdays,
                                {Zorv::Localization::LocalizationManager::GetText(unit, {days})});
  unlockCountdownDisplay->UpdateDisplay(left);
}

void StarterEventScreenHandler::RequestRevealTasks() { StartRoutine(RevealTasks()); }

engine::Routine StarterEventScreenHandler::RevealTasks() {
  // Goes through a copy, because the routine pauses between tasks and the member could change in
  // the meantime.
  for (const auto& display : std::vector(taskDisplays)) {
    // Skipped without a pause, so the delay falls between visible tasks and not between those of
    // other days.
    if (display->Day() != currentDisplayedDay) continue;
    display->RevealTask();
    co_await engine::RealSeconds{revealDelay};
  }
}

void StarterEventScreenHandler::Describe(engine::TypeOf<StarterEventScreenHandler>& type) {
  using Self = StarterEventScreenHandler;
  type.Base<engine::Component>()
      .Field("screen", &Self::screen)
      .Field("taskScroll", &Self::taskScroll)
      .Field("dailyTipLabel", &Self::dailyTipLabel)
      .Field("taskDisplayParent", &Self::taskDisplayParent)
      .Field("taskDisplayAnimator", &Self::taskDisplayAnimator)
      .Field("taskDisplayTemplate", &Self::taskDisplayTemplate)
      .Field("revealDelay", &Self::revealDelay)
      .Field("dayTabTemplate", &Self::dayTabTemplate)
      .Field("dayTabParent", &Self::dayTabParent)
      .Field("unlockInDaysLabel", &Self::unlockInDaysLabel)
      .Field("unlockCountdownDisplay", &Self::unlockCountdownDisplay)
      .Operation("RequestCloseScreen", &Self::RequestCloseScreen)
      .Operation("RequestRevealTasks", &Self::RequestRevealTasks);
}
static const engine::Registered<StarterEventScreenHandler> registered;

namespace {

// For an animation on another object than the page's.
class StarterEventRevealTasksHelper : public engine::Component {
  using Self = StarterEventRevealTasksHelper;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("screenHandler", &Self::screenHandler)
        .Operation("RequestRevealTasks", &Self::RequestRevealTasks);
  }

 private:
  // Passes the call on to the page's handler, which an animation event on this object could not
  // name itself.
  void RequestRevealTasks() { screenHandler->RequestRevealTasks(); }

  engine::Ref<StarterEventScreenHandler> screenHandler;
};
const engine::Registered<StarterEventRevealTasksHelper> helper;

}  // namespace
}  // namespace Game::StarterEvent

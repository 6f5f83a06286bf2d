/*
 * Shows one day's tab on the event page: its number, and whether it is chosen, still locked or has
 * rewards to collect. The chosen day is one value shared by the tabs; a click stores it and raises
 * OnSelectedDayChanged, on which each tab compares its own day again. The lock and reward marks
 * are read from StarterEventManager, on its events and whenever the tab is enabled.
 */
#include "game/events/starter/starter_event_day_tab.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/events/starter/starter_event_manager.h"

namespace Game::StarterEvent {

using Zorv::StarterEvent::StarterEventManager;

static constinit engine::Static<int> currentSelectedDay;

void StarterEventDayTab::WhenCreated() {
  // The lambda reads the tab's day when clicked, so a later SetDay changes what the button
  // selects.
  selectButton->OnClick() += {this, [this] { SelectDay(day); }};
  StarterEventManager::OnAnyTaskStateUpdated() += {this, &StarterEventDayTab::RefreshWaiting};
  StarterEventManager::OnNewDayStarted() += {this, &StarterEventDayTab::RefreshLocked};
  OnSelectedDayChanged() += {this, &StarterEventDayTab::RefreshSelected};
}

void StarterEventDayTab::WhenEnabled() {
  RefreshLocked();
  RefreshWaiting();
}

void StarterEventDayTab::SetDay(int shownDay) {
  day = shownDay;
  for (const auto& label : dayLabels) label->SetText(std::to_string(day));
  RefreshSelected();
  RefreshLocked();
  RefreshWaiting();
}

void StarterEventDayTab::SelectDay(int day) {
  *currentSelectedDay = day;
  // Raised after the store, since RefreshSelected reads the shared value and not the argument.
  OnSelectedDayChanged().Raise(day);
}

void StarterEventDayTab::RefreshSelected() {
  selectedHolder->SetActive(day == *currentSelectedDay);
  regularHolder->SetActive(day != *currentSelectedDay);
}

// On day 3 the tabs of days 1 to 3 are open, and those from 4 on are locked.
void StarterEventDayTab::RefreshLocked() { lockedHolder->SetActive(StarterEventManager::CurrentDay() < day); }

void StarterEventDayTab::RefreshWaiting() {
  rewardWaitingNotification->SetActive(StarterEventManager::DoesDayHaveClaimableTasks(day));
}

void StarterEventDayTab::Describe(engine::TypeOf<StarterEventDayTab>& type) {
  using Self = StarterEventDayTab;
  type.Base<engine::Component>()
      .Field("rewardWaitingNotification", &Self::rewardWaitingNotification)
      .Field("lockedHolder", &Self::lockedHolder)
      .Field("regularHolder", &Self::regularHolder)
      .Field("selectedHolder", &Self::selectedHolder)
      .Field("dayLabels", &Self::dayLabels)
      .Field("selectButton", &Self::selectButton);
}
static const engine::Registered<StarterEventDayTab> registered;

}  // namespace Game::StarterEvent

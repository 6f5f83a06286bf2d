// Reports how far players get on the crystal cavern's ladder, and which of the event's popups they open.
#include <optional>

#include "engine/loop/hooks.h"
#include "engine/text/strings.h"
#include "engine/types/enums.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/navigation_events.h"
#include "game/cavern/menu/cc_event_popups.h"
#include "game/events/ladder/base_event_reward_ladder_controller.h"
#include "game/save/saved.h"

namespace Events::CrystalCavern {

using Gameplay::Events::BaseEventRewardLadderController;
using Zorv::Analytics::EventParameters;

// One rung, counted from 0.
class CCEventRewardLadderProgressionEvent : public Zorv::Analytics::AnalyticsEvent {
 public:
  explicit CCEventRewardLadderProgressionEvent(int milestoneIndex) : milestoneIndex(milestoneIndex) {}

  std::string EventName() const override { return "progression"; }

 private:
  EventParameters GetFormattedParameters() const override {
    // Rungs count from 0 but are reported from 1, so index 0 is sent as milestone_1.
    return {{"progression", "crystal_caverns"},
            {"progression1", "ladder"},
            {"progression2", "milestone_" + std::to_string(milestoneIndex + 1)}};
  }

  int milestoneIndex;
};

// Holds no instance state: two static handlers listen to the ladder and the popups, and the
// highest rung reported so far lives in the save.
class CCEventAnalyticsManager {
 public:
  static void Initialise();

 private:
  static int HighestReached();
  static void OnSetHighestLadderRewardUnlocked(Data::DataEventType eventType, int highestReward);
  static void OnEventPopupOpen(CCEventPopupId popupId);
};

// None until the first rung.
static Zorv::Save::StaticSaved<CCEventAnalyticsManager, Zorv::Save::SaveValueOf<std::optional<int>>>
    saveHighestRewardReached("CCEventAnalyticsHighestReward");
// Subscribes at start-up, so nobody has to call the class.
static const engine::StartupHook hook(&CCEventAnalyticsManager::Initialise);

void CCEventAnalyticsManager::Initialise() {
  CCEventBasePopupRequestListener::OnRequestOpenPopup() += &CCEventAnalyticsManager::OnEventPopupOpen;
  BaseEventRewardLadderController::OnSetHighestRewardAvailable() +=
      &CCEventAnalyticsManager::OnSetHighestLadderRewardUnlocked;
}

// -1 for an empty save makes the next rung to report 0.
int CCEventAnalyticsManager::HighestReached() { return saveHighestRewardReached->Value().value_or(-1); }

void CCEventAnalyticsManager::OnSetHighestLadderRewardUnlocked(Data::DataEventType eventType, int highestReward) {
  // Lower or equal values are ignored, so a ladder that falls back to -1 in a new week neither
  // reports nor lowers the mark.
  if (eventType != Data::DataEventType::MajorEvent || HighestReached() >= highestReward) return;
  // One jump can pass several rungs. From -1 to 1 it sends milestone_1 and milestone_2, and a
  // later 4 sends 3, 4 and 5.
  for (int rung = HighestReached() + 1; rung <= highestReward; ++rung) {
    Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(CCEventRewardLadderProgressionEvent(rung));
  }
  saveHighestRewardReached->SetValue(highestReward);
}

// Runs on the request to open, so it counts what was asked for. Store becomes
// crystal_caverns_store.
void CCEventAnalyticsManager::OnEventPopupOpen(CCEventPopupId popupId) {
  AnalyticsHelper::SendUiNavigateEvent("crystal_caverns_" + engine::ToLower(engine::EnumName(popupId)));
}

}  // namespace Events::CrystalCavern

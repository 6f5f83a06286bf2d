// Reports how far players get on the checklist's ladder, and which of the event's popups are asked for.
#include <optional>

#include "engine/loop/hooks.h"
#include "engine/text/strings.h"
#include "engine/types/enums.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/navigation_events.h"
#include "game/events/checklist/checklist_event_requests.h"
#include "game/events/ladder/base_event_reward_ladder_controller.h"
#include "game/save/saved.h"

namespace Gameplay::Events::ChecklistEvent {

// One rung, counted from 0.
class ChecklistEventRewardLadderProgressionEvent : public Zorv::Analytics::AnalyticsEvent {
 public:
  explicit ChecklistEventRewardLadderProgressionEvent(int milestoneIndex) : milestoneIndex(milestoneIndex) {}

  std::string EventName() const override { return "progression"; }

 private:
  // Rungs count from 0 in the code and from 1 in the report: index 0 is sent as "milestone_1".
  Zorv::Analytics::EventParameters GetFormattedParameters() const override {
    return {{"progression", "checklist_event"},
            {"progression1", "ladder"},
            {"progression2", "milestone_" + std::to_string(milestoneIndex + 1)}};
  }

  int milestoneIndex;
};

// Has no instances. Both handlers are static and are attached once by the startup hook below, so
// reporting does not depend on which scene is loaded.
class ChecklistEventAnalyticsManager {
 public:
  static void Initialise() {
    ChecklistEventPopupRequestOpenBehaviour::OnRequestOpenPopup() += &ChecklistEventAnalyticsManager::OnEventPopupOpen;
    BaseEventRewardLadderController::OnSetHighestRewardAvailable() +=
        &ChecklistEventAnalyticsManager::OnSetHighestLadderRewardUnlocked;
  }

 private:
  static int HighestReached();
  static void OnSetHighestLadderRewardUnlocked(Data::DataEventType eventType, int highestReward);
  // The enum's name becomes part of the event name in lower case, as Intro becomes
  // "checklist_event_intro". Renaming a popup type therefore changes what is reported.
  static void OnEventPopupOpen(ChecklistEventPopupType type) {
    AnalyticsHelper::SendUiNavigateEvent("checklist_event_" + engine::ToLower(engine::EnumName(type)));
  }
};

// None until a rung is reached: a plain 0 would be saved as the first of them.
using SaveValueRung = Zorv::Save::SaveValueOf<std::optional<int>>;
// The owner lies in the checklist's namespace, so a new week clears this value and the rungs are
// reported afresh.
static Zorv::Save::StaticSaved<ChecklistEventAnalyticsManager, SaveValueRung> saveHighestRewardReached(
    "Checklist Analytics Highest Reward");
static const engine::StartupHook hook(&ChecklistEventAnalyticsManager::Initialise);

// With nothing saved this gives -1, one below the first rung, so that the loop below starts at
// rung 0.
int ChecklistEventAnalyticsManager::HighestReached() { return saveHighestRewardReached->Value().value_or(-1); }

// The ladder's event is shared by other kinds of events, hence the test of the type. One raise may
// skip rungs, and each of them is still reported once: with 1 saved and 4 reached, rungs 2, 3 and
// 4 go out as milestone_3 to milestone_5. Raising 4 again, or anything lower, sends nothing.
void ChecklistEventAnalyticsManager::OnSetHighestLadderRewardUnlocked(Data::DataEventType eventType,
                                                                      int highestReward) {
  if (eventType != Data::DataEventType::MiniEvent || HighestReached() >= highestReward) return;
  for (int rung = HighestReached() + 1; rung <= highestReward; ++rung) {
    Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(ChecklistEventRewardLadderProgressionEvent(rung));
  }
  saveHighestRewardReached->SetValue(highestReward);
}

}  // namespace Gameplay::Events::ChecklistEvent

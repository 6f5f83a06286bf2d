// What the checklist's ladder and its finished tasks still owed when the week was over.
#pragma once

#include "game/events/ladder/post_event_rewards.h"

namespace Gameplay::Events {

// It lies in this namespace because a new week clears the checklist's own.
class PostChecklistEventRewardHandler : public PostEventRewards<PostChecklistEventRewardHandler> {
 public:
  static PostEventTrack FreeTrack();
  static PostEventTrack PremiumTrack();
  static std::vector<std::string> AnalyticsParameters() { return {"checklist_event", "post_event_claim"}; }
  static std::vector<Castle::CastleRewardType> SkipRewardTypes() { return {}; }

  static void Initialise();
};

}  // namespace Gameplay::Events

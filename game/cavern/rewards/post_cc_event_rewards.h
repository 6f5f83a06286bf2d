// What the crystal cavern's ladder still owed when the week was over.
#pragma once

#include "game/events/ladder/post_event_rewards.h"

namespace Gameplay::Events {

// It lies in this namespace because a new week clears the cavern's own.
class PostCCEventRewardHandler : public PostEventRewards<PostCCEventRewardHandler> {
 public:
  static PostEventTrack FreeTrack();
  static PostEventTrack PremiumTrack();
  static std::vector<std::string> AnalyticsParameters() { return {"crystal_caverns", "post_event_claim"}; }
  // What is worth nothing outside that week's event.
  static std::vector<Castle::CastleRewardType> SkipRewardTypes();

  static void Initialise();
};

}  // namespace Gameplay::Events

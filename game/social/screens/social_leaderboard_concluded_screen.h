// Tells how the league ended for the player, and hands over the prize.
#pragma once

#include <string>
#include <vector>

#include "game/economy/data/castle_reward.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Label;
}
namespace Gameplay::Events {
class EventRewardDisplay;
}

namespace Game::Social {

class SocialLeaderboardConcludedScreen : public Zorv::UI::UiScreen {
 public:
  // The position is counted from 0.
  void Show(int position, const Gameplay::Castle::CastleReward& reward);
  void ConferReward();
  // "1st", "2nd", "13th"
  static std::string FormatPosition(int position);

  static void Describe(engine::TypeOf<SocialLeaderboardConcludedScreen>& type);

 private:
  // Whoever closes it leaves nothing behind.
  void OnHide() override;

  engine::Ref<engine::Label> positionText;
  engine::Ref<engine::Object> defaultPositionObject;
  std::vector<engine::Ref<engine::Object>> positionObjects;  // For the top places.
  engine::Ref<Gameplay::Events::EventRewardDisplay> rewardDisplay;
  engine::Ref<Gameplay::Events::EventRewardDisplay> gemsDisplay;  // For the places that win some with their sats.
};

}  // namespace Game::Social

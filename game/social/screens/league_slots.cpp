/*
 * Fills a row of the league table and the prize shown for a place. A row takes its data through
 * Setup and hands its position on to the prize display, which looks the reward up itself. Both
 * components also listen for data that comes later, rewards in one and portraits in the other, and
 * draw again from the index they keep. So the setup and the arrival of that data may come in
 * either order.
 */
#include "game/social/screens/league_slots.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/raw_image.h"
#include "game/rewards/display/event_reward_display.h"
#include "game/social/league/social_leaderboard_tables.h"
#include "game/social/portraits/social_helper_render_texture_cacher.h"

namespace Game::Social {

using Portraits = SocialHelperRenderTextureCacher;

void SocialLeaderboardRewardDisplay::WhenStarted() {
  SocialLeaderboardDataAccessor::OnRewardsUpdated() += {this, &SocialLeaderboardRewardDisplay::Refresh};
  Refresh();
}

void SocialLeaderboardRewardDisplay::ShowFor(int position) {
  rewardIndex = position;
  Refresh();
}

void SocialLeaderboardRewardDisplay::Refresh() const {
  const auto rewards = SocialLeaderboardDataAccessor::LeaderboardRewards();
  // The index is capped at the last prize: with 3 prizes, position 7 reads entry 2.
  const auto& reward = rewards.at(std::min(rewardIndex, static_cast<int>(rewards.size()) - 1));
  displayIcon->Setup(reward);
  const auto gems = SocialLeaderboardDataAccessor::GemsBeside(reward);
  // Switched both ways each time, so a display that moves to a place without gems doesn't keep
  // those of the place before.
  gemsBeside->Owner().SetActive(gems.has_value());
  if (gems) gemsBeside->Setup(*gems);
}

void SocialLeaderboardPlayerSlot::WhenStarted() {
  Portraits::OnLeaderboardTexturesCached() += {this, &SocialLeaderboardPlayerSlot::ShowPortrait};
  ShowPortrait();
}

void SocialLeaderboardPlayerSlot::Setup(const DataSocialLeaderboardPlayer& rival, int position) {
  cachedPlayerIndex = rival.playerIndex;
  playerNameText->SetText(rival.playerName);
  UpdateScore(rival.CurrentScore());
  UpdatePosition(position);
  onSetPremiumEnabled.Raise(rival.isPremium);
  // The index has changed, so the portrait must be looked up again; otherwise a reused row would
  // keep the picture of the rival before.
  ShowPortrait();
}

void SocialLeaderboardPlayerSlot::UpdatePosition(int position) const {
  // Shown from 1, so position 0 reads as 1. The prize gets the position as it is, since it is an
  // index into the rewards.
  playerPositionText->SetText(std::to_string(position + 1));
  prize->ShowFor(position);
}

void SocialLeaderboardPlayerSlot::UpdateScore(int score) const { playerScoreText->SetText(std::to_string(score)); }

// Without a picture the image is switched off, and the scene is told so. The cached-textures event
// calls this again once there may be one.
void SocialLeaderboardPlayerSlot::ShowPortrait() const {
  const Portraits::Picture portrait = Portraits::GetLeaderboardTextureFor(cachedPlayerIndex);
  onSetIconLoaded.Raise(portrait != nullptr);
  playerIcon->SetEnabled(portrait != nullptr);
  if (portrait) playerIcon->SetTexture(portrait);
}

void SocialLeaderboardRewardDisplay::Describe(engine::TypeOf<SocialLeaderboardRewardDisplay>& type) {
  type.Base<engine::Component>()
      .Field("rewardIndex", &SocialLeaderboardRewardDisplay::rewardIndex)
      .Field("displayIcon", &SocialLeaderboardRewardDisplay::displayIcon)
      .Field("gemsBeside", &SocialLeaderboardRewardDisplay::gemsBeside);
}
static const engine::Registered<SocialLeaderboardRewardDisplay> rewardDisplay;

void SocialLeaderboardPlayerSlot::Describe(engine::TypeOf<SocialLeaderboardPlayerSlot>& type) {
  type.Base<engine::Component>()
      .Field("playerNameText", &SocialLeaderboardPlayerSlot::playerNameText)
      .Field("playerPositionText", &SocialLeaderboardPlayerSlot::playerPositionText)
      .Field("playerScoreText", &SocialLeaderboardPlayerSlot::playerScoreText)
      .Field("playerIcon", &SocialLeaderboardPlayerSlot::playerIcon)
      .Field("prize", &SocialLeaderboardPlayerSlot::prize)
      .Field("onSetPremiumEnabled", &SocialLeaderboardPlayerSlot::onSetPremiumEnabled)
      .Field("onSetIconLoaded", &SocialLeaderboardPlayerSlot::onSetIconLoaded);
}
static const engine::Registered<SocialLeaderboardPlayerSlot> playerSlot;

}  // namespace Game::Social

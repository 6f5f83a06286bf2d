/*
 * Shows the player's final place with its prize, and pays the prize out when the screen is left.
 * Show only fills in the parts, and nothing is claimed by it. Paying goes through ConferReward,
 * which is called either directly or from OnHide, so closing the screen by other means claims the
 * prize too. Since ConferReward hides the screen and hiding calls ConferReward again, its first
 * check has to turn down a result that is already claimed.
 */
#include "game/social/screens/social_leaderboard_concluded_screen.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/display/event_reward_display.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/social/league/social_leaderboard_manager.h"
#include "game/social/league/social_leaderboard_tables.h"
#include "game/ui/audio/audio_manager.h"
#include "loc_ids/event_social_leaderboard.h"

namespace Game::Social {

using Zorv::Localization::LocalizationManager;
using Texts = LocIdsEventSocialLeaderboard;
using Gameplay::Castle::CastleRewardType;

// Position 0 becomes place 1. The last digit picks the ending, so position 20 gives 21 with St,
// and everything from 4 to 9, and 0, takes Th.
std::string SocialLeaderboardConcludedScreen::FormatPosition(int position) {
  const int place = position + 1;
  // The teens take Th whatever their last digit: position 111 is place 112, whose remainder 12
  // would otherwise give Nd.
  const bool isTeen = place % 100 >= 11 && place % 100 <= 13;
  const int ending = isTeen ? 0 : place % 10;
  const auto text = ending == 1   ? Texts::SocleaderboardPlaceSt
                    : ending == 2 ? Texts::SocleaderboardPlaceNd
                    : ending == 3 ? Texts::SocleaderboardPlaceRd
                                  : Texts::SocleaderboardPlaceTh;
  return LocalizationManager::GetText(text, {place});
}

void SocialLeaderboardConcludedScreen::Show(int position, const Gameplay::Castle::CastleReward& reward) {
  Display(false);
  positionText->SetText(LocalizationManager::GetText(
      Texts::SocleaderboardRackupSubheader, LocalizationManager::GetStringReplaceFormatter(FormatPosition(position))));
  rewardDisplay->SetReward(reward);
  const auto gems = SocialLeaderboardDataAccessor::GemsBeside(reward);
  // The object is switched both ways, so gems from an earlier showing don't stay visible.
  gemsDisplay->Owner().SetActive(gems.has_value());
  if (gems) gemsDisplay->SetReward(*gems);
  // With three objects, position 2 lights the last of them, and position 3 the default one.
  defaultPositionObject->SetActive(position >= std::ssize(positionObjects));
  for (int i = 0; i < std::ssize(positionObjects); ++i) positionObjects[i]->SetActive(i == position);
}

void SocialLeaderboardConcludedScreen::ConferReward() {
  if (!SocialLeaderboardManager::ShouldShowFinalResult()) return;
  // Made before the claim and kept until the method returns, so it spans the payout.
  const Gameplay::Castle::RewardsFlyFrom slot(rewardDisplay->Owner().Position());
  const auto reward = SocialLeaderboardManager::ClaimPositionReward();
  // The claim may come back empty, and then there is no sound, but the screen still closes.
  if (reward &&
      (reward->RewardType() == CastleRewardType::reward_hc || reward->RewardType() == CastleRewardType::reward_sats))
    Audio::AudioManager::Instance()->Play("GemCollect");
  if (IsDisplaying()) Hide(false);
}

void SocialLeaderboardConcludedScreen::OnHide() {
  UiScreen::OnHide();
  ConferReward();
}

void SocialLeaderboardConcludedScreen::Describe(engine::TypeOf<SocialLeaderboardConcludedScreen>& type) {
  type.Base<UiScreen>()
      .Field("positionText", &SocialLeaderboardConcludedScreen::positionText)
      .Field("defaultPositionObject", &SocialLeaderboardConcludedScreen::defaultPositionObject)
      .Field("positionObjects", &SocialLeaderboardConcludedScreen::positionObjects)
      .Field("rewardDisplay", &SocialLeaderboardConcludedScreen::rewardDisplay)
      .Field("gemsDisplay", &SocialLeaderboardConcludedScreen::gemsDisplay)
      .Operation("ConferReward", &SocialLeaderboardConcludedScreen::ConferReward);
}
static const engine::Registered<SocialLeaderboardConcludedScreen> registered;

}  // namespace Game::Social

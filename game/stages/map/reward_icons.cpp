/*
 * Fills the icon of a reward with its picture and its amount, for two uses. The icon of the reveal
 * is set up first and shown later, one Reveal at a time, with a sound. The icon of a tier is
 * visible at once and also tells whether the tier is completed. Both pass their texts on through
 * scene events and share the lookup of the picture.
 */
#include "game/stages/map/reward_icons.h"

#include "engine/random/random.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/framework/text/currency_helper.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/ui/audio/audio_manager.h"

namespace Gameplay::Stages {

using Castle::CastleReward;
using Zorv::Helper::CurrencyHelper::CurrencyToString;

static void ShowKind(engine::Image& icon, const CastleReward& reward) {
  // A reward type without info leaves the sprite as it was. On a reused icon that is the sprite of
  // the reward before.
  if (const auto* info = Castle::CastleDataAccessor::TryGetRewardInfo(reward.RewardType()))
    icon.SetSprite(info->Icon());
}

void MineProgressionMapRewardRevealIcon::Setup(const CastleReward& reward) {
  // With the default format "+{0}", an amount that CurrencyToString writes as 50 is shown as +50.
  onSetCount.Raise(engine::Format(format, CurrencyToString(reward.RewardMagnitude())));
  ShowKind(*icon, reward);
  // Icons are reused for later rewards, so what an earlier Reveal switched on has to be switched
  // off again.
  revealObject->SetActive(false);
}

void MineProgressionMapRewardRevealIcon::Reveal() {
  // The last argument is drawn anew for each reveal, between 0.5 and 1.5.
  Game::Audio::AudioManager::Instance()->Play("Whoosh", {}, 1, engine::Random::Range(0.5f, 1.5f));
  revealObject->SetActive(true);
  onReveal.Raise();
}

void MineProgressionMapRewardRevealIcon::Describe(engine::TypeOf<MineProgressionMapRewardRevealIcon>& type) {
  using Self = MineProgressionMapRewardRevealIcon;
  type.Base<engine::Component>()
      .Field("icon", &Self::icon)
      .Field("format", &Self::format)
      .Field("onSetCount", &Self::onSetCount)
      .Field("onReveal", &Self::onReveal)
      .Field("revealObject", &Self::revealObject);
}
static const engine::Registered<MineProgressionMapRewardRevealIcon> registeredRevealIcon;

void MineProgressionMapRewardIcon::Setup(const CastleReward& reward, MineTierState state) {
  onSetCompleted.Raise(state == MineTierState::Completed);
  onSetCount.Raise(CurrencyToString(reward.RewardMagnitude()));
  ShowKind(*icon, reward);
}

void MineProgressionMapRewardIcon::Describe(engine::TypeOf<MineProgressionMapRewardIcon>& type) {
  using Self = MineProgressionMapRewardIcon;
  type.Base<engine::Component>()
      .Field("icon", &Self::icon)
      .Field("onSetCount", &Self::onSetCount)
      .Field("onSetCompleted", &Self::onSetCompleted);
}
static const engine::Registered<MineProgressionMapRewardIcon> registeredIcon;

}  // namespace Gameplay::Stages

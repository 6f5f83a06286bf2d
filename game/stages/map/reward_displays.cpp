// What the map promises: the rewards of a tier, and the buff at the bottom of the mine.
#include "engine/types/describe.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/stages/map/mine_progression_map_data_accessor.h"
#include "game/stages/map/mine_progression_map_manager.h"
#include "game/stages/map/reward_icons.h"

namespace Gameplay::Stages {

using Castle::CastleSectionBuff;
using Economy::MineProgressionMapDataAccessor;

// Opens on a tap on a tier.
class MineProgressionMapRewardDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionMapRewardDisplay>& type) {
    using Self = MineProgressionMapRewardDisplay;
    type.Base<engine::Component>()
        .Field("openScreen", &Self::openScreen)
        .Field("onSetLastIndex", &Self::onSetLastIndex)
        .Field("onSetCompleted", &Self::onSetCompleted)
        .Field("iconHolder", &Self::iconHolder)
        .Field("rewardIconTemplate", &Self::rewardIconTemplate);
  }

 private:
  // Tiers announce taps through a static event, so this display needs no reference to a tier; the
  // tap brings the tier's index and state along.
  void WhenStarted() override {
    MineProgressionMapTier::OnRequestOpen() += {this, &MineProgressionMapRewardDisplay::Open};
  }

  void Open(int tier, MineTierState state) {
    const auto map = MineProgressionMapManager::Instance();
    const auto rewards = MineProgressionMapDataAccessor::GetRewardForTier(map->CurrentMineIndex(), tier);
    // This has to run before the loop: it makes the missing icons, so that icons[i] exists for
    // each reward. The list never shrinks. If five icons were made earlier and this tier has three
    // rewards, icons 3 and 4 stay in the list, switched off.
    ShowIcons(icons, rewards.size(), *rewardIconTemplate, *iconHolder);
    for (std::size_t i = 0; i < rewards.size(); ++i) icons[i]->Setup(rewards[i], state);
    // Tiers count from 0: with a TierCount of 10, tier 9 raises true and tier 8 raises false. The
    // event is raised on each opening, so a true from an earlier tier is taken back.
    onSetLastIndex.Raise(tier >= map->TierCount() - 1);
    onSetCompleted.Raise(state == MineTierState::Completed);
    // Raised last, when the icons and both flags already belong to the tapped tier.
    openScreen.Raise();
  }

  engine::SceneEvent<> openScreen;
  engine::SceneEvent<bool> onSetLastIndex;
  engine::SceneEvent<bool> onSetCompleted;
  engine::Ref<engine::Object> iconHolder;
  engine::Ref<MineProgressionMapRewardIcon> rewardIconTemplate;

  // Kept from one opening to the next and reused, so each opening must set up again the icons that
  // it shows.
  std::vector<engine::Ref<MineProgressionMapRewardIcon>> icons;
};
static const engine::Registered<MineProgressionMapRewardDisplay> registeredPreview;

// Both buff displays get their text here. The accessor may have no text for a buff; the event
// isn't raised then, so its listeners hear nothing rather than an empty string.
static void RaiseWithText(const engine::SceneEvent<std::string>& event, const CastleSectionBuff& buff) {
  if (const auto text = Castle::CastleDataAccessor::TryGetFormattedBuffText(buff.BuffId(), buff.magnitude)) {
    event.Raise(*text);
  }
}

// The buff that the shown mine holds.
class MineProgressionMapCurrentFinalRewardDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionMapCurrentFinalRewardDisplay>& type) {
    using Self = MineProgressionMapCurrentFinalRewardDisplay;
    type.Base<engine::Component>().Field("onSetFinalReward", &Self::onSetFinalReward);
  }

 private:
  void WhenStarted() override {
    // The event brings later changes of the buff. The lookup below covers a mine that was already
    // chosen when this component started, and a mine without a buff (null) raises nothing.
    MineProgressionMapManager::OnSetMineBuff() += {this, &MineProgressionMapCurrentFinalRewardDisplay::SetRewardBuff};
    const int mine = MineProgressionMapManager::Instance()->CurrentMineIndex();
    if (const CastleSectionBuff* buff = MineProgressionMapDataAccessor::GetBuffForMine(mine)) SetRewardBuff(*buff);
  }

  void SetRewardBuff(const CastleSectionBuff& buff) { RaiseWithText(onSetFinalReward, buff); }

  engine::SceneEvent<std::string> onSetFinalReward;
};
static const engine::Registered<MineProgressionMapCurrentFinalRewardDisplay> registeredCurrentBuff;

// The buff that the player has just won.
class MineProgressionMapFinalRewardDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineProgressionMapFinalRewardDisplay>& type) {
    type.Base<engine::Component>()
        .Field("onBeginSequence", &MineProgressionMapFinalRewardDisplay::onBeginSequence)
        .Field("onSetBuffText", &MineProgressionMapFinalRewardDisplay::onSetBuffText);
  }

 private:
  void WhenStarted() override {
    using Self = MineProgressionMapFinalRewardDisplay;
    // There is no catch-up here, unlike in the display of the current buff: a win that is
    // announced before this component starts isn't shown by it.
    MineProgressionMapManager::OnDisplayFinalReward() += {this, &Self::OnDisplayFinalReward};
  }

  void OnDisplayFinalReward(const CastleSectionBuff& buff) {
    // The sequence begins before the text is set, and it begins even for a buff that has no text.
    onBeginSequence.Raise();
    RaiseWithText(onSetBuffText, buff);
  }

  engine::SceneEvent<> onBeginSequence;
  engine::SceneEvent<std::string> onSetBuffText;
};
static const engine::Registered<MineProgressionMapFinalRewardDisplay> registeredWonBuff;

}  // namespace Gameplay::Stages

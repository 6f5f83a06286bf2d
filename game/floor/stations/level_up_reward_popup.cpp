/*
 * Shows a reward line for a set time, fades it out and reports the end of its life when its object
 * is switched off. Showing it sets a flag that lets the next switch-off count as a return.
 */
#include "game/floor/stations/level_up_reward_popup.h"

#include "engine/types/describe.h"
#include "game/localisation/localization_manager.h"
#include "ids/data_ids_level_reward_id.h"

namespace Gameplay {

using Zorv::Localization::LocalizationManager;

static int NumberToShow(const Stages::LevelRewardInfo& info) {
  using Rewards = ::Data::DataIdsLevelRewardID;
  // The amount is a share of the time, so 0.25 shows as 4; the fraction is cut off, and 0 or less
  // shows 1.
  if (info.rewardId == Rewards::SpeedBoost) return info.rewardAmount > 0 ? static_cast<int>(1 / info.rewardAmount) : 1;
  if (info.rewardId == Rewards::ProcessorAdd) return static_cast<int>(info.rewardAmount);
  return info.rewardId == Rewards::ValueBoost ? 2 : 1;
}

void LevelUpRewardPopup::ShowLevelReward(const Stages::LevelRewardInfo& info, float displayTime) {
  isShown = true;
  Owner().SetAsFirstSibling();
  fader->TransitionIn(true);
  const auto formatter = LocalizationManager::GetNumberValueFormatter(NumberToShow(info));
  rewardLabel->SetText(
      LocalizationManager::GetFirstItemEntryText("Product Upgrades Menu", info.rewardId, formatter).value_or(""));
  // An inactive object gets no timed fade.
  if (Owner().IsActiveInHierarchy()) StartRoutine(FadeAfter(displayTime));
}

engine::Routine LevelUpRewardPopup::FadeAfter(float seconds) {
  co_await engine::Seconds{seconds};
  fader->TransitionOut(false);
}

void LevelUpRewardPopup::WhenDisabled() {
  // A pool switches off each copy that it has just made.
  if (!std::exchange(isShown, false)) return;
  // A pending fade must not carry over into the next showing of this copy.
  StopAllRoutines();
  fader->TransitionOut(true);
  // This comes last, when the popup is already reset, since a listener may reuse it.
  LifespanEndAction().Raise(this);
}

void LevelUpRewardPopup::Describe(engine::TypeOf<LevelUpRewardPopup>& type) {
  type.Base<engine::Component>()
      .Field("rewardLabel", &LevelUpRewardPopup::rewardLabel)
      .Field("fader", &LevelUpRewardPopup::fader);
}
static const engine::Registered<LevelUpRewardPopup> registered;

}  // namespace Gameplay

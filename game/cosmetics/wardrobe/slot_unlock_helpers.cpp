/*
 * Opens and closes cosmetic slots as their rules change. A subclass watches its own source, a
 * condition or the current mine, and raises UnlockConditionUpdated; the base class answers with
 * TryUnlock, which compares ShouldUnlock with the state that CosmeticManager holds and acts on a
 * difference. A forced unlock takes the same path, with a flag that both rules accept in place of
 * their own test.
 */
#include "game/cosmetics/wardrobe/slot_unlock_helpers.h"

#include "engine/types/describe.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/localisation/localization_manager.h"

namespace Gameplay::Cosmetics {

using Stages::StageManager;
using Zorv::Conditions::ConditionManager;
using Zorv::Timing::TimeCallbackHandler;

// Conditions may take a while to settle after a start, and a slot that relocks too early would undress the player.
constexpr float kSecondsBeforeFirstCheck = 30;

void BaseCosmeticSlotUnlockHelper::WhenCreated() {
  // Must be in place before a subclass starts, as the mine rule raises the event right in
  // WhenStarted. A subclass that overrides WhenCreated has to call this one, or its slot won't
  // react.
  UnlockConditionUpdated += {this, &BaseCosmeticSlotUnlockHelper::TryUnlock};
}

// Rules are looked at often. Whoever counts what is put on hears of a slot only when there is news of it.
void BaseCosmeticSlotUnlockHelper::TryUnlock() {
  const bool shouldUnlock = ShouldUnlock();
  if (shouldUnlock == CosmeticManager::GetSlotUnlockedState(UnlockSlotId())) return;
  // If the rule no longer holds and allowRelock is false, neither branch runs and the slot stays
  // open.
  if (shouldUnlock) {
    CosmeticManager::UnlockSlot(UnlockSlotId());
  } else if (allowRelock) {
    RelockSlot();
  }
}

// Doesn't ask the rule, so the next TryUnlock opens the slot again if the rule still holds.
void BaseCosmeticSlotUnlockHelper::RelockSlot() { CosmeticManager::LockSlot(UnlockSlotId()); }

void BaseCosmeticSlotUnlockHelper::TryForceUnlock() {
  // Set before the event, whose listener asks ShouldUnlock at once. A new subclass must include
  // IsForced in its answer, or forcing has no effect.
  forceUnlock = true;
  UnlockConditionUpdated.Raise();
}

void ConditionCosmeticSlotUnlockHelper::WhenStarted() {
  // Brings a check even if the condition itself never reports a refresh.
  callbackGuid = TimeCallbackHandler::CallbackAfterUnscaledTime(
      kSecondsBeforeFirstCheck, {this, &ConditionCosmeticSlotUnlockHelper::ConditionUpdated}, true);
  ConditionManager::SubscribeToConditionRefreshState(conditionId,
                                                     {this, &ConditionCosmeticSlotUnlockHelper::ConditionUpdated});
}

// The timer may still be pending when the component goes.
void ConditionCosmeticSlotUnlockHelper::WhenDestroyed() { TimeCallbackHandler::CancelCallback(callbackGuid); }

std::string ConditionCosmeticSlotUnlockHelper::UnlockConditionText() const {
  // Without a text id there is nothing to look up, and the requirement stays blank.
  return unlockLocId.empty() ? "" : Zorv::Localization::LocalizationManager::GetText(unlockLocId);
}

bool ConditionCosmeticSlotUnlockHelper::ShouldUnlock() const {
  return ConditionManager::IsConditionEnabled(conditionId) || IsForced();
}

void MineLevelCosmeticSlotUnlockHelper::WhenStarted() {
  // One action serves both events, because either side of the comparison can change: the player's
  // mine, or the remote value it is measured against. The direct call settles the slot at the
  // start.
  const engine::Action<> onMineUpdated(this, [this] { UnlockConditionUpdated.Raise(); });
  StageManager::OnStageChanged() += onMineUpdated;
  Zorv::RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += onMineUpdated;
  onMineUpdated();
}

bool MineLevelCosmeticSlotUnlockHelper::ShouldUnlock() const {
  // Reaching the mine is enough: with UnlockMine at 3, the slot opens at CurrentMine 3, which the
  // player knows as Mine 4.
  return StageManager::CurrentMine() >= UnlockMine() || IsForced();
}

// The base class is abstract and isn't registered itself; both subclasses take over these fields
// through Base.
void BaseCosmeticSlotUnlockHelper::Describe(engine::TypeOf<BaseCosmeticSlotUnlockHelper>& type) {
  type.Base<engine::Component>()
      .Field("unlockSlotId", &BaseCosmeticSlotUnlockHelper::unlockSlotId)
      .Field("allowRelock", &BaseCosmeticSlotUnlockHelper::allowRelock)
      .Operation("TryForceUnlock", &BaseCosmeticSlotUnlockHelper::TryForceUnlock);
}

void ConditionCosmeticSlotUnlockHelper::Describe(engine::TypeOf<ConditionCosmeticSlotUnlockHelper>& type) {
  type.Base<BaseCosmeticSlotUnlockHelper>()
      .Field("conditionId", &ConditionCosmeticSlotUnlockHelper::conditionId)
      .Field("unlockLocId", &ConditionCosmeticSlotUnlockHelper::unlockLocId);
}
static const engine::Registered<ConditionCosmeticSlotUnlockHelper> byCondition;

void MineLevelCosmeticSlotUnlockHelper::Describe(engine::TypeOf<MineLevelCosmeticSlotUnlockHelper>& type) {
  type.Base<BaseCosmeticSlotUnlockHelper>().Field("remoteUnlockMine",
                                                  &MineLevelCosmeticSlotUnlockHelper::remoteUnlockMine);
}
static const engine::Registered<MineLevelCosmeticSlotUnlockHelper> byMine;

}  // namespace Gameplay::Cosmetics

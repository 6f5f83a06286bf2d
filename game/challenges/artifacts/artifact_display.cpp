/*
 * Shows one artifact on screen and turns presses of its buttons into unlocks and level-ups. Setup
 * stores the artifact that the other methods read, so it has to come before them; WhenStarted
 * calls it for a display with a fixed spell. A press changes the artifact, whose events lead back
 * here to redraw level, price, progress and locked state. Changes of language and boosters arrive
 * as events too. Milestone rewards are put into the cache by the artifact, and this class then
 * requests their display.
 */
#include "game/challenges/artifacts/artifact_display.h"

#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/analytics/analytics_manager.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/challenges/artifacts/artifact_milestone_icons.h"
#include "game/challenges/artifacts/artifact_reward_cache_helper.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/localisation/localization_language_manager.h"
#include "game/ui/audio/audio_manager.h"

namespace Gameplay::Artifacts {

using engine::Object;
using engine::Ref;

namespace {

// The colour tag is left open, so the next value, which ModifierText appends after the arrow,
// falls under it.
constexpr std::string_view kNewLevelTextTags = " <color=#2DAD00><sprite=\"ArrowSprite\" index=0, tint=1>";
constexpr float kSecondsOfADoubleTap = 0.6f;

void ReportPress(const Artifact& artifact) {
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent("ui_navigate", {{"spell_id_upgrade", artifact.ArtifactId()}});
}

std::string ModifierText(const Artifact& artifact) {
  const int level = artifact.CurrentLevel();
  // At level 3 the label shows the value of level 3, the arrow and the value of level 4. At the
  // last level no value beyond it is asked for.
  const std::string next =
      artifact.IsMaxLevel() ? "MAX" : ArtifactDataAccessor::GetArtifactModifierText(artifact.ArtifactId(), level + 1);
  return ArtifactDataAccessor::GetArtifactModifierText(artifact.ArtifactId(), level) + std::string(kNewLevelTextTags) +
         next;
}

}  // namespace

void ArtifactDisplay::WhenStarted() {
  if (!displaySpecificSpell) return;
  Artifact* artifact = ArtifactManager::GetArtifact(toDisplayArtifactId.Value());
  if (artifact) Setup(*artifact, {this, [this](double missing) { defaultCannotAffordEvent.Raise(missing); }});
}

void ArtifactDisplay::Setup(Artifact& artifact, const engine::Action<double>& cannotAfford) {
  cachedArtifactInfo = artifact;
  ShowTexts();
  ShowIcon();

  unlockButton->AddCannotAffordEvent(cannotAfford);
  upgradeButton->AddCannotAffordEvent(cannotAfford);
  SetupUnlockButtons();
  SetupUpgradeButton();
  if (infoButton) infoButton->OnClick().Resubscribe({this, &ArtifactDisplay::ShowInfo});
  if (forceActive && !artifact.Unlocked()) SetUnlockAvailable(true);

  artifact.OnUnlockStateChange().Resubscribe({this, &ArtifactDisplay::RefreshUnlockedState});
  artifact.OnArtifactLevelChange.Resubscribe({this, &ArtifactDisplay::OnArtifactLevelChange});
  artifact.OnRewardClaimed.Resubscribe({this, &ArtifactDisplay::OnArtifactRewardClaimed});
  Zorv::Localization::LocalizationLanguageManager::LanguageChangedAction().Resubscribe(
      {this, &ArtifactDisplay::ShowTexts});
  Challenges::ChallengeManager::ActiveBoostersChanged().Resubscribe({this, &ArtifactDisplay::OnBoostersChanged});
  // The subscriptions tell of later changes, so the present state is shown by hand once.
  RefreshUnlockedState(artifact.Unlocked());
  OnArtifactRewardClaimed();
}

void ArtifactDisplay::OnBoostersChanged() {
  // Boosters change the spell's value and both prices. Milestone progress depends on the level and
  // the table, so it isn't redrawn.
  ShowTexts();
  SetupUnlockButtons();
  SetupUpgradeButton();
}

void ArtifactDisplay::ShowTexts() {
  Artifact& artifact = *cachedArtifactInfo;
  nameLabel->SetText(artifact.ArtifactName());
  effectLabel->SetText(ArtifactDataAccessor::GetArtifactEffectText(artifact.ArtifactId()));
  ShowLevel();
  // Inactive ones are included because one of the two holders is switched off, and what lies in it
  // must be up to date when it is shown.
  for (auto* behaviour : Owner().AllBelow<ArtifactConditionalBehaviour>(engine::Include::Inactive)) {
    behaviour->OnSetArtifact(artifact);
  }
}

void ArtifactDisplay::ShowIcon() {
  if (icon) icon->SetSprite(cachedArtifactInfo->IconSprite());
  if (!useDynamicIcon) return;
  // Setup can run again for another artifact, so the former copy goes first, even if the new spell
  // turns out to have no template.
  if (currentIcon) currentIcon->Owner().Destroy();
  const Ref<ArtifactDisplayIcon> iconTemplate = ArtifactDataAccessor::GetIconTemplate(DisplayedSpellId());
  if (!iconTemplate) return;
  Object& shown = iconTemplate->Owner().Copy(iconHolder.Get());
  // The copy brings the template's placement along, so it is moved to the holder's origin and
  // given this display's scale.
  shown.SetLocalPosition({});
  shown.SetLocalScale(iconScale);
  currentIcon = shown.Require<ArtifactDisplayIcon>();
}

void ArtifactDisplay::ShowLevel() const {
  levelLabel->SetText(engine::Format(levelFormat, cachedArtifactInfo->CurrentLevel()));
  modifierLabel->SetText(ModifierText(*cachedArtifactInfo));
}

void ArtifactDisplay::ShowProgress() const {
  onSetRewardProgress.Raise(
      ArtifactDataAccessor::GetMilestoneProgress(DisplayedSpellId(), cachedArtifactInfo->CurrentLevel()));
}

bool ArtifactDisplay::IsFree() const {
  // UnlockCost is cut to a whole number, so 10 gems at a booster factor of 0.05 give 0.5, then 0,
  // and count as free. Once the level is above 0, this is false.
  return freeUnlockButton && cachedArtifactInfo->UnlockCost() < 1 && cachedArtifactInfo->CurrentLevel() == 0;
}

void ArtifactDisplay::SetupUnlockButtons() {
  const auto report = [this] { ReportPress(*cachedArtifactInfo); };
  unlockButton->Setup(cachedArtifactInfo->UnlockCost(), {this, &ArtifactDisplay::Unlock},
                      {"spellbook_unlock", DisplayedSpellId()}, {this, report});
  if (!freeUnlockButton) return;
  freeUnlockButton->Owner().SetActive(IsFree());
  unlockButton->Owner().SetActive(!IsFree());
  // This method runs again when boosters change; without the removal, listeners would pile up and
  // one click would be handled several times.
  freeUnlockButton->OnClick().RemoveAllListeners();
  freeUnlockButton->OnClick() += {this, [this] {
                                    // Asked again at the press: the booster may have ended, or an
                                    // earlier tap may already have unlocked the artifact. Then
                                    // nothing is given or reported.
                                    if (!IsFree()) return;
                                    Unlock();
                                    ReportPress(*cachedArtifactInfo);
                                  }};
}

void ArtifactDisplay::SetupUpgradeButton() const {
  const auto report = [this] { ReportPress(*cachedArtifactInfo); };
  // The price belongs to the present level, so this has to run again after each change of level.
  upgradeButton->Setup(cachedArtifactInfo->UpgradeCost(), {this, &ArtifactDisplay::LevelUp},
                       {"spellbook_upgrade", DisplayedSpellId()}, {this, report});
  upgradeButton->Owner().SetActive(!cachedArtifactInfo->IsMaxLevel());
}

void ArtifactDisplay::Unlock() {
  cachedArtifactInfo->Unlock();
  Celebrate(onUnlockEvent);
}

void ArtifactDisplay::LevelUp() {
  // The order matters, since both milestone questions go by the present level. With a milestone at
  // 5 and level 4, IsBeforeMilestone looks for 5, TryLevelUp makes the level 5, and
  // CheckMilestoneCrossed then finds exactly 5. Asked after the step, the first would look for 6.
  if (cachedArtifactInfo->IsBeforeMilestone()) OnMilestoneAhead.Raise(cachedArtifactInfo);
  cachedArtifactInfo->TryLevelUp();
  Celebrate(onUpgradeEvent);
  if (!cachedArtifactInfo->CheckMilestoneCrossed()) return;
  onReward.Raise();
  ArtifactRewardCacheHelper::RequestDisplay();
}

void ArtifactDisplay::Celebrate(const engine::SceneEvent<>& event) const {
  Game::Audio::AudioManager::Instance()->Play("UpgradePurchase");
  Zorv::Haptic::HapticManager::Haptic(Zorv::Haptic::HapticType::Light);
  event.Raise();
}

void ArtifactDisplay::PlayIcon() const {
  if (currentIcon) currentIcon->TriggerUpgradeEffect();
}

void ArtifactDisplay::RefreshUnlockedState(bool unlocked) const {
  // With forceActive the object's active state is left alone. Otherwise a hidden artifact is
  // switched off, even when it is unlocked.
  if (!forceActive) Owner().SetActive(!cachedArtifactInfo->ShouldBeHidden());
  lockedHolder->SetActive(!unlocked);
  unlockedHolder->SetActive(unlocked);
  ShowProgress();
}

// The button for the next level lies where the last one was bought: the second tap of a double tap buys nothing.
void ArtifactDisplay::OnArtifactLevelChange(int /*level*/) {
  // Artifact::Unlock raises this too, with level 1, so the pause below also covers the upgrade
  // button that has just taken the unlock button's place.
  ShowLevel();
  SetupUpgradeButton();
  ShowProgress();
  PlayIcon();
  upgradeButton->SetInteractable(false);
  // Unscaled time keeps the wait at 0.6 seconds even when game time is slowed or stopped. The
  // callback holds the button itself and not this display.
  Zorv::Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(
      kSecondsOfADoubleTap, {upgradeButton.Get(), [button = upgradeButton] { button->SetInteractable(true); }});
}

void ArtifactDisplay::OnArtifactRewardClaimed() const {
  for (auto* milestones : Owner().AllBelow<ArtifactRewardsDisplayContainer>(engine::Include::Inactive)) {
    milestones->UpdateClaimedRewards(cachedArtifactInfo->FreeRewardTiersClaimed());
  }
}

void ArtifactDisplay::ShowInfo() const { OnInfoClicked.Raise(cachedArtifactInfo); }

Ref<Object> ArtifactDisplay::GetArtifactIcon() const {
  // The copied icon comes before the fixed one; with neither, the result is none.
  return currentIcon ? &currentIcon->Owner() : icon ? &icon->Owner() : nullptr;
}

Ref<engine::Button> ArtifactDisplay::GetButton() const { return unlockButton->Button(); }

Ref<Object> ArtifactDisplay::ButtonAnchor() const {
  // Picks the button that suits the present state. IsFree is false when freeUnlockButton is none,
  // so that reference is followed only where it exists.
  if (cachedArtifactInfo->Unlocked()) return upgradeButton->Owner();
  return IsFree() ? freeUnlockButton->Owner() : unlockButton->Owner();
}

std::string ArtifactDisplay::DisplayedSpellId() const { return cachedArtifactInfo->ArtifactId(); }

void ArtifactDisplayIcon::Describe(engine::TypeOf<ArtifactDisplayIcon>& type) {
  type.Base<engine::Component>().Field("onTriggerUpgrade", &ArtifactDisplayIcon::onTriggerUpgrade);
}
static const engine::Registered<ArtifactDisplayIcon> registeredArtifactIcon;

void ArtifactConditionalBehaviour::Describe(engine::TypeOf<ArtifactConditionalBehaviour>& type) {
  type.Base<engine::Component>();
}

void ArtifactDisplay::Describe(engine::TypeOf<ArtifactDisplay>& type) {
  using Self = ArtifactDisplay;
  // ShowInfo is registered by name as an operation, besides being the handler of infoButton.
  type.Base<engine::Component>()
      .Field("displaySpecificSpell", &Self::displaySpecificSpell)
      .Field("toDisplayArtifactId", &Self::toDisplayArtifactId)
      .Field("nameLabel", &Self::nameLabel)
      .Field("unlockedHolder", &Self::unlockedHolder)
      .Field("lockedHolder", &Self::lockedHolder)
      .Field("unlockReadyHolder", &Self::unlockReadyHolder)
      .Field("useDynamicIcon", &Self::useDynamicIcon)
      .Field("icon", &Self::icon)
      .Field("iconHolder", &Self::iconHolder)
      .Field("iconScale", &Self::iconScale)
      .Field("levelLabel", &Self::levelLabel)
      .Field("levelFormat", &Self::levelFormat)
      .Field("effectLabel", &Self::effectLabel)
      .Field("modifierLabel", &Self::modifierLabel)
      .Field("freeUnlockButton", &Self::freeUnlockButton)
      .Field("unlockButton", &Self::unlockButton)
      .Field("upgradeButton", &Self::upgradeButton)
      .Field("infoButton", &Self::infoButton)
      .Field("onUnlockEvent", &Self::onUnlockEvent)
      .Field("onUpgradeEvent", &Self::onUpgradeEvent)
      .Field("OnInfoClicked", &Self::OnInfoClicked)
      .Field("onSetRewardProgress", &Self::onSetRewardProgress)
      .Field("forceActive", &Self::forceActive)
      .Field("rewardDelay", &Self::rewardDelay)
      .Field("onReward", &Self::onReward)
      .Field("defaultCannotAffordEvent", &Self::defaultCannotAffordEvent)
      .Operation("ShowInfo", &Self::ShowInfo);
}
static const engine::Registered<ArtifactDisplay> registeredArtifactDisplay;

}  // namespace Gameplay::Artifacts

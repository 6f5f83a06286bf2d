/*
 * Opens the spellbook and keeps its cards in step with what can be bought. The first opening
 * copies a card for each offered spell and wires its clicks to this screen; later ones reuse the
 * cards. Each unlocking runs RefreshDisplays again, so the next spell in order becomes available.
 * Every opening also asks for unclaimed rewards to be compiled and then requests their display.
 */
#include "game/challenges/artifacts/artifact_ui_screen.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/challenges/artifacts/artifact_reward_cache_helper.h"
#include "game/challenges/artifacts/artifact_upgrade_animation_helper.h"
#include "game/data/store/data_accessor.h"
#include "game/framework/conditions/condition_manager.h"

namespace Gameplay::Artifacts {

bool ArtifactUIScreen::ShouldShowAll() {
  return !Zorv::Conditions::ConditionManager::IsConditionEnabled("ArtifactsForcePurchaseOrder");
}

void ArtifactUIScreen::OnDisplay() {
  UiScreen::OnDisplay();
  if (spellDisplays.empty()) MakeCards();
  // Compiling has to be asked for first, so that the display request finds the rewards.
  OnRequestCompileUnclaimedRewards().Raise();
  ArtifactRewardCacheHelper::RequestDisplay();
}

void ArtifactUIScreen::MakeCards() {
  // Without such a table, the template set in the scene stays in use.
  if (const auto* selection = Zorv::Data::DataAccessor::GetData<DataAssetArtifactTemplateSelection>()) {
    artifactDisplayTemplate = selection->Data().GetTemplate();
  }
  for (Artifact* artifact : ArtifactManager::OfferedArtifacts()) {
    engine::Object& card = artifactDisplayTemplate->Owner().Copy(spellGridParent.Get());
    card.SetName(artifact->ArtifactId());
    auto& display = spellDisplays.emplace_back(card.Require<ArtifactDisplay>());
    display->Setup(*artifact, {this, [this](double missing) { OnNotAffordable.Raise(missing); }});
    display->OnInfoClicked += {this, &ArtifactUIScreen::ShowInfo};
    display->OnMilestoneAhead += {this, &ArtifactUIScreen::ShowUpgrade};
  }
  RefreshDisplays();
  Artifact::ArtifactUnlockedEvent() += {this, &ArtifactUIScreen::OnSpellUnlocked};
}

void ArtifactUIScreen::RefreshDisplays() const {
  const bool showsAll = ShouldShowAll();
  bool isNext = true;
  for (const auto& display : spellDisplays) {
    const Artifact& artifact = *display->GetArtifactInfo();
    // Skipped cards keep the availability they had and do not use up the turn of the next spell.
    if (!showsAll && (artifact.Unlocked() || artifact.ShouldBeHidden())) continue;
    // Whoever bought a spell that asks for more would have nothing of it.
    display->SetUnlockAvailable((showsAll || std::exchange(isNext, false)) && artifact.RequirementsMet());
  }
}

// With rewards on, the request goes out as an event that the reward popup listens to; otherwise
// this screen's own popup opens.
void ArtifactUIScreen::ShowInfo(const engine::Ref<Artifact>& artifact) {
  if (ArtifactManager::ShouldReward()) return OnRequestDisplayRewardDescription().Raise(artifact);
  descriptionPopup->DisplaySpell(*artifact);
}

// Makes a new copy under this screen for each call; the template itself is not played.
void ArtifactUIScreen::ShowUpgrade(const engine::Ref<Artifact>& artifact) {
  engine::Object& animation = upgradeAnimationTemplate->Owner().Copy(&Owner());
  animation.Require<ArtifactUpgradeAnimationHelper>().StartAnimation(artifact, {});
}

// The order is that of the offered spells. The pointer is borrowed from the screen's list.
ArtifactDisplay* ArtifactUIScreen::GetFirstActiveSpellDisplay() const {
  const auto found =
      std::ranges::find_if(spellDisplays, [](const auto& display) { return display->IsActiveAndEnabled(); });
  return found == spellDisplays.end() ? nullptr : found->Get();
}

void ArtifactDescriptionPopup::DisplaySpell(const Artifact& artifact) {
  nameLabel->SetText(artifact.ArtifactName());
  descriptionLabel->SetText(ArtifactDataAccessor::GetArtifactDescriptionText(artifact.ArtifactId()));
  TransitionIn(false);
}

// OnNotAffordable is a scene event and is registered like a field. The static events are not, as
// code subscribes to them directly.
void ArtifactUIScreen::Describe(engine::TypeOf<ArtifactUIScreen>& type) {
  type.Base<UiScreen>()
      .Field("artifactDisplayTemplate", &ArtifactUIScreen::artifactDisplayTemplate)
      .Field("spellGridParent", &ArtifactUIScreen::spellGridParent)
      .Field("descriptionPopup", &ArtifactUIScreen::descriptionPopup)
      .Field("upgradeAnimationTemplate", &ArtifactUIScreen::upgradeAnimationTemplate)
      .Field("OnNotAffordable", &ArtifactUIScreen::OnNotAffordable);
}
static const engine::Registered<ArtifactUIScreen> registeredSpellbook;

void ArtifactDescriptionPopup::Describe(engine::TypeOf<ArtifactDescriptionPopup>& type) {
  type.Base<UiScreen>()
      .Field("nameLabel", &ArtifactDescriptionPopup::nameLabel)
      .Field("descriptionLabel", &ArtifactDescriptionPopup::descriptionLabel);
}
static const engine::Registered<ArtifactDescriptionPopup> registeredDescriptionPopup;

}  // namespace Gameplay::Artifacts

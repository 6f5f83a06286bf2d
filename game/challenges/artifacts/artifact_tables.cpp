/*
 * Checks the rows of the spellbook's tables and answers the few questions that the rows themselves
 * can answer. Each CheckRow states through Require what other code may then count on, such as a
 * known spell id, a reachable milestone level or a fallback card. The milestone check reads the
 * control table, so the two depend on each other's contents. The Describe functions tie the
 * members to the names they are registered under, and the objects at the end register the tables.
 */
#include "game/challenges/artifacts/artifact_tables.h"

#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact_display.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_rules.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/rewards/castle_data_accessor.h"
#include "ids/data_ids_artifact_id.h"

namespace Gameplay::Artifacts {

using Castle::CastleDataAccessor;
using Zorv::Data::DataAccessor;
using Zorv::Data::Require;

void DataAssetArtifactControls::CheckRow(const DataArtifactControl& control) const {
  Require(::Data::DataIdsArtifactID::IndexOf(control.spellID) >= 0, "ids.txt lists the spell");
  Require(control.totalUpgradeLevels > 0, "a spell has a level");
  // Only the unlock price may be 0. An increment of 0 is allowed, while a negative one would make
  // later levels cheaper.
  Require(control.unlockHCCost >= 0 && control.firstHCUpgradeCost >= 1 && control.upgradeHCIncrement >= 0,
          "a spell may be free, its levels cost something, and a later one no less");
  // Each prefix is joined with the id to make a text key, so "norbert_booster" needs
  // "name_spell_norbert_booster" and three more. A new spell needs all four texts.
  for (const char* text : {"name_spell_", "desc_spell_", "subheader_spell_", "modifier_spell_"}) {
    Zorv::Data::RequireText(text + control.spellID);
  }
}

// Searches in row order, so the first of several rows for a spell counts. The pointer refers to
// the row inside the table; the caller does not own it.
const DataArtifactControl* DataAssetArtifactOverrides::GetHasOverride(std::string_view artifactId) const {
  const auto found = std::ranges::find(Data(), artifactId, &DataArtifactControl::spellID);
  return found == Data().end() ? nullptr : &*found;
}

// Builds the reward anew from the row's type and amount on each call; nothing is kept in the row.
std::optional<Castle::CastleReward> DataArtifactRewardMilestone::GetFreeReward() const {
  return CastleDataAccessor::TryGenerateCastleReward(freeRewardType, freeRewardAmount);
}

std::optional<Castle::CastleReward> DataArtifactRewardMilestone::GetPremiumReward() const {
  return CastleDataAccessor::TryGenerateCastleReward(premiumRewardType, premiumRewardAmount);
}

// The bounds come from the control row of the same spell. With totalUpgradeLevels at 10, levels 2
// to 10 pass; level 1 does not, as it comes with the spell itself.
void DataAssetArtifactRewardMilestones::CheckRow(const DataArtifactRewardMilestone& milestone) const {
  const auto& control = DataAccessor::GetData<DataAssetArtifactControls>("").GetFirstDataForItem(milestone.spellID);
  Require(milestone.unlockLevel > 1 && milestone.unlockLevel <= control.totalUpgradeLevels,
          "a milestone is a level that the player can buy");
  Require(milestone.GetFreeReward() && milestone.GetPremiumReward(), "a milestone's rewards have an alias");
}

// Only the main picture is required. The locked and transparent ones and the icon template may be
// left null as far as this check goes.
void DataAssetArtifactIcon::CheckRow(const DataArtifactIcon& icon) const {
  Require(::Data::DataIdsArtifactID::IndexOf(icon.spellId.Value()) >= 0, "ids.txt lists the spell");
  Require(icon.icon != nullptr, "a spell has a picture");
}

// Writes its template to chosen even when the condition is off, so chosen means something only if
// the result is true.
bool DataArtifactTemplateSelectionOption::GetShouldSelectDisplay(engine::Ref<ArtifactDisplay>& chosen) const {
  chosen = displayTemplate;
  return Zorv::Conditions::ConditionManager::IsConditionEnabled(condition);
}

engine::Ref<ArtifactDisplay> DataArtifactTemplateSelection::GetTemplate() const {
  engine::Ref<ArtifactDisplay> chosen;
  // any_of stops at the first option that is on, which leaves that option's template in chosen.
  // With the first off and the next two on, the second is taken. If all are off, chosen holds the
  // last one's template, so hasChosen has to decide.
  const bool hasChosen = std::ranges::any_of(options, [&](const DataArtifactTemplateSelectionOption& option) {
    return option.GetShouldSelectDisplay(chosen);
  });
  return hasChosen ? chosen : defaultTemplate;
}

// GetTemplate falls back on this card when no condition is on, and also when the list of options
// is empty.
void DataAssetArtifactTemplateSelection::CheckRow(const DataArtifactTemplateSelection& selection) const {
  Require(selection.defaultTemplate.Get() != nullptr, "there is a card for when no option applies");
}

// The strings are separate from the members. Renaming a member alone leaves the registered name as
// it was.
void DataArtifactControl::Describe(engine::TypeOf<DataArtifactControl>& type) {
  using Self = DataArtifactControl;
  type.Field("order", &Self::order)
      .Field("spellID", &Self::spellID)
      .Field("defaultBuilt", &Self::defaultBuilt)
      .Field("isActive", &Self::isActive)
      .Field("unlockHCCost", &Self::unlockHCCost)
      .Field("firstHCUpgradeCost", &Self::firstHCUpgradeCost)
      .Field("upgradeHCIncrement", &Self::upgradeHCIncrement)
      .Field("totalUpgradeLevels", &Self::totalUpgradeLevels)
      .Field("firstModifierValue", &Self::firstModifierValue)
      .Field("modifierUpgradeIncrement", &Self::modifierUpgradeIncrement);
}

void DataArtifactRewardMilestone::Describe(engine::TypeOf<DataArtifactRewardMilestone>& type) {
  using Self = DataArtifactRewardMilestone;
  type.Field("order", &Self::order)
      .Field("spellID", &Self::spellID)
      .Field("isActive", &Self::isActive)
      .Field("unlockLevel", &Self::unlockLevel)
      .Field("freeRewardType", &Self::freeRewardType)
      .Field("freeRewardAmount", &Self::freeRewardAmount)
      .Field("premiumRewardType", &Self::premiumRewardType)
      .Field("premiumRewardAmount", &Self::premiumRewardAmount);
}

// The id is registered as spellId here, but as spellID in the control and milestone rows.
void DataArtifactIcon::Describe(engine::TypeOf<DataArtifactIcon>& type) {
  type.Field("spellId", &DataArtifactIcon::spellId)
      .Field("icon", &DataArtifactIcon::icon)
      .Field("lockedIcon", &DataArtifactIcon::lockedIcon)
      .Field("transparentIcon", &DataArtifactIcon::transparentIcon)
      .Field("textGradient", &DataArtifactIcon::textGradient)
      .Field("iconTemplate", &DataArtifactIcon::iconTemplate);
}

void DataArtifactTemplateSelectionOption::Describe(engine::TypeOf<DataArtifactTemplateSelectionOption>& type) {
  type.Field("condition", &DataArtifactTemplateSelectionOption::condition)
      .Field("displayTemplate", &DataArtifactTemplateSelectionOption::displayTemplate);
}

void DataArtifactTemplateSelection::Describe(engine::TypeOf<DataArtifactTemplateSelection>& type) {
  type.Field("options", &DataArtifactTemplateSelection::options)
      .Field("defaultTemplate", &DataArtifactTemplateSelection::defaultTemplate);
}

static const engine::Registered<DataAssetArtifactControls> artifactControls;
// Has the same row type as the controls, so one Describe serves both tables.
static const engine::Registered<DataAssetArtifactOverrides> artifactOverrides;
static const engine::Registered<DataAssetArtifactRewardMilestones> artifactRewardMilestones;
static const engine::Registered<DataAssetArtifactIcon> artifactIcons;
static const engine::Registered<DataAssetArtifactTemplateSelection> artifactTemplateSelection;

}  // namespace Gameplay::Artifacts

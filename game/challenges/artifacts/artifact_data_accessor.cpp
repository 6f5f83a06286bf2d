/*
 * Answers questions about spells from data tables: rows are looked up by id, and values and prices
 * are worked out from a level and a booster factor. Initialise groups the milestone rows by spell
 * and follows later changes of them; the milestone queries read that lookup, so they find nothing
 * before it is filled. Control rows and icons are looked up anew at each call. The player's level
 * isn't held here: callers pass it in.
 */
#include "game/challenges/artifacts/artifact_data_accessor.h"

#include <algorithm>
#include <map>

#include "engine/loop/hooks.h"
#include "game/challenges/artifacts/artifact_tables.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/data/store/rows_of.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/localisation/localization_manager.h"
#include "ids/data_ids_booster_id.h"

namespace Gameplay::Artifacts {
namespace {

using Challenges::ChallengeDataAccessor;
using Challenges::ChallengeManager;
using ::Data::DataIdsBoosterID;
using Zorv::Conditions::ConditionManager;
using Zorv::Data::DataAccessor;
using Zorv::Data::RowsOf;
using Zorv::Localization::LocalizationManager;

// What a booster of the run that is on makes of a spell's value or price; 1 in the mine.
double BoosterFactor(std::string_view boosterId) {
  // The neutral result is 1 because callers multiply by it.
  const bool isActive = ChallengeManager::ModeEnabled() && ChallengeManager::GetChallengeBoosterActive(boosterId, 0);
  return isActive ? ChallengeDataAccessor::GetBoosterValue(boosterId) : 1;
}

struct ArtifactDataState {
  Zorv::RemoteConfig::RemoteBool remoteDisplayIcon{"artifacts_display_reward_icons", true};
  std::map<std::string, ArtifactDataAccessor::Milestones, std::less<>> artifactRewardsLookup;
};
engine::Static<ArtifactDataState> data;

const DataArtifactControl* FindControl(std::string_view artifactId) {
  const auto* overrides = DataAccessor::GetData<DataAssetArtifactOverrides>();
  // An override row replaces the control row as a whole; the fields of the two aren't merged.
  if (const auto* replacement = overrides ? overrides->GetHasOverride(artifactId) : nullptr) return replacement;
  const auto* controls = DataAccessor::GetData<DataAssetArtifactControls>();
  return controls ? controls->GetFirstDataForItemOrNull(artifactId) : nullptr;
}

const DataArtifactControl& Control(std::string_view artifactId) {
  // GetArtifactIsActive and GetArtifactDefaultBuilt go to FindControl instead, and take a missing
  // row as false.
  const DataArtifactControl* control = FindControl(artifactId);
  if (!control) throw engine::Error("There is no spell " + std::string(artifactId) + ".");
  return *control;
}

const DataArtifactIcon* FindIcon(std::string_view artifactId) {
  const auto icons = RowsOf<DataAssetArtifactIcon>();
  const auto found = std::ranges::find_if(icons, [&](const auto& row) { return row.spellId == artifactId; });
  return found == icons.end() ? nullptr : &*found;
}

void GroupMilestones() {
  // Emptied first, since this runs again on remote changes and would otherwise list milestones
  // twice. Within a spell the rows keep the table's order, and that position is the index under
  // which Artifact saves claims: moving a row makes saved claims point to another milestone.
  data->artifactRewardsLookup.clear();
  for (const DataArtifactRewardMilestone& milestone : RowsOf<DataAssetArtifactRewardMilestones>()) {
    data->artifactRewardsLookup[milestone.spellID].push_back(&milestone);
  }
}

void AnnounceEnabled(bool /*isEnabled*/) {
  ArtifactDataAccessor::ArtifactsEnabledValueChangeAction().Raise(ArtifactDataAccessor::ArtifactsEnabled());
}

void FollowCondition() {
  constexpr std::string_view kCondition = Zorv::Conditions::ConditionIdConstants::ArtifactsEnabled;
  if (!ConditionManager::TryGetCondition(kCondition)) return;
  ConditionManager::SubscribeToConditionEnableStateChange(kCondition, &AnnounceEnabled);
}

const engine::StartupHook hook(&ArtifactDataAccessor::Initialise);

}  // namespace

void ArtifactDataAccessor::Initialise() {
  if (auto* table = DataAccessor::GetData<DataAssetArtifactRewardMilestones>()) {
    table->DetectedRemoteDataChangeAction.Resubscribe(&GroupMilestones);
  }
  // The subscription covers later changes, so the rows present now are grouped by hand.
  // InitializedAction comes afterwards, so that its listeners find the milestones.
  GroupMilestones();
  InitializedAction().Raise();
  ConditionManager::WhenReady(&FollowCondition);
}

bool ArtifactDataAccessor::IsInitialized() { return DataAccessor::IsInitialized(); }
bool ArtifactDataAccessor::DisplayRewardIcons() { return data->remoteDisplayIcon.Value(); }
float ArtifactDataAccessor::GetBaseTipValue() {
  return Economy::CurrentLevelPropertiesAccessor::Globals().baseTipValue;
}

bool ArtifactDataAccessor::GetArtifactIsActive(std::string_view artifactId) {
  const DataArtifactControl* control = FindControl(artifactId);
  return control && control->isActive;
}

bool ArtifactDataAccessor::GetArtifactDefaultBuilt(std::string_view artifactId) {
  const DataArtifactControl* control = FindControl(artifactId);
  return control && control->defaultBuilt;
}

int ArtifactDataAccessor::GetArtifactOrder(std::string_view artifactId) { return Control(artifactId).order; }

int ArtifactDataAccessor::GetArtifactMaxLevel(std::string_view artifactId) {
  return Control(artifactId).totalUpgradeLevels;
}

double ArtifactDataAccessor::GetArtifactValue(std::string_view artifactId, int level) {
  const DataArtifactControl& control = Control(artifactId);
  // Level 1 has the first value, and each further level adds one increment. With a first value of
  // 2 and an increment of 0.5, level 3 gives 2 + 0.5 * 2 = 3; an active booster of 1.5 makes it
  // 4.5.
  const double value = control.firstModifierValue + control.modifierUpgradeIncrement * (level - 1);
  return BoosterFactor(DataIdsBoosterID::BoostSpellBuffs) * value;
}

int ArtifactDataAccessor::GetArtifactUnlockCost(std::string_view artifactId) {
  // The cast drops the fraction: 25 at a factor of 0.5 costs 12. A result below 1 becomes 0, which
  // ArtifactDisplay::IsFree takes as free.
  return static_cast<int>(Control(artifactId).unlockHCCost * BoosterFactor(DataIdsBoosterID::BoostSpellCostModifier));
}

int ArtifactDataAccessor::GetArtifactUpgradeCost(std::string_view artifactId, int level) {
  const DataArtifactControl& control = Control(artifactId);
  // The step from level 1 to 2 costs the first price, without a rise. From level 3, with a first
  // price of 10 and a rise of 5, it is 10 + 5 * 2 = 20, and a factor of 0.75 makes that 15.
  const float rise = control.upgradeHCIncrement * static_cast<float>(level - 1);
  return static_cast<int>((control.firstHCUpgradeCost + rise) *
                          BoosterFactor(DataIdsBoosterID::BoostSpellCostModifier));
}

std::string ArtifactDataAccessor::GetArtifactNameText(const std::string& artifactId) {
  return LocalizationManager::GetText("name_spell_" + artifactId);
}

std::string ArtifactDataAccessor::GetArtifactDescriptionText(const std::string& artifactId) {
  return LocalizationManager::GetText("desc_spell_" + artifactId);
}

std::string ArtifactDataAccessor::GetArtifactEffectText(const std::string& artifactId) {
  return LocalizationManager::GetText("subheader_spell_" + artifactId);
}

std::string ArtifactDataAccessor::GetArtifactModifierText(const std::string& artifactId, int level) {
  // The booster factor is already in this value, so the text shows the boosted number. The four
  // entries are made from it, and the placeholders in the spell's text decide which of them
  // appear.
  const double value = GetArtifactValue(artifactId, level);
  // The plain number comes last: its "()" is in all the others.
  const Zorv::Helper::TextFormatter formatter(Zorv::Helper::TextFormatter::Entries{
      LocalizationManager::GetMultiplierValueReplaceEntry(value),
      LocalizationManager::GetPercentageValueReplaceEntry(value),
      LocalizationManager::GetDurationValueReplaceEntry(value),
      LocalizationManager::GetNumberValueReplaceEntry(value),
  });
  return LocalizationManager::GetText("modifier_spell_" + artifactId, formatter);
}

std::shared_ptr<engine::Sprite> ArtifactDataAccessor::GetIcon(std::string_view artifactId) {
  const DataArtifactIcon* row = FindIcon(artifactId);
  return row ? row->icon : nullptr;
}

engine::Ref<ArtifactDisplayIcon> ArtifactDataAccessor::GetIconTemplate(std::string_view artifactId) {
  const DataArtifactIcon* row = FindIcon(artifactId);
  return row ? row->iconTemplate : nullptr;
}

ArtifactDataAccessor::Milestones ArtifactDataAccessor::GetRewardMilestones(std::string_view artifactId) {
  const auto found = data->artifactRewardsLookup.find(artifactId);
  return found == data->artifactRewardsLookup.end() ? Milestones() : found->second;
}

int ArtifactDataAccessor::GetTotalMilestones(std::string_view artifactId) {
  return static_cast<int>(GetRewardMilestones(artifactId).size());
}

float ArtifactDataAccessor::GetMilestoneProgress(std::string_view artifactId, int level) {
  int last = 0;
  for (const DataArtifactRewardMilestone* milestone : GetRewardMilestones(artifactId)) {
    const int next = milestone->unlockLevel;
    // For a level of 0 or more, last is at most level and next is above it, so the divisor is
    // positive. With milestones at 5 and 10, level 3 gives 3 / 5 = 0.6, level 5 gives 0, and level
    // 7 gives 2 / 5 = 0.4.
    if (next > level) return static_cast<float>(level - last) / static_cast<float>(next - last);
    last = next;
  }
  return 1;
}

bool ArtifactDataAccessor::GetShouldReward(std::string_view artifactId, int level, int& milestoneIndex,
                                           std::optional<Castle::CastleReward>& freeReward,
                                           std::optional<Castle::CastleReward>& premiumReward) {
  const Milestones milestones = GetRewardMilestones(artifactId);
  const auto found = std::ranges::find(milestones, level, &DataArtifactRewardMilestone::unlockLevel);
  const bool hasReward = found != milestones.end();
  // Index 0 also stands for the first milestone, so callers have to go by the returned bool. The
  // outputs are written in either case, so nothing of an earlier call is left in them.
  milestoneIndex = hasReward ? static_cast<int>(found - milestones.begin()) : 0;
  freeReward = hasReward ? (*found)->GetFreeReward() : std::nullopt;
  premiumReward = hasReward ? (*found)->GetPremiumReward() : std::nullopt;
  return hasReward;
}

int ArtifactDataAccessor::GetMilestonesReached(std::string_view artifactId, int level, Rewards& freeRewards,
                                               Rewards& premiumRewards) {
  freeRewards.clear();
  premiumRewards.clear();
  for (const DataArtifactRewardMilestone* milestone : GetRewardMilestones(artifactId)) {
    // Stops at the first milestone ahead, so the rows must be in rising order of level. With 5, 10
    // and 20, level 10 gives 2.
    if (milestone->unlockLevel > level) break;
    // An absent reward is kept as an empty entry: both lists stay as long as the count, and a
    // position in them is the milestone's index.
    freeRewards.push_back(milestone->GetFreeReward());
    premiumRewards.push_back(milestone->GetPremiumReward());
  }
  return static_cast<int>(freeRewards.size());
}

}  // namespace Gameplay::Artifacts

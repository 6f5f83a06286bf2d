/*
 * Gives the castle's rows their texts and rewards, and describes their fields to the engine so
 * that tables can fill them. Texts are looked up by id on each call and not kept in the row. A
 * building's rewards are put together afresh from its two pairs of type and value.
 */
#include "game/rewards/castle_rows.h"

#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "game/localisation/localization_manager.h"

namespace Gameplay::Castle {

using Zorv::Localization::LocalizationManager;

// With localiseName off, the row's own displayName is shown as written. The description has no
// such choice and goes through the building's id either way.
std::string DataCastleConfiguration::DisplayName() const {
  return localiseName ? LocalizationManager::GetText(buildingID) : displayName;
}

std::string DataCastleConfiguration::DisplayDescription() const {
  return LocalizationManager::GetDescriptionText(buildingID);
}

// A pair of type none is left out, so a position in the result doesn't tell which pair it came
// from: with reward1Type none and reward2Type reward_hc, the gems come first. The list is empty if
// both are none, while a value of 0 is kept.
std::vector<CastleReward> DataCastleConfiguration::GetRewards() const {
  std::vector<CastleReward> rewards;
  if (reward1Type != CastleRewardType::none) rewards.emplace_back(reward1Type, reward1Value);
  if (reward2Type != CastleRewardType::none) rewards.emplace_back(reward2Type, reward2Value);
  return rewards;
}

std::string DataGatedContentDisplayIds::UnlockText() const {
  return LocalizationManager::GetText(unlockLocalisationId);
}
std::string DataGatedContentDisplayIds::UnlockedText() const {
  return LocalizationManager::GetText(unlockedLocalisationId);
}

// A table may give a row as a bare list of values, as the dispatcher's test does, so the order of
// these calls matters as well as the names. Add or move a field here only together with the
// tables.
void DataCastleConfiguration::Describe(engine::TypeOf<DataCastleConfiguration>& type) {
  type.Field("buildingID", &DataCastleConfiguration::buildingID)
      .Field("localiseName", &DataCastleConfiguration::localiseName)
      .Field("displayName", &DataCastleConfiguration::displayName)
      .Field("unlockLevel", &DataCastleConfiguration::unlockLevel)
      .Field("costKey1", &DataCastleConfiguration::costKey1)
      .Field("costKey2", &DataCastleConfiguration::costKey2)
      .Field("costKey3", &DataCastleConfiguration::costKey3)
      .Field("buildTime", &DataCastleConfiguration::buildTime)
      .Field("reward1Type", &DataCastleConfiguration::reward1Type)
      .Field("reward1Value", &DataCastleConfiguration::reward1Value)
      .Field("reward2Type", &DataCastleConfiguration::reward2Type)
      .Field("reward2Value", &DataCastleConfiguration::reward2Value)
      .Field("displayIcon", &DataCastleConfiguration::displayIcon);
}

// Both contentUnlock and buffReward are described whatever bonusType says; the one that a row
// doesn't fill keeps its default.
void DataCastleConstructionOrder::Describe(engine::TypeOf<DataCastleConstructionOrder>& type) {
  type.Field("buildingId", &DataCastleConstructionOrder::buildingId)
      .Field("minUnlockLevel", &DataCastleConstructionOrder::minUnlockLevel)
      .Field("bonusType", &DataCastleConstructionOrder::bonusType)
      .Field("contentUnlock", &DataCastleConstructionOrder::contentUnlock)
      .Field("buffReward", &DataCastleConstructionOrder::buffReward);
}

void DataGatedContentDisplayIds::Describe(engine::TypeOf<DataGatedContentDisplayIds>& type) {
  type.Field("contentType", &DataGatedContentDisplayIds::contentType)
      .Field("unlockLocalisationId", &DataGatedContentDisplayIds::unlockLocalisationId)
      .Field("unlockedLocalisationId", &DataGatedContentDisplayIds::unlockedLocalisationId);
}

// The single field is what lets a row consist of nothing but a reference to a template.
void DataCastleRewardControllerInitializer::Describe(engine::TypeOf<DataCastleRewardControllerInitializer>& type) {
  type.Field("controllerTemplate", &DataCastleRewardControllerInitializer::controllerTemplate);
}

}  // namespace Gameplay::Castle

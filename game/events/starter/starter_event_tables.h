// The tables of a newcomer's first days: tasks, the ladder that their points climb, and the offers of each day.
#pragma once

#include <string>
#include <vector>

#include "game/data/store/data_asset.h"
#include "game/rewards/requests/reward_info.h"

namespace Data {

struct DataStarterEventTask {
  // Both rewards, the second of which may be empty. Whoever claims the task may add a payload to them.
  std::vector<Zorv::RewardSystem::RewardInfo>& RewardInfos();

  int order = 0;
  int day = 0;
  std::string taskId;
  bool isActive = true;  // Only for whoever edits the table: an inactive row is a task too.
  bool trackBeforeUnlock = false;
  std::string taskType;
  std::string taskRequirementId;
  double taskAmount = 0;
  std::string reward1Type;
  std::string reward1Variant;
  double reward1Amount = 0;
  std::string reward2Type;
  std::string reward2Variant;
  double reward2Amount = 0;

  static void Describe(engine::TypeOf<DataStarterEventTask>& type);

 private:
  void CreateRewardInfos();

  std::vector<Zorv::RewardSystem::RewardInfo> rewardInfos;
};

class DataAssetStarterEventTasks : public Zorv::Data::DataAsset<DataStarterEventTask> {
  void CheckRow(const DataStarterEventTask& task) const override;
};

struct DataStarterEventRewardsLadder {
  int level = 0;
  bool defaultBuilt = false;
  bool isActive = true;
  int requiredTaskPointTotal = 0;
  std::string rewardType;
  std::string rewardVariant;
  double rewardValue = 0;

  static void Describe(engine::TypeOf<DataStarterEventRewardsLadder>& type);
};

class DataAssetStarterEventRewardsLadder : public Zorv::Data::DataAsset<DataStarterEventRewardsLadder> {
  void CheckRow(const DataStarterEventRewardsLadder& rung) const override;
};

// Row n holds the offers of day n + 1: the first that is enabled and not sold out is shown.
struct DataStarterEventOfferWaterfall {
  std::string GetOfferInstanceId(const std::string& offerId) const { return waterfallId + "_" + offerId; }

  std::string waterfallId;
  std::vector<std::string> dailyOfferWaterfall;

  static void Describe(engine::TypeOf<DataStarterEventOfferWaterfall>& type);
};

struct DataAssetStarterEventOfferWaterfall : Zorv::Data::DataAsset<DataStarterEventOfferWaterfall> {};

}  // namespace Data

namespace Game::StarterEvent {

enum class OfferType { Gems, IAP, Subscription };

struct DataStarterEventOffer {
  std::string ReductionMessage() const;

  std::string offerId;
  bool hasEnableCondition = false;
  std::string enableConditionId;
  int availableCount = 1;  // In one waterfall.
  OfferType offerType{};
  int gemCost = 0;
  std::string iapId;  // The app store's product, unless gems pay.
  bool isReducedPrice = false;
  std::string reductionMessageLocId;

  static void Describe(engine::TypeOf<DataStarterEventOffer>& type);
};

class DataAssetStarterEventOffer : public Zorv::Data::DataAsset<DataStarterEventOffer> {
  void CheckRow(const DataStarterEventOffer& offer) const override;
};

}  // namespace Game::StarterEvent

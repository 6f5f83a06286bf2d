// The controllers of packs and of single cosmetics.
#include "engine/scene/scenes.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/packs/pack_content_info_screen.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/rewards/controllers/configured_reward_controller.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Castle {

using namespace Cosmetics;

// False when the reward has no such entry or when the entry can't be read as a yes or no, so a
// flag has to be given as true to take effect.
static bool IsNoted(const CastleReward& reward, std::string_view tag) {
  const DataCastleRewardMetaData* entry = reward.GetHasMetaData(tag);
  return entry && entry->TryGetBoolValue().value_or(false);
}

static void QueuePack(const std::string& packId) {
  // The bonus pack goes in first because the newest is opened first: the plain pack comes up, then
  // its bonus. Two packs queued this way stand as bonus, plain, bonus, plain.
  if (Zorv::Conditions::ConditionManager::IsConditionEnabled("ShouldDoublePacks"))
    CosmeticPackHandler::AddPackToQueue(packId + std::string(CosmeticsDataAccessor::BonusPackSuffix));
  CosmeticPackHandler::AddPackToQueue(packId);
}

// The one that opens packs in this scene; none while it shows one.
static CosmeticPackHandler* FreeHandler() {
  auto* handler = engine::Scenes::Get<CosmeticPackHandler>();
  return handler && !handler->IsPackOpening() ? handler : nullptr;
}

static void GrantPacks(const std::string& packId, const CastleReward& reward) {
  // Asked before anything is queued. Null when the reward isn't to be opened at once, when the
  // scene has no handler or when that one is busy; the packs then just wait in the queue.
  CosmeticPackHandler* opensOne = IsNoted(reward, "openInstant") ? FreeHandler() : nullptr;
  // With a handler at hand the reward gives at least one pack, even if its magnitude comes to 0.
  // Without doubling, a magnitude of 3 queues three, of which one opens now and two wait.
  const int count = std::max(WholeMagnitude(reward), opensOne ? 1 : 0);
  for (int granted = 0; granted < count; ++granted) QueuePack(packId);
  if (opensOne) opensOne->OpenNextPack();
}

class CastleRewardCosmeticPackController : public ConfiguredRewardController {
 public:
  void Setup(const CastleRewardInfo* info) override {
    CastleRewardController::Setup(info);
    if (contentInfoScreen) onInfoRequestedAction = {this, &CastleRewardCosmeticPackController::ShowContents};
  }

  void Reward(const CastleReward& reward, const AnalyticsCategories&) override { GrantPacks(packId, reward); }

  static void Describe(engine::TypeOf<CastleRewardCosmeticPackController>& type) {
    type.Base<ConfiguredRewardController>()
        .Field("packId", &CastleRewardCosmeticPackController::packId)
        .Field("contentInfoScreen", &CastleRewardCosmeticPackController::contentInfoScreen);
  }

 private:
  void ShowContents(const CastleReward&) {
    contentInfoScreen->Get<PackContentInfoScreen>().ShowPack(packId, IAPPackType::Cosmetics);
  }

  std::string packId;
  engine::Ref<Zorv::UI::OnDemand> contentInfoScreen;  // Without one, its rewards have no info button.
};
static const engine::Registered<CastleRewardCosmeticPackController> packController;

// For a pack that the reward itself names.
class CastleRewardCustomPackController : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return CastleRewardType::reward_cosmetic_pack; }

  void Reward(const CastleReward& reward, const AnalyticsCategories&) override {
    const DataCastleRewardMetaData* packId = reward.GetHasMetaData("packId");
    // This pack is given when the reward names none.
    GrantPacks(packId ? packId->StringValue() : "cosmetic_pack01", reward);
  }

  static void Describe(engine::TypeOf<CastleRewardCustomPackController>& type) { type.Base<CastleRewardController>(); }
};
static const engine::Registered<CastleRewardCustomPackController> customPackController;

// Gives an item that is either drawn at random for a rarity or named by the reward. Both ways end
// in Grant, which puts it in the inventory, in the queue or in a pack that opens now.
class CastleRewardSingleCosmeticController : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return CastleRewardType::reward_single_cosmetic; }

  void Setup(const CastleRewardInfo* info) override {
    CastleRewardController::Setup(info);
    onInfoRequestedAction = &Preview;
  }

  void Reward(const CastleReward& reward, const AnalyticsCategories&) override {
    if (IsNoted(reward, "randomise")) {
      const DataCastleRewardMetaData* noted = reward.GetHasMetaData("rarity");
      // An empty text counts as no rarity, and both fall back to "common".
      const std::string rarity = noted && !noted->StringValue().empty() ? noted->StringValue() : "common";
      Grant(reward, CosmeticsDataAccessor::GetRandomItemIdForRarity(rarity, CosmeticDeliveryManager::CurrentSet()),
            rarity);
    } else if (const DataCastleRewardMetaData* item = reward.GetHasMetaData("cosmeticId")) {
      // The item's own rarity names the pack that it comes in. A reward with neither a random draw
      // nor an item id gives nothing.
      Grant(reward, item->StringValue(),
            CosmeticsDataAccessor::TryGetCosmeticRarity(item->StringValue()).value_or("common"));
    }
  }

  static void Describe(engine::TypeOf<CastleRewardSingleCosmeticController>& type) {
    type.Base<CastleRewardController>();
  }

 private:
  static void Preview(const CastleReward& reward) {
    if (const auto* item = reward.GetHasMetaData("cosmeticId"))
      CosmeticManager::RequestPreviewCosmetic(item->StringValue());
  }

  static void AddToInventory(const std::string& itemId, int count) {
    // Each copy is added and reported on its own: a count of 3 sends three events of 1.
    for (int added = 0; added < count; ++added) {
      CosmeticManager::AddItem(itemId);
      Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventItemEarn({{itemId, 1}}));
    }
  }

  // Unless it is instant, the item comes in a pack that is named after the rarity.
  void Grant(const CastleReward& reward, const std::string& itemId, const std::string& rarity) {
    // Rounded up: a magnitude of 1.2 gives two copies, and 0.3 still gives one. No pack is opened
    // or queued on this way.
    if (IsNoted(reward, "instant")) return AddToInventory(itemId, engine::CeilToInt(reward.RewardMagnitude()));
    PackContents contents;
    contents.AddCard(itemId, WholeMagnitude(reward), CosmeticsDataAccessor::GetCosmeticSet(itemId));
    CosmeticPackHandler* handler = FreeHandler();
    // The contents go into the queue with the pack, so the item chosen here is the one that comes
    // out later.
    if (!handler || IsNoted(reward, "waitToOpen")) return CosmeticPackHandler::AddPackToQueue(rarity, contents);
    // The rarity isn't looked up as a pack: the overload with contents doesn't ask whether such an
    // id exists.
    handler->OpenPack(rarity, contents);
  }
};
static const engine::Registered<CastleRewardSingleCosmeticController> singleCosmeticController;

}  // namespace Gameplay::Castle

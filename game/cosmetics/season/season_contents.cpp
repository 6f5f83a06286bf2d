// What shows the contents of the season's pack: its items, and the odds of each rarity.
#include <algorithm>
#include <cmath>
#include <deque>

#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/season/season_actions.h"
#include "game/framework/sequences/weighted_list.h"
#include "game/rewards/display/offer_reward_display.h"

namespace Gameplay::Cosmetics {

namespace {

using engine::Ref;
using engine::Registered;
using engine::SceneEvent;
using engine::TypeOf;
using Manager = CosmeticDeliveryManager;

// Shows one of the set's items after the other, the rare ones more often.
class CosmeticDeliveryBadgeDisplay : public CosmeticDeliverySetDependantAction {
 public:
  // Draws by weight and draws again while the item is among those shown last. After ten further
  // draws it takes what it has, so a set of one item shows that item again rather than looping for
  // ever.
  void TriggerSwitch() {
    if (possibleIcons.Count() == 0) return;
    std::string itemId = possibleIcons.PickRandom();
    for (int again = 0; again < kMostRetries && std::ranges::count(lastIds, itemId) > 0; ++again)
      itemId = possibleIcons.PickRandom();
    // The oldest goes before the new one is added, and only when more than two are held, so the
    // list settles at three ids: 1, 2, 3, then 3 again.
    if (lastIds.size() > kRemembered) lastIds.pop_front();
    lastIds.push_back(itemId);
    onCycleCurrentSprite.Raise(CosmeticsDataAccessor::GetCosmeticIcon(itemId));
  }

  static void Describe(TypeOf<CosmeticDeliveryBadgeDisplay>& type) {
    type.Base<CosmeticDeliverySetDependantAction>()
        .Field("cycleDelay", &CosmeticDeliveryBadgeDisplay::cycleDelay)
        .Field("onRequestCycleStart", &CosmeticDeliveryBadgeDisplay::onRequestCycleStart)
        .Field("onCycleCurrentSprite", &CosmeticDeliveryBadgeDisplay::onCycleCurrentSprite)
        .Operation("TriggerSwitch", &CosmeticDeliveryBadgeDisplay::TriggerSwitch);
  }

 private:
  static constexpr int kMostRetries = 10;
  static constexpr std::size_t kRemembered = 2;

  void OnSetCurrentSet(CosmeticPackSet set) override {
    // The same set may be raised again, and that must not rebuild the list or switch the icon out
    // of turn. As lastPackSet begins as the standard set, a first call with that one does nothing
    // either.
    if (set == lastPackSet) return;
    lastPackSet = set;
    const std::vector<std::string>* ids = Manager::TryGetIdsForSet(set);
    // A set without ids leaves the former icons in the cycle, though it is already noted as the
    // last set.
    if (!ids) return;
    possibleIcons = {};
    lastIds.clear();
    for (const std::string& id : *ids) {
      // Each step in rarity adds 0.2 to the weight: an order value of 0 gives 1.2 and one of 4
      // gives 2. An id whose rarity isn't found is left out.
      if (const auto rarity = CosmeticsDataAccessor::TryGetCosmeticRarity(id))
        possibleIcons.Add(id, 1 + 0.2f * static_cast<float>(CosmeticsDataAccessor::GetRarityOrderValue(*rarity) + 1));
    }
    // Shows an item of the new set at once instead of waiting for the next cycle.
    TriggerSwitch();
  }

  // Only asks for a switch. The icon changes when the scene calls the TriggerSwitch operation,
  // which lets it put an animation in between.
  void EachFrame() override {
    if (engine::Time::Now() - lastSwitch < cycleDelay) return;
    lastSwitch = engine::Time::Now();
    onRequestCycleStart.Raise();
  }

  float cycleDelay = 60;
  // Starts at 0 and not at the time of the component's start, so the first request is due as soon
  // as the clock's reading reaches cycleDelay.
  float lastSwitch = 0;
  SceneEvent<> onRequestCycleStart;
  SceneEvent<std::shared_ptr<engine::Sprite>> onCycleCurrentSprite;
  Zorv::Helper::WeightedList<std::string> possibleIcons;
  std::deque<std::string> lastIds;
  CosmeticPackSet lastPackSet = CosmeticPackSet::standard;
};
const Registered<CosmeticDeliveryBadgeDisplay> badgeDisplay;

// A reward's slot for each item of the set, the rarest first.
class CosmeticDeliverySetContentsPreview : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliverySetContentsPreview>& type) {
    type.Base<CosmeticDeliverySetDependantAction>()
        .Field("rewardDisplayTemplate", &CosmeticDeliverySetContentsPreview::rewardDisplayTemplate)
        .Field("rewardDisplayHolder", &CosmeticDeliverySetContentsPreview::rewardDisplayHolder);
  }

 private:
  // Slots are kept and used again from set to set. With five items after three, two slots are
  // added; with three after five, the last two are switched off. A set without ids switches all of
  // them off.
  void OnSetCurrentSet(CosmeticPackSet set) override {
    using namespace Castle;
    std::vector<std::pair<int, std::string>> items;  // With their rarity's place.
    if (const std::vector<std::string>* ids = Manager::TryGetIdsForSet(set)) {
      for (const std::string& id : *ids) {
        const auto rarity = CosmeticsDataAccessor::TryGetCosmeticRarity(id);
        if (rarity) items.emplace_back(CosmeticsDataAccessor::GetRarityOrderValue(*rarity), id);
      }
    }
    // Highest order value first. The sort is stable, so items of one rarity keep their order in
    // the table: places 0, 2, 2 become 2, 2, 0 with the two equal ones as they were.
    std::ranges::stable_sort(items, std::ranges::greater(), &std::pair<int, std::string>::first);
    while (activeRewardIcons.size() < items.size()) {
      activeRewardIcons.push_back(
          &rewardDisplayTemplate->Copy(rewardDisplayHolder.Get()).Require<Offers::OfferRewardDisplay>());
    }
    // Runs over the slots and not the items, since the slots left over from a larger set have to
    // be hidden.
    for (std::size_t i = 0; i < activeRewardIcons.size(); ++i) {
      activeRewardIcons[i]->Owner().SetActive(i < items.size());
      if (i >= items.size()) continue;
      // The rarity can be asked for without a check here, because only items whose rarity was
      // found came into the list.
      const CastleReward::MetaData notes = {{"cosmeticId", items[i].second},
                                            {"rarity", CosmeticsDataAccessor::GetCosmeticRarity(items[i].second)}};
      activeRewardIcons[i]->SetReward({CastleRewardType::reward_single_cosmetic, 1, notes});
    }
  }

  Ref<engine::Object> rewardDisplayTemplate;
  Ref<engine::Object> rewardDisplayHolder;
  std::vector<Ref<Offers::OfferRewardDisplay>> activeRewardIcons;
};
const Registered<CosmeticDeliverySetContentsPreview> contentsPreview;

// What a display can be set to tell. The guarantees, the chances and PackItems come from the
// pack's row, TotalItems from the set's list of ids.
enum class CosmeticDeliverySetInfoType {
  GuaranteedCommon,
  GuaranteedRare,
  GuaranteedEpic,
  GuaranteedLegendary,
  GuaranteedUltimate,
  CommonChance,
  RareChance,
  EpicChance,
  LegendaryChance,
  UltimateChance,
  TotalItems,
  PackItems,
  GuaranteedSeasonal,
  PackName
};

// In whole percent.
int ChanceOf(int weight, const DataIAPPack& pack) {
  const int sum = pack.TotalWeight();
  // A pack whose weights are all zero gives 0 instead of dividing by zero. Each chance is rounded
  // by itself, so they needn't add up to 100: weights of 10, 5, 3, 0 and 0 give 56, 28, 17, 0 and
  // 0, which makes 101.
  return sum == 0 ? 0 : static_cast<int>(std::nearbyint(100.0 * weight / sum));
}

int ValueOf(CosmeticDeliverySetInfoType info, const DataIAPPack& pack, CosmeticPackSet set) {
  switch (info) {
    using enum CosmeticDeliverySetInfoType;
    case GuaranteedRare:
      return pack.guaranteedRare;
    case GuaranteedEpic:
      return pack.guaranteedEpic;
    case GuaranteedLegendary:
      return pack.guaranteedLegendary;
    case GuaranteedUltimate:
      return pack.guarenteedUltimate;
    case CommonChance:
      return ChanceOf(pack.weightCommon, pack);
    case RareChance:
      return ChanceOf(pack.weightRare, pack);
    case EpicChance:
      return ChanceOf(pack.weightEpic, pack);
    case LegendaryChance:
      return ChanceOf(pack.weightLegendary, pack);
    case UltimateChance:
      return ChanceOf(pack.weightUltimate, pack);
    // Counts the whole list of the set, so items that aren't active count too. No list counts as
    // 0.
    case TotalItems: {
      const std::vector<std::string>* ids = Manager::TryGetIdsForSet(set);
      return ids ? static_cast<int>(ids->size()) : 0;
    }
    case PackItems:
      return pack.packContents;
    case GuaranteedSeasonal:
      return pack.guarenteedSeasonal;
    // These two have no number here. Their 0 hides the display if hideIfZero is set.
    case GuaranteedCommon:
    case PackName:
      return 0;
  }
  // Reached only by a value that is none of the enumerators.
  return 0;
}

// Null if the set has no pack, or if the pack's id isn't found among the cosmetics packs. Callers
// have to check.
const DataIAPPack* PackOf(CosmeticPackSet set) {
  const auto packId = Manager::TryGetPack(set);
  return packId ? PackDataAccessor::TryGetPack(*packId, IAPPackType::Cosmetics) : nullptr;
}

// One number about the set's pack.
class CosmeticDeliverySystemSetInfoSetter : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliverySystemSetInfoSetter>& type) {
    using Self = CosmeticDeliverySystemSetInfoSetter;
    type.Base<CosmeticDeliverySetDependantAction>()
        .Field("infoType", &Self::infoType)
        .Field("format", &Self::format)
        .Field("hideIfZero", &Self::hideIfZero)
        .Field("onSetActive", &Self::onSetActive)
        .Field("onSetValue", &Self::onSetValue);
  }

 private:
  void OnSetCurrentSet(CosmeticPackSet set) override {
    const DataIAPPack* pack = PackOf(set);
    // Without a pack neither event is raised, so the display stays as the last set left it.
    if (!pack) return;
    const int value = ValueOf(infoType, *pack, set);
    // With hideIfZero, a value of 0 raises false and an empty text. Without it, the 0 is shown
    // like other numbers.
    const bool isShown = value >= 1 || !hideIfZero;
    onSetActive.Raise(isShown);
    // The format takes the number at {0}: "{0}%" with 56 gives "56%".
    onSetValue.Raise(isShown ? engine::Format(format, value) : "");
  }

  CosmeticDeliverySetInfoType infoType{};
  std::string format = "{0}";
  bool hideIfZero = false;
  SceneEvent<bool> onSetActive;
  SceneEvent<std::string> onSetValue;
};
const Registered<CosmeticDeliverySystemSetInfoSetter> infoSetter;

}  // namespace

}  // namespace Gameplay::Cosmetics

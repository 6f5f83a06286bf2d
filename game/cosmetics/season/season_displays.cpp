// What shows the season: its name, icon, time, contents and odds.
#include <algorithm>
#include <cmath>
#include <deque>

#include "engine/draw/object_renderer.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/season/season_actions.h"
#include "game/framework/sequences/weighted_list.h"
#include "game/framework/time/timer_display.h"
#include "game/rewards/display/offer_reward_display.h"

namespace Gameplay::Cosmetics {

namespace {

using engine::Component;
using engine::Ref;
using engine::Registered;
using engine::SceneEvent;
using engine::TypeOf;
using Manager = CosmeticDeliveryManager;

const DataIAPPack* PackOf(CosmeticPackSet set) {
  const auto packId = Manager::TryGetPack(set);
  return packId ? PackDataAccessor::TryGetPack(*packId, IAPPackType::Cosmetics) : nullptr;
}

// Shows one of the set's items after the other, the rare ones more often.
class CosmeticDeliveryBadgeDisplay : public CosmeticDeliverySetDependantAction {
 public:
  void TriggerSwitch() {
    if (possibleIcons.Count() == 0) return;
    std::string itemId = possibleIcons.PickRandom();
    for (int again = 0; again < kMostRetries && std::ranges::count(lastIds, itemId) > 0; ++again)
      itemId = possibleIcons.PickRandom();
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
    if (set == lastPackSet) return;
    lastPackSet = set;
    const std::vector<std::string>* ids = Manager::TryGetIdsForSet(set);
    if (!ids) return;
    possibleIcons = {};
    lastIds.clear();
    for (const std::string& id : *ids) {
      if (const auto rarity = CosmeticsDataAccessor::TryGetCosmeticRarity(id))
        possibleIcons.Add(id, 1 + 0.2f * static_cast<float>(CosmeticsDataAccessor::GetRarityOrderValue(*rarity) + 1));
    }
    TriggerSwitch();
  }

  void EachFrame() override {
    if (engine::Time::Now() - lastSwitch < cycleDelay) return;
    lastSwitch = engine::Time::Now();
    onRequestCycleStart.Raise();
  }

  float cycleDelay = 60;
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
  void OnSetCurrentSet(CosmeticPackSet set) override {
    using namespace Castle;
    std::vector<std::pair<int, std::string>> items;  // With their rarity's place.
    if (const std::vector<std::string>* ids = Manager::TryGetIdsForSet(set)) {
      for (const std::string& id : *ids) {
        const auto rarity = CosmeticsDataAccessor::TryGetCosmeticRarity(id);
        if (rarity) items.emplace_back(CosmeticsDataAccessor::GetRarityOrderValue(*rarity), id);
      }
    }
    std::ranges::stable_sort(items, std::ranges::greater(), &std::pair<int, std::string>::first);
    while (activeRewardIcons.size() < items.size()) {
      activeRewardIcons.push_back(
          &rewardDisplayTemplate->Copy(rewardDisplayHolder.Get()).Require<Offers::OfferRewardDisplay>());
    }
    for (std::size_t i = 0; i < activeRewardIcons.size(); ++i) {
      activeRewardIcons[i]->Owner().SetActive(i < items.size());
      if (i >= items.size()) continue;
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

struct CosmeticDeliverySetMaterial {
  CosmeticPackSet set{};
  std::shared_ptr<engine::Material> material;

  static void Describe(TypeOf<CosmeticDeliverySetMaterial>& type) {
    type.Field("set", &CosmeticDeliverySetMaterial::set).Field("material", &CosmeticDeliverySetMaterial::material);
  }
};

class CosmeticDeliverySetDependantMaterialSetter : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliverySetDependantMaterialSetter>& type) {
    using Self = CosmeticDeliverySetDependantMaterialSetter;
    type.Base<CosmeticDeliverySetDependantAction>()
        .Field("materialIndex", &Self::materialIndex)
        .Field("targetRenderer", &Self::targetRenderer)
        .Field("setMaterials", &Self::setMaterials)
        .Field("defaultMaterial", &Self::defaultMaterial);
  }

 private:
  void WhenStarted() override {
    CosmeticDeliverySetDependantAction::WhenStarted();
    Manager::OnSetState() += {this, &CosmeticDeliverySetDependantMaterialSetter::Refresh};
  }
  void OnSetCurrentSet(CosmeticPackSet set) override {
    cachedCurrentSet = set;
    Refresh();
  }

  void Refresh() {
    const auto own = std::ranges::find(setMaterials, cachedCurrentSet, &CosmeticDeliverySetMaterial::set);
    const bool isOn = Manager::AnySetActive() && own != setMaterials.end();
    auto materials = targetRenderer->SharedMaterials();
    if (materialIndex < 0 || materialIndex >= std::ssize(materials)) return;
    materials[materialIndex] = isOn ? own->material : defaultMaterial;
    targetRenderer->SetMaterials(std::move(materials));
  }

  int materialIndex = 0;
  Ref<engine::ObjectRenderer> targetRenderer;
  std::vector<CosmeticDeliverySetMaterial> setMaterials;
  std::shared_ptr<engine::Material> defaultMaterial;
  CosmeticPackSet cachedCurrentSet{};
};
const Registered<CosmeticDeliverySetDependantMaterialSetter> materialSetter;

struct CosmeticDeliverySetDependantObject {
  void SetCurrentSet(CosmeticPackSet set) const { targetObject->SetActive(set == targetSet); }

  CosmeticPackSet targetSet{};
  Ref<engine::Object> targetObject;

  static void Describe(TypeOf<CosmeticDeliverySetDependantObject>& type) {
    type.Field("targetSet", &CosmeticDeliverySetDependantObject::targetSet)
        .Field("targetObject", &CosmeticDeliverySetDependantObject::targetObject);
  }
};

class CosmeticDeliverySetDependantObjectSetter : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliverySetDependantObjectSetter>& type) {
    type.Base<CosmeticDeliverySetDependantAction>().Field("options",
                                                          &CosmeticDeliverySetDependantObjectSetter::options);
  }

 private:
  void OnSetCurrentSet(CosmeticPackSet set) override {
    for (const CosmeticDeliverySetDependantObject& option : options) option.SetCurrentSet(set);
  }

  std::vector<CosmeticDeliverySetDependantObject> options;
};
const Registered<CosmeticDeliverySetDependantObjectSetter> dependantObjectSetter;

// For a set that the scene names.
class CosmeticDeliverySetObjectSetter : public Component {
 public:
  void OnSetCurrentSet(CosmeticPackSet set) {
    for (const CosmeticDeliverySetDependantObject& option : options) option.SetCurrentSet(set);
  }

  static void Describe(TypeOf<CosmeticDeliverySetObjectSetter>& type) {
    type.Base<Component>()
        .Field("options", &CosmeticDeliverySetObjectSetter::options)
        .Operation("OnSetCurrentSet", &CosmeticDeliverySetObjectSetter::OnSetCurrentSet);
  }

 private:
  std::vector<CosmeticDeliverySetDependantObject> options;
};
const Registered<CosmeticDeliverySetObjectSetter> objectSetter;

class CosmeticDeliverySetNameSetter : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliverySetNameSetter>& type) {
    type.Base<CosmeticDeliverySetDependantAction>().Field("text", &CosmeticDeliverySetNameSetter::text);
  }

 private:
  void OnSetCurrentSet(CosmeticPackSet set) override {
    if (const auto name = Manager::TryGetSetName(set)) text->SetText(*name);
  }

  Ref<engine::Label> text;
};
const Registered<CosmeticDeliverySetNameSetter> nameSetter;

class CosmeticDeliverySetNameHandler : public Component {
 public:
  void OnSetCurrentSet(CosmeticPackSet set) {
    if (const auto name = Manager::TryGetSetName(set)) text->SetText(engine::Format(format, *name));
  }

  static void Describe(TypeOf<CosmeticDeliverySetNameHandler>& type) {
    type.Base<Component>()
        .Field("text", &CosmeticDeliverySetNameHandler::text)
        .Field("format", &CosmeticDeliverySetNameHandler::format)
        .Operation("OnSetCurrentSet", &CosmeticDeliverySetNameHandler::OnSetCurrentSet);
  }

 private:
  Ref<engine::Label> text;
  std::string format = "{0}";
};
const Registered<CosmeticDeliverySetNameHandler> nameHandler;

class CosmeticDeliverySetToggle : public Component {
 public:
  void SetCosmeticSet(CosmeticPackSet set) { (set == targetSet ? onSetMatch : onSetNotMatch).Raise(); }

  static void Describe(TypeOf<CosmeticDeliverySetToggle>& type) {
    type.Base<Component>()
        .Field("targetSet", &CosmeticDeliverySetToggle::targetSet)
        .Field("onSetMatch", &CosmeticDeliverySetToggle::onSetMatch)
        .Field("onSetNotMatch", &CosmeticDeliverySetToggle::onSetNotMatch)
        .Operation("SetCosmeticSet", &CosmeticDeliverySetToggle::SetCosmeticSet);
  }

 private:
  CosmeticPackSet targetSet{};
  SceneEvent<> onSetMatch;
  SceneEvent<> onSetNotMatch;
};
const Registered<CosmeticDeliverySetToggle> setToggle;

class CosmeticDeliveryCurrentSetIconSetter : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliveryCurrentSetIconSetter>& type) {
    type.Base<CosmeticDeliverySetDependantAction>().Field("image", &CosmeticDeliveryCurrentSetIconSetter::image);
  }

 private:
  void OnSetCurrentSet(CosmeticPackSet set) override {
    if (const auto icon = Manager::TryGetSetIcon(set)) image->SetSprite(icon);
  }

  Ref<engine::Image> image;
};
const Registered<CosmeticDeliveryCurrentSetIconSetter> iconSetter;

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

// In whole percent of all five weights, unlike the odds of the pack's own screen.
int ChanceOf(int weight, const DataIAPPack& pack) {
  const int sum = pack.weightCommon + pack.weightRare + pack.weightEpic + pack.weightLegendary + pack.weightUltimate;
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
    case TotalItems: {
      const std::vector<std::string>* ids = Manager::TryGetIdsForSet(set);
      return ids ? static_cast<int>(ids->size()) : 0;
    }
    case PackItems:
      return pack.packContents;
    case GuaranteedSeasonal:
      return pack.guarenteedSeasonal;
    case GuaranteedCommon:
    case PackName:
      return 0;
  }
  return 0;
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
    if (!pack) return;
    const int value = ValueOf(infoType, *pack, set);
    const bool isShown = value >= 1 || !hideIfZero;
    onSetActive.Raise(isShown);
    onSetValue.Raise(isShown ? engine::Format(format, value) : "");
  }

  CosmeticDeliverySetInfoType infoType{};
  std::string format = "{0}";
  bool hideIfZero = false;
  SceneEvent<bool> onSetActive;
  SceneEvent<std::string> onSetValue;
};
const Registered<CosmeticDeliverySystemSetInfoSetter> infoSetter;

class CosmeticDeliveryStateDependantEvent : public CosmeticDeliveryStateDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliveryStateDependantEvent>& type) {
    type.Base<CosmeticDeliveryStateDependantAction>()
        .Field("validStates", &CosmeticDeliveryStateDependantEvent::validStates)
        .Field("stateMatchAction", &CosmeticDeliveryStateDependantEvent::stateMatchAction);
  }

 private:
  void SetState(CosmeticPackState state) override {
    stateMatchAction.Raise(std::ranges::count(validStates, state) > 0);
  }

  std::vector<CosmeticPackState> validStates;
  SceneEvent<bool> stateMatchAction;
};
const Registered<CosmeticDeliveryStateDependantEvent> stateEvent;

class CosmeticDeliveryTimeRemainingDisplay : public Zorv::Timing::TimerDisplay {
 public:
  static void Describe(TypeOf<CosmeticDeliveryTimeRemainingDisplay>& type) { type.Base<TimerDisplay>(); }

 private:
  void WhenStarted() override {
    UpdateDisplay(Manager::RemainingTimeInState());
    Manager::OnSetRemainingTime() += {this, [this](engine::TimeSpan left) { UpdateDisplay(left); }};
  }
};
const Registered<CosmeticDeliveryTimeRemainingDisplay> timeDisplay;

}  // namespace

}  // namespace Gameplay::Cosmetics

// The goals of cosmetics: opening packs, and levelling up what was in them.
#include <map>

#include "engine/base/log.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "engine/types/enums.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/text/currency_helper.h"
#include "game/goals/base_goal_handler.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/goals.h"

namespace Gameplay::Goals {

using namespace Cosmetics;

// Empty text when there is no such entry.
static std::string ValueOf(std::string_view tag, const GoalDetails& details) {
  // The lookup gives null for a missing tag. Empty text then matches no key in the maps below, so
  // callers end up with the general wording and need no check of their own.
  const DataGoalMetaData* entry = DataGoal::TryGetMetaData(tag, details);
  return entry ? entry->StringValue() : "";
}

class LevelUpCosmeticGoalHandler : public GoalHandlerOf<LevelUpCosmeticGoalHandler, GoalType::LevelUpCosmetic> {
 public:
  // Copies come from packs alone, so without any the goal would block the next one.
  bool CanGenerate() const override {
    // The second test is the costlier promise: something must be ready to level up right now, not
    // merely be owned.
    return CosmeticManager::CosmeticsEnabled() && CosmeticManager::IsAnyItemUpgradeable();
  }

  std::string GetDisplayDescription(int, const GoalDetails& details) const override {
    // Built once, at the first call. "unique" and "ultimate" share one text, and a missing or
    // unknown rarity gets the text for cosmetics in general.
    static const std::map<std::string, std::string_view> kByRarity{
        {"common", LocIdsGoals::GoalLevelUpCommon},   {"rare", LocIdsGoals::GoalLevelUpRare},
        {"epic", LocIdsGoals::GoalLevelUpEpic},       {"legendary", LocIdsGoals::GoalLevelUpLegendary},
        {"unique", LocIdsGoals::GoalLevelUpUltimate}, {"ultimate", LocIdsGoals::GoalLevelUpUltimate}};
    const auto found = kByRarity.find(ValueOf("itemRarity", details));
    return Text(found == kByRarity.end() ? LocIdsGoals::GoalLevelUpCosmetics : found->second);
  }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails& details) const override {
    // The rarity is part of the key: "rare" gives "leveluprare", and no rarity leaves just
    // "levelup". A new rarity therefore needs a task text under its own key.
    return TaskText("levelup" + ValueOf("itemRarity", details), requirement);
  }

 private:
  void OnInitialised() override {
    CosmeticManager::OnItemRarityLevelUp() += {this, &LevelUpCosmeticGoalHandler::OnLevelUp};
  }
  void OnLevelUp(const std::string& rarity, int levels) const {
    // Counts levels and not events, so one upgrade that gains 2 levels counts as 2. The rarity
    // goes along in the details under the same tag that the descriptions read.
    Count(static_cast<float>(levels), {{"itemRarity", rarity}},
          cachedTargetRarity.empty() || rarity == cachedTargetRarity);
  }

  std::string cachedTargetRarity;  // Empty for any.
};
static const engine::Registered<LevelUpCosmeticGoalHandler> levelUpCosmetic;

class OpenCosmeticPackGoalHandler : public GoalHandlerOf<OpenCosmeticPackGoalHandler, GoalType::OpenCosmeticPack> {
 public:
  bool CanGenerate() const override {
    // The search through the scenes comes last, so it is skipped when a switch is off. The remote
    // switch is false by default, and then no such goal is generated.
    return cachedConfigData.AllowGenerate() && CosmeticManager::CosmeticsEnabled() && allowPackGoal.Value() &&
           WaitingPack().has_value();
  }

  void ActivateGoal(int, float, bool, const GoalDetails& details) override {
    if (const DataGoalMetaData* pack = DataGoal::TryGetMetaData("packId", details)) cachedPackId = pack->StringValue();
  }

  std::string GetDisplayDescription(int, const GoalDetails&) const override { return Text(LocIdsGoals::GoalOpenPacks); }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails& details) const override {
    // Three pack ids have a task text of their own. Any other id, or none, falls through to the
    // general text with the requirement written as a currency amount.
    static const std::map<std::string, std::string> kBySize{
        {"cosmetic_pack01", "packsmall"}, {"cosmetic_pack02", "packmedium"}, {"cosmetic_pack03", "packlarge"}};
    const auto found = kBySize.find(ValueOf("packId", details));
    if (found != kBySize.end()) return TaskText(found->second, requirement);
    return Text(LocIdsGoals::GoalTaskOpenPacks, Zorv::Helper::CurrencyHelper::AsCurrency(requirement));
  }
  std::shared_ptr<engine::Sprite> GetDisplayIcon(int) const override {
    // Shows the pack that waits now, since this method isn't given the goal's details. When none
    // waits, the default id still yields an icon to ask for.
    return CosmeticsDataAccessor::GetCosmeticIcon(WaitingPack().value_or(kDefaultPackId));
  }

 private:
  static constexpr const char* kDefaultPackId = "cosmetic_pack01";

  // Searches all scenes at each call and asks the first handler found, so the answer is never
  // stale. Without a handler there is no waiting pack, and front() on the empty list is avoided.
  static std::optional<std::string> WaitingPack() {
    const auto handlers = Zorv::Lifecycle::SceneHelper::GetComponentsInAllScenes<CosmeticPackHandler>();
    return handlers.empty() ? std::nullopt : handlers.front()->GetHasAnyPackWaiting();
  }

  void OnInitialised() override {
    // Every opened pack counts as 1, whatever its size. Its id goes along as "packId", the tag
    // that the description looks up.
    CosmeticPackHandler::OnPackOpened() += {this, [this](const std::string& id) { Count(1, {{"packId", id}}); }};
  }

  Zorv::RemoteConfig::RemoteBool allowPackGoal{"allow_pack_open_goal", false};
  std::string cachedPackId;
};
static const engine::Registered<OpenCosmeticPackGoalHandler> openCosmeticPack;

// Only tasks count these packs: the goal bar's goal never advances by one.
class OpenSeasonalPackGoalHandler : public GoalHandlerOf<OpenSeasonalPackGoalHandler, GoalType::OpenSeasonalPack> {
 public:
  std::string GetDisplayDescription(int, const GoalDetails&) const override {
    return Text(LocIdsGoals::GoalOpenSeasonalPacks, SetName());
  }
  std::string GetFormattedDescription(float requirement, int, const GoalDetails&) const override {
    using Texts = Zorv::Localization::LocalizationManager;
    // The text is filled in twice: the formatter puts in the number, and the "{}" that is left
    // then takes the name of the set.
    const std::string text = Texts::GetText("checklistevent_mainpanel_task_label_packseasonal",
                                            Texts::GetStringReplaceFormatter(engine::ToText(requirement)));
    return engine::Replace(text, "{}", SetName());
  }

 private:
  // A set without a name gets the general word for seasonal, so both descriptions have something
  // to show.
  static std::string SetName() {
    return CosmeticDeliveryManager::TryGetSetName(CosmeticDeliveryManager::CurrentSet())
        .value_or(Text(LocIdsGoals::GoalSeasonal));
  }

  void OnInitialised() override {
    CosmeticPackHandler::OnSetOpened() += {this, &OpenSeasonalPackGoalHandler::OnSetOpened};
  }
  void OnSetOpened(CosmeticPackSet set) const {
    // Logged ahead of the test, so standard sets appear in the log as well.
    engine::Log::Info(engine::Format(" --- {0}", engine::EnumName(set)));
    // The standard set belongs to no season and is left out. For the others, the 0 keeps the goal
    // bar still while the 1 is what tasks count.
    if (set != CosmeticPackSet::standard) Announce(0, 1, {{"packSet", engine::EnumName(set)}});
  }
};
static const engine::Registered<OpenSeasonalPackGoalHandler> openSeasonalPack;

}  // namespace Gameplay::Goals

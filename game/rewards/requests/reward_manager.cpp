/*
 * Passes a request to the handler of its id and looks up the icons of rewards. Both read one
 * shared state, which is filled when the scene loader announces its first valid scene; before that
 * no handler and no icon is found. A request that has a handler ends in one of two events, for
 * granted or failed, and one that has none just returns false.
 */
#include "game/rewards/requests/reward_manager.h"

#include <map>

#include "engine/draw/sprite.h"
#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"
#include "game/rewards/requests/reward_handler.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Zorv::RewardSystem {

struct RewardVariantData {
  std::shared_ptr<engine::Sprite> icon;

  static void Describe(engine::TypeOf<RewardVariantData>& type) { type.Field("icon", &RewardVariantData::icon); }
};

struct RewardMapping {
  // An empty variantId isn't looked up. It gives the reward's own icon, as does a variant that
  // isn't listed.
  std::shared_ptr<engine::Sprite> GetIcon(const std::string& variantId) const {
    const RewardVariantData* variant = variantId.empty() ? nullptr : variantData.TryGetValue(variantId);
    return variant ? variant->icon : icon;
  }

  std::string rewardId;
  std::shared_ptr<engine::Sprite> icon;
  Serialization::SerializableDictionary<std::string, RewardVariantData> variantData;

  static void Describe(engine::TypeOf<RewardMapping>& type) {
    type.Field("rewardId", &RewardMapping::rewardId)
        .Field("icon", &RewardMapping::icon)
        .Field("variantData", &RewardMapping::variantData);
  }
};

struct RewardSettings : engine::Asset {
  std::vector<RewardMapping> rewardMappings;

  static void Describe(engine::TypeOf<RewardSettings>& type) {
    type.Base<engine::Asset>().Field("rewardMappings", &RewardSettings::rewardMappings);
  }
};
static const engine::Registered<RewardSettings> registered;

namespace {

using engine::Format;

constexpr Debugging::CategoryLog<RewardSystemLogs> kLog(typeid(RewardManager));

struct State {
  // By id, in the order of creation. A list is made only to add a handler to it, so none is empty
  // and front() in ApplyReward is valid.
  std::map<std::string, std::vector<std::shared_ptr<RewardHandler>>> rewardHandlerLookup;
  std::shared_ptr<RewardSettings> cachedRewardSettings;
};
constinit engine::Static<State> state;

void RegisterHandlers() {
  state->cachedRewardSettings = Lifecycle::ZorvResourcesHelper::LoadObject<RewardSettings>();
  // Without this a second run would add another instance of each handler behind the old one, and
  // the old one would still be asked.
  state->rewardHandlerLookup.clear();
  for (const auto& handler : Helper::AssemblyHelper::CreateInstancesOf<RewardHandler>()) {
    state->rewardHandlerLookup[std::string(handler->RewardId())].push_back(handler);
  }
}

// A request without a payload has an empty Any, which has no type to name and is logged as an
// empty text.
std::string FullNameOf(const engine::Any& value) { return value ? value.GetType()->fullName : ""; }

const engine::StartupHook hook(&RewardManager::Initialize);

}  // namespace

// Only subscribes. The handlers are created later, when the scene loader raises the action.
void RewardManager::Initialize() { Lifecycle::SceneLoader::EarlyLoadedFirstValidSceneAction() += &RegisterHandlers; }

bool RewardManager::ApplyReward(const RewardInfo& info, const AnalyticsCategories& analyticsCategories) {
  const auto handlers = state->rewardHandlerLookup.find(info.RewardType());
  if (handlers == state->rewardHandlerLookup.end()) return false;

  // The copied pointer keeps the handler alive during the call, even if the lookup is cleared
  // meanwhile.
  const std::shared_ptr<RewardHandler> handler = handlers->second.front();
  if (!handler->TryClaimReward(info, analyticsCategories)) {
    kLog.Error(Format("{0} returned that it could not handle reward {1}, value {2}with payload of type {3}",
                      FullNameOf(engine::Any::Sharing(handler)), info.RewardType(), info.RewardAmount(),
                      FullNameOf(info.Payload())));
    FailedToHandleReward().Raise(info);
    return false;
  }
  kLog.Info(Format("Successfully handled reward {0}, value {1}", info.RewardType(), info.RewardAmount()));
  // A listener that fails must not make the caller think that nothing was granted.
  OnRewardProcessed().RaiseGuarded(info);
  return true;
}

std::shared_ptr<engine::Sprite> RewardManager::GetRewardIcon(std::string_view rewardId, const std::string& variantId) {
  if (!state->cachedRewardSettings) return nullptr;
  const std::vector<RewardMapping>& mappings = state->cachedRewardSettings->rewardMappings;
  // The first mapping with the id wins; an id without one gives no icon.
  const auto mapping = std::ranges::find(mappings, rewardId, &RewardMapping::rewardId);
  return mapping == mappings.end() ? nullptr : mapping->GetIcon(variantId);
}

}  // namespace Zorv::RewardSystem

/*
 * Works out from the rules in the settings which types of advert are removed and which may still
 * be cached. Once the first valid scene has loaded, it subscribes to the condition of each rule
 * and builds both sets; a change of condition rebuilds them and tells the listeners. The public
 * questions only read these sets, so before the first build no type is removed and none may be
 * cached.
 */
#include "game/adverts/remove_adverts_manager.h"

#include <set>

#include "engine/loop/hooks.h"
#include "engine/text/strings.h"
#include "game/adverts/advert_manager.h"
#include "game/adverts/advert_settings.h"
#include "game/adverts/log_categories.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::Adverts {
namespace {

using Conditions::ConditionManager;

constexpr Debugging::CategoryLog<Debugging::AdvertLogs> kLog(typeid(RemoveAdvertsManager));

struct State {
  std::set<AdType> removedAdTypes;
  // May overlap with the removed types: one that is removed but continues to cache is in both
  // sets.
  std::set<AdType> canCacheAdTypes;
};
constinit engine::Static<State> state;

const std::vector<RemoveAdvertsRule>& Rules() {
  return AdvertManager::AdvertSettings()->removeAdvertsSettings.removeAdvertsRules;
}

std::string Names(const std::set<AdType>& adTypes) {
  std::vector<std::string> names;
  for (const AdType adType : adTypes) names.push_back(engine::EnumName(adType));
  return engine::Join(names, ",");
}

void RefreshRemovedAdTypes() {
  kLog.Info("RefreshRemovedAdTypes called");
  // Starts from empty sets, so a rule whose condition has been switched off leaves nothing behind.
  auto& [removed, cacheable] = *state = {};
  for (const RemoveAdvertsRule& rule : Rules()) {
    if (!ConditionManager::IsConditionEnabled(rule.conditionId)) continue;
    kLog.Info("Remove ads condition {0} is enabled so will see which adverts to remove", rule.conditionId);
    for (const RemoveAdvertConfiguration& configuration : rule.removeAdConfigurations) {
      const AdType adType = configuration.removedAdType;
      removed.insert(adType);
      kLog.Info("Removing advert of type: {0}", adType);
      if (!configuration.continueToCache) continue;
      kLog.Info("Despite the advert being removed, this type will continue caching: {0}", adType);
      // One rule is enough: if two enabled rules remove the same type and only one continues to
      // cache it, the type is still cached.
      cacheable.insert(adType);
    }
  }
  for (const AdType adType : kAdTypes) {
    if (!removed.contains(adType)) cacheable.insert(adType);
  }
  kLog.Info("These ads are removed: {0}", Names(removed));
  kLog.Info("These ads will still cache: {0}", Names(cacheable));

  // Raised once both sets are complete, so a listener that asks the manager gets the new answers.
  RemoveAdvertsManager::RemoveAdvertsUpdateStateWithInfoAction().RaiseGuarded({{removed.begin(), removed.end()}});
  RemoveAdvertsManager::RemoveAdvertsUpdateStateAction().RaiseGuarded();
}

void OnRuleConditionChanged() {
  kLog.Info("A remove ad condition state has changed. Refreshing the removed ads");
  RefreshRemovedAdTypes();
}

void InitializeSystem() {
  kLog.Info("RemoveAdvertsManager InitializeSystem");
  // Without settings there are no rules to read. Both sets stay empty, so caching is refused for
  // every type.
  if (!AdvertManager::AdvertSettings()) return;
  for (const RemoveAdvertsRule& rule : Rules()) {
    kLog.Info("Subscribing to RemoveAdvert condition: {0}", rule.conditionId);
    ConditionManager::SubscribeToConditionEnableStateChange(rule.conditionId, &OnRuleConditionChanged);
  }
  // Conditions that are enabled already count from here on, without waiting for a change.
  RefreshRemovedAdTypes();
}

const engine::StartupHook hook([] { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &InitializeSystem; });

}  // namespace

bool RemoveAdvertsManager::IsAdvertTypeRemoved(AdType adType) { return state->removedAdTypes.contains(adType); }
bool RemoveAdvertsManager::IsAnyTypeOfAdvertRemoved() { return !state->removedAdTypes.empty(); }
bool RemoveAdvertsManager::CanCacheAdvertType(AdType adType) { return state->canCacheAdTypes.contains(adType); }

}  // namespace Zorv::Adverts

/*
 * Keeps an index from a text id to the remote row that overrides it. A startup hook runs
 * Initialize, which stops early unless settings exist and allow overrides; otherwise it subscribes
 * the refresh to changes of the remote table and fills the index once. Look-ups read just this
 * index, so they find nothing before that.
 */
#include "game/localisation/localization_remote_config_manager.h"

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/logging/category_log.h"
#include "game/localisation/data_localization.h"
#include "game/localisation/log_categories.h"

namespace Zorv::Localization {
namespace {

using Data::DataAccessor;

constexpr Debugging::CategoryLog<LocalizationLogs> kLog(typeid(LocalizationRemoteConfigManager));

struct State {
  bool isInitialized = false;
  // Points at rows of dataAssetRemoteOverride without owning them, so it has to be rebuilt when
  // those rows change.
  engine::OrderedMap<std::string, const DataLocalization*> remoteOverrideCache;
  DataAssetLocalizationRemoteOverride* dataAssetRemoteOverride = nullptr;
};
constinit engine::Static<State> state;

void RefreshRemoteOverrideCache() {
  // Clearing first makes a withdrawn row disappear and leaves no pointer to a replaced one.
  state->remoteOverrideCache.clear();
  for (const DataLocalization& row : state->dataAssetRemoteOverride->Data()) {
    const std::string what = "The remote text of " + row.locID;
    // A row that fails the check is skipped alone; the rows after it still count.
    if (!engine::Guarded(what, [&] { DataAssetLocalizationRemoteOverride::RequireFillable(row); })) continue;
    // For the ids a, b, a the third row finds its key taken, so the first a stays and the error is
    // logged.
    if (state->remoteOverrideCache.try_emplace(row.locID, &row).second) continue;
    kLog.Error("The text " + row.locID + " is overridden twice. The first holds.");
  }
}

const engine::StartupHook hook(&LocalizationRemoteConfigManager::Initialize);

}  // namespace

const LocalizationSettings* LocalizationSettings::Settings() {
  return Lifecycle::ZorvResourcesHelper::LoadObject<LocalizationSettings>().get();
}

void LocalizationSettings::Describe(engine::TypeOf<LocalizationSettings>& type) {
  type.Base<engine::Asset>().Field("enableRemoteOverrides", &LocalizationSettings::enableRemoteOverrides);
}
static const engine::Registered<LocalizationSettings> registered;

void LocalizationRemoteConfigManager::Initialize() {
  const LocalizationSettings* settings = LocalizationSettings::Settings();
  // A repeated call must not subscribe the refresh a second time.
  if (state->isInitialized || !settings || !settings->enableRemoteOverrides) return;
  state->dataAssetRemoteOverride = DataAccessor::GetData<DataAssetLocalizationRemoteOverride>();
  if (!state->dataAssetRemoteOverride) return;
  state->dataAssetRemoteOverride->DetectedRemoteDataChangeAction += &RefreshRemoteOverrideCache;
  RefreshRemoteOverrideCache();
  // Set last, so a call that returned early for want of settings or table can be made again.
  state->isInitialized = true;
}

bool LocalizationRemoteConfigManager::IsInitialized() { return state->isInitialized; }

const DataLocalization* LocalizationRemoteConfigManager::TryGetOverrideData(std::string_view locId) {
  const auto found = state->remoteOverrideCache.find(locId);
  return found == state->remoteOverrideCache.end() ? nullptr : found->second;
}

}  // namespace Zorv::Localization

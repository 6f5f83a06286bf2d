/*
 * Keeps one cached number, the most sats a withdrawal may take, and works it out anew whenever
 * something it depends on changes. Once the first valid scene has loaded, the startup hook
 * subscribes to the condition and to the player's location. The condition's first turning on
 * fetches the two tables and subscribes to their remote changes. These paths all end in
 * RefreshWithdrawLimit, while MaxLimit just returns the cached number.
 */
#include "game/sats/withdraw/limits/withdraw_limit_manager.h"

#include "engine/loop/hooks.h"
#include "game/analytics/location/player_location_manager.h"
#include "game/data/store/data_accessor.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/sats/withdraw/limits/data_withdraw_limit.h"

namespace Withdrawals {
namespace {

using Zorv::Conditions::ConditionManager;
using Zorv::Data::DataAccessor;
using Zorv::PlayerInfo::Location::PlayerLocationManager;

constexpr std::string_view kCondition = Zorv::Conditions::ConditionIdConstants::UseVariableWithdrawLimits;

struct State {
  DataAssetWithdrawLimitGlobal* global = nullptr;
  DataAssetWithdrawLimit* byCountry = nullptr;
  // Stays 0 until the first refresh, which Initialize makes.
  int cachedMaxLimit = 0;
};
constinit engine::Static<State> state;

void OnConditionChanged(bool isEnabled) {
  // Turning the condition off leaves tables and handlers in place. Turning it on again stops here,
  // so the handlers are not added twice.
  if (!isEnabled || WithdrawLimitManager::IsInitialized()) return;
  state->global = DataAccessor::GetData<DataAssetWithdrawLimitGlobal>();
  state->byCountry = DataAccessor::GetData<DataAssetWithdrawLimit>();
  // If either table came back null, nothing is subscribed, and the next turning on tries both
  // again.
  if (!WithdrawLimitManager::IsInitialized()) return;
  state->global->DetectedRemoteDataChangeAction += &WithdrawLimitManager::RefreshWithdrawLimit;
  state->byCountry->DetectedRemoteDataChangeAction += &WithdrawLimitManager::RefreshWithdrawLimit;
  // The location may have arrived before the tables, in which case its own refresh stopped short
  // of them.
  WithdrawLimitManager::RefreshWithdrawLimit();
}

void Initialize() {
  ConditionManager::SubscribeToConditionEnableStateChange(kCondition, &OnConditionChanged, true);
  PlayerLocationManager::PlayerLocationInfoRetrievalProcessCompleteAction() +=
      &WithdrawLimitManager::RefreshWithdrawLimit;
  WithdrawLimitManager::RefreshWithdrawLimit();
}

const engine::StartupHook hook([] { Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &Initialize; });

}  // namespace

bool WithdrawLimitManager::UseVariableWithdrawLimits() { return ConditionManager::IsConditionEnabled(kCondition); }

bool WithdrawLimitManager::IsInitialized() { return state->global && state->byCountry; }

int WithdrawLimitManager::MaxLimit() { return state->cachedMaxLimit; }

void WithdrawLimitManager::RefreshWithdrawLimit() {
  const auto& location = PlayerLocationManager::PlayerLocationInfo();
  if (!location) {
    state->cachedMaxLimit = 1;
    return;
  }
  // With a location but no tables the cached number stays as it was, such as the 1 from before the
  // location was known.
  if (!IsInitialized()) return;
  const DataWithdrawLimit* row = state->byCountry->FindCountry(location->CountryCode);
  // Whether a row exists decides, not its value: a row with limit 0 gives 0 and not the default.
  state->cachedMaxLimit = row ? row->limit : state->global->Data().defaultLimit;
  RefreshedLimitAction().Raise();
}

}  // namespace Withdrawals

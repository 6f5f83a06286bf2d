#include "game/sats/wallet/marrowfen_sat_helper.h"

#include <algorithm>

#include "game/data/remote_config/remote_values.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/sats/claims/one_time_claims.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::Vuz {
namespace {

using Zorv::RemoteConfig::RemoteInt;

struct State {
  RemoteInt upgradeFrequency{"sat_frequency_upgrade_reward", 2};
  RemoteInt unlockFrequency{"sat_frequency_unlock_reward", 2};
};
constinit engine::Static<State> state;

bool IsMultiple(int number, const RemoteInt& frequency) { return number % std::max(frequency.Value(), 1) == 0; }

// A challenge's stars pay again whenever it is drawn anew, and nothing tells one drawing from the next.
std::string CreditIdOf(const std::string& starId) {
  using namespace Gameplay::Stages;
  if (GameplayMode::IsChallenge()) return {};
  const std::string stage = std::to_string(StageManager::RawCurrentStage());
  return Zorv::Security::OneTimeClaims::CreditIdOf("star", stage + " " + starId);
}

void AddSat(const char* category, const std::string& starId) {
  if (!MarrowfenSatHelper::ConnectedToInternet() || !VuzManager::CanEarnSats()) return;
  VuzManager::Instance()->AddSatoshis(1, SatoshiSourceType::TappedSat, {"main_game", category}, CreditIdOf(starId));
}

}  // namespace

bool MarrowfenSatHelper::ConnectedToInternet() {
  using namespace Zorv::Conditions;
  return ConditionManager::IsConditionEnabled(ConditionIdConstants::IsConnectedToInternet);
}

bool MarrowfenSatHelper::ShouldAwardSatForUpgradeTier(int upgradeTier, int generatorOffset) {
  return IsMultiple(upgradeTier + generatorOffset, state->upgradeFrequency);
}

bool MarrowfenSatHelper::ShouldAwardSatForUnlock(int unlockIndex) {
  return IsMultiple(unlockIndex, state->unlockFrequency);
}

void MarrowfenSatHelper::RequestAddSatFromUpgrade(const std::string& starId) { AddSat("station_upgrade", starId); }
void MarrowfenSatHelper::RequestAddSatFromUnlock(const std::string& starId) { AddSat("global_upgrade", starId); }

}  // namespace Game::Vuz

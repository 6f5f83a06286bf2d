/*
 * Decides which stars of a stage carry a sat and credits it when the player takes it. A star's
 * number pays when it is a multiple of a frequency, which comes from a remote value or from a
 * table by stage. RequestAddSat checks HasSat, the connection and the right to earn, then credits
 * the sat and marks the star as paid, which makes HasSat answer false from then on.
 */
#include "game/sats/wallet/marrowfen_sat_helper.h"

#include <algorithm>

#include "game/data/remote_config/remote_values.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/data/stage_sats_table.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/sats/claims/one_time_claims.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::Vuz {

using namespace Gameplay::Stages;

namespace {

using Zorv::RemoteConfig::RemoteInt;

struct State {
  RemoteInt upgradeFrequency{"sat_frequency_upgrade_reward", 2};
  RemoteInt unlockFrequency{"sat_frequency_unlock_reward", 2};
};
constinit engine::Static<State> state;

// A challenge's card promises what the remote numbers say.
int StarsPerSat(const RemoteInt& remote) {
  const auto& early = Zorv::Data::DataAccessor::GetData<::Data::DataAssetLevelSatsRewards>("").Data().starsPerSat;
  const int stage = StageManager::CurrentStage();
  // The table counts only while the remote value is at its default, outside challenges, and for
  // stages it has an entry for: with 5 entries, stages 0 to 4.
  const bool isByTable = remote.IsDefaultValue() && !GameplayMode::IsChallenge() && stage < std::ssize(early);
  // At least 1, because Pays divides by it.
  return std::max(isByTable ? early[stage] : remote.Value(), 1);
}

// With 2 stars per sat, 0, 2 and 4 pay while 1 and 3 don't.
bool Pays(int star, const RemoteInt& frequency) { return star % StarsPerSat(frequency) == 0; }

// Whoever goes back to an older save comes by the same stages, and by as many challenges.
std::string CreditIdOf(const StageStar& star) {
  const auto& challenge = GameplayMode::Challenge();
  // A challenge goes by its own id and a stage by its raw number, so equal star ids in two places
  // give different claims.
  const std::string place = challenge ? challenge->uniqueId : std::to_string(StageManager::RawCurrentStage());
  return Zorv::Security::OneTimeClaims::CreditIdOf("star", place + " " + star.Id());
}

}  // namespace

bool MarrowfenSatHelper::ConnectedToInternet() {
  using namespace Zorv::Conditions;
  return ConditionManager::IsConditionEnabled(ConditionIdConstants::IsConnectedToInternet);
}

bool MarrowfenSatHelper::ShouldAwardSatForUpgradeTier(int upgradeTier, int generatorOffset) {
  // The offset shifts which tiers pay: at 2 stars per sat, tier 3 pays with offset 1 (4) but not
  // with offset 2 (5).
  return Pays(upgradeTier + generatorOffset, state->upgradeFrequency);
}

bool MarrowfenSatHelper::ShouldAwardSatForUnlock(int unlockIndex) { return Pays(unlockIndex, state->unlockFrequency); }

bool MarrowfenSatHelper::HasSat(const StageStar& star) {
  // Comes before the kinds, as a paid star has nothing left, not even a product's.
  if (StageStarHandling::HasPaid(star.Id())) return false;
  switch (star.kind) {
    case StageStar::Kind::Product:
      return true;
    case StageStar::Kind::LevelReward:
      return ShouldAwardSatForUpgradeTier(star.tier, star.index);
    case StageStar::Kind::GlobalUnlock:
      return ShouldAwardSatForUnlock(star.index);
  }
  return false;
}

bool MarrowfenSatHelper::RequestAddSat(const StageStar& star) {
  // Refused before anything is credited or marked, so the star can be tried again.
  if (!HasSat(star) || !ConnectedToInternet() || !VuzManager::CanEarnSats()) return false;
  const char* category = star.kind == StageStar::Kind::GlobalUnlock ? "global_upgrade" : "station_upgrade";
  VuzManager::AddSatoshis(1, SatoshiSourceType::TappedSat, {"main_game", category}, CreditIdOf(star));
  StageStarHandling::MarkAsPaid(star.Id());
  return true;
}

}  // namespace Game::Vuz

/*
 * Keeps the list of bonuses that the player has already claimed, and makes the sign-up and
 * first-withdrawal bonuses claimable when their events are raised. The list is shared static
 * state, filled by a routine of the cache component: Load waits for the handler and asks it, a
 * good answer is stored and announced through CacheLoaded, and a failure leads back to Load after
 * a delay. The player's id is stored with each request, so that one player's claims aren't kept
 * for another.
 */
#include "game/sats/bonus/bonus_satoshi_behaviours.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/sats/bonus/bonus_satoshi_manager.h"
#include "game/sats/bonus/bonus_satoshi_tables.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Game::GoldenKPI::BonusSatoshi {
namespace {

using Zorv::Authentication::AuthenticationController;

struct State {
  std::vector<std::string> claimed;
  // Tells an answer with no claims from no answer yet, as the list is empty in both cases.
  bool hasCache = false;
  std::string player;  // Whose list it is, or will be.
};
constinit engine::Static<State> state;

void Trigger(const std::string& placement) {
  // A placement that isn't registered is ignored, so registration has to come before the event
  // that triggers it.
  if (BonusSatoshiManager::HasRegistered(placement)) BonusSatoshiManager::MakeClaimable(placement);
}

}  // namespace

void BonusSatoshiBehaviour::Describe(engine::TypeOf<BonusSatoshiBehaviour>& type) { type.Base<engine::Component>(); }

bool BonusSatoshiInfoCache::HasCache() { return state->hasCache; }

// The reference points into the shared state, which a new answer or another player's login
// overwrites; copy the list to keep it.
const std::vector<std::string>& BonusSatoshiInfoCache::Claimed() { return state->claimed; }

// Also false while nothing has loaded, so check HasCache where that difference matters.
bool BonusSatoshiInfoCache::HasClaimed(const std::string& placement) {
  return std::ranges::count(state->claimed, placement) > 0;
}

void BonusSatoshiInfoCache::WhenEnabled() {
  DataAccessorBonusSatoshi::RemoteDataChangeDetectedAction().Resubscribe(
      {this, &BonusSatoshiInfoCache::SetCallRepeatDelay});
  AuthenticationController::PrimaryAuthenticationCompleteAction().Resubscribe(
      {this, &BonusSatoshiInfoCache::ForgetIfOthers});
  // Must come before Load, which would otherwise wait with the initial delay of 0.
  SetCallRepeatDelay();
  StartRoutine(Load(/*delayNextTry=*/false));
}

void BonusSatoshiInfoCache::WhenDisabled() {
  DataAccessorBonusSatoshi::RemoteDataChangeDetectedAction() -= {this, &BonusSatoshiInfoCache::SetCallRepeatDelay};
  AuthenticationController::PrimaryAuthenticationCompleteAction() -= {this, &BonusSatoshiInfoCache::ForgetIfOthers};
  StopAllRoutines();
}

void BonusSatoshiInfoCache::ForgetIfOthers() {
  // With no cache there is nothing to forget, and a request still under way is checked against the
  // player when its answer arrives. The same player logging in again keeps the list.
  if (!HasCache() || state->player == AuthenticationController::PlayerId()) return;
  *state = {};
  StartRoutine(Load(/*delayNextTry=*/false));
}

void BonusSatoshiInfoCache::SetCallRepeatDelay() {
  callRepeatDelay = DataAccessorBonusSatoshi::BonusSatoshiSettings().cacheRetryDelay;
}

engine::Routine BonusSatoshiInfoCache::Load(bool delayNextTry) {
  // With delayNextTry true, the first pass waits once without asking about the handler, and the
  // exchange clears the flag; from then on only an unavailable handler prolongs the loop.
  while (std::exchange(delayNextTry, false) || !BonusSatoshiManager::Handler().IsAvailable()) {
    co_await engine::Seconds{callRepeatDelay};
  }
  // Read after the wait, since the login may have changed during it.
  state->player = AuthenticationController::PlayerId();
  BonusSatoshiManager::Handler().GetAllClaimed({this, &BonusSatoshiInfoCache::OnReceivedClaimed},
                                               {this, &BonusSatoshiInfoCache::OnError});
}

void BonusSatoshiInfoCache::OnReceivedClaimed(const ResponseBonusSatsClaimed& response) {
  // An answer for a player who has since changed is treated like a failure, so the next try asks
  // for the current one.
  if (!response.WasSuccessful || state->player != AuthenticationController::PlayerId()) return OnError();
  state->claimed = response.ClaimedOffers;
  state->hasCache = true;
  CacheLoaded().Raise();
}

void BonusSatoshiInfoCache::OnError() { StartRoutine(Load(/*delayNextTry=*/true)); }

void BonusSatoshiInfoCache::Describe(engine::TypeOf<BonusSatoshiInfoCache>& type) {
  type.Base<BonusSatoshiBehaviour>();
}
static const engine::Registered<BonusSatoshiInfoCache> registeredCache;

class BonusSatoshiSignUpListener : public BonusSatoshiBehaviour {
 public:
  static constexpr std::string_view PlacementId = BonusSatoshiPlacementsConstants::SignUp;

  static void Describe(engine::TypeOf<BonusSatoshiSignUpListener>& type) { type.Base<BonusSatoshiBehaviour>(); }

 private:
  void WhenStarted() override {
    VUZZorv::VUZZorvAuthLogin::NewLoginAction() += {this, [] { Trigger(std::string(PlacementId)); }};
  }
};
static const engine::Registered<BonusSatoshiSignUpListener> registeredSignUp;

class BonusSatoshiFirstWithdrawalListener : public BonusSatoshiBehaviour {
 public:
  static constexpr std::string_view PlacementId = BonusSatoshiPlacementsConstants::FirstWithdrawal;

  static void Describe(engine::TypeOf<BonusSatoshiFirstWithdrawalListener>& type) {
    type.Base<BonusSatoshiBehaviour>();
  }

 private:
  void WhenStarted() override {
    // Withdrawals aren't counted here; whether one has an effect depends on the placement being
    // registered at that moment.
    Vuz::VuzManager::WithdrawSuccessAction() += {this, [] { Trigger(std::string(PlacementId)); }};
  }
};
static const engine::Registered<BonusSatoshiFirstWithdrawalListener> registeredFirstWithdrawal;

}  // namespace Game::GoldenKPI::BonusSatoshi

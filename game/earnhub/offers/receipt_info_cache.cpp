/*
 * Keeps the list of paid offers in one static state, which the static functions read and the
 * component fills. AskAgain starts each request: it stops the routine that may be waiting, takes a
 * new number and lets Load ask the keeper of the receipts once that can be used. A failure asks
 * again after a delay; a success stores the list, runs the questions that waited and raises
 * CacheLoaded. A new scene or reset empties the list, and so does a login by another player.
 */
#include "game/earnhub/offers/receipt_info_cache.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/offers/earn_hub_receipt_handler.h"
#include "game/framework/lifecycle/scene_loader.h"

namespace Zorv::EarningHub::V3 {
namespace {

using Authentication::AuthenticationController;
using engine::Action;
using Lifecycle::SceneLoader;

struct State {
  std::vector<std::string> claimed;
  bool hasCache = false;
  std::string player;  // Whose list it is.
  int asked = 0;       // Only the latest question's answer counts.
  std::vector<Action<>> questions;
  engine::Ref<ReceiptInfoCache> instance;
};
constinit engine::Static<State> state;

}  // namespace

bool ReceiptInfoCache::HasCache() { return state->hasCache; }
const std::vector<std::string>& ReceiptInfoCache::ClaimedOffers() { return state->claimed; }

bool ReceiptInfoCache::HasClaimedOffer(const std::string& uid) { return std::ranges::count(state->claimed, uid) > 0; }

void ReceiptInfoCache::AddClaimedOffer(const std::string& uid) {
  // Keeps the list free of duplicates, on which TotalClaimedOffers relies for its count.
  if (!HasClaimedOffer(uid)) state->claimed.push_back(uid);
}

void ReceiptInfoCache::WhenLoaded(const Action<>& question) {
  // Forget leaves this queue alone, so a question put before a change of save is answered from the
  // next list.
  HasCache() ? question() : state->questions.push_back(question);
}

void ReceiptInfoCache::Refresh() {
  // Without a component that has been enabled there is nobody to ask, and the call does nothing.
  if (state->instance) state->instance->AskAgain(/*delayed=*/false);
}

void ReceiptInfoCache::WhenEnabled() {
  state->instance = this;
  SceneLoader::EarlyLoadedFirstValidSceneOrResetGameCompleteAction().Resubscribe({this, &ReceiptInfoCache::Forget});
  AuthenticationController::PrimaryAuthenticationCompleteAction().Resubscribe(
      {this, &ReceiptInfoCache::ForgetIfOthers});
  AskAgain(/*delayed=*/false);
}

void ReceiptInfoCache::WhenDisabled() {
  SceneLoader::EarlyLoadedFirstValidSceneOrResetGameCompleteAction() -= {this, &ReceiptInfoCache::Forget};
  AuthenticationController::PrimaryAuthenticationCompleteAction() -= {this, &ReceiptInfoCache::ForgetIfOthers};
  StopAllRoutines();
}

void ReceiptInfoCache::Forget() {
  state->claimed.clear();
  // Cleared before asking, so that WhenLoaded queues its questions until the new list is there.
  state->hasCache = false;
  AskAgain(/*delayed=*/false);
}

void ReceiptInfoCache::ForgetIfOthers() {
  // The player is noted when a list arrives. A login before the first list therefore differs from
  // the empty name and asks anew.
  if (AuthenticationController::PlayerId() != state->player) Forget();
}

void ReceiptInfoCache::AskAgain(bool delayed) {
  // This stops a routine that waits, but not a request that is already with the keeper. The new
  // number is what makes that one's answer void.
  StopAllRoutines();
  ++state->asked;
  StartRoutine(Load(delayed));
}

engine::Routine ReceiptInfoCache::Load(bool delayed) {
  const auto& settings = EarningHubManager::Settings();
  const auto keeper = settings.V3ReceiptHandler().GetProvider();
  // exchange turns the flag off as it reads it, so a delayed request waits at least once, and
  // after that just for as long as the keeper can't be used.
  while (std::exchange(delayed, false) || !keeper->CanUse()) {
    co_await engine::Seconds{settings.V3Settings()->receiptCacheRetryDelay};
  }
  // Wraps both callbacks with the number of their request, captured by value. If request 4 is
  // answered after request 5 was made, 4 no longer equals 5 and the answer is dropped.
  const auto inTime = [this, asked = state->asked](const auto& answer) {
    return [this, asked, answer](const auto&... given) {
      if (asked == state->asked) std::invoke(answer, this, given...);
    };
  };
  keeper->GetAllClaimedOffers({this, inTime(&ReceiptInfoCache::OnReceived)},
                              {this, inTime([](ReceiptInfoCache* self) { self->AskAgain(/*delayed=*/true); })});
}

void ReceiptInfoCache::OnReceived(const ResponseClaimedOffers& response) {
  // An answer that reports failure leaves the present list as it is.
  if (!response.WasSuccessful) return AskAgain(/*delayed=*/true);
  state->claimed = response.ClaimedOffers;
  state->player = AuthenticationController::PlayerId();
  state->hasCache = true;
  // The list, its player and the flag are set by now, so a question may use them all. The queue is
  // moved out first, so that a question can add to it without disturbing this loop.
  for (const Action<>& question : std::exchange(state->questions, {})) question();
  CacheLoaded().Raise();
}

void ReceiptInfoCache::Describe(engine::TypeOf<ReceiptInfoCache>& type) { type.Base<engine::Component>(); }
static const engine::Registered<ReceiptInfoCache> registered;

}  // namespace Zorv::EarningHub::V3

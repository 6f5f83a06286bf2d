/*
 * Keeps failed records and queued requests in one shared state and sends copies of them through
 * ServerRequestManager. TryAdd() files a record and starts the cycle unless it is running. The
 * cycle ends once the lookup is empty, and the next TryAdd() starts it anew. Sending removes
 * nothing here, so a record goes out again until TryRemove() takes it away. The cycle doesn't read
 * the queue.
 */
#include "game/sats/requests/retry_handler.h"

#include <algorithm>

#include "engine/base/ordered_map.h"
#include "engine/text/strings.h"
#include "game/sats/requests/receipt_handler.h"
#include "game/sats/requests/routine_instance.h"
#include "game/sats/requests/server_request_manager.h"

namespace Zorv::Security {
namespace {

constexpr double retryCycleDelay = 15;

struct State {
  // By type, then by id.
  engine::OrderedMap<std::string, engine::OrderedMap<std::string, Request>> retryLookup;
  engine::RoutineHandle retryCycleRoutine;
  std::vector<std::shared_ptr<Request>> queue;
};
constinit engine::Static<State> state;

std::vector<Request> HeldRequests() {
  std::vector<Request> held;
  for (const auto& [type, requests] : state->retryLookup) {
    for (const auto& [id, request] : requests) held.push_back(request);
  }
  return held;
}

engine::Routine RetryCycle() {
  while (RetryHandler::HasReceiptsToRetry()) {
    // The list is built after the wait, so it leaves out what was removed in the meantime.
    co_await engine::RealSeconds{retryCycleDelay};
    ServerRequestManager::SendRetryRequest(RetryRequestData(HeldRequests()));
  }
}

}  // namespace

void RetryHandler::TryAdd(const Request& request) {
  // A record already held under this id stays as it is, since try_emplace doesn't overwrite.
  state->retryLookup[request.type].try_emplace(request.id, request);
  if (state->retryCycleRoutine.IsRunning()) return;
  state->retryCycleRoutine = RoutineInstance::Instance()->StartRoutine(RetryCycle());
}

void RetryHandler::TryRemove(const Request& request) {
  if (state->retryLookup.contains(request.type)) state->retryLookup.at(request.type).erase(request.id);
}

void RetryHandler::TryRemove(const std::string& requestId) {
  for (auto& [type, requests] : state->retryLookup) {
    if (requests.erase(requestId)) return;
  }
}

bool RetryHandler::HasReceiptsToRetry() { return !HeldRequests().empty(); }

void RetryHandler::HandleSavedRequests(const std::vector<Request>& requests) {
  if (!ReceiptHandler::HasAnyReceipts() || requests.empty()) return;
  const auto withdrawal = std::ranges::find(requests, RequestKinds::Withdraw, &Request::type);
  // A withdrawal in front goes alone; otherwise what stands before the first one is sent. Add,
  // Add, Withdraw sends the two Adds. The check for an empty list above is needed, as std::next
  // would step past its end.
  const auto end = withdrawal == requests.begin() ? std::next(withdrawal) : withdrawal;
  ServerRequestManager::SendRetryRequest(RetryRequestData({requests.begin(), end}));
}

void RequestQueueHandler::Queue(std::shared_ptr<Request> request) {
  // Compares pointers, so two objects with the same id are both queued.
  if (std::ranges::find(state->queue, request) == state->queue.end()) state->queue.push_back(std::move(request));
}

bool RequestQueueHandler::HasAnyQueued() { return !state->queue.empty(); }

void RequestQueueHandler::TryProcessNextInQueue() {
  std::vector<Request> credits;
  for (const auto& request : state->queue) {
    if (engine::Contains(request->type, "Add")) credits.push_back(*request);
  }
  if (!credits.empty()) ServerRequestManager::SendRetryRequest(RetryRequestData(std::move(credits)));
}

}  // namespace Zorv::Security

// The two ways in which records are sent again within a run. Neither outlasts it: the receipts do.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/sats/requests/request.h"

namespace Zorv::Security {

// Sends the records whose call failed every 15 seconds, three at a time, until they are removed.
class RetryHandler {
 public:
  static void TryAdd(const Request& request);
  static void TryRemove(const Request& request);
  static void TryRemove(const std::string& requestId);
  static bool HasReceiptsToRetry();

  // Sends the first few at once. A withdrawal goes alone, and only when nothing older is left.
  static void HandleSavedRequests(const std::vector<Request>& requests);
};

// Holds the credits that were still open when a withdrawal was made, and that withdrawal.
class RequestQueueHandler {
 public:
  static void Queue(std::shared_ptr<Request> request);
  static bool HasAnyQueued();
  // Sends the queued credits, and keeps them.
  static void TryProcessNextInQueue();
};

}  // namespace Zorv::Security

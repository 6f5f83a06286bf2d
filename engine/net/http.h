// The HTTP client: many requests at once, on the main loop.
#pragma once

#include <memory>

#include "engine/base/action.h"
#include "engine/net/http_message.h"
#include "engine/net/local_peer.h"

namespace engine {

// A request that was sent: read it each frame, or let go of it, which doesn't stop it.
using HttpCall = std::shared_ptr<const HttpResponse>;

// Speaks http and https only. Time-outs count on the engine's clock.
class Http {
 public:
  static constexpr double kLongestBlock = 3;

  // The end comes at the beginning of a later frame, never inside this call. Works before the first scene.
  static HttpCall Send(HttpRequest request, Action<HttpResponse> onEnd = {});
  // Holds the main thread until the end, for kLongestBlock seconds at most.
  static HttpResponse GetBlocking(std::string url);

  // From now on "https://<host>/path?query" goes to "<baseAddress>/path?query".
  static void RouteHost(std::string host, std::string baseAddress);
  static void SetLocalPeer(LocalPeer& peer);
  // Until this is called, a request for any address but a loopback one fails as a connection error, unsent.
  static void AllowOutsideHosts();

  // The loop's side: moves the open requests on, and delivers their ends in the order of sending.
  static void Update();
};

}  // namespace engine

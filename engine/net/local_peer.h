// A server inside this process, as the HTTP client sees it.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/ref.h"

namespace engine {

// The client and such a server take turns until each request is answered or held back on purpose. So an exchange takes
// one frame however fast the clock is turned, and a run can be repeated.
class LocalPeer : public Trackable {
 public:
  // The header in which the client numbers its requests to the peer.
  static constexpr std::string_view kNumberHeader = "Request-Number";

  // "http://127.0.0.1:<port>"
  virtual const std::string& BaseAddress() const = 0;
  // Does all that can be done without waiting.
  virtual void Serve() = 0;
  // Whether that request has arrived, and its answer isn't due yet.
  virtual bool IsHolding(int requestNumber) const = 0;
};

}  // namespace engine

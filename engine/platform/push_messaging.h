// The service through which a server's messages reach this installation.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/platform/platform.h"

namespace engine {

// Answers and events come on any thread.
class PushMessaging {
 public:
  struct Message {
    std::string id;
    std::string from;
    bool wasOpened = false;  // The player came in by tapping its notification.
    OrderedMap<std::string, std::string> data;
  };

  virtual ~PushMessaging() = default;

  // One of the two is called: with the token, or with what went wrong.
  virtual void RequestToken(Action<std::string> onToken, Action<std::string> onError) = 0;

  Event<std::string> tokenReceived;
  // Messages wait until somebody listens and has asked for the token.
  Event<Message> messageReceived;
};

}  // namespace engine

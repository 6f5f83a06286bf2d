// Push messages that a test or a script sends, and a token made from the phone's id.
#pragma once

#include "engine/platform/push_messaging.h"
#include "services/stand_in.h"

namespace services {

// Offline it has no token to give.
class PushMessagingStandIn : public engine::PushMessaging, public StandIn {
 public:
  using Interface = engine::PushMessaging;

  static std::string Token();

  void RequestToken(engine::Action<std::string> onToken, engine::Action<std::string> onError) override;

  // The messages of a run have the ids "push-1", "push-2" and so on.
  void Send(engine::OrderedMap<std::string, std::string> data, bool wasOpened = true);

 private:
  void DeliverWaiting();

  std::vector<Message> waiting;
  int messagesSent = 0;
  bool wasAskedForToken = false;
  bool hasIssuedToken = false;
};

}  // namespace services

/*
 * Makes a token from the device's id and holds messages back until the game has asked for a token.
 * After that, Send passes each message on through Answer.
 */
#include "services/device/push_messaging_stand_in.h"

#include "engine/platform/app_facts.h"
#include "engine/storage/digest.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {

std::string PushMessagingStandIn::Token() {
  return "push-" + engine::Md5Hex(engine::Platform::Get<engine::AppFacts>().deviceId);
}

void PushMessagingStandIn::RequestToken(engine::Action<std::string> onToken, engine::Action<std::string> onError) {
  Note("RequestToken");
  wasAskedForToken = true;
  // Comes before the check for failure, so waiting messages go out even when no token can be
  // given.
  DeliverWaiting();
  if (Failure() || !Outside::IsOnline()) return Answer([onError] { onError("The service is not available."); });
  Answer([this, onToken] {
    // The exchange returns the old flag, so the event is raised for the first token only, and
    // before onToken.
    if (!std::exchange(hasIssuedToken, true)) tokenReceived.Raise(Token());
    onToken(Token());
  });
}

void PushMessagingStandIn::Send(engine::OrderedMap<std::string, std::string> data, bool wasOpened) {
  waiting.push_back({"push-" + std::to_string(++messagesSent), "stand-in", wasOpened, std::move(data)});
  if (wasAskedForToken) DeliverWaiting();
}

void PushMessagingStandIn::DeliverWaiting() {
  // The list is emptied first, so no message is delivered twice.
  for (const Message& message : std::exchange(waiting, {})) Answer([this, message] { messageReceived.Raise(message); });
}

static const Installed<PushMessagingStandIn> installed;

}  // namespace services

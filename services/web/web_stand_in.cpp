#include "services/web/web_stand_in.h"

#include <limits>

#include "engine/net/url.h"
#include "engine/text/strings.h"

namespace services {

using engine::Json;

void WebStandIn::Route(const std::string& address, std::string method, LocalServer::Handler answer) {
  Get<LocalServer>().Route(
      address, [this, method = std::move(method), answer = std::move(answer)](const ServerRequest& request) {
        Note(request.method + " " + request.address);
        // The handler runs only when the party isn't failing and the method fits. A failing party
        // gives its own status even to a wrong method.
        ServerReply reply = Failure()                  ? Refusal(*Failure(), "Out of order.")
                            : request.method != method ? Refusal(405, "Wrong method.")
                                                       : answer(request);
        // Silence is an endless delay, and refusals are delayed like answers.
        reply.late = IsSilent() ? std::numeric_limits<double>::infinity() : Lateness();
        return reply;
      });
}

ServerReply JsonReply(int status, Json::Object members) {
  return {.status = status, .body = Json(std::move(members)).Print(Json::Style::Standard)};
}

ServerReply Refusal(int status, const char* message) {
  return JsonReply(status, {{"error", true}, {"message", message}});
}

std::string QueryParameter(std::string_view query, const std::string& name) {
  for (const std::string& item : engine::Split(query, '&')) {
    if (!item.starts_with(name + '=')) continue;
    // "+" is replaced before decoding, so that an encoded plus survives: "a%2Bb+c" gives "a+b c".
    return engine::PercentDecode(engine::Replace(item.substr(name.size() + 1), "+", " "));
  }
  return "";
}

}  // namespace services

// The base of outside parties that speak JSON on the local server.
#pragma once

#include "engine/json/json.h"
#include "services/stand_in.h"
#include "services/web/local_server.h"

namespace services {

// Late, silent and failing (with that HTTP status) hold for the party's own routes.
class WebStandIn : public StandIn {
 protected:
  void Route(const std::string& address, std::string method, LocalServer::Handler answer);
};

ServerReply JsonReply(int status, engine::Json::Object members);
ServerReply Refusal(int status, const char* message);
// Empty when the query has none of that name.
std::string QueryParameter(std::string_view query, const std::string& name);

}  // namespace services

// Writes a player's data only while it is what the caller saw last, or what the caller sent since.
#include "engine/storage/digest.h"
#include "services/backend/accounts.h"
#include "services/backend/server_function.h"

namespace services {

using engine::Json;

static Json ReplaceSeenUserData(ServerCall& call) {
  const Json request = Json::Parse(call.parameter.value());
  const auto member = [&](const char* name) -> const Json& {
    if (const Json* found = request.Find(name)) return *found;
    throw engine::Error("The request has no " + std::string(name) + ".");
  };
  Accounts accounts(call.database);
  const std::string key = member("key").AsText();
  const Json present = engine::Md5Hex(accounts.UserDataOf(call.playerId)[key]);
  const Json::List& seen = member("seen").Items();
  const bool isSeen = std::ranges::find(seen, present) != seen.end();
  if (isSeen) accounts.SetUserData(call.playerId, key, member("text").AsText());
  return Json::Object{{"isReplaced", isSeen}};
}
static const ServerFunction replaceSeenUserData("replaceSeenUserData", &ReplaceSeenUserData);

}  // namespace services

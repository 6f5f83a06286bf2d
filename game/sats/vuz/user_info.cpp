/*
 * Reads the player's account out of a JSON answer that wraps it twice: the answer's data holds a
 * success flag, a blacklist flag and, in a further data, the user record. Both wrappers exist only
 * for this parsing. Callers get a plain UserInfo, or nothing when the answer can't be used.
 */
#include "game/sats/vuz/user_info.h"

#include "engine/base/errors.h"
#include "engine/json/plain_record.h"

namespace VUZZorv {

struct UserInfoPayloadData {
  bool success = false;
  UserInfo data;
  bool blackListed = false;

  static void Describe(engine::TypeOf<UserInfoPayloadData>& type) {
    type.Field("success", &UserInfoPayloadData::success)
        .Field("data", &UserInfoPayloadData::data)
        .Field("blackListed", &UserInfoPayloadData::blackListed);
  }
};

struct UserInfoPayload {
  std::string message;
  UserInfoPayloadData data;

  static void Describe(engine::TypeOf<UserInfoPayload>& type) {
    type.Field("message", &UserInfoPayload::message).Field("data", &UserInfoPayload::data);
  }
};

// The success flag isn't a parameter and stays false for an object built this way.
UserInfo::UserInfo(std::string id, std::string gamerTag, bool isVerified, std::string lightningAddress,
                   std::string publicStaticCharge, bool blacklisted)
    : id(std::move(id)),
      gamertag(std::move(gamerTag)),
      isVerified(isVerified),
      lightningAddress(std::move(lightningAddress)),
      publicStaticCharge(std::move(publicStaticCharge)),
      blacklisted(blacklisted) {}

std::optional<UserInfo> UserInfo::FromPayload(std::string_view answer) {
  try {
    UserInfoPayloadData payload = engine::FromPlainJson<UserInfoPayload>(answer).data;
    // The gamer tag alone decides whether the answer names somebody; neither success flag is
    // looked at.
    if (payload.data.GamerTag().empty()) return std::nullopt;
    // The flag stands beside the user record and not in it, so it is carried over by hand. An
    // answer with gamertag "digger" and blackListed true gives digger with Blacklisted() true.
    payload.data.SetBlacklisted(payload.blackListed);
    return payload.data;
  } catch (const engine::Error&) {
    return std::nullopt;
  }
}

// The field blacklisted is left out on purpose of the record's shape: reading a record leaves it
// false until SetBlacklisted is called.
void UserInfo::Describe(engine::TypeOf<UserInfo>& type) {
  type.Field("success", &UserInfo::success)
      .Field("id", &UserInfo::id)
      .Field("gamertag", &UserInfo::gamertag)
      .Field("isVerified", &UserInfo::isVerified)
      .Field("lightningAddress", &UserInfo::lightningAddress)
      .Field("publicStaticCharge", &UserInfo::publicStaticCharge);
}

}  // namespace VUZZorv

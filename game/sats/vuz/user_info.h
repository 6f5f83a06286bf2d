// Who the player is at VUZ, as the middleware tells it.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/types/type_of.h"

namespace VUZZorv {

class UserInfo {
 public:
  UserInfo() = default;
  UserInfo(std::string id, std::string gamerTag, bool isVerified, std::string lightningAddress,
           std::string publicStaticCharge, bool blacklisted);

  // From an answer of "vuz/get-user-data"; none when it names nobody.
  static std::optional<UserInfo> FromPayload(std::string_view answer);

  bool Success() const { return success; }
  const std::string& Id() const { return id; }
  const std::string& GamerTag() const { return gamertag; }
  bool IsVerified() const { return isVerified; }
  const std::string& LightningAddress() const { return lightningAddress; }
  const std::string& PublicStaticCharge() const { return publicStaticCharge; }
  bool Blacklisted() const { return blacklisted; }
  void SetBlacklisted(bool value) { blacklisted = value; }

  static void Describe(engine::TypeOf<UserInfo>& type);

 private:
  bool success = false;
  std::string id;
  std::string gamertag;
  bool isVerified = false;
  std::string lightningAddress;
  std::string publicStaticCharge;
  bool blacklisted = false;
};

}  // namespace VUZZorv

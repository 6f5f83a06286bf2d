// Finds out who the player is at VUZ: with the saved token while that works, and else through the browser.
#pragma once

#include <cstdint>

#include "engine/base/action.h"
#include "engine/scene/component.h"
#include "game/sats/vuz/access_token_info.h"
#include "game/sats/vuz/user_info.h"

namespace VUZZorv {

class OauthLogin;

class GetUserInfoHandler : public engine::Component {
 public:
  // Calls exactly one of the three. A failure's code is the middleware's HTTP status, or 0 without an answer.
  void GetUserInfo(engine::Action<UserInfo> onGetUserInfo, engine::Action<std::int64_t> onFail,
                   engine::Action<> onUserCancel, bool allowExternalLogin);

  static const std::optional<AccessTokenInfo>& SavedToken();
  // Forgets the token.
  static void Logout();

  static void Describe(engine::TypeOf<GetUserInfoHandler>& type);

 private:
  void WhenCreated() override;

  engine::Ref<OauthLogin> vuzGetUserInfo;
};

}  // namespace VUZZorv

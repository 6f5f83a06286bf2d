// The player's login to VUZ, the payment service.
#pragma once

#include <array>
#include <cstdint>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/sats/vuz/user_info.h"

namespace VUZZorv {

class GetUserInfoHandler;

// It stands on the template "VUZAuthBehaviours", which comes with the first valid scene and stays for the run.
class VUZZorvAuthLogin : public engine::Component {
 public:
  static constexpr std::int64_t ErrorCodeUserCancel = -1;
  static constexpr std::int64_t ErrorCodeWouldNotAllowExternalLogin = 9999;
  static constexpr std::array ExcludeErrorsFromDisplaying{ErrorCodeUserCancel, ErrorCodeWouldNotAllowExternalLogin};

  static engine::Ref<VUZZorvAuthLogin> Instance();

  // One at a time. Calls exactly one of the two; a failure's code is one of the above, an HTTP status, or 0 without an
  // answer. The browser opens only when no saved token works.
  void Login(bool displayLoadingScreen, engine::Action<UserInfo> onSuccess, engine::Action<std::int64_t> onFail,
             bool allowExternalLogin);
  // Asks the player first.
  void Logout(engine::Action<> onComplete, engine::Action<> onCancel);
  static bool ShouldDisplayError(std::int64_t code);

  static bool IsLoggedIn() { return !GamerTag().empty(); }
  static bool HasUserName() { return IsLoggedIn(); }
  // Whether anybody has ever logged in on this device; a logout leaves the tags.
  static bool HasAnyGamerTags();
  // Empty while nobody is logged in.
  static std::string GamerTag();
  static void SetGamerTag(std::optional<std::string> gamerTag);
  // Empty as well: nothing may be paid into, or reported of, an account that the player has left.
  static std::string GamerTagId();
  // What this run's latest login told of the player, if it succeeded.
  static const std::optional<UserInfo>& CachedUserInfo();
  static void SetCachedUserInfo(std::optional<UserInfo> info);

  // After every successful login.
  static inline engine::StaticEvent<> AuthCompleteAction;
  // Follows AuthCompleteAction when nobody was logged in before.
  static inline engine::StaticEvent<> NewLoginAction;
  static inline engine::StaticEvent<> LogoutCompleteAction;

  static void Describe(engine::TypeOf<VUZZorvAuthLogin>& type);

 private:
  void WhenCreated() override;

  engine::Ref<GetUserInfoHandler> getUserInfoHandler;
};

}  // namespace VUZZorv

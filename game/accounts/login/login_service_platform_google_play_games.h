// The sign-in to the games service of an Android phone.
#pragma once

#include "game/accounts/login/login_service_platform.h"

namespace Zorv::LoginService {

// The first attempt of a run is silent, and every later one may ask the player.
class LoginServicePlatformGooglePlayGames : public LoginServicePlatform {
 public:
  std::optional<std::string> UserId() const override;
  bool TryLoginOnInitialize() const override { return true; }
  bool EnabledOnCurrentPlatform() const override;

  static void Describe(engine::TypeOf<LoginServicePlatformGooglePlayGames>& type);

 private:
  void ProcessInitialize(const engine::Action<>& onComplete) override;
  void ProcessLogin(const engine::Action<>& onComplete, const OnLoginFail& onFail) override;
  void Activate();

  engine::Action<> onActivated;
};

}  // namespace Zorv::LoginService

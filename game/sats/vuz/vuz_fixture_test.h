// The fixture of tests that log in to VUZ.
#pragma once

#include "engine/platform/system_overlay.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "services/vuz/vuz_stand_in.h"
#include "testing/consenting_fixture.h"

namespace VUZZorv {

class VuzFixture : public ConsentingFixture {
 protected:
  static services::LocalServer& Server() { return services::Get<services::LocalServer>(); }
  static services::VuzStandIn& Vuz() { return services::Get<services::VuzStandIn>(); }

  // Long enough for a row of requests, and too short for a login to count as cancelled.
  static void Settle() { Step(12); }

  // The title and the message of the page or the dialog over the game.
  static std::string Covering() {
    const engine::Overlay* overlay = engine::SystemOverlay::Current();
    return overlay ? overlay->title + ": " + overlay->message : "";
  }
  static bool IsBrowserOpen() { return Covering().starts_with("VUZ: "); }
  static void Press(std::string_view button) {
    engine::SystemOverlay::Press(button);
    Settle();
  }

  void BeginLogin(bool allowExternalLogin = true) {
    outcome.clear();
    VUZZorvAuthLogin::Instance()->Login(
        /*displayLoadingScreen=*/true, [this](const UserInfo& user) { outcome += user.GamerTag(); },
        [this](std::int64_t code) { outcome += std::to_string(code); }, allowExternalLogin);
    Settle();
  }
  void LogIn(std::string_view gamerTag) {
    BeginLogin();
    Press(gamerTag);
  }
  static void LogOut() {
    VUZZorvAuthLogin::Instance()->Logout({}, {});
    Settle();
    Press("Log out");
  }

  void Restart(double hoursLater = 0) {
    KillAndReopen(hoursLater * 3600);
    Start();
    Settle();
  }

  // Of the latest login: the gamer tag or the failure's code.
  std::string outcome;
};

}  // namespace VUZZorv

// VUZ's login page and gamer tag lookup, and our middleware in front of VUZ.
#pragma once

#include <string>

#include "services/web/web_stand_in.h"

namespace services {

inline constexpr const char* kVuzLoginPageAddress = "https://api.vuz.example/oauth2/authorize";
inline constexpr const char* kVuzTokenAddress = "https://middleware.mine.example/vuz/users/get-access-token";
inline constexpr const char* kVuzUserDataAddress = "https://middleware.mine.example/vuz/get-user-data";
inline constexpr const char* kVuzLocationAddress = "https://middleware.mine.example/vuz/should-vuz-login";
// The player's id follows the one, and a gamer tag the other.
inline constexpr const char* kIpRegistrationAddress = "https://middleware.mine.example/user/register-ip-address/";
inline constexpr const char* kGamertagLookupAddress = "https://www.vuz.example/_functions/userId/";

// The page has a button for each of the VuzAccounts, named as its gamer tag, and "Cancel". Late, silent and failing
// (with that HTTP status) hold for the requests, and not for the page.
class VuzStandIn : public WebStandIn {
 public:
  using Interface = VuzStandIn;

  // Where the middleware sees the phone.
  struct Location {
    std::string countryCode = "US";
    std::string region = "Oregon";
    bool needsVerification = true;
  };

  VuzStandIn();

  // From "vuz_location.json" of the outside folder, where there is one.
  static Location PhoneLocation();
  static void MovePhoneTo(const Location& location);

  // The registration of an address is refused, as it is for a player behind a proxy.
  bool refusesAddresses = false;
};

}  // namespace services

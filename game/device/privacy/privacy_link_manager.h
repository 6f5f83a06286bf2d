// Opens the pages with the small print.
#pragma once

#include <string>

namespace Zorv::Privacy {

enum class PrivacyLinkType { ZorvPrivacy = 0, AppleEula = 1 };

class PrivacyLinkManager {
 public:
  static void OpenPrivacyLink(PrivacyLinkType linkType);
  static std::string ZorvPrivacyUrl();
  static std::string AppleEulaUrl();
};

}  // namespace Zorv::Privacy

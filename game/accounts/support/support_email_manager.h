// Opens the phone's mail app on a mail to the support. Nobody learns whether it is sent.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"

namespace Zorv::Support {

class SupportEmailManager {
 public:
  // Escapes only blanks and the body's line breaks: whatever comes from outside must be percent-encoded already.
  static void OpenEmail(const std::string& subject, const std::string& body);
  static std::string EmailAddressRecipient();
};

}  // namespace Zorv::Support

namespace Game::Support {

// Its mails end with who the player is, and on what phone.
class SupportEmailManager {
 public:
  // Without a message the mail asks for help with an error.
  static void OpenEmail(const std::string& subject, bool showLoading, const std::string& overrideMessage = {},
                        const engine::Action<>& onOpened = {});
  static void GetPlayerInfoString(const engine::Action<std::string>& onComplete);
  // Who else knows the player adds a line. These come first.
  static inline engine::StaticEvent<std::vector<std::string>&> OnCollectPlayerInfo;
};

}  // namespace Game::Support

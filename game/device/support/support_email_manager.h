// Opens a mail to the game's support.
#pragma once

#include <string>

namespace Game::Support {

// TODO(device): the mail has only its subject: no address, nothing about the player, and so nothing to wait for.
class SupportEmailManager {
 public:
  static void OpenEmail(const std::string& subject, bool showLoading);
};

}  // namespace Game::Support

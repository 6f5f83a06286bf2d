// The wallet's ways out of the game: to support, to the chat and to the VUZ app.
#include "game/sats/wallet/vuz_manager.h"

namespace Game::Vuz {

// TODO(sats): they lead nowhere.
void VuzManager::OpenEmailHelp(const std::string& /*errorCode*/) {}
void VuzManager::PressDiscordButton() {}
void VuzManager::OpenVuzStorePage() {}

}  // namespace Game::Vuz

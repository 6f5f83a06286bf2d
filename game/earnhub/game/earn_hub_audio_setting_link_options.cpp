// The hub is heard when the game's effects are.
#include "engine/types/describe.h"
#include "game/earnhub/earn_hub_audio_manager.h"
#include "game/ui/audio/audio_manager.h"

namespace Game::EarningHub {

class EarnHubAudioSettingLinkOptions : public Zorv::EarningHub::IEarnHubAudioSettingLink {
 public:
  bool GameSfxEnabled() const override { return Game::Audio::AudioManager::Instance()->SfxOn(); }
};
static const engine::Registered<EarnHubAudioSettingLinkOptions> registered;

}  // namespace Game::EarningHub

// Each kind of mine has its own tune.
#include <map>

#include "engine/sound/audio_clip.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/ui/audio/audio_manager.h"

namespace Gameplay::Stages {

// Fades over to the tune of the current mine's theme when the component starts. It does so once
// and doesn't follow later changes of the mine.
class MineMusic : public engine::Component {
 public:
  static void Describe(engine::TypeOf<MineMusic>& type) {
    type.Base<engine::Component>().Field("tunes", &MineMusic::tunes);
  }

 private:
  void WhenStarted() override {
    const std::string& theme = Economy::CurrentLevelPropertiesAccessor::GetThemeId(StageManager::ClampedCurrentMine());
    // Each theme that can occur needs an entry in `tunes`, since at() throws for a missing one.
    Game::Audio::AudioManager::Instance()->CrossFadeMusic(tunes.at(theme));
  }

  std::map<std::string, std::shared_ptr<engine::AudioClip>> tunes;  // By the mine's theme.
};
static const engine::Registered<MineMusic> registered;

}  // namespace Gameplay::Stages

// The hub's own sounds.
#pragma once

#include "engine/scene/component.h"
#include "game/earnhub/chosen_class.h"

namespace engine {
class AudioSource;
}

namespace Zorv::EarningHub {

// Tells whether the player wants to hear the game. A family: a member needs no Describe, only its Registered line.
class IEarnHubAudioSettingLink {
 public:
  virtual ~IEarnHubAudioSettingLink() = default;
  virtual bool GameSfxEnabled() const = 0;

  static void Describe(engine::TypeOf<IEarnHubAudioSettingLink>&) {}
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<IEarnHubAudioSettingLink>();
  }
};

struct DropdownEarnHubAudioSettingLink : ChosenClass<IEarnHubAudioSettingLink> {
  using ChosenClass::ChosenClass;
};

class EarnHubAudioManager : public engine::Component {
 public:
  // Silent until the hub is ready, and while the settings or the player say so.
  static void PlayButtonClick();
  static void PlayCollectReward();

  static void Describe(engine::TypeOf<EarnHubAudioManager>& type);

 private:
  void WhenCreated() override;

  engine::Ref<engine::AudioSource> buttonClickPlayer;
  engine::Ref<engine::AudioSource> collectPlayer;
};

}  // namespace Zorv::EarningHub

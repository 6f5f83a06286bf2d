/*
 * Plays the hub's click and reward sounds. The static calls reach the component through a shared
 * reference that it sets when it is created. Each asks first whether the hub is heard, and only
 * then has the settings draw a clip for the matching player.
 */
#include "game/earnhub/earn_hub_audio_manager.h"

#include "engine/sound/audio_source.h"
#include "engine/types/describe.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"

namespace Zorv::EarningHub {
namespace {

constinit engine::Static<engine::Ref<EarnHubAudioManager>> instance;

void Play(engine::AudioSource& player, std::shared_ptr<engine::AudioClip> clip) {
  player.SetClip(std::move(clip));
  player.Play();
}

// Readiness is asked first, so until the hub is initialized neither the settings nor the player's
// sound choice is consulted.
bool IsHeard() { return EarningHubManager::IsInitialized() && EarningHubManager::Settings().PlayAudio(); }

}  // namespace

void EarnHubAudioManager::WhenCreated() { *instance = *this; }

void EarnHubAudioManager::PlayButtonClick() {
  if (IsHeard()) Play(*(*instance)->buttonClickPlayer, EarningHubManager::Settings().ButtonPressClip());
}

void EarnHubAudioManager::PlayCollectReward() {
  if (IsHeard()) Play(*(*instance)->collectPlayer, EarningHubManager::Settings().CollectRewardClip());
}

void EarnHubAudioManager::Describe(engine::TypeOf<EarnHubAudioManager>& type) {
  type.Base<engine::Component>()
      .Field("buttonClickPlayer", &EarnHubAudioManager::buttonClickPlayer)
      .Field("collectPlayer", &EarnHubAudioManager::collectPlayer);
}
static const engine::Registered<EarnHubAudioManager> registered;

}  // namespace Zorv::EarningHub

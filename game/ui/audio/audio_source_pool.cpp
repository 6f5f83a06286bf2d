/*
 * Lets the player of a sound effect hand itself back when it falls silent. It looks at its audio
 * source in each frame, and ReturnToPool raises the event that ends its lifespan.
 */
#include "game/ui/audio/audio_source_pool.h"

#include "engine/types/describe.h"

namespace Game::Audio {

engine::AudioSource& PoolableAudio::Audio() {
  // Found on first use and kept, because EachFrame asks for it again and again.
  if (!audio) audio = Owner().Require<engine::AudioSource>();
  return *audio;
}

void PoolableAudio::EachFrame() {
  if (!Audio().IsPlaying()) ReturnToPool();
}

void PoolableAudio::Describe(engine::TypeOf<PoolableAudio>& type) {
  type.Base<engine::Component>().Operation("ReturnToPool", &PoolableAudio::ReturnToPool);
}
static const engine::Registered<PoolableAudio> poolableAudio;

void AudioSourcePool::Describe(engine::TypeOf<AudioSourcePool>& type) {
  type.Base<ExpandingObjectPoolGeneric>().Field("original", &AudioSourcePool::original);
}
static const engine::Registered<AudioSourcePool> audioSourcePool;

}  // namespace Game::Audio

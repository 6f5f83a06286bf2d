// The players of sound effects: as many as have ever sounded at once.
#pragma once

#include "engine/sound/audio_source.h"
#include "game/framework/objects/object_pool.h"

namespace Game::Audio {

// Goes back to its pool when its clip has ended.
class PoolableAudio : public engine::Component, public Zorv::Helper::IPoolObject {
 public:
  engine::AudioSource& Audio();
  void ReturnToPool() { LifespanEndAction().Raise(this); }
  void OnReturnToPool() override { Owner().SetActive(false); }

  static void Describe(engine::TypeOf<PoolableAudio>& type);

 private:
  void EachFrame() override;

  engine::Ref<engine::AudioSource> audio;
};

class AudioSourcePool : public Zorv::Helper::ExpandingObjectPoolGeneric<PoolableAudio> {
 public:
  static void Describe(engine::TypeOf<AudioSourcePool>& type);

 private:
  PoolableAudio& ObjectOriginal() const override { return *original; }

  engine::Ref<PoolableAudio> original;
};

}  // namespace Game::Audio

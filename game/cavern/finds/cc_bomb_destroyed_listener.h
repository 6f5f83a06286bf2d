// What an explosion looks like, and what it costs the digger that it hits.
#pragma once

#include "game/cavern/finds/cc_destroyed_listener.h"
#include "game/cavern/finds/cc_destructable_bomb.h"

namespace engine {
class Image;
class SpriteRenderer;
}  // namespace engine
namespace Game::UI {
class TimedObjectPool;
}
namespace Zorv::General {
class ShakeTransform;
}

namespace Events::CrystalCavern {

class CCGameplayHandlerTimer;

class CCBombDestroyedListener : public CCDestroyedListener<CCDestructableBomb> {
 public:
  static void Describe(engine::TypeOf<CCBombDestroyedListener>& type);

 private:
  void ProcessDestroyedObject(CCDestructableBomb& bomb) override;
  // The lost time stays to be seen behind the gauge, and then drains.
  void ShowHit();

  engine::Ref<CCGameplayHandlerTimer> timerHandler;
  engine::Ref<Game::UI::TimedObjectPool> explosionParticlesPool;
  engine::Ref<Zorv::General::ShakeTransform> cameraShaker;
  engine::Ref<engine::SpriteRenderer> diggerOutline;
  engine::Ref<engine::Image> timerFillBar;
  engine::Ref<engine::Image> timerDecayBar;
  std::shared_ptr<engine::AudioClip> playerHitClip;
};

}  // namespace Events::CrystalCavern

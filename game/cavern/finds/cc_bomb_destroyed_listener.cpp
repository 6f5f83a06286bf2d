// What an explosion looks like, and what it costs the digger that it hits.
#include "engine/animation/tween.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/object.h"
#include "engine/sound/audio_clip.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/cavern/digger/outline_flash.h"
#include "game/cavern/finds/cc_destroyed_listener.h"
#include "game/cavern/finds/cc_destructable_bomb.h"
#include "game/cavern/run/cc_gameplay_handler_timer.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/scene/shake_transform.h"
#include "game/ui/widgets/effect_pools.h"

namespace Events::CrystalCavern {

using namespace engine;

constexpr Color kHit{1, 0, 0, 0.8f};
constexpr float kDrainSeconds = 0.8f;

class CCBombDestroyedListener : public CCDestroyedListener<CCDestructableBomb> {
 public:
  static void Describe(TypeOf<CCBombDestroyedListener>& type) {
    // The base named here is Component, because the listener template between them declares no
    // Describe of its own.
    type.Base<Component>()
        .Field("timerHandler", &CCBombDestroyedListener::timerHandler)
        .Field("explosionParticlesPool", &CCBombDestroyedListener::explosionParticlesPool)
        .Field("cameraShaker", &CCBombDestroyedListener::cameraShaker)
        .Field("diggerOutline", &CCBombDestroyedListener::diggerOutline)
        .Field("timerFillBar", &CCBombDestroyedListener::timerFillBar)
        .Field("timerDecayBar", &CCBombDestroyedListener::timerDecayBar)
        .Field("playerHitClip", &CCBombDestroyedListener::playerHitClip);
  }

 private:
  void ProcessDestroyedObject(CCDestructableBomb& bomb) override {
    // The bomb settles HitPlayer in its blast, before the destroyed event is raised, so the answer
    // is ready here. The explosion and the shake below come for every bomb, hit or not.
    if (bomb.HitPlayer()) ShowHit();
    explosionParticlesPool->GetFirstAvailableObject().Owner().SetPosition(bomb.Owner().Position());
    cameraShaker->EnableShake(true);
  }
  // The lost time stays to be seen behind the gauge, and then drains.
  void ShowHit() {
    // The clip is optional; without one the hit is silent, and the rest goes on.
    if (playerHitClip) Game::Audio::AudioManager::Instance()->Play(playerHitClip);
    // Must come before the time is taken, so that the decay bar starts from the level before the
    // hit.
    timerDecayBar->SetFillAmount(timerFillBar->FillAmount());
    // The value is negated for a method that adds: 5 is passed as -5.
    timerHandler->IncrementTimeRemaining(-static_cast<float>(CCDestructableBomb::TimerDecrementValue()));
    timerDecayBar->Owner().SetActive(true);
    // FractionRemaining is read while the chain is built, after the loss, so the end of the drain
    // is fixed now. If the hit takes the gauge from 0.8 to 0.6, the decay bar stays at 0.8 through
    // the flash, then sinks to 0.6 in 0.8 seconds and is switched off.
    OutlineFlash(*this, *diggerOutline, kHit)
        .Then(Tweens::Fill(*timerDecayBar, timerHandler->FractionRemaining(), kDrainSeconds))
        .Call({this, [this] { timerDecayBar->Owner().SetActive(false); }})
        .Play();
  }

  Ref<CCGameplayHandlerTimer> timerHandler;
  Ref<Game::UI::TimedObjectPool> explosionParticlesPool;
  Ref<Zorv::General::ShakeTransform> cameraShaker;
  Ref<SpriteRenderer> diggerOutline;
  Ref<Image> timerFillBar;
  Ref<Image> timerDecayBar;
  std::shared_ptr<AudioClip> playerHitClip;
};
static const Registered<CCBombDestroyedListener> registered;

}  // namespace Events::CrystalCavern

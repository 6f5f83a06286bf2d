#include "game/cavern/finds/cc_bomb_destroyed_listener.h"

#include "engine/animation/tween.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/object.h"
#include "engine/sound/audio_clip.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/cavern/digger/outline_flash.h"
#include "game/cavern/run/cc_gameplay_handler_timer.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/scene/shake_transform.h"
#include "game/ui/widgets/effect_pools.h"

namespace Events::CrystalCavern {

using namespace engine;

constexpr Color kHit{1, 0, 0, 0.8f};
constexpr float kDrainSeconds = 0.8f;

void CCBombDestroyedListener::ProcessDestroyedObject(CCDestructableBomb& bomb) {
  if (bomb.HitPlayer()) ShowHit();
  explosionParticlesPool->GetFirstAvailableObject().Owner().SetPosition(bomb.Owner().Position());
  cameraShaker->EnableShake(true);
}

void CCBombDestroyedListener::ShowHit() {
  if (playerHitClip) Game::Audio::AudioManager::Instance()->Play(playerHitClip);
  timerDecayBar->SetFillAmount(timerFillBar->FillAmount());
  timerHandler->IncrementTimeRemaining(-static_cast<float>(CCDestructableBomb::TimerDecrementValue()));
  timerDecayBar->Owner().SetActive(true);
  OutlineFlash(*this, *diggerOutline, kHit)
      .Then(Tweens::Fill(*timerDecayBar, timerHandler->FractionRemaining(), kDrainSeconds))
      .Call({this, [this] { timerDecayBar->Owner().SetActive(false); }})
      .Play();
}

void CCBombDestroyedListener::Describe(TypeOf<CCBombDestroyedListener>& type) {
  type.Base<Component>()
      .Field("timerHandler", &CCBombDestroyedListener::timerHandler)
      .Field("explosionParticlesPool", &CCBombDestroyedListener::explosionParticlesPool)
      .Field("cameraShaker", &CCBombDestroyedListener::cameraShaker)
      .Field("diggerOutline", &CCBombDestroyedListener::diggerOutline)
      .Field("timerFillBar", &CCBombDestroyedListener::timerFillBar)
      .Field("timerDecayBar", &CCBombDestroyedListener::timerDecayBar)
      .Field("playerHitClip", &CCBombDestroyedListener::playerHitClip);
}
static const Registered<CCBombDestroyedListener> registered;

}  // namespace Events::CrystalCavern

/*
 * Plays the effects of a find: a flash of the outline, particles and a sound, each behind its own
 * switch. PlayCollectedFX starts them in one call, and it is described as an operation beside the
 * fields that set it up.
 */
#include "game/cavern/digger/cc_digger_item_collected_fx_handler.h"

#include "engine/animation/particles.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/sound/audio_clip.h"
#include "engine/types/describe.h"
#include "game/cavern/digger/outline_flash.h"
#include "game/ui/audio/audio_manager.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCDiggerItemCollectedFXHandler::PlayCollectedFX() {
  // Stays an empty action when no particles are assigned.
  const Action<> playParticles = collectedParticles ? Action<>(collectedParticles, &Particles::Play) : Action<>();
  // The flash receives the particles' action whatever includeParticles says; that switch governs
  // only the direct call below. The outline is dereferenced, so it must be assigned when
  // includeFill is on.
  if (includeFill) OutlineFlash(*this, *outline, flashColor, playParticles).Play();
  if (includeParticles) playParticles();
  if (includeAudio) Game::Audio::AudioManager::Instance()->Play(audioClip);
}

void CCDiggerItemCollectedFXHandler::Describe(TypeOf<CCDiggerItemCollectedFXHandler>& type) {
  type.Base<Component>()
      .Field("includeFill", &CCDiggerItemCollectedFXHandler::includeFill)
      .Field("outline", &CCDiggerItemCollectedFXHandler::outline)
      .Field("flashColor", &CCDiggerItemCollectedFXHandler::flashColor)
      .Field("includeParticles", &CCDiggerItemCollectedFXHandler::includeParticles)
      .Field("collectedParticles", &CCDiggerItemCollectedFXHandler::collectedParticles)
      .Field("includeAudio", &CCDiggerItemCollectedFXHandler::includeAudio)
      .Field("audioClip", &CCDiggerItemCollectedFXHandler::audioClip)
      .Operation("PlayCollectedFX", &CCDiggerItemCollectedFXHandler::PlayCollectedFX);
}
static const Registered<CCDiggerItemCollectedFXHandler> registered;

}  // namespace Events::CrystalCavern

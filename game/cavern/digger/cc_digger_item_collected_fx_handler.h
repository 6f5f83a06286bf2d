// The machine's flash when something was found.
#pragma once

#include <memory>

#include "engine/math/color.h"
#include "engine/scene/component.h"

namespace engine {
class AudioClip;
class Particles;
class SpriteRenderer;
}  // namespace engine

namespace Events::CrystalCavern {

// Each switch stands beside what it needs. All of them start off, so the component does nothing
// until one is turned on.
class CCDiggerItemCollectedFXHandler : public engine::Component {
 public:
  void PlayCollectedFX();

  static void Describe(engine::TypeOf<CCDiggerItemCollectedFXHandler>& type);

 private:
  bool includeFill = false;
  // Required once includeFill is on.
  engine::Ref<engine::SpriteRenderer> outline;
  engine::Color flashColor;
  bool includeParticles = false;
  // May stay unassigned; the flash then gets an empty action.
  engine::Ref<engine::Particles> collectedParticles;
  bool includeAudio = false;
  std::shared_ptr<engine::AudioClip> audioClip;
};

}  // namespace Events::CrystalCavern

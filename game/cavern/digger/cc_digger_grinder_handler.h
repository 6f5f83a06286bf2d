// The machine's grinder: it wears down all that it touches.
#pragma once

#include <vector>

#include "game/cavern/finds/cc_destructable.h"
#include "game/cavern/run/cc_gameplay_handler.h"

namespace engine {
class AudioSource;
}

namespace Events::CrystalCavern {

// Every collider below its object is a part of it.
class CCDiggerGrinderHandler : public CCGameplayHandler {
 public:
  bool IsGrinding() const { return !intersected.empty(); }
  // How hard the hardest thing is that it touches; 0 while it touches none.
  float ResistanceValue() const;
  void SetDps(double damagePerSecond) { dps = damagePerSecond; }

  static void Describe(engine::TypeOf<CCDiggerGrinderHandler>& type);

 private:
  void WhenCreated() override;
  void EachFrame() override;

  void OnEntered(engine::Collider& other);
  void OnLeft(engine::Collider& other);
  void Grind();
  void PlayAudio(bool play);

  double dps = 10;
  float audioFadeDelay = 0.2f;
  float audioMaxVolume = 1;
  engine::Ref<engine::AudioSource> grindingAudio;
  std::vector<engine::Ref<CCDestructable>> intersected;  // Once for each collider that touches it.
  float lastGrindingTime = -1e9f;
  bool grindAudioPlaying = false;
};

}  // namespace Events::CrystalCavern

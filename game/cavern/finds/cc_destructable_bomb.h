// A bomb: its fuse burns once the digger has come near, and what breaks it sets it off.
#pragma once

#include "game/cavern/finds/cc_destructable.h"

namespace engine {
class AudioClip;
class SequencePlayer;
}  // namespace engine

namespace Events::CrystalCavern {

class CCDestructableBomb : public CCDestructable {
 public:
  // Whether the digger was caught in the blast.
  bool HitPlayer() const { return hitPlayer; }
  static double TimerDecrementValue();

  // However strong a grinder is, it needs the same time to break it.
  bool TakeDamage(double amount) override;
  void Detonate() { OnDeath(); }

  static void Describe(engine::TypeOf<CCDestructableBomb>& type);

 private:
  void WhenCreated() override;
  void OnProximity(engine::Collider& other);
  void OnDeath() override;
  void Blast();

  engine::Ref<engine::SequencePlayer> detonationDirector;  // The fuse. At its end it calls Detonate.
  float timeToBreak = 0.1f;
  float explosionRadius = 2;
  engine::Ref<engine::Collider> triggerCollider;
  std::shared_ptr<engine::AudioClip> bombDetonationClip;
  bool hitPlayer = false;
  bool fuseStarted = false;
};

}  // namespace Events::CrystalCavern

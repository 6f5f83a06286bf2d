/*
 * Runs a bomb from its fuse to its blast. The player's approach starts the fuse, and either the
 * fuse's end or enough grinding leads to OnDeath. That marks the bomb dead, deals the blast and
 * only then calls the base, whose event lets listeners ask HitPlayer.
 */
#include "game/cavern/finds/cc_destructable_bomb.h"

#include "engine/animation/sequence_player.h"
#include "engine/colliders/collider.h"
#include "engine/scene/object.h"
#include "engine/sound/audio_clip.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cavern/data/cc_minigame_data_accessor.h"
#include "game/cavern/run/cc_gameplay_manager.h"
#include "game/ui/audio/audio_manager.h"

namespace Events::CrystalCavern {

using namespace engine;

constexpr double kBlastDamage = 1000;

double CCDestructableBomb::TimerDecrementValue() { return CCMinigameDataAccessor::GetTrapBombValue(); }

void CCDestructableBomb::WhenCreated() {
  // Health is counted in seconds here, since TakeDamage takes off the frame's time whatever the
  // amount. With 0.1 and frames of 0.02 seconds, it breaks after about five calls.
  SetHealth(timeToBreak);
  if (triggerCollider) triggerCollider->Entered() += {this, &CCDestructableBomb::OnProximity};
  // The approach is hooked up before this, so a bomb without a fuse still notices the player.
  if (!detonationDirector) return;
  // Nobody can drive away from a fuse that burns on while the run is paused.
  CCGameplayManager::GameplayPauseAction() += {this, [this] {
                                                 if (detonationDirector->IsPlaying()) detonationDirector->Pause();
                                               }};
  CCGameplayManager::GameplayResumeAction() += {this, [this] {
                                                  // Only a paused fuse goes on; one that was never lit
                                                  // stays unlit when the run resumes.
                                                  if (detonationDirector->IsPaused()) detonationDirector->Play();
                                                }};
}

bool CCDestructableBomb::TakeDamage(double /*amount*/) { return CCDestructable::TakeDamage(Time::Delta()); }

void CCDestructableBomb::OnProximity(Collider& other) {
  if (fuseStarted || !BelongsToPlayer(other) || other.Owner().IsBelow(Owner())) return;
  fuseStarted = true;
  if (detonationDirector) detonationDirector->Play();
  // One approach is enough, so the trigger is no longer needed once the fuse burns.
  triggerCollider->SetEnabled(false);
}

// What dies of the blast is counted before the bomb itself.
void CCDestructableBomb::OnDeath() {
  // Detonate comes here without passing through TakeDamage, so this check is what keeps a bomb
  // from going off twice.
  if (IsDead()) return;
  MarkDead();
  Blast();
  if (bombDetonationClip) Game::Audio::AudioManager::Instance()->Play(bombDetonationClip);
  CCDestructable::OnDeath();
  // A bomb broken by grinding may still have a burning fuse.
  if (detonationDirector) detonationDirector->Stop();
}

void CCDestructableBomb::Blast() {
  for (const Collider* caught : Collider::InBall(Owner().Position(), explosionRadius)) {
    // Tested before the tag filter below, which would pass over the digger's colliders if they
    // bear another tag.
    if (BelongsToPlayer(*caught)) hitPlayer = true;
    if (caught->Owner().Tag() != DestructableTag || caught->Owner().IsBelow(Owner())) continue;
    // The bomb's own collider may be caught too, but it is marked dead already and cannot die
    // again.
    if (CCDestructable* other = caught->Owner().Get<CCDestructable>()) other->TakeDamage(kBlastDamage);
  }
}

void CCDestructableBomb::Describe(TypeOf<CCDestructableBomb>& type) {
  type.Base<CCDestructable>()
      .Field("detonationDirector", &CCDestructableBomb::detonationDirector)
      .Field("timeToBreak", &CCDestructableBomb::timeToBreak)
      .Field("explosionRadius", &CCDestructableBomb::explosionRadius)
      .Field("triggerCollider", &CCDestructableBomb::triggerCollider)
      .Field("bombDetonationClip", &CCDestructableBomb::bombDetonationClip)
      .Operation("Detonate", &CCDestructableBomb::Detonate);
}
static const Registered<CCDestructableBomb> registered;

}  // namespace Events::CrystalCavern

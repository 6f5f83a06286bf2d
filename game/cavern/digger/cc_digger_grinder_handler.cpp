/*
 * Wears down the rocks that the grinder's colliders touch. The colliders' events fill and empty
 * the list of touched things, and each active frame deals damage to its entries and then drops
 * those that are gone. The same list answers IsGrinding and ResistanceValue, by which the movement
 * handler slows the machine, and it decides whether the grinding sound plays.
 */
#include "game/cavern/digger/cc_digger_grinder_handler.h"

#include <algorithm>

#include "engine/animation/tween.h"
#include "engine/colliders/collider.h"
#include "engine/scene/object.h"
#include "engine/sound/audio_source.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Events::CrystalCavern {

using namespace engine;

constexpr float kAudioFadeSeconds = 1;

float CCDiggerGrinderHandler::ResistanceValue() const {
  float most = 0;
  // An entry may have died since the last Grind, hence the check.
  for (const Ref<CCDestructable>& touched : intersected) {
    if (touched) most = Max(most, touched->GrinderResistance());
  }
  return most;
}

void CCDiggerGrinderHandler::WhenCreated() {
  // Inactive parts are included, so that one switched on later reports its touches too.
  for (Collider* part : Owner().AllBelow<Collider>(Include::Inactive)) {
    part->Entered() += {this, &CCDiggerGrinderHandler::OnEntered};
    part->Left() += {this, &CCDiggerGrinderHandler::OnLeft};
  }
}

void CCDiggerGrinderHandler::OnEntered(Collider& other) {
  // A rock touched by two parts is entered twice and so takes twice the damage in a frame.
  if (CCDestructable* touched = other.Owner().Get<CCDestructable>()) intersected.emplace_back(touched);
}

void CCDiggerGrinderHandler::OnLeft(Collider& other) {
  // Removes one entry only: the rock stays listed while another part still touches it.
  const auto entry = std::ranges::find(intersected, other.Owner().Get<CCDestructable>(), &Ref<CCDestructable>::Get);
  if (entry != intersected.end()) intersected.erase(entry);
}

void CCDiggerGrinderHandler::EachFrame() {
  if (!IsGameplayActive()) return PlayAudio(false);
  // Noted before Grind, which may empty the list by breaking the last rock.
  if (IsGrinding()) lastGrindingTime = Time::Now();
  Grind();
  // The sound outlasts the last contact by audioFadeDelay, which bridges short gaps between rocks.
  PlayAudio(Time::Now() < lastGrindingTime + audioFadeDelay);
}

void CCDiggerGrinderHandler::Grind() {
  const double damage = dps * Time::Delta();
  // What breaks may set off others, so the list is gone over as it is now.
  for (const Ref<CCDestructable>& touched : std::vector(intersected)) {
    // An earlier entry of this same pass may have broken this one.
    if (!touched || !touched->Owner().IsActiveInHierarchy()) continue;
    touched->EnableNavMeshObstacle();
    touched->TakeDamage(damage);
  }
  // Without this, a rock that vanished without a call to OnLeft would keep IsGrinding true.
  std::erase_if(intersected,
                [](const Ref<CCDestructable>& touched) { return !touched || !touched->Owner().IsActiveInHierarchy(); });
}

void CCDiggerGrinderHandler::PlayAudio(bool play) {
  // Only a change starts a fade; otherwise each frame would start another one.
  if (play == std::exchange(grindAudioPlaying, play) || !grindingAudio) return;
  Tween(*this).Then(Tweens::Volume(*grindingAudio, play ? audioMaxVolume : 0, kAudioFadeSeconds)).Play();
}

void CCDiggerGrinderHandler::Describe(TypeOf<CCDiggerGrinderHandler>& type) {
  type.Base<CCGameplayHandler>()
      .Field("dps", &CCDiggerGrinderHandler::dps)
      .Field("audioFadeDelay", &CCDiggerGrinderHandler::audioFadeDelay)
      .Field("audioMaxVolume", &CCDiggerGrinderHandler::audioMaxVolume)
      .Field("grindingAudio", &CCDiggerGrinderHandler::grindingAudio);
}
static const Registered<CCDiggerGrinderHandler> registered;

}  // namespace Events::CrystalCavern

#include "game/cavern/finds/cc_rock_break_feedback.h"

#include "engine/animation/particles.h"
#include "engine/draw/material.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/ui/audio/audio_manager.h"

namespace Events::CrystalCavern {

using namespace engine;
using Game::Audio::AudioManager;

void CCRockBreakFeedback::WhenCreated() { chips->SetMaterial(chipMaterial); }

void CCRockBreakFeedback::ProcessDestroyedObject(CCDestructableRock& rock) {
  chips->Owner().SetPosition(rock.Owner().Position());
  chips->Emit(chipCount);
  Zorv::Haptic::HapticManager::Haptic(Zorv::Haptic::HapticType::Selection);

  const bool follows = Time::Now() - std::exchange(lastBreak, Time::Now()) < secondsBetween;
  step = follows ? std::min(step + 1, static_cast<int>(pitches.size()) - 1) : 0;
  AudioManager::Instance()->Play(sound, AudioManager::DefaultPosition(), 1, pitches.at(step));
}

void CCRockBreakFeedback::Describe(TypeOf<CCRockBreakFeedback>& type) {
  type.Base<Component>()
      .Field("chips", &CCRockBreakFeedback::chips)
      .Field("chipCount", &CCRockBreakFeedback::chipCount)
      .Field("chipMaterial", &CCRockBreakFeedback::chipMaterial)
      .Field("sound", &CCRockBreakFeedback::sound)
      .Field("pitches", &CCRockBreakFeedback::pitches)
      .Field("secondsBetween", &CCRockBreakFeedback::secondsBetween);
}
static const Registered<CCRockBreakFeedback> registered;

}  // namespace Events::CrystalCavern

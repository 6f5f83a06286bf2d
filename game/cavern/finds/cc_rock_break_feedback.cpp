// Lets each broken rock be seen, heard and felt in the frame in which it breaks.
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/particles.h"
#include "engine/draw/material.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cavern/cave/cc_destructable_rock.h"
#include "game/cavern/finds/cc_destroyed_listener.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/ui/audio/audio_manager.h"

namespace Events::CrystalCavern {

using namespace engine;
using Game::Audio::AudioManager;

// Rocks that break in quick succession climb a scale.
class CCRockBreakFeedback : public CCDestroyedListener<CCDestructableRock> {
 public:
  static void Describe(TypeOf<CCRockBreakFeedback>& type) {
    type.Base<Component>()
        .Field("chips", &CCRockBreakFeedback::chips)
        .Field("chipCount", &CCRockBreakFeedback::chipCount)
        .Field("chipMaterial", &CCRockBreakFeedback::chipMaterial)
        .Field("sound", &CCRockBreakFeedback::sound)
        .Field("pitches", &CCRockBreakFeedback::pitches)
        .Field("secondsBetween", &CCRockBreakFeedback::secondsBetween);
  }

 private:
  void WhenCreated() override { chips->SetMaterial(chipMaterial); }
  void ProcessDestroyedObject(CCDestructableRock& rock) override {
    chips->Owner().SetPosition(rock.Owner().Position());
    chips->Emit(chipCount);
    Zorv::Haptic::HapticManager::Haptic(Zorv::Haptic::HapticType::Selection);

    const bool follows = Time::Now() - std::exchange(lastBreak, Time::Now()) < secondsBetween;
    step = follows ? std::min(step + 1, static_cast<int>(pitches.size()) - 1) : 0;
    AudioManager::Instance()->Play(sound, AudioManager::DefaultPosition(), 1, pitches.at(step));
  }

  Ref<Particles> chips;
  int chipCount = 7;
  std::shared_ptr<Material> chipMaterial;  // The rocks' own: its colour is the theme's.
  std::string sound;                       // A name of the AudioManager's.
  std::vector<float> pitches;              // From the first rock of a row to the last that still climbs.
  float secondsBetween = 0.8f;             // A longer pause begins a new row.

  int step = 0;
  float lastBreak = -1e9f;
};
static const Registered<CCRockBreakFeedback> registered;

}  // namespace Events::CrystalCavern

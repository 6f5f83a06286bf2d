// Lets each broken rock be seen, heard and felt in the frame in which it breaks.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/cavern/cave/cc_destructable_rock.h"
#include "game/cavern/finds/cc_destroyed_listener.h"

namespace engine {
class Material;
class Particles;
}  // namespace engine

namespace Events::CrystalCavern {

// Rocks that break in quick succession climb a scale.
class CCRockBreakFeedback : public CCDestroyedListener<CCDestructableRock> {
 public:
  static void Describe(engine::TypeOf<CCRockBreakFeedback>& type);

 private:
  void WhenCreated() override;
  void ProcessDestroyedObject(CCDestructableRock& rock) override;

  engine::Ref<engine::Particles> chips;
  int chipCount = 7;
  std::shared_ptr<engine::Material> chipMaterial;  // The rocks' own: its colour is the theme's.
  std::string sound;                               // A name of the AudioManager's.
  std::vector<float> pitches;                      // From the first rock of a row to the last that still climbs.
  float secondsBetween = 0.8f;                     // A longer pause begins a new row.

  int step = 0;
  float lastBreak = -1e9f;
};

}  // namespace Events::CrystalCavern

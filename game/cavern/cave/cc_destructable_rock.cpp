/*
 * Makes a reusable rock stand for one cell of the cave, wear down under damage and report its cell
 * when it breaks. The cell and the object's place must be set before Initialise, which takes the
 * health from the level and looks for floor under the rock. A rock without floor is hidden and its
 * cell reported, just as for one that breaks, whereas a cell cleared through the level generator's
 * event goes silently.
 */
#include "game/cavern/cave/cc_destructable_rock.h"

#include <cmath>

#include "engine/draw/sprite_renderer.h"
#include "engine/navigation/navigation.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cavern/cave/cc_level_generator.h"
#include "game/cavern/data/cc_minigame_data_accessor.h"

namespace Events::CrystalCavern {

using namespace engine;

namespace {

// Floor that the digger drives on and that no rock may stand on. Read as a mask, its number is all the other floor.
constexpr int kInvalidRockPositionArea = 3;
// As a mask, 3 is binary 11 and so takes in areas 0 and 1; area 3 itself would be the bit worth 8.
constexpr AreaMask kRockFloor = kInvalidRockPositionArea;
constexpr float kFloorReach = 0.5f;

constexpr float kMostWorn = 0.8f;
constexpr float kShiversPerSecond = 12;

}  // namespace

void CCDestructableRock::WhenCreated() {
  CCLevelGenerator::OnNotifyShouldClear() += {this, &CCDestructableRock::ClearRock};
}

void CCDestructableRock::SetGridCoordinates(int x, int y) {
  gridX = x;
  gridY = y;
}

void CCDestructableRock::Initialise(int rockLevel) {
  // Leaves before anything is reset, so an empty cell neither gets health nor raises an event.
  if (rockLevel < 0) return Owner().SetActive(false);
  ResetObject();
  level = rockLevel;
  // Undoes the shrinking that ShowWear left from an earlier use.
  Owner().SetLocalScale(Vec3::One());
  SetHealth(CCMinigameDataAccessor::GetRockHpForLevel(level));
  Owner().Turn({0, static_cast<float>(Random::Range(-45, 45)), 0});
  if (!StandsOnFloor()) {
    Owner().SetActive(false);
    return OnGridPositionCleared().Raise(gridX, gridY);
  }
  ShowVisuals();
}

bool CCDestructableRock::StandsOnFloor() const {
  // Obstacles are ignored, so only the floor itself decides.
  return Navigation::NearestFloorPoint(Owner().Position(), kFloorReach, kRockFloor, Obstacles::Ignore).has_value();
}

void CCDestructableRock::ShowVisuals() const {
  // A level beyond the list leaves all of these hidden.
  for (int i = 0; i < std::ssize(rockLevelVisuals); ++i) rockLevelVisuals[i]->SetActive(i == level);
  const int base = static_cast<int>(Random::Index(rockBaseVisuals.size()));
  for (int i = 0; i < std::ssize(rockBaseVisuals); ++i) rockBaseVisuals[i]->SetActive(i == base);
  const CCLevelGenerator* cave = CCLevelGenerator::Instance();
  SpriteRenderer* look = rockBaseVisuals.empty() ? nullptr : rockBaseVisuals[base]->Get<SpriteRenderer>();
  // The row serves as the depth at which the cave's tint is read.
  if (cave && look) look->SetColor(cave->TintAt(static_cast<float>(gridY)));
}

bool CCDestructableRock::TakeDamage(double amount) {
  const bool breaks = CCDestructable::TakeDamage(amount);
  if (!breaks) ShowWear();
  return breaks;
}

// Full health is looked up again from the level, so the level must stay the one Initialise used.
// At half health the scale is 0.9, swinging between 0.87 and 0.93.
void CCDestructableRock::ShowWear() const {
  const auto left = static_cast<float>(Health() / CCMinigameDataAccessor::GetRockHpForLevel(level));
  const float shiver = std::sin(Time::Now() * kShiversPerSecond * 2 * kPi);
  Owner().SetLocalScale(Vec3::One() * (Lerp(kMostWorn, 1, left) + 0.03f * shiver));
}

void CCDestructableRock::ClearRock(int x, int y) {
  if (x == gridX && y == gridY) Owner().SetActive(false);
}

void CCDestructableRock::OnDeath() {
  // The base class deals with the death first; only then do listeners hear of the cell.
  CCDestructable::OnDeath();
  OnGridPositionCleared().Raise(gridX, gridY);
}

void CCDestructableRock::Describe(TypeOf<CCDestructableRock>& type) {
  type.Base<CCDestructable>()
      .Field("rockBaseVisuals", &CCDestructableRock::rockBaseVisuals)
      .Field("rockLevelVisuals", &CCDestructableRock::rockLevelVisuals);
}
static const Registered<CCDestructableRock> registered;

}  // namespace Events::CrystalCavern

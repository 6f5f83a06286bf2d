// A rock of the cave. Its hardness follows from its cell.
#pragma once

#include <vector>

#include "game/cavern/finds/cc_destructable.h"

namespace Events::CrystalCavern {

class CCDestructableRock : public CCDestructable {
 public:
  // With the cell of a rock that broke, or that stands where no rock can.
  static inline engine::StaticEvent<int, int> OnGridPositionCleared;

  int Level() const { return level; }
  float GrinderResistance() const override { return static_cast<float>(level); }

  bool TakeDamage(double amount) override;

  int GridX() const { return gridX; }
  int GridY() const { return gridY; }
  void SetGridCoordinates(int x, int y);
  // Makes it the rock of its cell; a negative level leaves the cell empty.
  void Initialise(int rockLevel);

  static void Describe(engine::TypeOf<CCDestructableRock>& type);

 private:
  void WhenCreated() override;
  void OnDeath() override;

  bool StandsOnFloor() const;
  void ShowVisuals() const;
  // What is being ground shivers, and shrinks as it wears down.
  void ShowWear() const;
  // Takes the rock of that cell away. It pays nothing, and nobody is told.
  void ClearRock(int x, int y);

  int level = 0;
  std::vector<engine::Ref<engine::Object>> rockBaseVisuals;
  std::vector<engine::Ref<engine::Object>> rockLevelVisuals;
  int gridX = 0;
  int gridY = 0;
};

}  // namespace Events::CrystalCavern

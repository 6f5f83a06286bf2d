// The ores and fossils that lie in the rock of the map.
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/component.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Stages {

// Shows one of its sprites on the image of its own object.
class MineProgressionMapDeposit : public engine::Component {
 public:
  // Draws a sprite's index. Without `apply` nothing changes, so it can be asked of a template.
  int Initialise(bool apply);
  void Setup(int index);

  static void Describe(engine::TypeOf<MineProgressionMapDeposit>& type);

 private:
  std::vector<std::shared_ptr<engine::Sprite>> validSprites;
};

class MineProgressionMapDepositLayout : public engine::Component {
 public:
  std::vector<MineProgressionMapDeposit*> Deposits() const;
  // An index for each deposit.
  std::vector<int> GenerateLayout(bool apply) const;
  // Deposits beyond the list keep their sprites.
  void InitialiseLayout(const std::vector<int>& indices) const;

  static void Describe(engine::TypeOf<MineProgressionMapDepositLayout>& type);
};

}  // namespace Gameplay::Stages

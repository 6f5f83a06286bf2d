// What customers pay for the mine's goods, and how many pairs of hands that is the work of.
#pragma once

namespace Gameplay::Economy {

class Sales {
 public:
  // Whoever sells something, sells it here.
  static void Sell(double price);

  // Measured by what was sold in the last minutes of play, so that workers, friends, pets, clothes and spells all
  // count. A boost doesn't. Never below one.
  static double HandsAtWork();
};

}  // namespace Gameplay::Economy

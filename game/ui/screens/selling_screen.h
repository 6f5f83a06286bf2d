// A screen that sells for coins: while something there can be paid, the tutorial's hand doesn't hurry the player out.
#pragma once

namespace Zorv::UI {

class SellingScreen {
 public:
  virtual ~SellingScreen() = default;
  virtual bool HasSomethingToBuy() const = 0;
};

}  // namespace Zorv::UI

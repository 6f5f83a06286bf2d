// The bubble over a customer: what is wished for, and how many are still to come.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Customers {

class OrderDisplay : public engine::Component {
 public:
  void ShowDisplay(int itemId);
  void UpdateDisplay(int requiredAmount);
  void HideDisplay();

  static void Describe(engine::TypeOf<OrderDisplay>& type);

 private:
  engine::Ref<engine::Image> itemIcon;
  engine::Ref<engine::Label> progressCounter;
};

}  // namespace Gameplay::Customers

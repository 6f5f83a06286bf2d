// A store product's price times a factor: what an offer would have cost without its discount.
#pragma once

#include <optional>
#include <string>

#include "engine/scene/scene_event.h"

namespace Game::UI {

class MultipliedPurchasePriceLabel : public engine::Component {
 public:
  // Leaves the label as it is when the price has no number to multiply.
  void Refresh();
  // "####" for an unknown product, and the store's own text when its number can't be read.
  static std::string GetMultipliedValue(std::string_view productId, float multiplier);
  // None unless the text holds exactly one number, written as the device writes numbers.
  static std::optional<std::string> TryMultiplyPrice(const std::string& priceText, float multiplier);

  static void Describe(engine::TypeOf<MultipliedPurchasePriceLabel>& type);

 private:
  void WhenStarted() override;

  std::string productId;
  engine::SceneEvent<std::string> onSetLabel;
  float multiplier = 1;
};

}  // namespace Game::UI

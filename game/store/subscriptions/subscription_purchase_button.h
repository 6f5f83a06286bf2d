// Sells one plan of a subscription, and tells what it costs and for how long.
#pragma once

#include <string>

#include "engine/base/action.h"
#include "engine/scene/component.h"
#include "game/purchasing/subscriptions/subscription_info.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zorv::Purchasing {

// What a player can't have, such as a trial that is used up, isn't in the information that it is given.
class SubscriptionPurchaseButton : public engine::Component {
 public:
  // `onPurchased` runs when this product was bought while the button shows.
  void Setup(const SubscriptionDetailedInfo& info, std::string offeredAt, engine::Action<> onPurchased);

  static void Describe(engine::TypeOf<SubscriptionPurchaseButton>& type);

 private:
  void WhenStarted() override;
  void Buy() const;
  void OnPurchased(const std::string& productId) const;
  void RefreshButton() const;
  void RefreshTexts() const;
  void ShowTrial() const;
  void ShowPrice() const;
  std::string LaterPrice() const;
  std::string PricePerDay() const;

  engine::Ref<engine::Button> button;
  engine::Ref<engine::Label> priceLabel;
  engine::Ref<engine::Label> originalPriceLabel;
  engine::Ref<engine::Object> originalPriceStrike;
  engine::Ref<engine::Label> pricePerDayLabel;
  engine::Ref<engine::Label> offerDurationLabel;
  engine::Ref<engine::Label> perPeriodLabel;
  std::string durationLocId;  // Its "()" stands for the period. Without one the label shows only that.

  SubscriptionDetailedInfo cachedInfo;
  std::string purchaseOrigin;
  engine::Action<> purchaseAction;
};

}  // namespace Zorv::Purchasing

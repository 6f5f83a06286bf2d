// The screen of a timed offer.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/economy/data/castle_reward.h"
#include "game/store/offers/offer_type.h"

namespace Data {
struct DataOffer;
}
namespace engine {
class Label;
}
namespace Zorv::Purchasing {
class PurchaseButton;
}
namespace Zorv::UI {
class UiScreen;
}

namespace Gameplay::Offers {

class OfferRewardDisplay;

// It answers only for its own offer, and either at its beginning or at its last chance.
class OfferScreen : public engine::Component {
 public:
  // A copy of the screen may serve for the end. It keeps to that.
  void BecomeLastChance();
  void RequestDisplayOffer(Data::OfferType type, bool lastChance);
  void HandleOfferExpired(Data::OfferType type);
  void Setup(const Data::DataOffer& offer);

  // "GemOffer1" as analytics writes it: "gem_offer_1".
  static std::string ToSnakeCase(std::string_view name);

  static void Describe(engine::TypeOf<OfferScreen>& type);

 protected:
  virtual void SetUpPurchase(const Data::DataOffer& offer);
  const std::vector<Castle::CastleReward>& ShownRewards() const { return shownRewards; }
  void EndWithPurchase();

 private:
  void WhenStarted() override;
  void ShowPrices();
  void ShowOriginalPrice();
  void OnPurchased(const std::string& productId);

  Data::OfferType offerType = Data::OfferType::None;
  bool isLastChance = false;
  engine::SceneEvent<> onLastChance;
  engine::Ref<Zorv::UI::UiScreen> screen;
  std::vector<engine::Ref<OfferRewardDisplay>> rewardDisplays;
  engine::Ref<engine::Label> originalPriceText;  // May be none.
  engine::Ref<Zorv::Purchasing::PurchaseButton> purchaseButton;
  bool automaticallyCloseOnExpire = false;
  engine::SceneEvent<> onPurchaseSuccess;

  const Data::DataOffer* cachedOfferData = nullptr;
  std::vector<Castle::CastleReward> shownRewards;
};

}  // namespace Gameplay::Offers

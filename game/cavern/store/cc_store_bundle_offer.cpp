// The crystal cavern's bundle, for money.
#include <optional>

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/cavern/store/cc_store_tables.h"
#include "game/events/checklist/checklist_event_reward_effect.h"
#include "game/events/ladder/post_event_rewards.h"
#include "game/purchasing/multiplied_purchase_price_label.h"
#include "game/purchasing/purchase_button.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/display/event_reward_display.h"
#include "game/rewards/paid_goods.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Events::CrystalCavern {

using Gameplay::Castle::CastleReward;
using Gameplay::Castle::PaidGoods;
using Gameplay::Events::EventRewardDisplay;
using Gameplay::Events::ChecklistEvent::ChecklistEventRewardEffect;
using Zorv::Purchasing::PurchasingManager;

static constexpr const char* kProduct = "com.quillworks.eventbundle01";

// Registered at startup, apart from any store screen, so PaidGoods has the product, its contents
// and the way to grant it even while no CCStoreBundleOffer exists. The three callbacks give the
// product ids, what an id holds, and what to do with a payment.
static const engine::StartupHook hook([] {
  PaidGoods::Add([] { return std::vector<std::string>{kProduct}; },
                 [](const std::string&) { return CCStoreHelper::BundleOfferContents(); },
                 [](const std::string&, const PaidGoods::Payment& payment) {
                   // Grants the goods that the payment carries and does not read
                   // BundleOfferContents again, so a remote table that changes in between makes no
                   // difference here.
                   Gameplay::Events::Grant(payment.goods, {"crystal_caverns", "bundle_offer"});
                 });
});

// Draws the bundle and celebrates its purchase, but grants nothing itself: the goods arrive
// through the receiver that it hands to the button.
class CCStoreBundleOffer : public engine::Component {
  using Self = CCStoreBundleOffer;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("purchaseButton", &Self::purchaseButton)
        .Field("showOriginalPrice", &Self::showOriginalPrice)
        .Field("originalPriceMult", &Self::originalPriceMult)
        .Field("onSetOriginalPrice", &Self::onSetOriginalPrice)
        .Field("onPurchaseSuccess", &Self::onPurchaseSuccess)
        .Field("rewardDisplays", &Self::rewardDisplays)
        .Field("purchaseOrigin", &Self::purchaseOrigin);
  }

 private:
  void WhenStarted() override {
    // Read once and kept, so that what is told to PaidGoods, what is drawn and what the effects
    // play later are all the same list.
    contents = CCStoreHelper::BundleOfferContents();
    PaidGoods::Show(kProduct, contents);
    for (std::size_t i = 0; i < rewardDisplays.size(); ++i) {
      // Displays without a reward are switched off: with three displays and two rewards, the third
      // is hidden. Rewards beyond the last display are not drawn.
      rewardDisplays[i]->SetActive(i < contents.size());
      if (i < contents.size()) rewardDisplays[i]->SetReward(contents[i]);
    }
    purchaseButton->Setup(kProduct, purchaseOrigin, PaidGoods::ReceiverOf(kProduct));
    PurchasingManager::PurchaseSucceededAction() += {this, &Self::OnPurchased};
    // Product info may come in after this screen has started, so the price is tried once now and
    // again when the info loads.
    PurchasingManager::ProductInfoLoadedAction() += {this, &Self::ShowOriginalPrice};
    ShowOriginalPrice();
  }

  void ShowOriginalPrice() {
    if (!showOriginalPrice || !PurchasingManager::HasProduct(kProduct)) return;
    onSetOriginalPrice.Raise(Game::UI::MultipliedPurchasePriceLabel::GetMultipliedValue(kProduct, originalPriceMult));
  }

  // The action is raised for other products too, hence the check of the id.
  void OnPurchased(const std::string& productId) {
    if (productId != kProduct) return;
    // The two lists can differ in length, so it stops at the shorter one.
    for (std::size_t i = 0; i < std::min(contents.size(), rewardDisplays.size()); ++i) {
      for (const auto* effect : rewardDisplays[i]->Owner().AllBelow<ChecklistEventRewardEffect>()) {
        effect->HandleReward(contents[i]);
      }
    }
    onPurchaseSuccess.Raise();
  }

  engine::Ref<Zorv::Purchasing::PurchaseButton> purchaseButton;
  bool showOriginalPrice = false;
  float originalPriceMult = 2;
  engine::SceneEvent<std::string> onSetOriginalPrice;
  engine::SceneEvent<> onPurchaseSuccess;
  std::vector<engine::Ref<EventRewardDisplay>> rewardDisplays;
  std::string purchaseOrigin;
  std::vector<CastleReward> contents;
};
static const engine::Registered<CCStoreBundleOffer> registered;

}  // namespace Events::CrystalCavern

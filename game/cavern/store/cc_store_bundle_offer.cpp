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

// What was paid for must outlast the week, whose end clears the cavern's own namespace.
namespace Gameplay::Events {

class PaidCavernBundle {
 public:
  static constexpr const char* kProduct = "com.quillworks.eventbundle01";
  // The remote table may change while the player pays.
  static void Show(const CastleRewards& contents);
  static CastleRewards Contents();
  static void HandOver() { Grant(Contents(), {"crystal_caverns", "bundle_offer"}); }
};

// They stay on the phone that showed them: a payment there may be handed over after another phone's save was loaded.
static Zorv::Save::StaticSaved<PaidCavernBundle, Castle::SaveValueListCastleRewards> shownContents(
    "Cavern Bundle As Shown", Zorv::CloudSave::ExcludeSaveValueFromCloudAttribute());

void PaidCavernBundle::Show(const CastleRewards& contents) {
  if (shownContents->Value() == contents) return;
  shownContents->SetValue(contents);
  shownContents->Save();
}

CastleRewards PaidCavernBundle::Contents() {
  const CastleRewards& shown = shownContents->Value();
  return shown.empty() ? ::Events::CrystalCavern::CCStoreHelper::BundleOfferContents() : shown;
}

static const engine::StartupHook hook([] {
  Castle::PaidGoods::Add([] { return std::vector<std::string>{PaidCavernBundle::kProduct}; },
                         [](const std::string&) { PaidCavernBundle::HandOver(); });
});

}  // namespace Gameplay::Events

namespace Events::CrystalCavern {

using Gameplay::Castle::CastleReward;
using Gameplay::Events::EventRewardDisplay;
using Gameplay::Events::PaidCavernBundle;
using Gameplay::Events::ChecklistEvent::ChecklistEventRewardEffect;
using Zorv::Purchasing::PurchasingManager;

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
    PaidCavernBundle::Show(CCStoreHelper::BundleOfferContents());
    const auto contents = PaidCavernBundle::Contents();
    for (std::size_t i = 0; i < rewardDisplays.size(); ++i) {
      rewardDisplays[i]->SetActive(i < contents.size());
      if (i < contents.size()) rewardDisplays[i]->SetReward(contents[i]);
    }
    purchaseButton->Setup(PaidCavernBundle::kProduct, purchaseOrigin,
                          Gameplay::Castle::PaidGoods::ReceiverOf(PaidCavernBundle::kProduct));
    PurchasingManager::PurchaseSucceededAction() += {this, &Self::OnPurchased};
    PurchasingManager::ProductInfoLoadedAction() += {this, &Self::ShowOriginalPrice};
    ShowOriginalPrice();
  }

  void ShowOriginalPrice() {
    if (!showOriginalPrice || !PurchasingManager::HasProduct(PaidCavernBundle::kProduct)) return;
    onSetOriginalPrice.Raise(
        Game::UI::MultipliedPurchasePriceLabel::GetMultipliedValue(PaidCavernBundle::kProduct, originalPriceMult));
  }

  void OnPurchased(const std::string& productId) {
    if (productId != PaidCavernBundle::kProduct) return;
    const auto contents = PaidCavernBundle::Contents();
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
};
static const engine::Registered<CCStoreBundleOffer> registered;

}  // namespace Events::CrystalCavern

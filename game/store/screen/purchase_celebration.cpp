// Celebrates what was just bought, and says what is better now.
#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetic_buff.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/data/store/data_rules.h"
#include "game/data/store/rows_of.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/castle_reward_info.h"
#include "game/store/items/hard_currency_purchase_manager.h"
#include "game/store/items/timed_special_item_handler.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"
#include "loc_ids/store.h"

namespace Gameplay::Offers {

using Zorv::Localization::LocalizationManager;

struct DataPurchaseCelebration {
  std::vector<std::string> purchaseIds;  // Items for gems, or products for money.
  std::shared_ptr<engine::Sprite> picture;
  std::string headerLocId;
  std::string effectLocId;

  static void Describe(engine::TypeOf<DataPurchaseCelebration>& type) {
    using Self = DataPurchaseCelebration;
    type.Field("purchaseIds", &Self::purchaseIds)
        .Field("picture", &Self::picture)
        .Field("headerLocId", &Self::headerLocId)
        .Field("effectLocId", &Self::effectLocId);
  }
};

class DataAssetPurchaseCelebrations : public Zorv::Data::DataAsset<DataPurchaseCelebration> {
  void CheckRow(const DataPurchaseCelebration& row) const override {
    Zorv::Data::Require(row.picture != nullptr, "what is celebrated has a picture");
  }
};
static const engine::Registered<DataAssetPurchaseCelebrations> table;

class PurchaseCelebration : public Zorv::UI::UiScreen {
 public:
  void Celebrate(const std::shared_ptr<engine::Sprite>& bought, const std::string& name, const std::string& effect) {
    picture->SetSprite(bought);
    nameLabel->SetText(name);
    effectLabel->SetText(effect);
    Display(false);
    Game::Audio::AudioManager::Instance()->Play("RewardClaim");
  }

  static void Describe(engine::TypeOf<PurchaseCelebration>& type) {
    type.Base<UiScreen>()
        .Field("picture", &PurchaseCelebration::picture)
        .Field("nameLabel", &PurchaseCelebration::nameLabel)
        .Field("effectLabel", &PurchaseCelebration::effectLabel);
  }

 private:
  engine::Ref<engine::Image> picture;
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<engine::Label> effectLabel;
};
static const engine::Registered<PurchaseCelebration> screen;

// Stands beside the OnDemand of the celebration, and begins one for each purchase.
class PurchaseCelebrationListener : public engine::Component {
  using Self = PurchaseCelebrationListener;

 public:
  static void Describe(engine::TypeOf<Self>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    HardCurrencyPurchaseManager::OnPurchaseAction() += {this, &Self::OnBought};
    Zorv::Purchasing::PurchasingManager::PurchaseSucceededAction() += {this, &Self::OnBought};
    TimedSpecialItemHandler::OnItemBought() += {this, &Self::OnCosmeticBought};
  }

  PurchaseCelebration& Screen() const { return Owner().Require<Zorv::UI::OnDemand>().Get<PurchaseCelebration>(); }

  void OnBought(const std::string& id) const {
    const auto rows = Zorv::Data::RowsOf<DataAssetPurchaseCelebrations>();
    const auto row = std::ranges::find_if(
        rows, [&](const DataPurchaseCelebration& each) { return std::ranges::count(each.purchaseIds, id) > 0; });
    if (row == rows.end()) return;
    Screen().Celebrate(row->picture, LocalizationManager::GetText(row->headerLocId),
                       LocalizationManager::GetText(row->effectLocId, {AmountOf(id)}));
  }

  static std::string AmountOf(const std::string& id) {
    const Data::DataHardCurrencyPurchase* item = HardCurrencyPurchaseManager::TryGetPurchaseData(id);
    const auto* info = item ? Castle::CastleRewardInfo::Find(item->PurchaseResult.RewardType()) : nullptr;
    return info ? info->GetMagnitudeString(item->PurchaseResult.RewardMagnitude()) : "";
  }

  void OnCosmeticBought(const std::string& itemId) const {
    using namespace Cosmetics;
    const int level = CosmeticManager::GetCosmeticFromItemId(itemId)->level;
    const std::string profit = CosmeticBuff::GetFormattedBuffValue(CosmeticManager::GetOwnedProfitBoost(itemId, level));
    Screen().Celebrate(CosmeticsDataAccessor::GetCosmeticIcon(itemId), CosmeticsDataAccessor::GetCosmeticName(itemId),
                       LocalizationManager::GetText(LocIdsStore::BoughtCosmetic, {profit}));
  }
};
static const engine::Registered<PurchaseCelebrationListener> listener;

}  // namespace Gameplay::Offers

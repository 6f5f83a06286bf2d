// Celebrates what was just bought, and says what is better now.
#include <algorithm>
#include <deque>
#include <utility>

#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetic_buff.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/data/store/rows_of.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/events/starter/starter_event_offers_handler.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/castle_reward_info.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/display/castle_reward_display.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/store/items/hard_currency_purchase_manager.h"
#include "game/store/items/sold_goods.h"
#include "game/store/items/timed_special_item_handler.h"
#include "game/store/screen/bundle_display.h"
#include "game/store/screen/iap_gem_pack_animation.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"
#include "loc_ids/store.h"

namespace Gameplay::Offers {

using Castle::CastleReward;
using Castle::CastleRewardInfo;
using Castle::RewardsFlyLater;
using Zorv::Localization::LocalizationManager;
using Zorv::Purchasing::PurchasingManager;

// Turns purchases into celebrations. The listener hears of items bought for gems, of cosmetics and
// of paid products, and builds a Purchase from a table row, a bundle or the cosmetic's own data.
// The screen queues these, shows one at a time and moves on whenever it is hidden; goods and
// flights pile up until the last one has been seen. A payment that brought nothing but gems goes
// to the gem animation instead. Rewards and gems of a payment are gathered while it is being
// granted, and the success event then uses them up.
struct DataPurchaseCelebration {
  // An id listed in two rows gets the earlier one.
  std::vector<std::string> purchaseIds;  // Items for gems, or products for money.
  // A paid product may leave this out and gets its bundle's picture then.
  std::shared_ptr<engine::Sprite> picture;
  std::string headerLocId;
  // The text gets the amount as its argument for an item, and no argument for a paid product.
  std::string effectLocId;

  static void Describe(engine::TypeOf<DataPurchaseCelebration>& type) {
    using Self = DataPurchaseCelebration;
    type.Field("purchaseIds", &Self::purchaseIds)
        .Field("picture", &Self::picture)
        .Field("headerLocId", &Self::headerLocId)
        .Field("effectLocId", &Self::effectLocId);
  }
};

class DataAssetPurchaseCelebrations : public Zorv::Data::DataAsset<DataPurchaseCelebration> {};
static const engine::Registered<DataAssetPurchaseCelebrations> table;

class PurchaseCelebration : public Zorv::UI::UiScreen {
 public:
  // The queue keeps copies, so a caller may pass a temporary.
  struct Purchase {
    std::shared_ptr<engine::Sprite> picture;
    std::string name;
    std::string effect;  // May be empty, and so may these.
    std::vector<CastleReward> goods;
    std::vector<RewardsFlyLater::Flight> flights;
  };
  // After those that came in the same moment, as payments of an earlier run do.
  void Celebrate(const Purchase& purchase);

  static void Describe(engine::TypeOf<PurchaseCelebration>& type) {
    using Self = PurchaseCelebration;
    type.Base<UiScreen>()
        .Field("picture", &Self::picture)
        .Field("nameLabel", &Self::nameLabel)
        .Field("effectLabel", &Self::effectLabel)
        .Field("goodsHolder", &Self::goodsHolder)
        .Field("goodsDisplays", &Self::goodsDisplays);
  }

 private:
  void OnHide() override;
  void ShowNext();
  void HandOver();

  engine::Ref<engine::Image> picture;
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<engine::Label> effectLabel;
  engine::Ref<engine::Object> goodsHolder;
  // The number of slots is fixed by this list. Goods beyond it aren't drawn, but still count when
  // all is handed over.
  std::vector<engine::Ref<Castle::CastleRewardDisplay>> goodsDisplays;

  std::deque<Purchase> purchases;  // The first is on show.
  // Of all that were on show.
  std::vector<CastleReward> goods;
  std::vector<RewardsFlyLater::Flight> flights;
};
static const engine::Registered<PurchaseCelebration> screen;

// A size of 1 means that nothing was on show, so this one starts at once. Of three that come
// together, the first shows and two wait for OnHide.
void PurchaseCelebration::Celebrate(const Purchase& purchase) {
  purchases.push_back(purchase);
  if (purchases.size() == 1) ShowNext();
}

void PurchaseCelebration::OnHide() {
  UiScreen::OnHide();
  // The purchase just seen stays in front until here, so one that arrives meanwhile doesn't start
  // over it. The test covers a hide with nothing queued.
  if (!purchases.empty()) purchases.pop_front();
  if (purchases.empty()) return HandOver();
  // ShowNext displays this same screen, so it waits until the hiding is over. The queue isn't
  // empty in between, which keeps Celebrate from starting a second show.
  Zorv::Timing::TimeCallbackHandler::CallbackNextFrame({this, &PurchaseCelebration::ShowNext});
}

// When all was seen, a pack opens, or else the rest flies to its counters, which that would cover.
void PurchaseCelebration::HandOver() {
  // Both lists are emptied before anything is opened, so the next round of purchases begins with
  // none. If a pack opens, the held flights end here.
  const auto held = std::exchange(flights, {});
  if (SoldGoods::OpenWonPack(std::exchange(goods, {}))) return;
  for (const auto& [type, count] : held) {
    Castle::RewardEffectRequestBehaviour::RequestEffect(type, count, picture->Owner().Position());
  }
}

// Needs a purchase in the queue. The reference to the front holds until OnHide removes it.
void PurchaseCelebration::ShowNext() {
  const Purchase& purchase = purchases.front();
  // Added when shown, not when queued, so that the lists hold just what the player has seen.
  goods.insert(goods.end(), purchase.goods.begin(), purchase.goods.end());
  flights.insert(flights.end(), purchase.flights.begin(), purchase.flights.end());
  picture->SetSprite(purchase.picture);
  nameLabel->SetText(purchase.name);
  effectLabel->Owner().SetActive(!purchase.effect.empty());
  effectLabel->SetText(purchase.effect);
  goodsHolder->SetActive(!purchase.goods.empty());
  // Goes through all the slots, so that those filled for an earlier purchase are switched off.
  // With 4 slots and 2 goods, slots 0 and 1 are set up and 2 and 3 go dark.
  for (std::size_t slot = 0; slot < goodsDisplays.size(); ++slot) {
    const CastleReward* reward = slot < purchase.goods.size() ? &purchase.goods[slot] : nullptr;
    // A reward whose type has no info leaves its slot off, and the ones after it keep their
    // places.
    const auto* info = reward ? CastleRewardInfo::Find(reward->RewardType()) : nullptr;
    goodsDisplays[slot]->SetActive(info != nullptr);
    if (info) goodsDisplays[slot]->Setup(*info, *reward);
  }
  // Shown last, when all its parts hold the new purchase.
  Display(false);
  Game::Audio::AudioManager::Instance()->Play("RewardClaim");
}

// Stands beside the OnDemand of the celebration, and begins one for each purchase. What was paid for is told as it has
// arrived, whatever the product was to hold.
class PurchaseCelebrationListener : public engine::Component {
  using Self = PurchaseCelebrationListener;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("gemCelebration", &Self::gemCelebration);
  }

 private:
  void WhenStarted() override {
    HardCurrencyPurchaseManager::OnPurchaseAction() += {this, &Self::OnItemBought};
    Game::StarterEvent::StarterEventOffersHandler::OnOfferPurchased() += {this, &Self::OnItemBought};
    TimedSpecialItemHandler::OnItemBought() += {this, &Self::OnCosmeticBought};
    PurchasingManager::PurchaseSucceededAction() += {this, &Self::OnPaid};
    Castle::CastleRewardManager::OnRewarded() += {this, [this](const CastleReward& reward) {
                                                    // Rewards also come from play and from purchases for
                                                    // gems. Only those given while a payment is being
                                                    // granted belong to OnPaid.
                                                    if (PurchasingManager::IsGranting()) arrivedGoods.push_back(reward);
                                                  }};
    // A piggy bank's gems are no reward.
    Economy::CurrencyWallet::Gems().OnCollectedCurrency() += {this, [this](double gems) {
                                                                if (PurchasingManager::IsGranting())
                                                                  arrivedGems += gems;
                                                              }};
  }

  PurchaseCelebration& Screen() const { return Owner().Require<Zorv::UI::OnDemand>().Get<PurchaseCelebration>(); }

  // Null means no row: an item then goes without a celebration, while a paid product falls back to
  // its bundle.
  static const DataPurchaseCelebration* FindRow(const std::string& id) {
    const auto rows = Zorv::Data::RowsOf<DataAssetPurchaseCelebrations>();
    const auto row = std::ranges::find_if(
        rows, [&](const DataPurchaseCelebration& each) { return std::ranges::count(each.purchaseIds, id) > 0; });
    return row == rows.end() ? nullptr : &*row;
  }

  void OnItemBought(const std::string& id) const {
    const DataPurchaseCelebration* row = FindRow(id);
    // Leaves before the flights are taken, so they stay with RewardsFlyLater.
    if (!row) return;
    Screen().Celebrate({.picture = row->picture,
                        .name = LocalizationManager::GetText(row->headerLocId),
                        .effect = LocalizationManager::GetText(row->effectLocId, {AmountOf(id)}),
                        .flights = RewardsFlyLater::Take()});
  }

  // Empty when the id isn't a purchase for gems, as may be with a starter offer, or when its
  // reward type has no info.
  static std::string AmountOf(const std::string& itemId) {
    const Data::DataHardCurrencyPurchase* item = HardCurrencyPurchaseManager::TryGetPurchaseData(itemId);
    const auto* info = item ? CastleRewardInfo::Find(item->PurchaseResult.RewardType()) : nullptr;
    return info ? info->GetMagnitudeString(item->PurchaseResult.RewardMagnitude()) : "";
  }

  // Owning it pays once, whatever copies follow.
  void OnCosmeticBought(const std::string& itemId, bool isCopy) const {
    using namespace Cosmetics;
    // The item must be known to the CosmeticManager, as its result is used without a test. The
    // boost is the one for the cosmetic's present level.
    const int level = CosmeticManager::GetCosmeticFromItemId(itemId)->level;
    const std::string profit = CosmeticBuff::GetFormattedBuffValue(CosmeticManager::GetOwnedProfitBoost(itemId, level));
    Screen().Celebrate({.picture = CosmeticsDataAccessor::GetCosmeticIcon(itemId),
                        .name = CosmeticsDataAccessor::GetCosmeticName(itemId),
                        .effect = isCopy ? "" : LocalizationManager::GetText(LocIdsStore::BoughtCosmetic, {profit})});
  }

  // The three stores are emptied before any return, or what this payment brought would show up in
  // the next one's celebration.
  void OnPaid(const std::string& productId) {
    const std::vector<CastleReward> goods = std::exchange(arrivedGoods, {});
    const double gems = std::exchange(arrivedGems, 0);
    const std::vector<RewardsFlyLater::Flight> flights = RewardsFlyLater::Take();  // Gems have a show of their own.
    // A bundle has its picture and its name from its own table, unless a row says otherwise.
    const DataPurchaseCelebration* row = FindRow(productId);
    const Data::DataStoreBundle* bundle = SoldGoods::FindBundle(productId);
    // The row's own picture comes first, then the bundle's, then none.
    const auto picture = row && row->picture ? row->picture : bundle ? bundle->featureImage : nullptr;
    const std::string effect = row && !row->effectLocId.empty() ? LocalizationManager::GetText(row->effectLocId) : "";

    const auto isGems = [](const CastleReward& reward) {
      return reward.RewardType() == Castle::CastleRewardType::reward_hc;
    };
    // This holds for an empty list too, so a piggy bank, whose gems are no reward, also gets the
    // gem show. A payment that brought neither goods nor gems shows nothing. An effect text leads
    // to the full screen even for gems alone.
    if (effect.empty() && std::ranges::all_of(goods, isGems)) {
      // The amount is what the wallet collected, not what the goods say.
      if (gems > 0) CelebrateGems(gems, picture);
      return;
    }
    // A row's header wins over the bundle's title, even where the picture came from the bundle.
    const std::string name = row ? row->headerLocId : bundle ? BundleDisplay::BundleTitlePrefix + bundle->bundleId : "";
    Screen().Celebrate({picture, LocalizationManager::GetText(name), effect, goods, flights});
  }

  // The screen is displayed before its animation starts. Without a picture the front of the
  // container is left as it is.
  void CelebrateGems(double gems, const std::shared_ptr<engine::Sprite>& pack) const {
    auto& celebration = gemCelebration->Get<IAPGemPackAnimation>();
    gemCelebration->Display();
    if (pack) celebration.SetContainerFrontSprite(pack);
    celebration.StartGemAnimation(gems);
  }

  engine::Ref<Zorv::UI::OnDemand> gemCelebration;

  // By the payment that is being handed over.
  std::vector<CastleReward> arrivedGoods;
  double arrivedGems = 0;
};
static const engine::Registered<PurchaseCelebrationListener> listener;

}  // namespace Gameplay::Offers

// The crystal cavern's store: its items for gems, its sections, and how it opens.
#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/ui_rect.h"
#include "game/cavern/menu/cc_event_popups.h"
#include "game/cavern/store/cc_store_tables.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/events/checklist/checklist_event_reward_effect.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/scene/scroll_view_focus_extensions.h"
#include "game/ui/screens/on_demand.h"

namespace Events::CrystalCavern {

using namespace engine;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using Gameplay::Events::ChecklistEvent::ChecklistEventRewardEffect;

// Tells whatever sells one item its price and its amount.
class CCStoreItemDisplay : public Component {
 public:
  // Looks the item up again and passes its amount on. An id that is not in the table raises
  // nothing.
  void HandlePurchase() {
    if (const DataCCStoreItem* item = CCStoreHelper::TryGetStoreItem(itemId))
      onHandlePurchaseComplete.Raise(item->amount);
  }

  static void Describe(TypeOf<CCStoreItemDisplay>& type) {
    type.Base<Component>()
        .Field("itemId", &CCStoreItemDisplay::itemId)
        .Field("onSetCost", &CCStoreItemDisplay::onSetCost)
        .Field("onSetValue", &CCStoreItemDisplay::onSetValue)
        .Field("onHandlePurchaseComplete", &CCStoreItemDisplay::onHandlePurchaseComplete)
        .Operation("HandlePurchase", &CCStoreItemDisplay::HandlePurchase);
  }

 private:
  using DataCCStoreItem = ::Data::Events::CrystalCavern::DataCCStoreItem;

  // Sends the price and the amount out once, at creation. With an unknown id neither event is
  // raised, and the listeners keep the values they had.
  void WhenCreated() override {
    const DataCCStoreItem* item = CCStoreHelper::TryGetStoreItem(itemId);
    if (!item) return;
    onSetCost.Raise(item->cost);
    onSetValue.Raise(item->amount);
  }

  ::Data::Events::CrystalCavern::DropdownCCStoreItemId itemId;
  // The table's cost is an int but goes out as a double, which is what SetCost below takes. The
  // amount stays an int, as SetAmount takes it.
  SceneEvent<double> onSetCost;
  SceneEvent<int> onSetValue;
  SceneEvent<int> onHandlePurchaseComplete;
};
static const Registered<CCStoreItemDisplay> registeredItem;

// Sells one of the event's currencies. The button takes the price.
class CCEventCurrencyStorePurchase : public Component {
  using Self = CCEventCurrencyStorePurchase;

 public:
  // Drops any fraction, so 49.9 becomes 49, then sets the button up with that price. This is the
  // one place where the component sets up its button, so a price has to come in before OnPurchase
  // can be reached through it.
  void SetCost(double value) {
    cost = TruncateToInt(value);
    purchaseButton->Setup(cost, {this, &Self::OnPurchase}, analyticsParams);
  }
  // Read only when a purchase goes through, so it may come before or after SetCost, and a later
  // call changes what the next purchase gives.
  void SetAmount(int amount) { defaultAmount = amount; }

  static void Describe(TypeOf<Self>& type) {
    type.Base<Component>()
        .Field("analyticsParams", &Self::analyticsParams)
        .Field("currencyType", &Self::currencyType)
        .Field("purchaseButton", &Self::purchaseButton)
        .Field("cost", &Self::cost)
        .Field("defaultAmount", &Self::defaultAmount)
        .Field("onPurchase", &Self::onPurchase)
        .Field("playAudio", &Self::playAudio)
        .Field("audioClipId", &Self::audioClipId)
        .Operation("SetCost", &Self::SetCost)
        .Operation("SetAmount", &Self::SetAmount);
  }

 private:
  // The button calls this, having been given it in SetCost. No price is checked or taken here, so
  // calling it from elsewhere would give the currency for nothing.
  void OnPurchase() { AddCurrency(defaultAmount); }

  void AddCurrency(int amount) {
    // The wallet is credited first. What follows is only show: the effects get the amount to
    // display and add nothing to the balance.
    CurrencyWallet::GetWalletInstance(currencyType)->AddCurrency(amount, analyticsParams);
    const std::optional<CastleRewardType> rewardType = TryGetRewardType(currencyType);
    // A currency without a reward type has been credited by now, and ends here without effects,
    // onPurchase or sound.
    if (!rewardType) return;
    for (const auto* effect : Owner().AllBelow<ChecklistEventRewardEffect>()) {
      effect->HandleReward({*rewardType, static_cast<float>(amount)});
    }
    onPurchase.Raise(amount);
    if (playAudio) Game::Audio::AudioManager::Instance()->Play(audioClipId);
  }

  using CastleRewardType = Gameplay::Castle::CastleRewardType;
  // The effects speak of reward types and the wallet of currencies, so the two that can be shown
  // are matched here. A further currency needs its own line to get effects.
  static std::optional<CastleRewardType> TryGetRewardType(CurrencyType currency) {
    if (currency == CurrencyType::EventCurrency) return CastleRewardType::reward_esc;
    if (currency == CurrencyType::EventXp) return CastleRewardType::reward_exp;
    return std::nullopt;
  }

  std::vector<std::string> analyticsParams;
  CurrencyType currencyType{};
  Ref<Gameplay::Economy::CurrencyDependentButton> purchaseButton;
  int cost = 0;
  int defaultAmount = 0;
  SceneEvent<int> onPurchase;
  bool playAudio = false;
  std::string audioClipId;
};
static const Registered<CCEventCurrencyStorePurchase> registeredPurchase;

// Marks a part of the store's screen with an id, so that a request to open the store can scroll to
// it.
class CCEventStoreItemSection : public Component {
 public:
  const std::string& StoreSectionId() const { return storeSectionId; }

  static void Describe(TypeOf<CCEventStoreItemSection>& type) {
    type.Base<Component>().Field("storeSectionId", &CCEventStoreItemSection::storeSectionId);
  }

 private:
  // Compared letter for letter with the data of the open request. Where two sections share an id,
  // the first one found is used.
  std::string storeSectionId;
};
static const Registered<CCEventStoreItemSection> registeredSection;

// Opens the store at the section that was asked for, or else at the top.
class CCEventStoreOpenRequestListener : public CCEventBasePopupRequestListener {
 public:
  static void Describe(TypeOf<CCEventStoreOpenRequestListener>& type) {
    type.Base<CCEventBasePopupRequestListener>().Field("storeScreen", &CCEventStoreOpenRequestListener::storeScreen);
  }

 private:
  CCEventPopupId PopupId() const override { return CCEventPopupId::Store; }

  // The data is a section's id, or empty for no section in particular.
  void HandleOpen(const std::string& data) override {
    // Displayed before Made is asked for the screen, since the sections and the scroll view are
    // looked up inside it.
    storeScreen->Display();
    const Object& screen = storeScreen->Made();
    // Needs at least one scroll view below the screen, and takes the first.
    auto& scrollView = *screen.AllBelow<ScrollView>().at(0);
    for (const auto* section : screen.AllBelow<CCEventStoreItemSection>()) {
      // Empty data is ruled out on its own, or it would match a section whose id was left empty
      // and scroll there instead of to the top.
      if (data.empty() || section->StoreSectionId() != data) continue;
      return Gameplay::Castle::Extensions::ScrollViewFocusExtensions::FocusOnItem(scrollView,
                                                                                  section->Owner().Require<UiRect>());
    }
    // Reached when no section matched, which includes an id that no longer exists. A y of 1 is the
    // top.
    scrollView.SetPosition({0, 1});
  }

  Ref<Zorv::UI::OnDemand> storeScreen;
};
static const Registered<CCEventStoreOpenRequestListener> registeredListener;

}  // namespace Events::CrystalCavern

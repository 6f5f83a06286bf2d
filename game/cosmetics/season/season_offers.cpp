// How the season comes to the player: its first announcement, one offer for each set, and the button that sells its
// pack.
#include <algorithm>
#include <optional>
#include <utility>

#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/season/season_actions.h"
#include "game/data/remote_config/remote_values.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/save/saved.h"
#include "game/ui/hud/dialog_turns.h"

namespace Gameplay::Cosmetics {

namespace {

using engine::Registered;
using engine::TypeOf;
using Zorv::Conditions::ConditionManager;
using Zorv::Conditions::ConditionIdConstants::OfferCosmeticSet;

// Once an installation, whichever set it is.
class CosmeticDeliveryFirstTimePreviewListener : public CosmeticDeliveryStateDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliveryFirstTimePreviewListener>& type) {
    using Self = CosmeticDeliveryFirstTimePreviewListener;
    type.Base<CosmeticDeliveryStateDependantAction>()
        .Field("saveHasSeenPreview", &Self::saveHasSeenPreview, Zorv::Save::ManagedSaveValueAttribute("HasSeenPreview"))
        .Field("validSets", &Self::validSets)
        .Field("onDisplay", &Self::onDisplay);
  }

 private:
  // Asks for a turn among the dialogs and shows nothing yet. Coming back to the preview may ask
  // once more while an earlier turn still waits, which Announce sorts out.
  void SetState(CosmeticPackState state) override {
    if (IsNews(state)) Game::UI::DialogTurns::Ask({this, &CosmeticDeliveryFirstTimePreviewListener::Announce});
  }

  // The set is read from the manager, as the event carries only the state. An empty validSets
  // means that nothing is announced.
  bool IsNews(CosmeticPackState state) const {
    return state == CosmeticPackState::Preview && !saveHasSeenPreview->Value() &&
           std::ranges::count(validSets, CosmeticDeliveryManager::CurrentSet()) > 0;
  }

  // Its turn may not come in this run, and then it is news in the next.
  void Announce() {
    // Checked anew, since time has passed since the asking: the preview may be over, or an earlier
    // turn may have made the announcement already.
    if (!IsNews(CosmeticDeliveryManager::CurrentState())) return;
    // Noted here and not when the turn is asked for, so a turn that never came doesn't use up the
    // announcement. It goes before the raise, so that whatever the display sets off already finds
    // it seen.
    saveHasSeenPreview->SetValue(true);
    onDisplay.Raise();
  }

  Zorv::Save::Saved<Zorv::Save::SaveValueBool> saveHasSeenPreview;
  std::vector<CosmeticPackSet> validSets;
  engine::SceneEvent<> onDisplay;
};
const Registered<CosmeticDeliveryFirstTimePreviewListener> firstTimePreviewListener;

// Both a change of the condition and a change of the set lead to Evaluate, which asks for a turn,
// and Offer then shows the set in that turn. Two things keep a set from being offered twice:
// hasOffered within the run, and the saved name across runs.
class CosmeticDeliveryOfferInitListener : public engine::Component {
 public:
  static void Describe(TypeOf<CosmeticDeliveryOfferInitListener>& type) {
    type.Base<engine::Component>().Field("saveLastOfferedSet", &CosmeticDeliveryOfferInitListener::saveLastOfferedSet,
                                         Zorv::Save::ManagedSaveValueAttribute("Last Offered Cosmetic Set"));
  }

 private:
  void WhenStarted() override {
    ConditionManager::SubscribeToConditionEnableStateChange(OfferCosmeticSet,
                                                            {this, &CosmeticDeliveryOfferInitListener::Evaluate});
    // The subscription tells of changes, so a condition that holds already has to be looked at
    // here.
    Evaluate(ConditionManager::IsConditionEnabled(OfferCosmeticSet));
    CosmeticDeliveryManager::OnSetCurrentSet() += {this, &CosmeticDeliveryOfferInitListener::OnSetCurrentSet};
  }

  void OnSetCurrentSet(CosmeticPackSet set) {
    // The event may come again with the same set, which must not ask for a second turn.
    if (set == cosmeticPackSet) return;
    hasOffered = false;
    // The new set isn't stored here: Evaluate reads the manager's current one. If the condition is
    // off, the set waits until the condition comes on and calls Evaluate itself.
    Evaluate(ConditionManager::IsConditionEnabled(OfferCosmeticSet));
  }

  void Evaluate(bool mayOffer) {
    if (!mayOffer || hasOffered) return;
    // Asked of the manager and not taken from the event, because the event may name a set that
    // isn't on.
    cosmeticPackSet = CosmeticDeliveryManager::CurrentSet();
    if (saveLastOfferedSet->Value() == NameOf(cosmeticPackSet)) return;
    // Set as soon as the turn is asked for, so that a condition going off and on during the wait
    // doesn't ask again.
    hasOffered = true;
    // A set is there for a week only.
    Game::UI::DialogTurns::Ask({this, &CosmeticDeliveryOfferInitListener::Offer}, Game::UI::Weight::Event);
  }

  void Offer() {
    // Each set that came while another still waited asks for its own turn, and all of them show the last one.
    if (saveLastOfferedSet->Value() == NameOf(cosmeticPackSet)) return;
    // The gems for it were spent while it waited for its turn: it asks again once there are others.
    hasOffered = ConditionManager::IsConditionEnabled(OfferCosmeticSet);
    // With hasOffered back at false and nothing saved, the next time the condition comes on leads
    // through Evaluate to a new turn.
    if (!hasOffered) return;
    // Saved before the request, so further turns that still wait for the same set end at the check
    // above.
    saveLastOfferedSet->SetValue(NameOf(cosmeticPackSet));
    CosmeticDeliveryRequestDisplayOfferBehaviour::RequestDisplay();
    Economy::CurrencyDependentButton::HoldBackUntilRead();
  }

  Zorv::Save::Saved<Zorv::Save::SaveValueString> saveLastOfferedSet;
  bool hasOffered = false;
  CosmeticPackSet cosmeticPackSet = CosmeticPackSet::standard;
};
const Registered<CosmeticDeliveryOfferInitListener> offerInitListener;

// Keeps the button's price and goods in step with the current set. The price is worked out when a
// set is raised, so a remote price that arrives later shows with the next raise.
class CosmeticDeliveryPurchasePackButton : public CosmeticDeliverySetDependantAction {
 public:
  static void Describe(TypeOf<CosmeticDeliveryPurchasePackButton>& type) {
    type.Base<CosmeticDeliverySetDependantAction>()
        .Field("currencyButton", &CosmeticDeliveryPurchasePackButton::currencyButton)
        .Field("analyticsCategories", &CosmeticDeliveryPurchasePackButton::analyticsCategories)
        .Field("onPurchased", &CosmeticDeliveryPurchasePackButton::onPurchased);
  }

 private:
  void OnSetCurrentSet(CosmeticPackSet set) override {
    // Holds the set for HandOver and gives back the one before it. The first call finds none, so
    // the buttons are held back only when one set takes another's place, not at start or when the
    // same set is raised again.
    const std::optional<CosmeticPackSet> former = std::exchange(cachedCurrentSet, set);
    if (former && former != set) Economy::CurrencyDependentButton::HoldBackUntilRead();
    const auto packId = CosmeticDeliveryManager::TryGetPack(set);
    const DataIAPPack* pack = packId ? PackDataAccessor::TryGetPack(*packId, IAPPackType::Cosmetics) : nullptr;
    if (!pack) return;
    // While the remote value is at its default, the price is that of the pack's row, and the 500
    // given to packCost isn't used.
    const double price = packCost.IsDefaultValue() ? pack->packHCCost : packCost.Value();
    currencyButton->Setup(price, {this, &CosmeticDeliveryPurchasePackButton::HandOver}, analyticsCategories);
  }

  void HandOver() {
    onPurchased.Raise();
    // There is a set by now, since the button gets this action only after OnSetCurrentSet has
    // stored one.
    CosmeticDeliveryManager::HandlePurchaseSetPack(cachedCurrentSet.value());
  }

  engine::Ref<Economy::CurrencyDependentButton> currencyButton;
  std::vector<std::string> analyticsCategories;
  engine::SceneEvent<> onPurchased;
  std::optional<CosmeticPackSet> cachedCurrentSet;
  Zorv::RemoteConfig::RemoteFloat packCost{"cosmetic_seasonal_pack_cost", 500};  // The table has the real default.
};
const Registered<CosmeticDeliveryPurchasePackButton> purchasePackButton;

}  // namespace

}  // namespace Gameplay::Cosmetics

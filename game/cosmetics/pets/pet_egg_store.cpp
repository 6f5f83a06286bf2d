// Buying an egg in the store: its tile, and the screen that helps when the nest is full. Each pays inside its action,
// and only when an egg was there: a second press finds none, and costs nothing.
#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/cosmetics/pets/pet_egg_info_screen.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/pets/pet_egg_slot_display.h"
#include "game/cosmetics/pets/pet_tables.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/display/pop_off_spawner.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"
#include "ids/data_ids_egg_id.h"

namespace Gameplay::Pets {
namespace {

using Economy::CurrencyDependentButton;
using Economy::CurrencyWallet;
using engine::Component;
using engine::Ref;
using engine::Registered;
using engine::TypeOf;
using Zorv::Localization::LocalizationManager;
using Zorv::UI::OnDemand;
using Zorv::UI::UiScreen;

// Tile and screen both name their gem spending this way, so whatever is paid around one egg ends
// up under that egg's id.
CurrencyWallet::Categories StoreCategories(const std::string& eggId) { return {"cosmetics", "pet_egg", eggId}; }

// The bought egg found no place: it hatches at once, or another one makes room. Its price is held until then.
class PetEggStoreSlotsFullScreen : public UiScreen {
 public:
  // Called for each egg that found the nest full. The id and both actions must be stored before
  // anything else, because Complete may run within this very call and reads them. The tile passes
  // an action that confirms the held price and one that refunds it.
  void Setup(const std::string& eggId, engine::Action<> completed, engine::Action<> cancelled) {
    cachedEggId = eggId;
    cachedCompletedAction = std::move(completed);
    cachedCancelledAction = std::move(cancelled);
    // Arms Complete for this egg. Until the first Setup the flag is true, so a hatch reported
    // earlier can't add an egg without an id.
    complete = false;
    Display(false);
    // A place may be free by now. Then there is nothing to choose: the egg goes into the nest, its
    // price is confirmed and the screen closes at once.
    if (PetEggManager::HasFreeEggSlot()) return Complete([this] { PetEggManager::AddEgg(cachedEggId); }, true);
    // Chosen once per egg. The price shown, the countdown and MakeSpace all go by this index, so
    // the player pays for the slot whose price was on the button.
    cachedCurrentlyHatchingIndex = ChooseSlot();
    hatchImmediatelyPurchaseButton->Setup(PetEggManager::EggData().GetEggHatchCost(eggId),
                                          {this, &PetEggStoreSlotsFullScreen::OnHatchImmediatelyPurchased},
                                          StoreCategories(eggId));
    ShowWayToMakeSpace();
    // The screen is used again for later eggs. Without this stop, a countdown left from the last
    // one would run beside the new one.
    countdown.Stop();
    countdown = StartRoutine(CountDown());
  }

  // This price is for the hatching alone, since the egg's own price is already held and is
  // confirmed by the completed action. The egg never enters the nest, so no slot has to be freed.
  void OnHatchImmediatelyPurchased() {
    const double price = hatchImmediatelyPurchaseButton->Price();
    Complete(
        [&] {
          CurrencyWallet::Gems().RemoveCurrency(price, StoreCategories(cachedEggId));
          PetEggManager::HatchEgg(cachedEggId);
        },
        true);
  }
  void OnMakeSpacePurchased() { MakeSpace(makeSpacePurchaseButton->Price()); }
  void OnMakeSpaceForFree() { MakeSpace(0); }

  static void Describe(TypeOf<PetEggStoreSlotsFullScreen>& type) {
    using Self = PetEggStoreSlotsFullScreen;
    type.Base<UiScreen>()
        .Field("hatchImmediatelyPurchaseButton", &Self::hatchImmediatelyPurchaseButton)
        .Field("makeSpacePurchaseButton", &Self::makeSpacePurchaseButton)
        .Field("makeSpaceFreeButton", &Self::makeSpaceFreeButton)
        .Operation("OnMakeSpaceForFree", &Self::OnMakeSpaceForFree);
  }

 private:
  void WhenStarted() override {
    UiScreen::WhenStarted();
    // The refund waits until the screen has gone. Complete empties the action before it hides the
    // screen, so a bought egg isn't refunded, and the exchange keeps a later closing from
    // refunding the same egg again.
    screenTransitionOutCompleteAction += {this, [this] { std::exchange(cachedCancelledAction, {})(); }};
    PetEggManager::OnEggHatched() += {this, &PetEggStoreSlotsFullScreen::OnEggHatched};
    Zorv::Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() +=
        {this, &PetEggStoreSlotsFullScreen::OnFocus};
  }

  // Whoever pays for the gems that are missing comes back to this very egg.
  void OnFocus(bool hasFocus) {
    // Hiding leads to the cancelled action, so a player who leaves the application with the choice
    // still open gets the held price back.
    if (!hasFocus && IsDisplaying() && !Zorv::Purchasing::PurchasingManager::IsPurchasing()) Hide(true);
  }

  // The one that hatches, or else the cheapest to hatch.
  static int ChooseSlot() {
    // With skip prices of 30, 12 and 12 and none hatching, the result is 1, the first of the
    // cheapest. An empty list gives 0, which is why ShowWayToMakeSpace still checks the slot that
    // it gets.
    if (PetEggManager::HasEggHatching()) return PetEggManager::HatchingEggIndex();
    const auto& eggs = PetEggManager::GetEggs();
    return static_cast<int>(std::ranges::min_element(eggs, {}, &PetEggSlot::SkipPrice) - eggs.begin());
  }

  // Shows one of two buttons: the free one once the egg in the chosen slot is ready, otherwise the
  // paid one. It runs again every second while the egg counts down, so that the price follows the
  // time left.
  void ShowWayToMakeSpace() {
    const PetEggSlot* slot = PetEggManager::GetEgg(cachedCurrentlyHatchingIndex);
    const bool isReady = slot && slot->IsReady();
    makeSpacePurchaseButton->Owner().SetActive(!isReady);
    makeSpaceFreeButton->Owner().SetActive(isReady);
    // A ready egg needs no price, and a missing or empty slot has none to give.
    if (isReady || !slot || !slot->HasEgg()) return;
    makeSpacePurchaseButton->Setup(slot->SkipPrice(), {this, &PetEggStoreSlotsFullScreen::OnMakeSpacePurchased},
                                   StoreCategories(cachedEggId));
  }

  engine::Routine CountDown() {
    // The call after the loop matters: it is the one that swaps the paid button for the free one
    // when the time runs out. It also covers a slot that wasn't counting down to begin with.
    while (PetEggManager::IsCountingDown(cachedCurrentlyHatchingIndex)) {
      ShowWayToMakeSpace();
      co_await engine::Seconds{1};
    }
    ShowWayToMakeSpace();
  }

  // The old egg must leave its slot before the new one is added, or the nest would still be full.
  // A price of 0 stands for the free way and leaves the wallet alone.
  void MakeSpace(double price) {
    Complete(
        [&] {
          if (price > 0) CurrencyWallet::Gems().RemoveCurrency(price, StoreCategories(cachedEggId));
          PetEggManager::HatchEggFromQueue(cachedCurrentlyHatchingIndex, true);
          PetEggManager::AddEgg(cachedEggId);
        },
        false);
  }

  // An egg that hatches elsewhere makes room too, unless the store has just sold it and it never was in the nest.
  void OnEggHatched() {
    // A hatch that this screen starts itself may be reported here too. By then Complete has set
    // its flag, so the egg isn't added a second time.
    if (IsDisplaying() && PetEggManager::HasFreeEggSlot())
      Complete([this] { PetEggManager::AddEgg(cachedEggId); }, false);
  }

  // Whichever way it comes, the egg is bought once.
  void Complete(const std::function<void()>& useEgg, bool instant) {
    // The flag is set before useEgg runs, not after, so that events raised by paying, hatching or
    // adding find the purchase already settled.
    if (std::exchange(complete, true)) return;
    useEgg();
    // Has to come before Hide, since the end of the closing transition runs whatever action is
    // still stored here.
    cachedCancelledAction = {};
    std::exchange(cachedCompletedAction, {})();
    Hide(instant);
  }

  Ref<CurrencyDependentButton> hatchImmediatelyPurchaseButton;
  Ref<CurrencyDependentButton> makeSpacePurchaseButton;
  Ref<engine::Button> makeSpaceFreeButton;

  bool complete = true;
  std::string cachedEggId;
  int cachedCurrentlyHatchingIndex = -1;
  engine::Action<> cachedCompletedAction;
  engine::Action<> cachedCancelledAction;
  engine::RoutineHandle countdown;
};
const Registered<PetEggStoreSlotsFullScreen> slotsFullScreen;

// Sells one kind of egg in two ways: hatched at once for both prices together, or sent to the nest
// for the price of the egg alone. If the nest is full, the second way only holds the price and
// leaves the rest to the other screen.
class PetEggStoreTile : public Component {
 public:
  static void Describe(TypeOf<PetEggStoreTile>& type) {
    using Self = PetEggStoreTile;
    type.Base<Component>()
        .Field("displayedEggId", &Self::displayedEggId)
        .Field("sendToNestLabel", &Self::sendToNestLabel)
        .Field("petCountLabel", &Self::petCountLabel)
        .Field("purchaseHatchImmediatelyButton", &Self::purchaseHatchImmediatelyButton)
        .Field("purchaseToNestButton", &Self::purchaseToNestButton)
        .Field("slotsFullScreen", &Self::slotsFullScreen)
        .Operation("RequestInfo", &Self::RequestInfo);
  }

  void RequestInfo() { PetEggRequestInfoBehaviour::RequestEggInfo(displayedEggId.Value()); }

 private:
  void WhenStarted() override {
    const DataPetEgg& egg = PetEggManager::EggData().GetFirstDataForItem(displayedEggId.Value());
    // The table counts in seconds and the label in hours: 7200 becomes 2.
    const int hours = engine::TimeSpan::FromSeconds(egg.hatchTime).Hours();
    petCountLabel->SetText(LocalizationManager::GetText("cosmetics_pets_store_section_egg_label", {egg.petCount}));
    sendToNestLabel->SetText(
        LocalizationManager::GetText("cosmetics_pets_store_section_sendnow_label",
                                     {LocalizationManager::GetText("cosmetics_pets_store_hours", {hours})}));
    // An egg of 200 that costs 50 to hatch is offered here for 250. It needs no place in the nest,
    // so no room is checked.
    purchaseHatchImmediatelyButton->Setup(egg.eggHCCost + egg.hatchHCCost,
                                          {this, [this] { PetEggManager::HatchEgg(displayedEggId.Value()); }},
                                          StoreCategories(egg.eggID));
    // SendToNestPressed takes the gems itself, because only at the press is it known whether the
    // price is final or has to be held.
    purchaseToNestButton->SetAutoRemoveCurrency(false);
    purchaseToNestButton->Setup(egg.eggHCCost, {this, &PetEggStoreTile::SendToNestPressed}, StoreCategories(egg.eggID));
  }

  void SendToNestPressed() {
    // The price of another egg is still held: the player has left its screen for the store's gems.
    if (slotsFullScreen->IsDisplaying()) return slotsFullScreen->Display();
    const std::string eggId = displayedEggId.Value();
    // Read once, before paying. The same answer decides how the price is taken and which branch
    // follows, so a held price always goes on to the screen that settles it.
    const bool hasRoom = PetEggManager::HasFreeEggSlot();
    if (!CurrencyWallet::Gems().RemoveCurrency(purchaseToNestButton->Price(), StoreCategories(eggId),
                                               /*awaitConfirmation=*/!hasRoom))
      return;
    if (hasRoom) {
      PetEggManager::AddEgg(eggId);
      Game::Audio::AudioManager::Instance()->Play("SendEggToNest");
      return;
    }
    // Neither wallet call names a purchase. That is why the press above returns to a screen that
    // is still open and doesn't hold a second price beside the first.
    slotsFullScreen->Get<PetEggStoreSlotsFullScreen>().Setup(
        eggId, [] { CurrencyWallet::Gems().ConfirmPendingTransactions(); },
        [] { CurrencyWallet::Gems().RefundPendingTransactions(); });
  }

  ::Data::DataIdsEggId displayedEggId;
  Ref<engine::Label> sendToNestLabel;
  Ref<engine::Label> petCountLabel;
  Ref<CurrencyDependentButton> purchaseHatchImmediatelyButton;
  Ref<CurrencyDependentButton> purchaseToNestButton;
  Ref<OnDemand> slotsFullScreen;
};
const Registered<PetEggStoreTile> storeTile;

// Lets a bought egg fly from its button to its place.
class PetEggSendToNestParticleHelper : public Component {
 public:
  static void Describe(TypeOf<PetEggSendToNestParticleHelper>& type) {
    using Self = PetEggSendToNestParticleHelper;
    type.Base<Component>()
        .Field("sendToNestButton", &Self::sendToNestButton)
        .Field("slotDisplays", &Self::slotDisplays)
        .Field("particleTrailSpawner", &Self::particleTrailSpawner);
  }

 private:
  // Listens only while enabled, so an egg added when the store is out of sight sends nothing
  // flying.
  void WhenEnabled() override { PetEggManager::OnEggAddSuccess() += {this, &PetEggSendToNestParticleHelper::Fly}; }
  void WhenDisabled() override { PetEggManager::OnEggAddSuccess() -= {this, &PetEggSendToNestParticleHelper::Fly}; }

  // The index is used directly on slotDisplays, so these must stand in the order of the nest's
  // slots. With four displays, an egg in slot 4 or beyond simply gets no flight.
  void Fly(int index) {
    if (index < std::ssize(slotDisplays))
      particleTrailSpawner->Spawn(sendToNestButton->Position(), slotDisplays[index]->Owner());
  }

  Ref<engine::Object> sendToNestButton;
  std::vector<Ref<PetEggSlotDisplay>> slotDisplays;
  Ref<Goals::PopOffSpawner> particleTrailSpawner;
};
const Registered<PetEggSendToNestParticleHelper> particleHelper;

}  // namespace
}  // namespace Gameplay::Pets

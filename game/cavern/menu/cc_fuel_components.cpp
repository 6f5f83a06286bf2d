// What scenes show of the fuel, and how they spend and sell it.
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/ui/audio/audio_manager.h"

namespace Events::CrystalCavern {

using namespace engine;
using Categories = CCFuelHandler::Categories;

// Adds fuel for a scene that calls AddFuel with an amount. It takes no payment and checks no
// condition, so whoever calls it must have settled both.
class CCFuelAddRequest : public Component {
 public:
  void AddFuel(int amount) { CCFuelHandler::AddFuel(amount, analyticsParameters); }

  static void Describe(TypeOf<CCFuelAddRequest>& type) {
    type.Base<Component>()
        .Field("analyticsParameters", &CCFuelAddRequest::analyticsParameters)
        .Operation("AddFuel", &CCFuelAddRequest::AddFuel);
  }

 private:
  // Only a default: the field is described, so a scene can give its own categories.
  Categories analyticsParameters{"crystal_caverns", "fuel_instant1"};
};
static const Registered<CCFuelAddRequest> registeredAdd;

// Whoever offers the fuel sets its price and amount. The button takes the price.
class CCFuelPurchaseHandler : public Component {
 public:
  // The fraction is cut off, so 3.9 becomes a cost of 3. The button gets price, callback and
  // categories together, so it has to be set up anew whenever the price changes; writing cost
  // alone would leave the button with the old one.
  void SetCost(double value) {
    cost = TruncateToInt(value);
    purchaseButton->Setup(cost, {this, &CCFuelPurchaseHandler::OnPurchase}, analyticsCategories);
  }
  // Read only when a purchase goes through, so it may be set before or after SetCost and the
  // button needs no new setup.
  void SetAmount(int value) { amount = value; }

  static void Describe(TypeOf<CCFuelPurchaseHandler>& type) {
    type.Base<Component>()
        .Field("cost", &CCFuelPurchaseHandler::cost)
        .Field("amount", &CCFuelPurchaseHandler::amount)
        .Field("analyticsCategories", &CCFuelPurchaseHandler::analyticsCategories)
        .Field("purchaseButton", &CCFuelPurchaseHandler::purchaseButton)
        .Field("onPurchased", &CCFuelPurchaseHandler::onPurchased)
        .Field("playAudio", &CCFuelPurchaseHandler::playAudio)
        .Field("audioClipId", &CCFuelPurchaseHandler::audioClipId)
        .Operation("SetCost", &CCFuelPurchaseHandler::SetCost)
        .Operation("SetAmount", &CCFuelPurchaseHandler::SetAmount);
  }

 private:
  // Called back by the button. The fuel is added before onPurchased is raised, so handlers that
  // look at the tank come after the change.
  void OnPurchase() {
    CCFuelHandler::AddFuel(amount, analyticsCategories);
    onPurchased.Raise(amount);
    if (playAudio) Game::Audio::AudioManager::Instance()->Play(audioClipId);
  }

  int cost = 0;
  int amount = 0;
  Categories analyticsCategories;
  Ref<Gameplay::Economy::CurrencyDependentButton> purchaseButton;
  SceneEvent<int> onPurchased;
  bool playAudio = false;
  std::string audioClipId;
};
static const Registered<CCFuelPurchaseHandler> registeredPurchase;

// The fuel, {0}, and the tank's size, {1}.
class CCFuelTotalCountDisplay : public Component {
 public:
  // A derived display passes another pattern here. With 3 units in a tank of 5 the default reads
  // "3/5".
  explicit CCFuelTotalCountDisplay(std::string format = "{0}/{1}") : format(std::move(format)) {}

  static void Describe(TypeOf<CCFuelTotalCountDisplay>& type) {
    type.Base<Component>()
        .Field("onSetCurrentFuel", &CCFuelTotalCountDisplay::onSetCurrentFuel)
        .Field("format", &CCFuelTotalCountDisplay::format);
  }

 private:
  void WhenCreated() override {
    CCFuelHandler::OnSetCurrentFuel() += {this, &CCFuelTotalCountDisplay::Show};
    // The event tells of changes, so the first value is shown by hand.
    Show();
  }
  // Reads both figures afresh from the handler, which lets the event and the first call share it.
  void Show() { onSetCurrentFuel.Raise(Format(format, CCFuelHandler::CurrentFuel(), CCFuelHandler::MaxFuel())); }

  SceneEvent<std::string> onSetCurrentFuel;
  std::string format;
};
static const Registered<CCFuelTotalCountDisplay> registeredTotal;

// The same display with the tank's size left out: 3 units of 5 read "3". It inherits the
// subscription and the described format, so a scene can still change the pattern.
class CCFuelAmountDisplay : public CCFuelTotalCountDisplay {
 public:
  CCFuelAmountDisplay() : CCFuelTotalCountDisplay("{0}") {}
  static void Describe(TypeOf<CCFuelAmountDisplay>& type) { type.Base<CCFuelTotalCountDisplay>(); }
};
static const Registered<CCFuelAmountDisplay> registeredAmount;

// Counts down to the next unit, while the tank isn't full.
class CCFuelRecoveryTimer : public Component {
 public:
  static void Describe(TypeOf<CCFuelRecoveryTimer>& type) {
    type.Base<Component>()
        .Field("onSetRemainingTime", &CCFuelRecoveryTimer::onSetRemainingTime)
        .Field("onSetMaxCapacity", &CCFuelRecoveryTimer::onSetMaxCapacity)
        .Field("onSetNotMaxCapacity", &CCFuelRecoveryTimer::onSetNotMaxCapacity);
  }

 private:
  // In seconds. A countdown needs no finer step, and raising the event each frame would be wasted
  // work.
  static constexpr float UpdateInterval = 0.5f;

  void WhenCreated() override {
    CCFuelHandler::OnSetIsFull() += {this, &CCFuelRecoveryTimer::OnSetIsFull};
    CCFuelHandler::OnSetNextFuelRefill() += {this, &CCFuelRecoveryTimer::ShowTime};
    // Sets isMaxCapacity before it is read below, and raises the matching event so that the scene
    // starts in the right state.
    OnSetIsFull(CCFuelHandler::IsFuelMax());
    if (!isMaxCapacity) ShowTime();
  }

  // The flag also halts the countdown in EachFrame, since a full tank awaits no unit.
  void OnSetIsFull(bool isFull) {
    isMaxCapacity = isFull;
    (isFull ? onSetMaxCapacity : onSetNotMaxCapacity).Raise();
  }

  // The rest is worked out from the refill's moment each time, not counted down, so skipped frames
  // add no error. A refill at 12:05 seen at 12:03 gives two minutes.
  void ShowTime() { onSetRemainingTime.Raise(CCFuelHandler::NextRefillTime() - Time::TrustedUtcNow()); }

  void EachFrame() override {
    // Unscaled time keeps the countdown running while the game's own time is slowed or stopped.
    // After an update at 10.0, a frame at 10.4 is skipped and one at 10.5 shows the time.
    if (isMaxCapacity || Time::UnscaledNow() - lastUpdate < UpdateInterval) return;
    lastUpdate = Time::UnscaledNow();
    ShowTime();
  }

  SceneEvent<TimeSpan> onSetRemainingTime;
  SceneEvent<> onSetMaxCapacity;
  SceneEvent<> onSetNotMaxCapacity;
  bool isMaxCapacity = false;
  float lastUpdate = 0;
};
static const Registered<CCFuelRecoveryTimer> registeredTimer;

// Pays a run's fuel from a scene and tells how it went. It starts no run itself: that is for
// whatever hangs on onSpendSuccess.
class CCFuelSpendRequestBehaviour : public Component {
 public:
  // The handler's answer decides, not the last onSetCanAfford, which only informs the scene.
  // Exactly one of the two events follows each call.
  void SpendFuel() {
    (CCFuelHandler::ExpendFuelForRun(cost, analyticsParameters) ? onSpendSuccess : onSpendFail).Raise();
  }

  static void Describe(TypeOf<CCFuelSpendRequestBehaviour>& type) {
    type.Base<Component>()
        .Field("cost", &CCFuelSpendRequestBehaviour::cost)
        .Field("onSetCanAfford", &CCFuelSpendRequestBehaviour::onSetCanAfford)
        .Field("onSpendSuccess", &CCFuelSpendRequestBehaviour::onSpendSuccess)
        .Field("onSpendFail", &CCFuelSpendRequestBehaviour::onSpendFail)
        .Field("analyticsParameters", &CCFuelSpendRequestBehaviour::analyticsParameters)
        .Operation("SpendFuel", &CCFuelSpendRequestBehaviour::SpendFuel);
  }

 private:
  void WhenCreated() override {
    CCFuelHandler::OnSetCurrentFuel() += {this, &CCFuelSpendRequestBehaviour::Tell};
    Tell();
  }
  // Fuel equal to the cost is enough: at a cost of 1, one unit tells true and none tells false.
  void Tell() { onSetCanAfford.Raise(CCFuelHandler::CurrentFuel() >= cost); }

  int cost = 1;
  SceneEvent<bool> onSetCanAfford;
  SceneEvent<> onSpendSuccess;
  SceneEvent<> onSpendFail;
  Categories analyticsParameters{"crystal_caverns", "enter_minigame"};
};
static const Registered<CCFuelSpendRequestBehaviour> registeredSpend;

}  // namespace Events::CrystalCavern

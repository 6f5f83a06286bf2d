// Small components that show the state of the timed offers.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/store/offers/offer_manager.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/hud/hud_slots.h"

namespace Gameplay::Offers {

using Data::OfferType;

// Passes the manager's clock on to the scene. Whether time runs is a signal of its own, so that
// the scene can hide the clock and needn't judge by the time that is left.
class OfferTimeRemainingDisplay : public engine::Component {
  using Self = OfferTimeRemainingDisplay;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("onSetTimeRemaining", &Self::onSetTimeRemaining)
        .Field("onSetTimeRunning", &Self::onSetTimeRunning);
  }

 private:
  void WhenStarted() override {
    OfferManager::OnSetOfferTimeRemaining() += {this, &Self::Show};
    // The event only tells of later changes. Without this call the display would keep the look it
    // has in the scene until the next one.
    Show(OfferManager::TimeRemaining());
  }
  void Show(engine::TimeSpan left) {
    // Raised before the time, so that whatever it switches on is already there to take the time in
    // the next line.
    onSetTimeRunning.Raise(OfferManager::IsTimeRunning());
    onSetTimeRemaining.Raise(left);
  }

  engine::SceneEvent<engine::TimeSpan> onSetTimeRemaining;
  engine::SceneEvent<bool> onSetTimeRunning;
};
static const engine::Registered<OfferTimeRemainingDisplay> timeRemaining;

// Whether an offer runs.
class OfferEnabledToggleDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<OfferEnabledToggleDisplay>& type) {
    type.Base<engine::Component>().Field("onSetOfferEnabled", &OfferEnabledToggleDisplay::onSetOfferEnabled);
  }

 protected:
  void WhenStarted() override {
    OfferManager::OnSetActiveOffer() += {this, &OfferEnabledToggleDisplay::Show};
    // Sets the state for an offer that was already running when the scene began.
    Show(OfferManager::CurrentOffer());
  }

 private:
  // The derived display changes only IsWanted. Subscribing, the first call and the scene event are
  // shared.
  void Show(OfferType current) { onSetOfferEnabled.Raise(IsWanted(current)); }
  virtual bool IsWanted(OfferType current) const { return current != OfferType::None; }

  engine::SceneEvent<bool> onSetOfferEnabled;
};
static const engine::Registered<OfferEnabledToggleDisplay> enabledToggle;

// Whether one certain offer runs, or has its last chance to come. There is never another beside it.
class OfferConditionalDisplay : public OfferEnabledToggleDisplay {
 public:
  static void Describe(engine::TypeOf<OfferConditionalDisplay>& type) {
    type.Base<OfferEnabledToggleDisplay>().Field("targetType", &OfferConditionalDisplay::targetType);
  }

 private:
  // The type handed over is that of the current offer, which says nothing of a last chance. The
  // manager is asked instead, since OfferForSale() covers both.
  bool IsWanted(OfferType) const override { return OfferManager::OfferForSale() == targetType; }

  OfferType targetType = OfferType::None;
};
static const engine::Registered<OfferConditionalDisplay> conditionalDisplay;

// Whether an expired offer still waits for its last showing. Its turn may not come today, so the store leads there too.
class OfferLastChanceDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<OfferLastChanceDisplay>& type) {
    type.Base<engine::Component>()
        .Field("onSetWaiting", &OfferLastChanceDisplay::onSetWaiting)
        .Operation("RequestDisplay", [](OfferLastChanceDisplay&) { OfferManager::RequestDisplayExpiredOffer(); });
  }

 private:
  void WhenStarted() override {
    // Follows the last chance alone. A new current offer doesn't concern this display.
    OfferManager::OnSetLastChanceOffer() += {this, &OfferLastChanceDisplay::Show};
    Show(OfferManager::LastChanceOffer());
  }
  // Any waiting offer will do, whichever type it has.
  void Show(OfferType waiting) { onSetWaiting.Raise(waiting != OfferType::None); }

  engine::SceneEvent<bool> onSetWaiting;
};
static const engine::Registered<OfferLastChanceDisplay> lastChanceDisplay;

// An offer may expire on another scene than the one that shows its last chance.
class OfferRequestCheckLastChance : public engine::Component {
 public:
  static void Describe(engine::TypeOf<OfferRequestCheckLastChance>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    // Without a waiting offer no turn is asked for, so none is taken from the other dialogs.
    if (OfferManager::LastChanceOffer() == OfferType::None) return;
    // Hands over the function without calling it: the showing has to wait until its turn among the
    // dialogs comes.
    Game::UI::DialogTurns::Ask(&OfferManager::RequestDisplayExpiredOffer, Game::UI::Weight::Sale);
  }
};
static const engine::Registered<OfferRequestCheckLastChance> checkLastChance;

// The way from the scene to the running offer. If it stands on a slot of the HUD, the slot also
// learns that the offer was looked at.
class OfferRequestDisplayActiveOffer : public engine::Component {
 public:
  static void Describe(engine::TypeOf<OfferRequestDisplayActiveOffer>& type) {
    type.Base<engine::Component>().Operation("RequestDisplay", &OfferRequestDisplayActiveOffer::RequestDisplay);
  }

 private:
  // Also when the offer's screen has opened by itself.
  void WhenStarted() override {
    // The slot is optional. Without one on the same owner nothing is subscribed, and
    // RequestDisplay works as before.
    auto* slot = Owner().Get<Game::UI::HudSlot>();
    // The slot is given as the listener, where other displays give themselves, because it is what
    // the function acts on. Both arguments of the event are ignored: any request to show the offer
    // counts as a look.
    if (slot) OfferManager::OnRequestDisplayOffer() += {slot, [slot](OfferType, bool) { slot->NoteLookedAt(); }};
  }
  // Doesn't touch the slot itself, which is left to the event subscribed to above.
  void RequestDisplay() { OfferManager::RequestDisplayCurrentOffer(); }
};
static const engine::Registered<OfferRequestDisplayActiveOffer> displayActiveOffer;

}  // namespace Gameplay::Offers

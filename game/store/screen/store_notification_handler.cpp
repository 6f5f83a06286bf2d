// The dot on the store's door: something free waits, or something new that nobody has looked at.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/store/items/timed_cosmetic_pack_handler.h"
#include "game/store/items/timed_free_rotation_handler.h"
#include "game/store/screen/store_screen.h"

namespace Gameplay::Offers {

// Raises scene events for the store's notification and for the free pack, and in a second
// component for the piggy bank. Each one subscribes at its start and then raises the present state
// once, so that the scene is right before the first change. The store's dot joins two causes: new
// items, which opening the store clears, and an unclaimed free rotation, which only claiming does.
class StoreNotificationHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StoreNotificationHandler>& type) {
    using Self = StoreNotificationHandler;
    type.Base<engine::Component>()
        .Field("freeRotationHandler", &Self::freeRotationHandler)
        .Field("freePackHandler", &Self::freePackHandler)
        .Field("onSetNotification", &Self::onSetNotification)
        .Field("onSetFreePack", &Self::onSetFreePack);
  }

 private:
  void WhenStarted() override {
    // What comes while the store is open has been seen.
    TimedResettableHandler::OnResetTriggered() += {this, [this] { NoteNewItems(!store || !store->IsDisplaying()); }};
    // The screen is kept from its opening on, so that a later reset can ask whether it is on
    // display.
    StoreScreen::OnOpened() += {this, [this](const engine::Ref<StoreScreen>& opened) {
                                  store = opened;
                                  NoteNewItems(false);
                                }};
    freeRotationHandler->OnAvailabilityChanged += {this, &StoreNotificationHandler::Refresh};
    Refresh();
    // Everything for the dot must stand above this return, as a scene without a free pack goes no
    // further.
    if (!freePackHandler) return;
    freePackHandler->OnPackAvailableStateChanged += {this, [this](bool isFree) { onSetFreePack.Raise(isFree); }};
    onSetFreePack.Raise(freePackHandler->IsAvailable());
  }

  void NoteNewItems(bool isNew) {
    hasNewStoreItems = isNew;
    Refresh();
  }

  // Opening the store with the rotation unclaimed still raises true: the first part is false, but
  // the second holds.
  void Refresh() { onSetNotification.Raise(hasNewStoreItems || !freeRotationHandler->Claimed()); }

  engine::Ref<TimedFreeRotationHandler> freeRotationHandler;
  engine::Ref<TimedCosmeticPackHandler> freePackHandler;  // May be none.
  engine::SceneEvent<bool> onSetNotification;
  engine::SceneEvent<bool> onSetFreePack;
  engine::Ref<StoreScreen> store;  // None before its first opening.
  bool hasNewStoreItems = false;
};
static const engine::Registered<StoreNotificationHandler> notificationHandler;

// Tells a scene whether the piggy bank is full.
class PiggyBankEventListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PiggyBankEventListener>& type) {
    using Self = PiggyBankEventListener;
    type.Base<engine::Component>()
        .Field("piggyFullStateEvent", &Self::piggyFullStateEvent)
        .Field("onPiggyFull", &Self::onPiggyFull);
  }

 private:
  void WhenStarted() override {
    Economy::PiggyBankHandler::OnValueUpdated() += {this, &PiggyBankEventListener::Refresh};
    Refresh();
  }

  // The state event is raised at each update, full or not. onPiggyFull comes again with each
  // update while the bank is full, not just when it becomes so, so its listeners must bear
  // repeats.
  void Refresh() {
    const bool isFull = Economy::PiggyBankHandler::IsFull();
    piggyFullStateEvent.Raise(isFull);
    if (isFull) onPiggyFull.Raise();
  }

  engine::SceneEvent<bool> piggyFullStateEvent;
  engine::SceneEvent<> onPiggyFull;
};
static const engine::Registered<PiggyBankEventListener> piggyBankListener;

}  // namespace Gameplay::Offers

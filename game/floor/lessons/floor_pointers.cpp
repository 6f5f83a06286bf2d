// Finds what the hand is to point at on the floor, which lies in another scene or isn't made yet.
#include <algorithm>

#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/floor/panels/global_unlock_display.h"
#include "game/floor/stations/hider_object.h"
#include "game/floor/stations/item_station.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/scene/scene_to_canvas_transform_tracker.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Economy;
using engine::Ref;
using engine::Scenes;

// Connects the tutorial to things on the floor that are found at run time: stations, covers and
// the buy buttons of unlock rows. Three components look up a target for a tracker or follower: one
// when its operation is called, one at its start, one four times a second. The other two look for
// no target; they listen to station clicks or to the wallet and raise events with the answer. The
// two that feed a tracker give it null when nothing fits, so that it doesn't keep an old target.
class FindStationAndSetSceneFollower : public engine::Component {
 public:
  void SetSceneFollowerTarget() {
    const std::vector<ItemStation*> stations = Scenes::All<ItemStation>();
    // If several stations have the id, the first in the list is taken.
    const auto station = std::ranges::find(stations, stationId, &ItemStation::ItemId);
    tracker->target = station == stations.end() ? nullptr : &(*station)->UiAnchor();
  }

  static void Describe(engine::TypeOf<FindStationAndSetSceneFollower>& type) {
    type.Base<engine::Component>()
        .Field("stationId", &FindStationAndSetSceneFollower::stationId)
        .Field("tracker", &FindStationAndSetSceneFollower::tracker)
        .Operation("SetSceneFollowerTarget", &FindStationAndSetSceneFollower::SetSceneFollowerTarget);
  }

 private:
  int stationId = 0;
  Ref<SceneToCanvasTransformTracker> tracker;
};
const engine::Registered<FindStationAndSetSceneFollower> findStationAndSetSceneFollower;

class FindGlobalUpgradeButtonAndSetFollow : public engine::Component {
 public:
  static void Describe(engine::TypeOf<FindGlobalUpgradeButtonAndSetFollow>& type) {
    type.Base<engine::Component>().Field("follower", &FindGlobalUpgradeButtonAndSetFollow::follower);
  }

 private:
  void WhenStarted() override {
    // Only the rows in this component's own scene compete, unlike the searches through Scenes::All
    // elsewhere here.
    const auto rows = Owner().GetScene().All<GlobalUnlockDisplay>();
    // Compares the prices on the buttons; of equal ones the first row wins. Prices 40, 15 and 15
    // give the second row.
    const auto cheapest =
        std::ranges::min_element(rows, {}, [](const GlobalUnlockDisplay* row) { return row->BuyButton().Price(); });
    // Without rows, min_element returns the end, which must not be dereferenced, and the follower
    // keeps the target it had.
    if (cheapest != rows.end()) follower->SetFollowTarget(&(*cheapest)->BuyButton().Owner());
  }

  Ref<Zorv::General::FollowTransform> follower;
};
const engine::Registered<FindGlobalUpgradeButtonAndSetFollow> findGlobalUpgradeButtonAndSetFollow;

// Points at a cover that can be opened, and tells when none is left, not even a locked one.
class FindCoverAndSetSceneFollower : public engine::Component {
 public:
  static void Describe(engine::TypeOf<FindCoverAndSetSceneFollower>& type) {
    type.Base<engine::Component>()
        .Field("tracker", &FindCoverAndSetSceneFollower::tracker)
        .Field("onAllOpened", &FindCoverAndSetSceneFollower::onAllOpened);
  }

 private:
  static constexpr double kSecondsBetweenLooks = 0.25;

  // LeaveToPlayer is called on the class and not on one cover, so the setting is made here and
  // taken back in WhenDisabled; the two calls must stay a pair.
  void WhenEnabled() override {
    HiderObject::LeaveToPlayer(true);
    StartRoutine(Watch());
  }
  void WhenDisabled() override { HiderObject::LeaveToPlayer(false); }

  engine::Routine Watch() {
    while (true) {
      co_await engine::Seconds{kSecondsBetweenLooks};
      // The list is fetched anew at each look, so covers that were made or removed in the meantime
      // are accounted for and no pointer is kept across the wait.
      std::vector<HiderObject*> covers = Scenes::All<HiderObject>();
      // Revealed covers go first, so that an empty list means that none is left to open.
      std::erase_if(covers, std::mem_fn(&HiderObject::Revealed));
      // Takes the first cover that isn't locked. Of one revealed, one locked and one unlocked
      // cover it finds the last; if only the locked one remains, the target becomes null but
      // onAllOpened stays silent.
      const auto cover = std::ranges::find(covers, false, &HiderObject::Locked);
      tracker->target = cover == covers.end() ? nullptr : &(*cover)->Owner();
      // Raised again at every look while the list is empty, which is also the case if there were
      // no covers to begin with.
      if (covers.empty()) onAllOpened.Raise();
    }
  }

  Ref<SceneToCanvasTransformTracker> tracker;
  engine::SceneEvent<> onAllOpened;
};
const engine::Registered<FindCoverAndSetSceneFollower> findCoverAndSetSceneFollower;

// Tells at each tap on the floor whether it met that station.
class StationSelectedListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StationSelectedListener>& type) {
    type.Base<engine::Component>()
        .Field("itemId", &StationSelectedListener::itemId)
        .Field("onSetSelected", &StationSelectedListener::onSetSelected);
  }

 private:
  void WhenStarted() override { ItemStation::ItemStationClickedEvent() += {this, &StationSelectedListener::OnClick}; }
  // Answers false as well, for another station or for none, so a selection can be taken back.
  void OnClick(const ItemStation* station) const { onSetSelected.Raise(station && station->ItemId() == itemId); }

  int itemId = 0;
  engine::SceneEvent<bool> onSetSelected;
};
const engine::Registered<StationSelectedListener> stationSelectedListener;

// Tells whether the coins pay for a station's next level: when it is switched on, and as they change.
class StationLevelAffordableListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StationLevelAffordableListener>& type) {
    type.Base<engine::Component>()
        .Field("itemId", &StationLevelAffordableListener::itemId)
        .Field("onSetAffordable", &StationLevelAffordableListener::onSetAffordable)
        .Field("onAffordable", &StationLevelAffordableListener::onAffordable);
  }

 private:
  // The subscription lasts only while the component is enabled; the routine gives the first answer
  // without waiting for the coins to change.
  void WhenEnabled() override {
    CurrencyWallet::CurrencyUpdatedAction() += {this, &StationLevelAffordableListener::Check};
    StartRoutine(CheckSoon());
  }
  void WhenDisabled() override {
    CurrencyWallet::CurrencyUpdatedAction() -= {this, &StationLevelAffordableListener::Check};
  }

  // The purchase that led here is still to be paid for.
  engine::Routine CheckSoon() {
    co_await engine::NextFrame{};
    Check();
  }

  // Asks for the price of the level after the present one: at level 3 it compares the coins with
  // the cost of level 4, and having exactly that much is enough.
  void Check() const {
    const int level = UpgradeManager::GetProductUpgradeLevel(itemId);
    const double coins = CurrencyWallet::Coins().CurrentAmount();
    // The test for the last level must come first, since it keeps the cost of a level beyond it
    // from being asked for.
    const bool isAffordable = !CurrentLevelPropertiesAccessor::GetIsMaxLevel(itemId, level) &&
                              coins >= CurrentLevelPropertiesAccessor::GetProductUpgradeCost(itemId, level + 1);
    // This one is raised with either answer at every check, the plain event below only when the
    // answer is yes.
    onSetAffordable.Raise(isAffordable);
    if (isAffordable) onAffordable.Raise();
  }

  int itemId = 0;
  engine::SceneEvent<bool> onSetAffordable;
  engine::SceneEvent<> onAffordable;
};
const engine::Registered<StationLevelAffordableListener> stationLevelAffordableListener;

}  // namespace
}  // namespace Gameplay::Tutorial

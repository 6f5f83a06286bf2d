// What points at a goal's target: the station's panel, the unlock's row, or whatever a scene binds.
#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/floor/panels/global_unlock_display.h"
#include "game/floor/panels/global_unlock_screen.h"
#include "game/floor/stations/item_station.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/objects/instantiate_helper.h"
#include "game/framework/time/set_timer.h"
#include "game/goals/goal_prompt_manager.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Goals {

using namespace Economy;
namespace SceneHelper = Zorv::Lifecycle::SceneHelper;

// Answers the prompts for one kind of goal.
class BaseGoalPromptHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<BaseGoalPromptHandler>& type) { type.Base<engine::Component>(); }

 private:
  virtual GoalType TargetType() const = 0;
  virtual void HandlePrompt(int targetIndex) = 0;
  // Does nothing by default, for handlers that leave nothing lit. A clear names no goal type and
  // reaches every handler, so an override must cope with being called when its own prompt was
  // never shown.
  virtual void ClearPrompt() {}

  // Both subscriptions are made here, so a subclass only supplies its type and its answer. A
  // subclass with its own WhenCreated would replace this one and hear no prompts.
  void WhenCreated() override {
    GoalPromptManager::OnPromptMission() += {this, &BaseGoalPromptHandler::CheckShouldPrompt};
    GoalPromptManager::OnClearMissionPrompt() += {this, &BaseGoalPromptHandler::ClearPrompt};
  }
  void CheckShouldPrompt(GoalType type, int targetIndex) {
    if (type == TargetType()) HandlePrompt(targetIndex);
  }
};

// Lets a scene bind its own answer to a prompt: the goal type, the targets and both events are
// data, so a new prompt of this kind needs no new class.
class EventGoalPromptHandler : public BaseGoalPromptHandler {
 public:
  static void Describe(engine::TypeOf<EventGoalPromptHandler>& type) {
    using Self = EventGoalPromptHandler;
    type.Base<BaseGoalPromptHandler>()
        .Field("missionType", &Self::missionType)
        .Field("onSetPromptActive", &Self::onSetPromptActive)
        .Field("onSetPromptInactive", &Self::onSetPromptInactive)
        .Field("limitTargets", &Self::limitTargets)
        .Field("targetIndices", &Self::targetIndices);
  }

 private:
  GoalType TargetType() const override { return missionType; }
  void HandlePrompt(int targetIndex) override {
    // Without limitTargets each index is meant and the list isn't read. With it on and 2 and 5
    // listed, a prompt for 5 raises the active event and one for 3 the inactive event, which also
    // puts out an earlier prompt. An empty list then means no target at all.
    const bool isMeant = !limitTargets || std::ranges::count(targetIndices, targetIndex) > 0;
    (isMeant ? onSetPromptActive : onSetPromptInactive).Raise();
  }
  void ClearPrompt() override { onSetPromptInactive.Raise(); }

  GoalType missionType = GoalType::None;
  engine::SceneEvent<> onSetPromptActive;
  engine::SceneEvent<> onSetPromptInactive;
  bool limitTargets = false;
  std::vector<int> targetIndices;
};
static const engine::Registered<EventGoalPromptHandler> eventHandler;

// One of a group of which a prompt lights up the one with its index.
class BaseIndexedToggleComponent : public engine::Component {
 public:
  virtual int Index() = 0;
  virtual void SetActive(bool active) = 0;
  // A subclass that declares SetActive(bool) hides this overload, and an int passed to it would
  // silently turn into a bool. Call it through a pointer to this base, as the group handler does.
  void SetActive(int index) { SetActive(index == Index()); }

  static void Describe(engine::TypeOf<BaseIndexedToggleComponent>& type) { type.Base<engine::Component>(); }
};

class CallbackIndexedToggleComponent : public BaseIndexedToggleComponent {
 public:
  void SetActive(bool active) override { onSetActive.Raise(active); }

  static void Describe(engine::TypeOf<CallbackIndexedToggleComponent>& type) {
    type.Base<BaseIndexedToggleComponent>().Field("onSetActive", &CallbackIndexedToggleComponent::onSetActive);
  }

 private:
  engine::SceneEvent<bool> onSetActive;
};

// It stands in a row of the list of unlocks.
class UnlockGoalIndexedToggleComponent : public CallbackIndexedToggleComponent {
 public:
  int Index() override {
    // The row is looked up on first use and then kept. A failed search isn't remembered, so a
    // toggle that is placed under a row later still finds it.
    if (!cachedSlot) cachedSlot = Owner().GetAbove<GlobalUnlockDisplay>();
    // Outside a row the index is -1, so a prompt for index 0 or above switches this toggle off.
    return cachedSlot ? cachedSlot->UnlockIndex() : -1;
  }

  static void Describe(engine::TypeOf<UnlockGoalIndexedToggleComponent>& type) {
    type.Base<CallbackIndexedToggleComponent>();
  }

 private:
  engine::Ref<GlobalUnlockDisplay> cachedSlot;
};
static const engine::Registered<UnlockGoalIndexedToggleComponent> unlockToggle;

// Passes a prompt's index to the toggles below holder: those with that index light up and the
// others go off, so a new prompt needs no clear before it.
class IndexedGoalPromptGroupHandler : public BaseGoalPromptHandler {
 protected:
  void HandlePrompt(int targetIndex) override {
    for (BaseIndexedToggleComponent* toggle : Toggles()) toggle->SetActive(targetIndex);
  }
  void ClearPrompt() override {
    for (BaseIndexedToggleComponent* toggle : Toggles()) toggle->SetActive(false);
  }

  engine::Ref<engine::Object> holder;

 private:
  std::vector<BaseIndexedToggleComponent*> Toggles() const {
    // Until a subclass has set holder there are no toggles, and prompts and clears do nothing. The
    // search runs afresh on each call, so rows added since the last one are found.
    if (!holder) return {};
    return holder->AllBelow<BaseIndexedToggleComponent>();
  }
};

// Opens the list of unlocks, and lights up the goal's row if the player can buy anything there.
class UnlockGoalPromptHandler : public IndexedGoalPromptGroupHandler {
  // Highlight searches for toggles below the holder, so it has to wait until the newly opened list
  // has its rows.
  static constexpr float kSecondsUntilRowsStand = 0.1f;

  static GlobalUnlockScreen* FindScreen() {
    // Until it is first opened, only its place is there.
    const engine::Object* place = engine::Scenes::Active().Find("Unlocks");
    // Made is called for its effect, before the search below: the screen has to exist for the
    // search to find it.
    if (auto* onDemand = place ? place->Get<Zorv::UI::OnDemand>() : nullptr) onDemand->Made();
    return SceneHelper::GetComponentInScene<GlobalUnlockScreen>();
  }

  GoalType TargetType() const override { return GoalType::Unlock; }

  void HandlePrompt(int unlock) override {
    GlobalUnlockScreen* screen = FindScreen();
    if (!screen) return;
    // Set again on every prompt, because this handler is kept across scenes and a holder from an
    // earlier scene would not be the list now shown.
    holder = screen->SlotsHolder();
    screen->Display(/*instant=*/false);
    Zorv::Timing::SetTimer::StartTimer(kSecondsUntilRowsStand, {this, [this, unlock] { Highlight(unlock); }});
  }

  // Runs when the timer ends, so it uses the coins held then and not those at the prompt. The test
  // is for any affordable unlock: with coins for another row only, the goal's row still lights up.
  // With nothing affordable the list stays open and the toggles are left as they are.
  void Highlight(int unlock) {
    const double coins = CurrencyWallet::Coins().CurrentAmount();
    // The qualified name matters: a plain HandlePrompt would call this class's own override, which
    // displays the screen and starts the timer again.
    if (UnlockManager::GetHasAffordableUnlock(coins)) IndexedGoalPromptGroupHandler::HandlePrompt(unlock);
  }
};

// Opens the panel of the goal's station.
class UpgradeGoalPromptHandler : public BaseGoalPromptHandler {
  GoalType TargetType() const override { return GoalType::Upgrade; }

  void HandlePrompt(int product) override {
    for (ItemStation* station : SceneHelper::GetComponentsInAllScenes<ItemStation>()) {
      // The first station found for the product is selected and the search ends. If no station
      // makes it, the prompt does nothing.
      if (station->ItemId() == product) return station->SelectStation();
    }
  }
};

static void CreateHandlersWithTheFirstScene() {
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += [] {
    using Zorv::Helper::InstantiateHelper::InstantiateComponent;
    // Both handlers are created in code once the first valid scene has loaded, and are kept across
    // scenes so that their subscriptions last through later loads.
    InstantiateComponent<UnlockGoalPromptHandler>(/*keepAcrossScenes=*/true, "UnlockPromptHandler");
    InstantiateComponent<UpgradeGoalPromptHandler>(/*keepAcrossScenes=*/true, "UpgradePromptHandler");
  };
}
static const engine::StartupHook hook(&CreateHandlersWithTheFirstScene);

}  // namespace Gameplay::Goals

// The places of the hub's button that have ways of their own.
#include "engine/scene/object.h"
#include "engine/scene/routine.h"
#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "engine/ui/ui_rect.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/game/game_earnings_hub_button_handler.h"
#include "game/earnhub/game/game_earnings_hub_button_spawner.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Game::EarningsHub {

engine::Object* GameEarningsHubPlacementHandler::GetAnchorTransform() const {
  return containers.empty() ? nullptr : containers.begin()->second.Get();
}

void GameEarningsHubPlacementHandler::Describe(engine::TypeOf<GameEarningsHubPlacementHandler>& type) {
  type.Base<engine::Component>()
      .Field("placementLocation", &GameEarningsHubPlacementHandler::placementLocation)
      .Field("containers", &GameEarningsHubPlacementHandler::containers);
}
static const engine::Registered<GameEarningsHubPlacementHandler> registered;

namespace Placements {

using Gameplay::Tutorial::TutorialManager;
using Zorv::EarningHub::EarningHubManager;
using Zorv::RemoteConfig::RemoteConfigManager;

constexpr float kRecheckSeconds = 1;

// One that looks after its place every second, if the remote settings have chosen it.
class WatchedPlacement : public GameEarningsHubPlacementHandler {
 public:
  static void Describe(engine::TypeOf<WatchedPlacement>& type) { type.Base<GameEarningsHubPlacementHandler>(); }

 protected:
  virtual void RefreshPlacement() = 0;
  // A tutorial that starts only after the remote values decides anew.
  void WhenStarted() override {
    TutorialManager::OnTutorialInitialised() += {this, &WatchedPlacement::OnRemoteValues};
    RemoteConfigManager::FetchValuesCompleteAction() += {this, &WatchedPlacement::OnRemoteValues};
    if (RemoteConfigManager::HasFetchedValues()) OnRemoteValues();
  }
  void WhenEnabled() override {
    if (isWatching) StartRoutine(KeepRefreshing());
  }

 private:
  void OnRemoteValues() {
    if (isWatching || RemoteGameEarningsHub::Data()->Placement() != Placement()) return;
    isWatching = true;
    StartRoutine(KeepRefreshing());
  }
  engine::Routine KeepRefreshing() {
    while (true) {
      RefreshPlacement();
      co_await engine::Seconds{kRecheckSeconds};
    }
  }

  bool isWatching = false;
};

// First among its neighbours. What it holds is there while the hub can be shown.
class GameEarningsHubPlacementTopLeft : public WatchedPlacement {
 public:
  static void Describe(engine::TypeOf<GameEarningsHubPlacementTopLeft>& type) { type.Base<WatchedPlacement>(); }

 private:
  void RefreshPlacement() override {
    Owner().SetAsFirstSibling();
    for (const auto& [label, container] : Containers()) container->SetActive(EarningHubManager::CanShow());
  }
};
static const engine::Registered<GameEarningsHubPlacementTopLeft> topLeft;

// Last of those that are on in its column.
class GameEarningsHubPlacementTopRight : public WatchedPlacement {
 public:
  static void Describe(engine::TypeOf<GameEarningsHubPlacementTopRight>& type) {
    type.Base<WatchedPlacement>().Field("parentContainer", &GameEarningsHubPlacementTopRight::parentContainer);
  }

 private:
  int CurrentLastIndex() const {
    return static_cast<int>(std::ranges::count_if(parentContainer->Children(), &engine::Object::IsActiveSelf)) - 1;
  }
  void RefreshPlacement() override {
    if (std::exchange(lastAssignedIndex, CurrentLastIndex()) != CurrentLastIndex()) {
      Owner().SetSiblingIndex(lastAssignedIndex);
    }
  }

  engine::Ref<engine::Object> parentContainer;
  int lastAssignedIndex = -1;
};
static const engine::Registered<GameEarningsHubPlacementTopRight> topRight;

// A section of the cash-out screen, with a button of its own.
class GameEarningsHubPlacementWithdrawScreen : public GameEarningsHubPlacementHandler {
  using Self = GameEarningsHubPlacementWithdrawScreen;

 public:
  void OnButtonSpawned() override {
    if (buttonInstance) return;
    buttonInstance = buttonTemplate->Copy(GetAnchorTransform());
    buttonInstance->SetName(buttonTemplate->Name());
    buttonInstance->SetActive(true);
    sectionContainer->SetActive(true);
    if (overrideStyleRemote) buttonInstance->Require<GameEarningsHubButtonHandler>().SetButtonStyle(overrideStyleId);
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<GameEarningsHubPlacementHandler>()
        .Field("sectionContainer", &Self::sectionContainer)
        .Field("buttonTemplate", &Self::buttonTemplate)
        .Field("overrideStyleRemote", &Self::overrideStyleRemote)
        .Field("overrideStyleId", &Self::overrideStyleId);
  }

 private:
  // The screen is made when the player first opens it, and the button may have been placed long before.
  void WhenStarted() override {
    const auto* spawner = Owner().GetScene().Get<GameEarningsHubButtonSpawner>(engine::Include::Inactive);
    const bool isDue = spawner && spawner->HasSpawnedButton() && RemoteGameEarningsHub::Data()->HasPlacement();
    isDue ? OnButtonSpawned() : sectionContainer->SetActive(false);
  }

  engine::Ref<engine::Object> sectionContainer;
  engine::Ref<engine::Object> buttonTemplate;
  engine::Ref<engine::Object> buttonInstance;
  bool overrideStyleRemote = true;
  int overrideStyleId = 0;
};
static const engine::Registered<GameEarningsHubPlacementWithdrawScreen> withdrawScreen;

}  // namespace Placements
}  // namespace Game::EarningsHub

// What is served on the hub's buttons in this game.
#pragma once

#include <memory>
#include <string>

#include "engine/types/type_of.h"

namespace Game::EarningsHub {

enum class EarningsHubPlacementLocation {
  Unassigned = 0,
  TopLeft = 1,
  BottomMiddle = 2,
  TopRight = 3,
  WithdrawScreen = 100,
};

class RemoteGameEarnHubData {
 public:
  // The hub stays hidden until this step of the tutorial is over.
  const std::string& RevealTutorialStep() const { return revealTutorialStep; }
  EarningsHubPlacementLocation Placement() const { return placement; }
  // Without a place there is no button, nor one in the cash-out screen.
  bool HasPlacement() const { return placement > EarningsHubPlacementLocation::Unassigned; }
  // Which look the button has, from 1.
  int StyleId() const { return styleId; }

  static void Describe(engine::TypeOf<RemoteGameEarnHubData>& type);

 private:
  std::string revealTutorialStep = "UnlockStation";
  EarningsHubPlacementLocation placement = EarningsHubPlacementLocation::TopLeft;
  int styleId = 1;
};

class RemoteGameEarningsHub {
 public:
  static std::shared_ptr<RemoteGameEarnHubData> Data();
};

}  // namespace Game::EarningsHub

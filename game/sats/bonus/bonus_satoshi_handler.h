// Who remembers which bonuses a player has claimed, and accepts each claim once: the backend, or a sandbox.
#pragma once

#include <string>
#include <vector>

#include "engine/base/action.h"
#include "game/framework/ids/dropdown_variable.h"

namespace Game::GoldenKPI::BonusSatoshi {

struct ResponseBonusSatsClaimed {
  static ResponseBonusSatsClaimed Success(std::vector<std::string> placements) { return {true, std::move(placements)}; }
  static ResponseBonusSatsClaimed Failed() { return {}; }

  bool WasSuccessful = false;
  std::vector<std::string> ClaimedOffers;
};

class IBonusSatoshiHandler {
 public:
  virtual ~IBonusSatoshiHandler() = default;

  virtual bool IsAvailable() const = 0;
  virtual void GetAllClaimed(engine::Action<ResponseBonusSatsClaimed> onSuccess, engine::Action<> onFail) = 0;
  virtual void TryClaim(const std::string& placement, engine::Action<> onSuccess, engine::Action<> onFail) = 0;
  // For tools. Neither handler forgets a claim.
  virtual void DEBUG_ClearClaimedData(const engine::Action<>& /*onSuccess*/, const engine::Action<>& /*onError*/) {}
};

// Holds a handler's full name: "Game.GoldenKPI.BonusSatoshi.BonusSatoshiHandlerPlayFab", or "...Sandbox".
struct DropdownBonusSatoshiHandler : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;

  // The run's one instance of that class. Any other name is an error.
  IBonusSatoshiHandler& Handler() const;
  bool IsSandbox() const;
};

}  // namespace Game::GoldenKPI::BonusSatoshi

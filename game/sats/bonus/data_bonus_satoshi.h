// A one-time bonus of sats that the player has been promised, and the placements for which there is one.
#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/base/action.h"
#include "game/framework/ids/dropdown_variable.h"

namespace Game::GoldenKPI::BonusSatoshi {

namespace BonusSatoshiPlacementsConstants {
inline constexpr std::string_view FirstWithdrawal = "FirstWithdrawal";
inline constexpr std::string_view SignUp = "SignUp";
inline constexpr std::array AllValues{FirstWithdrawal, SignUp};
}  // namespace BonusSatoshiPlacementsConstants

struct DropdownBonusSatoshiPlacements : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

enum class PlacementState { NotRegistered, Registered, Claimable, Claimed };

struct DataBonusSatoshi {
  // The stored form. A text that isn't one is an error.
  static DataBonusSatoshi FromJson(std::string_view text);
  std::string ToJson() const;

  void MarkAsClaimable() { Claimable = true; }
  void TryClaim(const engine::Action<DataBonusSatoshi>& onSuccess, const engine::Action<>& onError) const;

  bool operator==(const DataBonusSatoshi&) const = default;

  std::string Placement;
  int Amount = 0;  // As promised. A claim grants the placement's reward, whatever this says.
  bool Claimable = false;
};

}  // namespace Game::GoldenKPI::BonusSatoshi

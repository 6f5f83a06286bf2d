// The ids that cosmetics speak of. Each reads and compares as its text.
#pragma once

#include <array>

#include "game/framework/ids/dropdown_variable.h"

namespace Gameplay::Cosmetics {

// One of the seven places on the player's character.
struct CosmeticSlotId : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;

  static constexpr std::string_view Head = "Head";
  static constexpr std::string_view Body = "Body";
  static constexpr std::string_view RightHand = "RightHand";
  static constexpr std::string_view LeftHand = "LeftHand";
  static constexpr std::string_view Pet01 = "Pet01";
  static constexpr std::string_view Pet02 = "Pet02";
  static constexpr std::string_view PetPremium = "PetPremium";
  static constexpr std::array<std::string_view, 7> AllValues{Head, Body, RightHand, LeftHand, Pet01, Pet02, PetPremium};
};

// A category, such as "category_head".
struct DropdownCosmeticTypeId : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

struct DropdownCosmeticId : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

struct DropdownPackId : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

struct DropdownRarity : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

// The name of a CosmeticPackSet.
struct DropdownCosmeticPackSet : Zorv::Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

}  // namespace Gameplay::Cosmetics

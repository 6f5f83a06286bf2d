// The ids of the multi-save groups and their variants, as assets/Zorv/SaveSettings.asset lists them.
#pragma once

#include <array>
#include <string_view>

#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::Save {

// The constants are plain string_views, usable where a group is named in a declaration, as in a
// StaticSaved of a MultiSaveValue.
struct MultiSaveGroup : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;

  static constexpr std::string_view GameplayType = "GameplayType";
  static constexpr std::string_view GameplayTypeRetryPersist = "GameplayTypeRetryPersist";
  // Written by hand: a new constant has to be added here too, or a walk over AllValues misses it.
  static constexpr std::array AllValues{GameplayType, GameplayTypeRetryPersist};
};

// Goes with MultiSaveGroup::GameplayType. Nothing in the type of the constants ties them to that
// group, so the caller has to pair them rightly.
struct MultiSaveGroupVariantGameplayType : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;

  static constexpr std::string_view Default = "";
  static constexpr std::string_view Challenge = "Challenge";
  static constexpr std::array AllValues{Default, Challenge};
};

// Goes with MultiSaveGroup::GameplayTypeRetryPersist. It tells three challenges apart where the
// other group has a single Challenge, so the ids of one group don't serve for the other.
struct MultiSaveGroupVariantGameplayTypeRetryPersist : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;

  static constexpr std::string_view Default = "";
  static constexpr std::string_view Challenge_easy01 = "Challenge_easy01";
  static constexpr std::string_view Challenge_medium01 = "Challenge_medium01";
  static constexpr std::string_view Challenge_hard01 = "Challenge_hard01";
  static constexpr std::array AllValues{Default, Challenge_easy01, Challenge_medium01, Challenge_hard01};
};

}  // namespace Zorv::Save

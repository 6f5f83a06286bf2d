// The sets that cosmetics come in. Tables write them by name.
#pragma once

#include <string>
#include <string_view>

namespace Gameplay::Cosmetics {

enum class CosmeticPackSet {
  standard,
  halloween,
  travel,
  christmas,
  hobbies,
  hollywood,
  valentines,
  subscription,
  pet_standard
};

// A name that no set has means the standard one.
CosmeticPackSet CosmeticPackSetNamed(std::string_view name);
std::string NameOf(CosmeticPackSet set);

}  // namespace Gameplay::Cosmetics

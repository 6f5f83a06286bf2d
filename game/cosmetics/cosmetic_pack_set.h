// The sets that cosmetics come in. Tables write them by name.
#pragma once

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

}  // namespace Gameplay::Cosmetics

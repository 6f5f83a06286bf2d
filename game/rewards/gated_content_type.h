// The features that stay closed until a castle building opens them.
#pragma once

#include "engine/types/type_of.h"

namespace Gameplay::Castle {

enum class GatedContentType { None = 0, Spells = 2, Challenges = 4, Cosmetics = 8 };
void Describe(engine::TypeOf<GatedContentType>& type);

constexpr GatedContentType operator|(GatedContentType a, GatedContentType b) {
  return static_cast<GatedContentType>(static_cast<int>(a) | static_cast<int>(b));
}

// Whether every bit of `content` is in the set; None always is.
constexpr bool Includes(GatedContentType set, GatedContentType content) { return (set | content) == set; }

}  // namespace Gameplay::Castle

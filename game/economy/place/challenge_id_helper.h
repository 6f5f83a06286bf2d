// What follows from a challenge's id.
#pragma once

#include <optional>
#include <string_view>

#include "game/save/multi_save_group.h"

namespace Gameplay::Challenges {

class ChallengeIdHelper {
 public:
  // The save variant that outlasts a retry of that challenge. None for an id that names no challenge.
  static std::optional<std::string_view> GetChallengeMultiSaveVariant(std::string_view challengeId) {
    using Variant = Zorv::Save::MultiSaveGroupVariantGameplayTypeRetryPersist;
    if (challengeId == "easy01") return Variant::Challenge_easy01;
    if (challengeId == "medium01") return Variant::Challenge_medium01;
    if (challengeId == "hard01") return Variant::Challenge_hard01;
    return std::nullopt;
  }
};

}  // namespace Gameplay::Challenges

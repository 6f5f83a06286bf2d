// The boosters of the selected challenge.
#pragma once

#include <optional>
#include <vector>

#include "game/challenges/mode/challenge_controller.h"

namespace Gameplay::Challenges {

// The first comes free with every run; the others are bought.
class ChallengeControllerBoostsAndUnlocks : public ChallengeController {
 public:
  bool GetChallengeBoosterSelected(int slot) const;
  bool GetChallengeBoosterActive(std::string_view boosterId, int target) const;
  std::vector<std::string> GetSelectedBoosterIds() const;
  void ActivateBooster(int slot) const;

  // The stage's next unlock that such a booster would give: one that is neither owned nor on its way. None for other
  // boosters.
  static std::optional<int> FreeUnlockOf(std::string_view boosterId);

  void OnChallengeSelected(const std::string& challengeId) override;
  void OnChallengeStageLoaded(bool isStartingNewChallenge) override;
  void OnChallengeDeselected() override;
};

}  // namespace Gameplay::Challenges

// Puts what a challenge's card promises into the economy of its stage.
#pragma once

namespace Gameplay::Challenges {

// For the selected challenge, with the boosters that are at work; anew whenever one is added.
void ApplyChallengeRules();
void DropChallengeRules();

}  // namespace Gameplay::Challenges

// An A/B group that the phone draws for itself.
#pragma once

namespace Zorv::Analytics::ABTestGroup {

enum class ABGroup { GroupA, GroupB };

// Drawn on first use and kept.
ABGroup Group();
// Moves the player to the next group, and gives it.
ABGroup CycleABGroup();

}  // namespace Zorv::Analytics::ABTestGroup

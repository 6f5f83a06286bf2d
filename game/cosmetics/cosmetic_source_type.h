// Whose cosmetics count for a worker.
#pragma once

namespace Gameplay::Cosmetics {

// Global is what holds for all staff; the other two add what the player or the helper wears.
enum class CosmeticSourceType { Global, Player, Helper };

}  // namespace Gameplay::Cosmetics

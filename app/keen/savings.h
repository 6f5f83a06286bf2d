// What the keen player has left to spend.
#pragma once

namespace app::Keen {

// Whether it keeps every gem.
bool Hoards();

// Some gems are laid aside for the extra miner, and then for the next egg, or something cheaper would take them all.
double SpareGems();

}  // namespace app::Keen

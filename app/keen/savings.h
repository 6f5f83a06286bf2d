// What the keen player has left to spend.
#pragma once

namespace app::Keen {

// Whether it keeps every gem.
bool Hoards();

// Some gems a stage are laid aside for the extra miner, or something cheaper would take them all.
double SpareGems();

}  // namespace app::Keen

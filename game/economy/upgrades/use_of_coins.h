// What more coins are good for. Those that a stage has nothing to sell for stay behind with it.
#pragma once

namespace Gameplay::Economy {

// How many of them would still buy something, once the purse is spent. Cheap unless little is left to buy.
double CoinsOfUse(double more);

}  // namespace Gameplay::Economy

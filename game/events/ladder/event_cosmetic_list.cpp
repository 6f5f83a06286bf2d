/*
 * Registers the table of weekly prizes, so that data can fill it.
 */
#include "game/events/ladder/event_cosmetic_list.h"

namespace Data {

static const engine::Registered<DataAssetEventCosmeticList> registered;

}  // namespace Data

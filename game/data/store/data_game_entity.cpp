/*
 * Compares lowercase copies, so ids that differ only in case are equal in order.
 */
#include "game/data/store/data_game_entity.h"

#include "engine/text/strings.h"

namespace Zorv::Data {

bool ItemIdPrecedes(const std::string& first, const std::string& second) {
  return engine::ToLower(first) < engine::ToLower(second);
}

}  // namespace Zorv::Data

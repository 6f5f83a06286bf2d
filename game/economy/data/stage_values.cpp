/*
 * Gives a stage's own number, or the caller's if it has none.
 */
#include "game/economy/data/stage_values.h"

namespace Data {

double StageValues::For(const std::string& stageId, double otherwise) const {
  const double* own = TryGetValue(stageId);
  return own ? *own : otherwise;
}

}  // namespace Data

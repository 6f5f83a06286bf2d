/*
 * Keeps waiting cells in a vector in order of arrival and takes them out by position or by power.
 * Every removal goes through `TakeOut`, which guards against an empty queue. Lookups are linear.
 */
#include "game/leveleditor/grid/traversal_queue.h"

#include <algorithm>

#include "engine/base/errors.h"

namespace LevelEditor {

void TraversalQueue::Enqueue(const LevelEditorTraversalCoordinate& entry) {
  if (const std::optional<std::size_t> index = Contains(entry.coordinate)) {
    // Only the power changes; the cell does not move to the back.
    entries[*index].remainingPower = std::max(entries[*index].remainingPower, entry.remainingPower);
  } else {
    entries.push_back(entry);
  }
}

void TraversalQueue::Enqueue(const std::vector<LevelEditorTraversalCoordinate>& newEntries) {
  for (const LevelEditorTraversalCoordinate& entry : newEntries) Enqueue(entry);
}

LevelEditorTraversalCoordinate TraversalQueue::DequeueLowest() {
  // Of equal powers the first is found. In an empty queue the search yields the end, so the index
  // is 0 and `TakeOut` throws.
  return TakeOut(std::ranges::min_element(entries, {}, &LevelEditorTraversalCoordinate::remainingPower) -
                 entries.begin());
}

LevelEditorTraversalCoordinate TraversalQueue::DequeueHighest() {
  return TakeOut(std::ranges::max_element(entries, {}, &LevelEditorTraversalCoordinate::remainingPower) -
                 entries.begin());
}

std::optional<std::size_t> TraversalQueue::Contains(LevelEditorCoordinate cell) const {
  const auto found = std::ranges::find(entries, cell, &LevelEditorTraversalCoordinate::coordinate);
  if (found == entries.end()) return std::nullopt;
  return found - entries.begin();
}

LevelEditorTraversalCoordinate TraversalQueue::TakeOut(std::size_t index) {
  if (index >= entries.size()) throw engine::Error("The queue of cells is empty.");
  const LevelEditorTraversalCoordinate taken = entries[index];
  // Moves later entries up instead of swapping, which keeps the order of arrival that `Dequeue`
  // relies on.
  entries.erase(entries.begin() + static_cast<std::ptrdiff_t>(index));
  return taken;
}

}  // namespace LevelEditor

/*
 * Measures how many columns and rows a grid has, and moves a scroll view's content so that a
 * chosen object comes into place. The grid's item count and constraint give the size, and laid-out
 * positions are read just when no count is fixed. Both that reading and the snap run the pending
 * layout first, as positions could otherwise be out of date. A separate component switches off the
 * sorting override of the canvases below it.
 */
#include "game/ui/parts/placing/list_helpers.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "engine/ui/ui_rect.h"

namespace Game::UI {

using engine::UiRect;

// Needs at least one item, since the count starts at 1. Items at x 0, 100, 200, 0 give 3, because
// the fourth doesn't lie further right than the third. In a single column the second item has the
// same x, so the count stays 1.
static int CountFirstRow(const std::vector<UiRect*>& items) {
  UiRect::LayOutNow();
  int count = 1;
  while (count < std::ssize(items) && items[count]->AnchoredPosition().x > items[count - 1]->AnchoredPosition().x)
    ++count;
  return count;
}

GridLayoutGroupHelper::GridSize GridLayoutGroupHelper::Size(const engine::GridLayout& grid) {
  const std::vector<UiRect*> items = grid.Items();
  if (items.empty()) return {};
  // Rounds up, so a line that is partly filled counts: 7 items at 3 each give (7 + 2) / 3 = 3
  // lines.
  const auto linesOf = [&](int each) { return (static_cast<int>(items.size()) + each - 1) / each; };
  const int fixed = grid.ConstraintCount();
  // A fixed count is returned as it is, even if there are too few items to fill it: 2 items with 3
  // fixed rows give 1 column and 3 rows.
  if (grid.Constraint() == engine::GridConstraint::FixedRows) return {linesOf(fixed), fixed};
  const int columns = grid.Constraint() == engine::GridConstraint::FixedColumns ? fixed : CountFirstRow(items);
  return {columns, linesOf(columns)};
}

void ScrollViewSnapHelper::SnapTo(const engine::Ref<engine::Object>& target) {
  UiRect::LayOutNow();
  const engine::Object& view = scrollRect->Owner();
  // Content and target are both measured in the view's space. They move together when the list
  // scrolls, so their difference doesn't depend on where the list stands now.
  const engine::Vec3 way = view.PointToLocal(contentPanel->Owner().Position()) - view.PointToLocal(target->Position());
  // A locked axis is set to the offset alone; it doesn't keep its current value.
  contentPanel->SetAnchoredPosition(offset + engine::Vec2{lockX ? 0 : way.x, lockY ? 0 : way.y});
}

void ScrollViewSnapHelper::Describe(engine::TypeOf<ScrollViewSnapHelper>& type) {
  type.Base<engine::Component>()
      .Field("scrollRect", &ScrollViewSnapHelper::scrollRect)
      .Field("contentPanel", &ScrollViewSnapHelper::contentPanel)
      .Field("offset", &ScrollViewSnapHelper::offset)
      .Field("lockX", &ScrollViewSnapHelper::lockX)
      .Field("lockY", &ScrollViewSnapHelper::lockY)
      .Operation("SnapTo", &ScrollViewSnapHelper::SnapTo);
}
static const engine::Registered<ScrollViewSnapHelper> scrollViewSnapHelper;

void DebugDropdownHelper::RemoveDropdownCanvasSortingOverride() {
  // Canvases on inactive objects are included, so a list that is still hidden is changed too.
  for (auto* canvas : Owner().AllBelow<engine::Canvas>(engine::Include::Inactive)) canvas->SetOverrideSorting(false);
}

void DebugDropdownHelper::Describe(engine::TypeOf<DebugDropdownHelper>& type) {
  type.Base<engine::Component>().Operation("RemoveDropdownCanvasSortingOverride",
                                           &DebugDropdownHelper::RemoveDropdownCanvasSortingOverride);
}
static const engine::Registered<DebugDropdownHelper> debugDropdownHelper;

}  // namespace Game::UI

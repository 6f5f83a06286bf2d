/*
 * Keeps a map from item index to object in step with the rows in the viewport. SetCount and
 * Refresh only mark what is stale; AfterUpdate then gives back the cells out of view, takes the
 * missing ones and fills them, and Arrange places them by index. Cells come from the source's
 * `take`, or else from spare copies of the scene's cell.
 */
#include "engine/ui/recycling_grid.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/scroll_view.h"

namespace engine {

void RecyclingGrid::SetSource(Source value) {
  // Must come before the new source is set: PutBack returns cells by the present one.
  for (const auto& [index, object] : shown) {
    if (object) PutBack(*object);
  }
  shown.clear();
  source = std::move(value);
  Refresh();
}

void RecyclingGrid::SetCount(int value) {
  if (value != count) GetRect().MarkLayoutDirty();
  count = value;
  Refresh();
}

Object* RecyclingGrid::CellOf(int index) const {
  const auto found = shown.find(index);
  return found != shown.end() && found->second ? &*found->second : nullptr;
}

Vec2 RecyclingGrid::PositionOf(int index) const {
  UiRect::LayOutNow();
  const Rect own = GetRect().LocalRect();
  const float range = own.height - View().Viewport().Size().y;
  // With 300 items in threes, rows 100 high without gaps and a view of 400, item 150 has 5000
  // above it in a range of 9600, which gives about 0.48.
  const float above = own.YMax() - padding.top - CellAt(index).YMax();
  return {0, range > 0 ? 1 - Clamp01(above / range) : 1};
}

void RecyclingGrid::AfterUpdate() {
  UiRect::LayOutNow();
  const Span wanted = InView();
  // Cleared before the filling, so that a Refresh called from `fill` holds for the next time.
  const bool fillsAll = std::exchange(isStale, false);
  // Drops cells destroyed elsewhere, which the loop below would dereference; those in view are
  // then taken anew.
  std::erase_if(shown, [](const auto& each) { return !each.second; });
  for (auto each = shown.begin(); each != shown.end();) {
    if (wanted.Contains(each->first)) {
      ++each;
      continue;
    }
    Object& left = *each->second;
    each = shown.erase(each);
    PutBack(left);
  }
  for (int index = wanted.first; index < wanted.end; ++index) {
    const bool isNew = !shown.contains(index);
    if (isNew) shown[index] = Take(index);
    if (isNew || fillsAll) source.fill(*shown[index], index);
  }
}

ScrollView& RecyclingGrid::View() const {
  ScrollView* view = Owner().GetAbove<ScrollView>(Include::Inactive);
  if (!view) throw Error(NameInLog() + " stands in no ScrollView.");
  return *view;
}

RecyclingGrid::Span RecyclingGrid::InView() const {
  if (count <= 0) return {};
  const UiRect& viewport = View().Viewport();
  const auto heightHere = [&](float y) { return Owner().PointToLocal(viewport.Owner().PointToWorld({0, y, 0})).y; };
  const float top = CellAt(0).YMax();
  // Rows that show in part count: scrolled by 150, with rows of 100 and a view of 400, rows 1 to 5
  // are wanted.
  const int firstRow = FloorToInt((top - heightHere(viewport.LocalRect().YMax())) / RowHeight());
  const int endRow = CeilToInt((top - heightHere(viewport.LocalRect().y)) / RowHeight());
  return {std::clamp(firstRow * Columns(), 0, count), std::clamp(endRow * Columns(), 0, count)};
}

Object& RecyclingGrid::Take(int index) {
  // A taken cell still lies where it last was until Arrange runs.
  GetRect().MarkLayoutDirty();
  if (source.take) return source.take(index);
  std::erase_if(spare, [](const Ref<Object>& each) { return !each; });
  if (spare.empty()) spare.emplace_back(cell->Copy(&Owner()));
  Object& taken = *spare.back();
  spare.pop_back();
  taken.SetActive(true);
  return taken;
}

void RecyclingGrid::PutBack(Object& cell) {
  if (source.take) return source.putBack(cell);
  cell.SetActive(false);
  spare.emplace_back(cell);
}

void RecyclingGrid::Arrange() const {
  for (const auto& [index, object] : shown) {
    if (object) UiRect::Of(*object).PlaceIn(CellAt(index));
  }
}

void RecyclingGrid::Describe(TypeOf<RecyclingGrid>& type) {
  type.Base<GridLayout>().Field("cell", &RecyclingGrid::cell);
}
static const Registered<RecyclingGrid> registered;

}  // namespace engine

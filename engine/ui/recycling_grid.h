// A grid or column of thousands of items that makes objects only for those in view.
#pragma once

#include <functional>
#include <map>

#include "engine/base/action.h"
#include "engine/ui/grid_layout.h"

namespace engine {

class ScrollView;

// The content of a ScrollView that scrolls up and down. A cell that leaves the view comes back as another item, so
// whatever fills it must set all that differs between items.
//
//   grid->SetSource({.fill = {this, &League::ShowPlayer}});   // void ShowPlayer(Object& cell, int index)
//   grid->SetCount(5000);
class RecyclingGrid final : public GridLayout {
 public:
  struct Source {
    Action<Object&, int> fill;
    // Without these two the cells are copies of the scene's `cell`, and the grid keeps what it doesn't need.
    std::function<Object&(int index)> take;
    Action<Object&> putBack;
  };
  void SetSource(Source value);

  int Count() const override { return count; }
  // Fills all cells in view again, as Refresh does. Both work in this frame, before it is drawn.
  void SetCount(int value);
  void Refresh() { isStale = true; }

  // The cell that shows an item; none while it is out of view.
  Object* CellOf(int index) const;
  // The scroll view's position with that item in the uppermost row, or as near to it as the end of the list allows.
  Vec2 PositionOf(int index) const;

  void Arrange() const override;

  static void Describe(TypeOf<RecyclingGrid>& type);

 private:
  struct Span {
    int first = 0;
    int end = 0;
    bool Contains(int index) const { return index >= first && index < end; }
  };

  void AfterUpdate() override;
  ScrollView& View() const;
  Span InView() const;
  Object& Take(int index);
  void PutBack(Object& cell);

  Ref<Object> cell;
  Source source;
  int count = 0;
  bool isStale = false;
  std::map<int, Ref<Object>> shown;  // By index.
  std::vector<Ref<Object>> spare;
};

}  // namespace engine

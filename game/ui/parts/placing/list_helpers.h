// Measuring a grid, and bringing an item of a list into view.
#pragma once

#include "engine/ui/grid_layout.h"
#include "engine/ui/scroll_view.h"

namespace Game::UI {

namespace GridLayoutGroupHelper {

struct GridSize {
  int columns = 0;
  int rows = 0;

  bool operator==(const GridSize&) const = default;
};

GridSize Size(const engine::GridLayout& grid);

}  // namespace GridLayoutGroupHelper

class ScrollViewSnapHelper : public engine::Component {
 public:
  void SnapTo(const engine::Ref<engine::Object>& target);

  static void Describe(engine::TypeOf<ScrollViewSnapHelper>& type);

 private:
  engine::Ref<engine::ScrollView> scrollRect;
  engine::Ref<engine::UiRect> contentPanel;
  engine::Vec2 offset;
  bool lockX = false;
  bool lockY = false;
};

// Stands beside a Dropdown, and lets its list sort with the canvas around it.
class DebugDropdownHelper : public engine::Component {
 public:
  void RemoveDropdownCanvasSortingOverride();

  static void Describe(engine::TypeOf<DebugDropdownHelper>& type);
};

}  // namespace Game::UI

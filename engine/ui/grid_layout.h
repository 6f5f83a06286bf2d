// Puts its children into cells of one size, row by row.
#pragma once

#include "engine/ui/layout.h"

namespace engine {

enum class GridConstraint { Flexible, FixedColumns, FixedRows };

// A scene gives `columns` or `rows`; with neither there are as many columns as fit.
class GridLayout : public Layout {
 public:
  GridConstraint Constraint() const;
  // The fixed number of columns or rows.
  int ConstraintCount() const { return columns > 0 ? columns : rows; }
  void SetColumns(int value);

  Vec2 ContentSize(float width) const override;
  void Arrange() const override;

  static void Describe(TypeOf<GridLayout>& type);

 protected:
  virtual int Count() const { return static_cast<int>(Items().size()); }
  int Columns() const { return ColumnsFor(Count(), Inner().width); }
  float RowHeight() const { return cellSize.y + spacing.y; }
  // Where an item lies in the grid as that is now.
  Rect CellAt(int index) const;

 private:
  int ColumnsFor(int count, float innerWidth) const;
  Vec2 BlockSize(int count, float innerWidth) const;

  Vec2 cellSize{100, 100};
  Vec2 spacing;
  int columns = 0;
  int rows = 0;
  Alignment align = Alignment::Top;
  bool centerLastRow = false;  // When it isn't full.
};

}  // namespace engine

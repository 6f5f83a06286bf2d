// Rows and columns.
#pragma once

#include <span>

#include "engine/ui/layout.h"

namespace engine {

// Along its direction, items that "fill" share what the others leave, and in a row that is too short those that "fit"
// give way. Across it, an item fills unless it has a size or fits.
class LinearLayout : public Layout {
 public:
  Vec2 ContentSize(float width) const override;
  void Arrange() const override;

  static void Describe(TypeOf<LinearLayout>& type);

 protected:
  LinearLayout(int axis, Alignment align) : axis(axis), align(align) {}

 private:
  // `room` is infinite on a side on which the layout is being measured.
  std::vector<Vec2> ItemSizes(std::span<UiRect* const> items, Vec2 room) const;
  void ShareAlong(std::span<UiRect* const> items, std::span<Vec2> sizes, float room) const;
  void FillAcross(std::span<UiRect* const> items, std::span<Vec2> sizes, float room) const;
  float LengthOf(std::span<const Vec2> sizes) const;

  const int axis;
  float spacing = 0;
  Alignment align;
};

class HorizontalLayout final : public LinearLayout {
 public:
  HorizontalLayout() : LinearLayout(0, Alignment::Center) {}
  static void Describe(TypeOf<HorizontalLayout>& type);
};

class VerticalLayout final : public LinearLayout {
 public:
  VerticalLayout() : LinearLayout(1, Alignment::Top) {}
  static void Describe(TypeOf<VerticalLayout>& type);
};

}  // namespace engine

/*
 * Lines up items in a row or a column, with gaps between them. ContentSize and Arrange both take
 * their sizes from ItemSizes: the first with endless height, to learn what is needed, the second
 * with the real inner rectangle. ItemSizes settles one side at a time, through ShareAlong on the
 * layout's own axis and FillAcross on the other.
 */
#include "engine/ui/linear_layout.h"

#include <limits>

#include "engine/types/describe.h"

namespace engine {

using Rule = Extent::Rule;

float LinearLayout::LengthOf(std::span<const Vec2> sizes) const {
  float length = 0;
  for (const Vec2 size : sizes) length += size[axis] + spacing;
  // The loop adds a gap after each item, so the last one is taken off again.
  return sizes.empty() ? 0 : length - spacing;
}

// Widths come first, since a text's height depends on its width.
std::vector<Vec2> LinearLayout::ItemSizes(std::span<UiRect* const> items, Vec2 room) const {
  std::vector<Vec2> sizes(items.size());
  for (const int side : {0, 1}) {
    for (size_t i = 0; i < items.size(); ++i) {
      // The x is final by now, squeezed or filled, so a text is asked for its height at the width
      // it really gets.
      sizes[i][side] = side == 0 ? items[i]->NaturalWidth() : items[i]->NaturalHeight(sizes[i].x);
    }
    // Endless room can't be shared out, so natural sizes stand.
    if (std::isinf(room[side])) continue;
    side == axis ? ShareAlong(items, sizes, room[side]) : FillAcross(items, sizes, room[side]);
  }
  return sizes;
}

void LinearLayout::ShareAlong(std::span<UiRect* const> items, std::span<Vec2> sizes, float room) const {
  float fillers = 0;
  float fitted = 0;
  for (size_t i = 0; i < items.size(); ++i) {
    const Rule rule = items[i]->RuleAlong(axis);
    if (rule == Rule::Fill) {
      ++fillers;
      // Zeroed so that the length below holds only what the others and the gaps need.
      sizes[i][axis] = 0;
    }
    if (rule != Rule::Fixed) fitted += sizes[i][axis];
  }

  const float spare = room - LengthOf(sizes);
  // Only a row squeezes; a column that is too long sticks out. With room for 300, a fixed 120 and
  // two texts of 200, spare is -220 and the factor 1 - 220 / 400 = 0.45, so each text gets 90.
  const float squeeze = axis == 0 && spare < 0 && fitted > 0 ? Max(1 + spare / fitted, 0) : 1;
  for (size_t i = 0; i < items.size(); ++i) {
    const Rule rule = items[i]->RuleAlong(axis);
    if (rule == Rule::Fill) {
      sizes[i][axis] = Max(spare, 0) / fillers;
    } else if (rule != Rule::Fixed) {
      sizes[i][axis] *= squeeze;
    }
  }
}

void LinearLayout::FillAcross(std::span<UiRect* const> items, std::span<Vec2> sizes, float room) const {
  const int across = 1 - axis;
  for (size_t i = 0; i < items.size(); ++i) {
    const Rule rule = items[i]->RuleAlong(across);
    // A fitting item is capped at the room, a filling one takes all of it, and a fixed one may
    // stick out.
    if (rule != Rule::Fixed) sizes[i][across] = rule == Rule::Fit ? Min(sizes[i][across], room) : room;
  }
}

Vec2 LinearLayout::ContentSize(float width) const {
  const Vec2 room{width - padding.Total().x, std::numeric_limits<float>::infinity()};
  const std::vector<Vec2> sizes = ItemSizes(Items(), room);
  Vec2 content;
  for (const Vec2 size : sizes) content = Max(content, size);
  // Along the axis the lengths add up; across it the largest item counts.
  content[axis] = LengthOf(sizes);
  return content + padding.Total();
}

void LinearLayout::Arrange() const {
  const Rect inner = Inner();
  const std::vector<UiRect*> items = Items();
  const std::vector<Vec2> sizes = ItemSizes(items, inner.Size());
  const Vec2 shares = SharesOf(align);
  const float length = LengthOf(sizes);
  const float start = inner.Min()[axis] + (inner.Size()[axis] - length) * shares[axis];

  float covered = 0;
  for (size_t i = 0; i < items.size(); ++i) {
    Vec2 corner = inner.Min() + Scaled(inner.Size() - sizes[i], shares);
    // Since y grows upwards, a column counts down from its top: two items of 20 with a gap of 10
    // are 50 long and lie at 30 and 0.
    corner[axis] = start + (axis == 0 ? covered : length - covered - sizes[i].y);  // A column runs downwards.
    items[i]->PlaceIn({corner.x, corner.y, sizes[i].x, sizes[i].y});
    covered += sizes[i][axis] + spacing;
  }
}

void LinearLayout::Describe(TypeOf<LinearLayout>& type) {
  type.Base<Layout>().Abstract().Field("spacing", &LinearLayout::spacing).Field("align", &LinearLayout::align);
}
static const Registered<LinearLayout> registered;

void HorizontalLayout::Describe(TypeOf<HorizontalLayout>& type) { type.Base<LinearLayout>(); }
static const Registered<HorizontalLayout> registeredHorizontal;

void VerticalLayout::Describe(TypeOf<VerticalLayout>& type) { type.Base<LinearLayout>(); }
static const Registered<VerticalLayout> registeredVertical;

}  // namespace engine

/*
 * Places children by their middles on an arc and tells how much room that takes. Measuring and
 * arranging both use the children's natural sizes, so they agree.
 */
#include "engine/ui/radial_layout.h"

#include "engine/types/describe.h"

namespace engine {
namespace {

Vec2 NaturalSize(const UiRect& item) {
  const float width = item.NaturalWidth();
  return {width, item.NaturalHeight(width)};
}

}  // namespace

float RadialLayout::AngleOf(size_t index, size_t count) const {
  // A full circle has as many gaps as children: four stand at 0, 90, 180 and 270. From 0 to 90
  // they have three gaps and stand 30 apart; a single child there stands at 45.
  const size_t gaps = std::abs(toAngle - fromAngle) >= 360 ? count : count - 1;
  return Lerp(fromAngle, toAngle, gaps == 0 ? 0.5f : static_cast<float>(index) / static_cast<float>(gaps));
}

Vec2 RadialLayout::ContentSize(float) const {
  Vec2 largest;
  for (const UiRect* item : Items()) largest = Max(largest, NaturalSize(*item));
  // Half a child sticks out on either side of the circle, which adds one whole child.
  return Vec2::One() * (2 * radius) + largest + padding.Total();
}

void RadialLayout::Arrange() const {
  const std::vector<UiRect*> items = Items();
  for (size_t i = 0; i < items.size(); ++i) {
    const float radians = AngleOf(i, items.size()) * kDegreesToRadians;
    const Vec2 size = NaturalSize(*items[i]);
    const Vec2 corner = Inner().Center() + Vec2{std::sin(radians), std::cos(radians)} * radius - size / 2;
    items[i]->PlaceIn({corner.x, corner.y, size.x, size.y});
  }
}

void RadialLayout::Describe(TypeOf<RadialLayout>& type) {
  type.Base<Layout>()
      .Field("radius", &RadialLayout::radius)
      .Field("fromAngle", &RadialLayout::fromAngle)
      .Field("toAngle", &RadialLayout::toAngle)
      .Operation("Arrange", &RadialLayout::Arrange);
}
static const Registered<RadialLayout> registered;

}  // namespace engine

#include "engine/draw/draw_order.h"

#include <algorithm>
#include <numeric>

namespace engine {
namespace {

// What sinks no deeper than this into a body still lies outside it.
constexpr float kTouching = 0.01F;

// 1 when the thing lies beyond a side of the body that is seen, -1 beyond a hidden one, 0 when both or neither.
int SideOf(const Block& body, const DrawPlace& thing, const View& view) {
  // Lifted a little, so that what stands on the same floor isn't under the body.
  const Block other = thing.body.value_or(Block{.center = thing.place + Vec3::Up() * (2 * kTouching)});
  bool before = false;
  bool behind = false;
  for (int axis = 0; axis < 3; ++axis) {
    const float apart = Dot(other.center - body.center, body.axes[axis]);
    if (std::abs(apart) + kTouching < body.extents[axis] + other.Reach(body.axes[axis]) || apart == 0) continue;
    const Vec3 outward = body.axes[axis] * std::copysign(1.0F, apart);
    const float facing = -Dot(outward, view.Towards(body.center + outward * body.extents[axis]));
    before |= facing > 1e-3F;
    behind |= facing < -1e-3F;
  }
  return static_cast<int>(before) - static_cast<int>(behind);
}

// Lets bodies correct an order that was made from places alone.
class BodySort {
 public:
  BodySort(std::span<const DrawPlace> things, std::span<const int> byPlace, const View& view)
      : things(things), byPlace(byPlace), view(view), taken(byPlace.size()) {
    for (std::size_t rank = 0; rank < byPlace.size(); ++rank) Take(rank);
  }

  std::vector<int> order;

 private:
  void Take(std::size_t rank) {
    if (taken[rank]) return;
    taken[rank] = true;
    const DrawPlace& thing = things[byPlace[rank]];
    for (std::size_t other = firstOpen; other < byPlace.size(); ++other) {
      if (!taken[other] && Hides(thing, things[byPlace[other]], other < rank)) Take(other);
    }
    order.push_back(byPlace[rank]);
    while (firstOpen < taken.size() && taken[firstOpen]) ++firstOpen;
  }

  bool Hides(const DrawPlace& thing, const DrawPlace& other, bool byPlaces) const {
    if (!byPlaces && !thing.body && !other.body) return false;
    if (Intersection(thing.pixels, other.pixels).IsEmpty()) return false;
    int side = other.body ? SideOf(*other.body, thing, view) : 0;
    if (side == 0 && thing.body) side = -SideOf(*thing.body, other, view);
    return side == 0 ? byPlaces : side > 0;
  }

  std::span<const DrawPlace> things;
  std::span<const int> byPlace;
  const View& view;
  std::vector<char> taken;
  std::size_t firstOpen = 0;
};

// Distance counts along the floor, so that a hat is as far away as the feet under it.
Vec3 AlongTheFloor(const View& view) {
  const Vec3 level{1, 0, 1};
  const Vec3 forward = Normalized(Scaled(view.Forward(), level));
  return forward == Vec3{} ? view.rotation * Vec3::Up() : forward;
}

}  // namespace

float Block::Reach(Vec3 direction) const {
  float reach = 0;
  for (int axis = 0; axis < 3; ++axis) reach += std::abs(Dot(axes[axis], direction)) * extents[axis];
  return reach;
}

std::vector<int> DrawOrder(std::span<const DrawPlace> things, const View& view) {
  const Vec3 away = AlongTheFloor(view);
  const auto group = [&](int index) { return std::pair(things[index].layer, things[index].sortingOrder); };
  const auto nearness = [&](const DrawPlace& thing) {
    if (thing.layer == WorldLayer::Standing) return -Dot(thing.place, away);
    return thing.place.y + (thing.body ? thing.body->Reach(Vec3::Up()) : 0);
  };
  std::vector<int> order(things.size());
  std::iota(order.begin(), order.end(), 0);
  std::ranges::stable_sort(order, {}, [&](int index) { return std::pair(group(index), nearness(things[index])); });

  for (auto first = order.begin(); first != order.end();) {
    const auto last = std::find_if(first, order.end(), [&](int index) { return group(index) != group(*first); });
    if (std::any_of(first, last, [&](int index) { return things[index].body.has_value(); })) {
      std::ranges::copy(BodySort(things, {first, last}, view).order, first);
    }
    first = last;
  }
  return order;
}

}  // namespace engine

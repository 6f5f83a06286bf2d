#include "engine/navigation/avoidance.h"

#include <algorithm>
#include <array>

namespace engine {
namespace {

// The choices, as shares of full speed ahead and to the right, and what each costs in itself. Right is a little
// cheaper than left, so that two who meet head-on turn away from each other. Columns, for the vector unit's sake.
constexpr int kChoices = 12;
using PerChoice = std::array<float, kChoices>;
constexpr PerChoice kAhead = {1.00f, 0.97f, 0.97f, 0.85f, 0.85f, 0.57f, 0.57f, 0.10f, 0.10f, 0.70f, 0.35f, 0.0f};
constexpr PerChoice kRight = {0.00f, 0.24f, -.24f, 0.52f, -.52f, 0.75f, -.75f, 0.75f, -.75f, 0.00f, 0.00f, 0.0f};
constexpr PerChoice kPrice = {0.00f, 0.05f, 0.08f, 0.20f, 0.26f, 0.50f, 0.58f, 0.95f, 1.05f, 0.30f, 0.80f, 1.4f};

constexpr float kCollisionPrice = 3;  // Of touching somebody at once; it falls to nothing at the horizon.
constexpr float kChangePrice = 0.5f;  // Keeps a walker to the side that it has chosen.
constexpr float kOverlapPrice = 3;
constexpr float kRuledOut = 1e9f;

float HorizonOf(const Course& course) { return std::min(kLookAhead, course.distanceLeft); }

}  // namespace

bool IsInTheWay(const Course& course, const Neighbour& neighbour) {
  // Time is counted in the distance that the walker covers.
  const Vec2 closing = course.direction - neighbour.velocity / course.speed;
  const float nearestAt = Dot(neighbour.offset, closing) / (LengthSquared(closing) + 1e-6f);
  const Vec2 gap = neighbour.offset - closing * Min(Max(nearestAt, 0), HorizonOf(course));
  return LengthSquared(gap) < neighbour.spacing * neighbour.spacing;
}

Vec2 SteerRound(const Course& course, std::span<const Neighbour> neighbours, const FloorGrid& grid) {
  // Everything is reckoned in the walker's own frame, x ahead and y to the right, at a speed of 1.
  const Vec2 right{course.direction.y, -course.direction.x};
  const auto own = [&](Vec2 v) { return Vec2{Dot(v, course.direction), Dot(v, right)}; };
  const float perSpeed = 1 / course.speed;
  const float perHorizon = 1 / HorizonOf(course);

  PerChoice danger{};
  Vec2 pressure;
  for (const Neighbour& neighbour : neighbours) {
    const Vec2 offset = own(neighbour.offset);
    const Vec2 velocity = own(neighbour.velocity) * perSpeed;
    const float slack = LengthSquared(offset) - neighbour.spacing * neighbour.spacing;
    if (slack < 0) pressure += Normalized(offset) * (1 - Length(offset) / neighbour.spacing);
    const float room = Max(slack, 0);
    for (int i = 0; i < kChoices; ++i) {
      const float x = kAhead[i] - velocity.x;
      const float y = kRight[i] - velocity.y;
      const float approach = offset.x * x + offset.y * y;
      const float discriminant = approach * approach - (x * x + y * y) * room;
      const float touchAt = room / (std::abs(approach) + std::sqrt(std::abs(discriminant)) + 1e-6f);
      const float urgency = 1 - touchAt * perHorizon;
      const float touches = Min(approach, discriminant) > 0 ? 1.0f : 0.0f;
      danger[i] = Max(danger[i], urgency * touches);
    }
  }

  const Vec2 current = own(course.velocity) * perSpeed;
  PerChoice price;
  for (int i = 0; i < kChoices; ++i) {
    const Vec2 choice{kAhead[i], kRight[i]};
    price[i] = kPrice[i] + kCollisionPrice * danger[i] * danger[i] + kOverlapPrice * Dot(choice, pressure) +
               kChangePrice * std::abs(choice.y - current.y);
  }

  // Straight on is the planner's word, and needs no check.
  while (true) {
    const auto best = std::min_element(price.begin(), price.end()) - price.begin();
    const Vec2 velocity = (course.direction * kAhead[best] + right * kRight[best]) * course.speed;
    if (kRight[best] == 0 || grid.IsClear(course.position, course.position + velocity * course.legTime))
      return velocity;
    price[best] = kRuledOut;
  }
}

}  // namespace engine

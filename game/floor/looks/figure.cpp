/*
 * Draws a person as upright sprites that are moved by sine waves over game time, with no stored
 * animation state. DrawInWorld reads the animator and the heading, derives hop, stretch and lean
 * from them, and draws the shadow, then the material layers, then the pickaxe. Several figures can
 * share one animator; they compute the same waves and so move as one body. A layer held in the
 * right hand takes a path of its own while digging, and registers itself with the animator's
 * figure so that the pickaxe is left out.
 */
#include "game/floor/looks/figure.h"

#include "engine/animation/animator.h"
#include "engine/draw/world_painter.h"
#include "engine/scene/object.h"
#include "engine/time/clock.h"
#include "engine/types/describe.h"

namespace Gameplay {

using namespace engine;

namespace {

constexpr AnimatorId kSpeed("Speed");
constexpr AnimatorId kWorking("Working");
constexpr AnimatorId kFloating("Floating");

constexpr float kSpeedOfFullStride = 1.5f;
constexpr double kStridesPerSecond = 2.4;
constexpr double kBreathsPerSecond = 0.6;
constexpr double kBlowsPerSecond = 1.8;
constexpr float kPickaxeHeight = 0.62f;
// Where a drawing has the hand that holds something, and where that hand is while it digs.
constexpr Vec2 kHand{0.21f, 0.24f};
constexpr Vec2 kDiggingHand{0.24f, 0.3f};
// Tools are drawn leaning outwards, the pickaxe isn't.
constexpr float kLeanOfTools = 27;
// A heading this near to straight up or down the screen doesn't turn the figure round.
constexpr float kLeastTurn = 0.25f;

}  // namespace

void Figure::Wear(std::shared_ptr<Sprite> sprite, Hand hand) {
  OwnMaterial()->SetMainSprite(std::move(sprite));
  heldIn = hand;
  // The figure on the animator's own object is the one that draws the pickaxe, so it has to know
  // of the tool.
  if (hand == Hand::Right) animator->Owner().Require<Figure>().tool = this;
}

void Figure::DrawInWorld(WorldPainter& world) const {
  const Material& look = MaterialIn(0);
  if (!look.MainSprite()) return;
  const bool isWorking = animator->GetBool(kWorking);
  // A share of the full stride from 0 to 1: speed 0.75 gives 0.5, and anything from 1.5 up gives
  // 1. At 0 the stride vanishes and only the breath moves the figure.
  const float pace = Clamp01(animator->GetFloat(kSpeed) / kSpeedOfFullStride);
  const float stride = Wave(kStridesPerSecond) * pace;
  const float breath = Wave(kBreathsPerSecond);
  const float hop = animator->GetBool(kFloating) ? 0.3f + breath * 0.08f : std::abs(stride) * 0.1f;
  const float heading = Owner().Forward().x;
  const float side = heading < -kLeastTurn ? -1 : 1;
  // Returns before the shadow and the common lean, as DrawTool places the sprite by the hand
  // alone.
  if (isWorking && heldIn == Hand::Right) return DrawTool(world, side);
  const float handedness = heldIn == Hand::Left ? -1 : 1;
  // Width is divided by what height is multiplied by, so the area stays the same. At full pace the
  // stride adds between -0.03 and 0.03, and the breath up to 0.015 either way.
  const float stretch = 1 + breath * 0.015f + (std::abs(stride) - pace / 2) * 0.06f;
  // Runs on the same wave as the pickaxe, so the bow is deepest, at 10 degrees, when the blow is
  // lowest.
  const float bow = isWorking ? (1 - Wave(kBlowsPerSecond)) * 5 * side : 0;
  const float size = Owner().Scale().y;

  if (shadow) {
    // The higher the hop, the narrower the shadow, which stays on the ground at the object's
    // position.
    world.DrawFlatSprite(*shadow, Owner().Position(), Vec3::Right() * (size - hop), Vec3::Forward() * size * 1.3f, {});
  }
  const Vec2 scale = Vec2{side * handedness / stretch, stretch} * size;
  const float lean = stride * 4 - heading * pace * 5 - bow;
  for (const std::shared_ptr<Material>& layer : SharedMaterials()) {
    if (!layer || !layer->MainSprite()) continue;
    world.DrawSprite(*layer->MainSprite(),
                     {FromFeet(world, {0, hop}), scale, lean, layer->MainColor(), SortingOrder()});
  }
  if (isWorking && pickaxe && !tool) DrawPickaxe(world, side);
}

void Figure::DrawPickaxe(WorldPainter& world, float side) const {
  // Swings between -55 and 35 degrees. The middle of the sprite goes round a point near the hand
  // at 0.24 along the handle: at -45 the handle's angle is 0 and the middle lies at (0.46, 0.36).
  const float raised = Wave(kBlowsPerSecond) * 45 - 10;
  const float handle = (raised + 45) * kDegreesToRadians;
  const Vec2 middle{side * (0.22f + std::cos(handle) * 0.24f), 0.36f + std::sin(handle) * 0.24f};
  const Vec2 scale = Vec2{side, 1} * (kPickaxeHeight / pickaxe->Bounds().height);
  world.DrawSprite(*pickaxe, {FromFeet(world, middle), scale, raised * side});
}

// Its drawing turns about the hand.
void Figure::DrawTool(WorldPainter& world, float side) const {
  const float turn = (Wave(kBlowsPerSecond) * 45 - 10 - kLeanOfTools) * side;
  const float radians = turn * kDegreesToRadians;
  const Vec2 hand{kHand.x * side, kHand.y};
  const Vec2 turned{hand.x * std::cos(radians) - hand.y * std::sin(radians),
                    hand.x * std::sin(radians) + hand.y * std::cos(radians)};
  // Chooses the sprite's feet so that the hand, once turned, lands on kDiggingHand. With turn 0
  // and side 1 the feet move by (0.03, 0.06).
  const Vec2 feet = Vec2{kDiggingHand.x * side, kDiggingHand.y} - turned;
  world.DrawSprite(*MaterialIn(0).MainSprite(), {FromFeet(world, feet), {side, 1}, turn});
}

float Figure::Wave(double perSecond) const {
  const double phase = animator->Owner().Id() * 0.618;  // Figures that share an animator are layers of one person.
  return static_cast<float>(std::sin((Clock::GameSeconds() * perSecond + phase) * 2 * kPi));
}

// Straight up in the world, not along the screen, so that every piece is sorted where the feet are.
Vec3 Figure::FromFeet(const WorldPainter& world, Vec2 offset) const {
  const Quat camera = world.CurrentView().rotation;
  // An upright sprite looks shortened by this factor, so heights are divided by it: a camera
  // tilted down by 60 degrees gives 0.5, and an offset of 0.3 becomes 0.6. The floor of 0.1 keeps
  // a view from straight above from dividing by almost nothing.
  const float foreshortening = Max((camera * Vec3::Up()).y, 0.1f);
  return Owner().Position() + camera * Vec3::Right() * offset.x + Vec3::Up() * (offset.y / foreshortening);
}

void Figure::Describe(TypeOf<Figure>& type) {
  type.Base<ObjectRenderer>()
      .Field("animator", &Figure::animator)
      .Field("shadow", &Figure::shadow)
      .Field("pickaxe", &Figure::pickaxe);
}
static const Registered<Figure> registered;

}  // namespace Gameplay

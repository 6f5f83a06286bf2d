/*
 * Draws a person from a few pictures and the moments at which they changed. Carry, Wish and Pay
 * only store a picture or a time; DrawInWorld later turns the time gone by into size, height and
 * fading. Nothing is drawn until PickLook has chosen a look. The body, load, pickaxe, bubble and
 * coin are all placed through FromFeet, while the shadow lies flat at the feet.
 */
#include "app/gallery/figure.h"

#include "engine/draw/world_painter.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/time/clock.h"
#include "engine/types/describe.h"

namespace app {

using namespace engine;

namespace {

constexpr double kStridesPerSecond = 2.2;
constexpr double kBreathsPerSecond = 0.6;
constexpr double kBlowsPerSecond = 1.8;
constexpr double kPopSeconds = 0.25;
constexpr double kCoinSeconds = 0.8;
constexpr int kAboveEverybody = 1;

// Swings between -1 and 1. The phase is a share of a full turn, so 0.5 puts two figures exactly
// opposite.
float Wave(double perSecond, float phase) {
  return static_cast<float>(std::sin((Clock::GameSeconds() * perSecond + phase) * 2 * kPi));
}

// Stays at 0 before the moment and at 1 once the seconds are over, so callers need no check of
// their own.
float ShareSince(double moment, double seconds) {
  return static_cast<float>(Clamp01((Clock::GameSeconds() - moment) / seconds));
}

// From nothing to full size, overshooting a little.
float Pop(double moment) {
  // At the start left is 1 and the size 1 - 1 * (2.7 - 1.7) = 0. Halfway it is 1 - 0.25 * (1.35 -
  // 1.7), about 1.09, and at the end exactly 1.
  const float left = 1 - ShareSince(moment, kPopSeconds);
  return 1 - left * left * (2.7f * left - 1.7f);
}

Vec2 ScaleToHeight(const Sprite& sprite, float height) { return Vec2::One() * (height / sprite.Bounds().height); }

}  // namespace

void MarketFigure::PickLook() {
  look = looks.at(Random::Index(looks.size()));
  phase = Random::Value();
}

void MarketFigure::Carry(Picture picture) {
  load = std::move(picture);
  loadedAt = Clock::GameSeconds();
}

void MarketFigure::Wish(Picture picture) {
  wish = std::move(picture);
  wishedAt = Clock::GameSeconds();
}

void MarketFigure::Pay() { paidAt = Clock::GameSeconds(); }

void MarketFigure::DrawInWorld(WorldPainter& world) const {
  if (!look) return;
  // The velocity as a share of the walker's speed. The lower bound keeps a walker with speed 0
  // from dividing by zero.
  const Vec3 velocity = walker->Velocity() / Max(walker->Speed(), kTinyLength);
  const float pace = Length(velocity);
  // Scaled by pace, so sway and hop die away as the figure stops, and only the breathing goes on.
  const float stride = Wave(kStridesPerSecond, phase) * pace;
  const float hop = std::abs(stride) * 0.09f;
  const float side = Owner().Forward().x < 0 ? -1 : 1;
  // The width is divided by what the height is multiplied by, so the body seems to keep its bulk.
  const float stretch = 1 + Wave(kBreathsPerSecond, phase) * 0.015f + (std::abs(stride) - pace / 2) * 0.06f;
  // Between 0 and 10 degrees towards the side faced. It shares its wave with the pickaxe, so the
  // body is bent lowest when the blow lands.
  const float bow = isDigging ? (1 - Wave(kBlowsPerSecond, phase)) * 5 * side : 0;

  if (shadow) world.DrawFlatSprite(*shadow, Owner().Position(), Vec3::Right() * (1 - hop), Vec3::Forward() * 1.3f, {});
  world.DrawSprite(*look, {FromFeet(world, {0, hop}), {side / stretch, stretch}, stride * 4 - velocity.x * 5 - bow});
  if (load) {
    world.DrawSprite(*load, {FromFeet(world, {side * 0.24f, 0.17f + hop * 1.3f}),
                             ScaleToHeight(*load, 0.62f * Pop(loadedAt)), stride * 6 - side * 10});
  }
  if (isDigging && pickaxe) DrawPickaxe(world, side);
  if (wish && bubble) DrawWish(world);
  if (coin) DrawCoin(world);
}

void MarketFigure::DrawPickaxe(WorldPainter& world, float side) const {
  // The picture turns from 35 degrees down to -55. With 45 added, the handle runs from 80 to -10,
  // and its middle circles at 0.24 around a point beside the body. Multiplying by side mirrors it
  // all for a figure that faces left.
  const float raised = Wave(kBlowsPerSecond, phase) * 45 - 10;
  const float handle = (raised + 45) * kDegreesToRadians;
  const Vec2 middle{side * (0.2f + std::cos(handle) * 0.24f), 0.34f + std::sin(handle) * 0.24f};
  world.DrawSprite(*pickaxe,
                   {FromFeet(world, middle), Scaled(ScaleToHeight(*pickaxe, 0.62f), {side, 1}), raised * side});
}

void MarketFigure::DrawWish(WorldPainter& world) const {
  const float size = Pop(wishedAt);
  const float top = 1 + Wave(kBreathsPerSecond, phase) * 0.03f;
  world.DrawSprite(
      *bubble, {.position = FromFeet(world, {0, top}), .scale = Vec2::One() * size, .sortingOrder = kAboveEverybody});
  // Its height above the bubble's foot grows with the bubble, so the wish stays inside while both
  // pop up.
  world.DrawSprite(*wish, {.position = FromFeet(world, {0, top + 0.33f * size}),
                           .scale = ScaleToHeight(*wish, 0.58f * size),
                           .sortingOrder = kAboveEverybody});
}

void MarketFigure::DrawCoin(WorldPainter& world) const {
  // Runs from 1 to 0 after a payment. The far past in paidAt gives 0, so no coin shows before the
  // first one.
  const float left = 1 - ShareSince(paidAt, kCoinSeconds);
  if (left <= 0) return;
  // Rises from 1.1 to 2.1, slowing towards the top. It is opaque until left falls below a quarter,
  // then fades over the last 0.2 seconds.
  world.DrawSprite(*coin, {.position = FromFeet(world, {0, 2.1f - left * left}),
                           .scale = ScaleToHeight(*coin, 0.55f * Pop(paidAt)),
                           .tint = Color{}.WithAlpha(Clamp01(left * 4)),
                           .sortingOrder = kAboveEverybody});
}

// Straight up in the world, not along the screen, so that every piece is sorted where the feet are.
Vec3 MarketFigure::FromFeet(const WorldPainter& world, Vec2 offset) const {
  const Quat camera = world.CurrentView().rotation;
  // An upright length looks shorter to a camera that looks down. Tilted by 60 degrees, its up
  // vector has a y of 0.5, so an offset of 1 becomes 2 in the world. The bound of 0.1 keeps the
  // result finite for a view from straight above.
  const float foreshortening = Max((camera * Vec3::Up()).y, 0.1f);
  return Owner().Position() + camera * Vec3::Right() * offset.x + Vec3::Up() * (offset.y / foreshortening);
}

void MarketFigure::Describe(TypeOf<MarketFigure>& type) {
  type.Base<Component>()
      .Field("walker", &MarketFigure::walker)
      .Field("looks", &MarketFigure::looks)
      .Field("shadow", &MarketFigure::shadow)
      .Field("pickaxe", &MarketFigure::pickaxe)
      .Field("bubble", &MarketFigure::bubble)
      .Field("coin", &MarketFigure::coin);
}
static const Registered<MarketFigure> registered;

}  // namespace app

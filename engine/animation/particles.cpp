/*
 * Emits short-lived sprites and draws them from a formula. Emit stores how a particle set out;
 * Advance moves the component's own clock `now`, drops those whose lifetime is up, adds what
 * EmitDue finds due and then raises the events. LookOf turns a particle's age into place, size,
 * angle and colour for both draw methods. Begin and Emit ask for Advance, which declines further
 * calls once nothing is emitting or in flight.
 */
#include "engine/animation/particles.h"

#include <numbers>

#include "engine/animation/animation_step.h"
#include "engine/draw/camera.h"
#include "engine/draw/material.h"
#include "engine/draw/world_painter.h"
#include "engine/scene/component_life.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"

namespace engine {
namespace {

// For one component; Emit drops what would go beyond it.
constexpr int kMostParticles = 1000;

}  // namespace

void Particles::SetMaterial(std::shared_ptr<Material> value) {
  material = std::move(value);
  // With no material, or one without a sprite, the present sprite stays. Emit reads the tint, so
  // particles in flight keep their colour.
  if (material && material->MainSprite()) sprite = material->MainSprite();
}

void Particles::Play() {
  for (Particles* particles : Owner().AllBelow<Particles>()) particles->Begin();
}

void Particles::Stop() {
  for (Particles* particles : Owner().AllBelow<Particles>()) particles->isEmitting = false;
}

void Particles::Clear() {
  for (Particles* particles : Owner().AllBelow<Particles>()) particles->flying.clear();
}

void Particles::Emit(int count) {
  if (!IsActiveAndEnabled()) return;
  ComponentLife::Want(*this, FrameStep::Advance);
  const Vec3 emitter = Owner().Position();
  for (int i = 0; i < count && Count() < kMostParticles; ++i) {
    const Vec2 anywhere{-0.5f, 0.5f};
    const float radians = (direction + spread * Pick(anywhere)) * std::numbers::pi_v<float> / 180;
    flying.push_back({.born = now,
                      .lifetime = Pick(lifetime),
                      .emitter = emitter,
                      .start = Scaled(area, Vec3{Pick(anywhere), Pick(anywhere), Pick(anywhere)}),
                      .velocity = Vec3{std::cos(radians), std::sin(radians), 0} * Pick(speed),
                      .size = Pick(size),
                      .spin = Pick(spin),
                      .color = colors.Evaluate(random.Value()) * (material ? material->MainColor() : Color::White())});
  }
}

void Particles::SetFirstBurst(int count) {
  if (bursts.empty()) bursts.emplace_back();
  // At time 0 it falls within the first step of a cycle. Further bursts stay as they were.
  bursts.front() = {0, count};
}

void Particles::Begin() {
  // A looping emitter under way is left alone, while one that plays a single cycle starts that
  // cycle again.
  if (!IsActiveAndEnabled() || (isEmitting && loop)) return;
  isEmitting = true;
  ComponentLife::Want(*this, FrameStep::Advance);
  cycleTime = 0;
}

void Particles::WhenEnabled() {
  // The id sets objects apart, and `now` gives another seed when this one is enabled again after
  // playing.
  random = RandomGenerator(Owner().Id() + static_cast<std::int64_t>(now * 1e6));
  if (playOnEnable) Begin();
}

void Particles::WhenDisabled() {
  // With nothing left to count, neither event is raised for a play cut off here.
  isEmitting = false;
  flying.clear();
}

void Particles::Advance() {
  if (!IsPlaying()) return ComponentLife::Decline(*this, FrameStep::Advance);
  const double step = AnimationStep(unscaledTime);
  now += step;
  // Counted here and told below, since a handler may call Emit or Clear and change the vector.
  // Removing before emitting also frees room under the limit.
  const size_t arrived =
      std::erase_if(flying, [this](const Particle& particle) { return now - particle.born >= particle.lifetime; });
  if (isEmitting) EmitDue(step);
  // Settled before the handlers run, so a play begun by one of them doesn't hold back the end of
  // this one.
  const bool isOver = !IsPlaying();
  for (size_t i = 0; i < arrived; ++i) onArrived.Raise();
  if (isOver) onFinished.Raise();
}

void Particles::EmitDue(double step) {
  for (const ParticleBurst& burst : bursts) {
    // The window takes in its beginning but not its end, so a burst between two steps fires once.
    // With steps of 0.25, one at 0.5 waits for the third.
    if (cycleTime <= burst.time && burst.time < cycleTime + step) Emit(burst.count);
  }
  // Carries the fraction over: at 45 a second and steps of 0.1, 4.5 are owed, 4 go out, and the
  // next step sends 5.
  owed += perSecond * step;
  if (const int due = static_cast<int>(owed); due > 0) {
    owed -= due;
    Emit(due);
  }
  cycleTime += step;
  if (cycleTime < duration) return;
  cycleTime = 0;
  isEmitting = loop;
}

Particles::Look Particles::LookOf(const Particle& particle, std::optional<Vec3> goal) const {
  const auto age = static_cast<float>(now - particle.born);
  const float share = particle.lifetime > 0 ? age / particle.lifetime : 1;
  // The integral of a speed that fades as exp(-drag * age). With drag 2, one second covers 0.43
  // times the starting speed, and the limit is 1 / drag. Without drag the division would be by
  // zero.
  const float coasted = drag > 0 ? (1 - std::exp(-drag * age)) / drag : age;
  const Vec3 flown = particle.start + particle.velocity * coasted - Vec3{0, gravity * age * age / 2, 0};
  return {goal ? Lerp(flown, *goal, attraction.Evaluate(share)) : flown, particle.size * sizeOverLife.Evaluate(share),
          particle.spin * age, particle.color.WithAlpha(particle.color.a * opacityOverLife.Evaluate(share))};
}

void Particles::DrawInWorld(WorldPainter& world) const {
  if (!sprite || flying.empty() || Owner().GetAbove<Canvas>()) return;
  for (const Particle& particle : flying) {
    // The goal counts from the emitter stored at birth, so full attraction lands on the attractor
    // wherever the object has gone since.
    const Look look =
        LookOf(particle, attractor ? std::optional(attractor->Position() - particle.emitter) : std::nullopt);
    // Makes size the drawn width: at 100 pixels to the unit, a sprite 50 wide needs scale 2 for
    // size 1.
    const float scale = look.size * sprite->PixelsPerUnit() / sprite->Size().x;
    world.DrawSprite(*sprite, {particle.emitter + look.offset, {scale, scale}, look.degrees, look.color, sortingOrder});
  }
}

// The attractor may lie on another canvas, or in the world.
std::optional<Vec3> Particles::GoalOnCanvas(const Affine& toPixels) const {
  if (!attractor) return std::nullopt;
  const std::optional<Affine> attractorToPixels = Canvas::ToPixels(*attractor);
  const Camera* camera = Camera::Main();
  if (!attractorToPixels && !camera) return std::nullopt;
  // Pixels are the common ground: the attractor's place gets there by its own canvas or the
  // camera, then comes back through this canvas's inverse.
  const Vec2 pixel =
      attractorToPixels ? attractorToPixels->Point({}) : ToVec2(camera->WorldToScreenPoint(attractor->Position()));
  return ToVec3(toPixels.Inverse().Point(pixel));
}

void Particles::DrawOnCanvas(Painter& painter, const CanvasLook& canvasLook) const {
  if (!sprite) return;
  const std::optional<Vec3> goal = GoalOnCanvas(canvasLook.toPixels);
  // Width 1 and height in proportion: a 64 by 32 sprite at size 10 is drawn 10 by 5.
  const Vec2 shape = sprite->Size() / sprite->Size().x;
  for (const Particle& particle : flying) {
    const Look look = LookOf(particle, goal);
    const Vec2 extent = shape * look.size;
    painter.DrawSprite(*sprite, Rect::FromMinMax(extent / -2, extent / 2),
                       canvasLook.toPixels * Affine::At(ToVec2(look.offset), look.degrees),
                       {.tint = look.color * canvasLook.tint});
  }
}

void ParticleBurst::Describe(TypeOf<ParticleBurst>& type) {
  type.Field("time", &ParticleBurst::time).Field("count", &ParticleBurst::count);
}

void Particles::Describe(TypeOf<Particles>& type) {
  type.Base<Component>()
      .Field("sprite", &Particles::sprite)
      .Field("playOnEnable", &Particles::playOnEnable)
      .Field("loop", &Particles::loop)
      .Field("unscaledTime", &Particles::unscaledTime)
      .Field("duration", &Particles::duration)
      .Field("perSecond", &Particles::perSecond)
      .Field("bursts", &Particles::bursts)
      .Field("area", &Particles::area)
      .Field("direction", &Particles::direction)
      .Field("spread", &Particles::spread)
      .Field("lifetime", &Particles::lifetime)
      .Field("speed", &Particles::speed)
      .Field("size", &Particles::size)
      .Field("spin", &Particles::spin)
      .Field("colors", &Particles::colors)
      .Field("gravity", &Particles::gravity)
      .Field("drag", &Particles::drag)
      .Field("sizeOverLife", &Particles::sizeOverLife)
      .Field("opacityOverLife", &Particles::opacityOverLife)
      .Field("sortingOrder", &Particles::sortingOrder)
      .Field("attractor", &Particles::attractor)
      .Field("attraction", &Particles::attraction)
      .Field("onArrived", &Particles::onArrived)
      .Field("onFinished", &Particles::onFinished)
      .Operation("Play", &Particles::Play)
      .Operation("Stop", &Particles::Stop)
      .Operation("Clear", &Particles::Clear)
      .Operation("Emit", &Particles::Emit);
}
static const Registered<Particles> registered;

}  // namespace engine

/*
 * Sends a burst of pooled icons from one place to a target and reports once the whole burst is
 * over. The entry points go through NewBurst, which fixes the two ends, to FlyAndReport, which
 * waits for the Fly of the concrete class before it reports. One Fly leads each icon along a
 * single curve; the other throws the icons out, lets them hang and then draws them in. Both take
 * their icons from GetNewBurster and hand them back through PutBack.
 */
#include "game/ui/flights/currency_blast.h"

#include "engine/animation/particles.h"
#include "engine/draw/camera.h"
#include "engine/input/screen.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/ui/flights/bezier_curve.h"

namespace Game::UI {

using engine::NextFrame;
using engine::Object;
using engine::Random;
using engine::Routine;
using engine::Time;
using engine::Vec3;

constexpr float kArrivalSpread = 45;

// Turns by Time::Delta(), while the flights advance by Time::UnscaledDelta(), so a change of time
// scale alters the turning and not the flight.
static void Spin(Object& icon, float degreesPerSecond) { icon.Turn({0, 0, degreesPerSecond * Time::Delta()}); }

void Blast::Describe(engine::TypeOf<Blast>& type) {
  type.Field("target", &Blast::target)
      .Field("space", &Blast::space)
      .Field("icon", &Blast::icon)
      .Field("tumbleRateBounds", &Blast::tumbleRateBounds);
}

void CurrencyBlaster::QuickBurst(int count) {
  // The count serves twice: as the number of icons and as the amount reported on arrival.
  Burst(defaultOrigin->Position(), *mainTemplate.target, count, count, EffectSpace::Screen);
}

void CurrencyBlaster::Burst(Vec3 from, int count, engine::Action<> onArrive) {
  // An amount of 0 keeps FlyAndReport from raising ReceiveEvent, so only onArrive tells of the
  // arrival.
  StartRoutine(NewBurst(from, *mainTemplate.target, count, 0, EffectSpace::Screen, std::move(onArrive)));
}

void CurrencyBlaster::Burst(Vec3 from, const Object& to, int count, double toAdd, EffectSpace space) {
  StartRoutine(NewBurst(from, to, count, toAdd, space, {}));
}

// Not a coroutine itself: it reads the target's position right away and passes the Flight on by
// value, so the reference needn't outlive the call, and a target that moves later isn't followed.
// Only the end is converted from the world; the start is used as given.
Routine CurrencyBlaster::NewBurst(Vec3 from, const Object& to, int count, double toAdd, EffectSpace space,
                                  engine::Action<> onArrive) {
  const Vec3 end = space == EffectSpace::Screen ? to.Position() : GetPositionFromWorld(to.Position());
  const int fanOffset = applyRandomAngleOffset ? Random::Range(-180, 180) : 0;
  return FlyAndReport({from, end, count, static_cast<float>(fanOffset)}, toAdd, std::move(onArrive));
}

Routine CurrencyBlaster::FlyAndReport(Flight flight, double toAdd, engine::Action<> onArrive) {
  co_await Fly(flight);
  if (toAdd != 0) ReceiveEvent().Raise(toAdd);
  onArrive();
}

Object& CurrencyBlaster::GetNewBurster() {
  if (bursterPool.empty()) bursterPool.emplace(mainTemplate.icon->Copy(parentTransform.Get()));
  // A copy, since pop destroys the queue's own entry.
  const engine::Ref<Object> icon = bursterPool.front();
  bursterPool.pop();
  icon->SetActive(true);
  flying.push_back(icon);
  return *icon;
}

// Call it once for each icon taken: a second call would put the same icon in the pool twice, and
// two flights could then share it.
void CurrencyBlaster::PutBack(Object& icon) {
  icon.SetActive(false);
  bursterPool.emplace(icon);
  std::erase(flying, &icon);
}

void CurrencyBlaster::WhenDisabled() {
  // PutBack erases from flying, so the loop runs over a list already taken out of the member.
  for (const auto& icon : std::exchange(flying, {})) {
    if (icon) PutBack(*icon);
  }
}

Vec3 CurrencyBlaster::GetPositionFromWorld(Vec3 point) {
  return engine::Ref<engine::Camera>(engine::Camera::Main())->WorldToScreenPoint(point);
}

float CurrencyBlaster::RandomSpin() const {
  return Random::Range(mainTemplate.tumbleRateBounds.x, mainTemplate.tumbleRateBounds.y);
}

// The bounds are shares of the screen's height: 0.2 on a screen 1000 high gives 200.
float CurrencyBlaster::RandomDistance() const { return Random::Range(minDist, maxDist) * engine::Screen::Size().y; }

void CurrencyBlaster::Describe(engine::TypeOf<CurrencyBlaster>& type) {
  type.Base<engine::Component>()
      .Abstract()
      .Field("mainTemplate", &CurrencyBlaster::mainTemplate)
      .Field("minDist", &CurrencyBlaster::minDist)
      .Field("maxDist", &CurrencyBlaster::maxDist)
      .Field("parentTransform", &CurrencyBlaster::parentTransform)
      .Field("defaultOrigin", &CurrencyBlaster::defaultOrigin)
      .Field("applyRandomAngleOffset", &CurrencyBlaster::applyRandomAngleOffset)
      .Operation("QuickBurst", &CurrencyBlaster::QuickBurst)
      .Operation("SetDefaultStartPosition", &CurrencyBlaster::SetDefaultStartPosition);
}
static const engine::Registered<CurrencyBlaster> currencyBlaster;

Routine CurrencyBlast::Fly(Flight flight) {
  struct Icon {
    float spin;
    BezierHolder start;
    BezierHolder end;
    float blend;
    engine::Ref<Object> object;
  };
  // Mirrored, so that the icons swing round the target and come in from its far side.
  const Vec3 back = Normalized(flight.start - flight.end);
  // Clockwise from up, with x mirrored: a start to the right of the target has back = (1, 0) and
  // gives -90, so the end handles lie to the target's left, up to 45 degrees either way. They
  // shape the path only when useCubicInterpolation is set.
  const float arrivalAngle = std::atan2(-back.x, back.y) * engine::kRadiansToDegrees;

  std::vector<Icon> icons;
  for (int i = 0; i < flight.count; ++i) {
    icons.push_back({RandomSpin(),
                     {flight.start, flight.SpokeAngle(i), RandomDistance()},
                     {flight.end, arrivalAngle + Random::Range(-kArrivalSpread, kArrivalSpread), RandomDistance()},
                     Random::Value(),
                     GetNewBurster()});
  }
  // A speed of 2 makes the flight last half a second. The first round runs before any wait, so an
  // icon from the pool is placed at once.
  for (float t = 0; t <= 1; t += Time::UnscaledDelta() * speed) {
    for (const Icon& icon : icons) {
      const float way = pathCurve.Evaluate(t, icon.blend);
      icon.object->SetPosition(useCubicInterpolation ? BezierCurve::InterpolateCubicPos(icon.start, icon.end, way)
                                                     : BezierCurve::InterpolatePos(icon.start, icon.end, way));
      Spin(*icon.object, icon.spin);
    }
    co_await NextFrame{};
  }
  for (const Icon& icon : icons) PutBack(*icon.object);
}

void CurrencyBlast::Describe(engine::TypeOf<CurrencyBlast>& type) {
  type.Base<CurrencyBlaster>()
      .Field("speed", &CurrencyBlast::speed)
      .Field("pathCurve", &CurrencyBlast::pathCurve)
      .Field("useCubicInterpolation", &CurrencyBlast::useCubicInterpolation);
}
static const engine::Registered<CurrencyBlast> currencyBlast;

// With a pace of 2 and a delay of 0.5, an icon sets off at t = 0.25 and is through at 0.75. Over
// the whole phase its progress runs from -0.5 to 1.5, and MoveOut and MoveIn tell waiting and
// finished icons by these values outside 0 to 1.
struct ExtremeCurrencyBlastHandler::Icon {
  // Its own way through a phase: it sets off late, and is through by the phase's end.
  float ProgressAt(float t) const { return t * pace - delay; }

  float spin = 0;
  Vec3 hangPoint;
  float pace = 1;
  float delay = 0;
  float size = 1;
  engine::Ref<Object> object;
};

Routine ExtremeCurrencyBlastHandler::Fly(Flight flight) {
  std::vector<Icon> icons;
  for (int i = 0; i < flight.count; ++i) icons.push_back(Launch(flight, i));
  if (explosionParticle) {
    explosionParticle->Owner().SetPosition(flight.start);
    explosionParticle->Play();
  }

  for (float t = 0; t <= 1; t += Time::UnscaledDelta() * speedToHang) {
    for (const Icon& icon : icons) MoveOut(icon, flight.start, t);
    co_await NextFrame{};
  }
  for (float held = 0; held <= hangDelay; held += Time::UnscaledDelta()) {
    for (Icon& icon : icons) Hover(icon, flight.start);
    co_await NextFrame{};
  }
  for (float t = 0; t <= 1; t += Time::UnscaledDelta() * speedToEnd) {
    for (Icon& icon : icons) MoveIn(icon, flight, t);
    co_await NextFrame{};
  }
  for (const Icon& icon : icons) PutBack(*icon.object);
}

ExtremeCurrencyBlastHandler::Icon ExtremeCurrencyBlastHandler::Launch(const Flight& flight, int index) {
  Icon icon;
  icon.spin = RandomSpin();
  icon.hangPoint = BezierHolder(flight.start, flight.SpokeAngle(index), RandomDistance()).Handle;
  icon.pace = Random::Range(minLerpMultiplier, maxLerpMultiplier);
  // This upper limit is what lets an icon finish within the phase. It needs a pace of at least 1,
  // and a pace of exactly 1 leaves no delay.
  icon.delay = Random::Range(0.f, 1 - 1 / icon.pace);
  icon.size = Random::Range(minScale, maxScale);
  icon.object = GetNewBurster();
  icon.object->SetPosition(flight.start);
  icon.object->SetLocalScale({});
  icon.object->Turn({0, 0, flight.fanOffset});
  return icon;
}

void ExtremeCurrencyBlastHandler::MoveOut(const Icon& icon, Vec3 start, float t) const {
  const float progress = icon.ProgressAt(t);
  if (progress < 1) {
    icon.object->SetPosition(Lerp(start, icon.hangPoint, toHangCurve.Evaluate(progress)));
  } else {
    Drift(icon, start);
  }
  // The progress isn't clamped, so scaleCurve is also asked for values below 0 and above 1.
  icon.object->SetLocalScale(Vec3::One() * icon.size * scaleCurve.Evaluate(progress));
  Spin(*icon.object, icon.spin);
}

void ExtremeCurrencyBlastHandler::MoveIn(Icon& icon, const Flight& flight, float t) const {
  const float progress = icon.ProgressAt(t);
  if (progress > 0) {
    icon.object->SetPosition(Lerp(icon.hangPoint, flight.end, toEndCurve.Evaluate(progress)));
  } else {
    Hover(icon, flight.start);
  }
  Spin(*icon.object, icon.spin);
  // Only hidden, not put back: the loop still handles this icon in later frames, and Fly returns
  // them all to the pool at the end.
  if (progress > 1) icon.object->SetActive(false);
}

void ExtremeCurrencyBlastHandler::Drift(const Icon& icon, Vec3 start) const {
  icon.object->SetPosition(icon.object->Position() +
                           Normalized(icon.hangPoint - start) * driftRate * Time::UnscaledDelta());
}

void ExtremeCurrencyBlastHandler::Hover(Icon& icon, Vec3 start) const {
  Drift(icon, start);
  // The hang point follows the icon, so that MoveIn sets off from where the drift has led and
  // doesn't jump back.
  icon.hangPoint = icon.object->Position();
}

void ExtremeCurrencyBlastHandler::Describe(engine::TypeOf<ExtremeCurrencyBlastHandler>& type) {
  type.Base<CurrencyBlaster>()
      .Field("minScale", &ExtremeCurrencyBlastHandler::minScale)
      .Field("maxScale", &ExtremeCurrencyBlastHandler::maxScale)
      .Field("speedToHang", &ExtremeCurrencyBlastHandler::speedToHang)
      .Field("hangDelay", &ExtremeCurrencyBlastHandler::hangDelay)
      .Field("speedToEnd", &ExtremeCurrencyBlastHandler::speedToEnd)
      .Field("minLerpMultiplier", &ExtremeCurrencyBlastHandler::minLerpMultiplier)
      .Field("maxLerpMultiplier", &ExtremeCurrencyBlastHandler::maxLerpMultiplier)
      .Field("driftRate", &ExtremeCurrencyBlastHandler::driftRate)
      .Field("scaleCurve", &ExtremeCurrencyBlastHandler::scaleCurve)
      .Field("toHangCurve", &ExtremeCurrencyBlastHandler::toHangCurve)
      .Field("toEndCurve", &ExtremeCurrencyBlastHandler::toEndCurve)
      .Field("explosionParticle", &ExtremeCurrencyBlastHandler::explosionParticle);
}
static const engine::Registered<ExtremeCurrencyBlastHandler> extremeCurrencyBlastHandler;

}  // namespace Game::UI

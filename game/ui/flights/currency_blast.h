// Coins and gems that fly from where they were earned into their counter. They credit nothing.
#pragma once

#include <queue>
#include <vector>

#include "engine/base/event.h"
#include "engine/math/curve.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace engine {
class Particles;
}

namespace Game::UI {

// Where a target stands: in the world, or on an overlay canvas.
enum class EffectSpace { World = 0, Screen = 1 };

struct Blast {
  engine::Ref<engine::Object> target;
  EffectSpace space = EffectSpace::Screen;
  engine::Ref<engine::Object> icon;
  engine::Vec2 tumbleRateBounds;  // Degrees a second.

  static void Describe(engine::TypeOf<Blast>& type);
};

// What the two kinds of burst share. Points are screen pixels. Icons fly in real time and spin in game time, and
// several bursts may be under way at once.
class CurrencyBlaster : public engine::Component {
 public:
  // From the default origin, with `count` as its amount.
  void QuickBurst(int count);
  void Burst(engine::Vec3 from, int count, engine::Action<> onArrive = {});
  void Burst(engine::Vec3 from, const engine::Object& to, int count, double toAdd, EffectSpace space);
  engine::Routine NewBurst(engine::Vec3 from, const engine::Object& to, int count, double toAdd, EffectSpace space,
                           engine::Action<> onArrive);

  engine::Object& GetNewBurster();
  void SetDefaultStartPosition(const engine::Ref<engine::Object>& origin) { defaultOrigin = origin; }
  static engine::Vec3 GetPositionFromWorld(engine::Vec3 point);

  static void Describe(engine::TypeOf<CurrencyBlaster>& type);

 protected:
  struct Flight {
    engine::Vec3 start;
    engine::Vec3 end;
    int count = 0;
    float fanOffset = 0;

    // The direction in which an icon leaves.
    float SpokeAngle(int index) const {
      return fanOffset + 360.f / static_cast<float>(count) * static_cast<float>(index);
    }
  };

  virtual engine::Routine Fly(Flight flight) = 0;
  virtual engine::Event<double>& ReceiveEvent() const = 0;

  float RandomSpin() const;
  float RandomDistance() const;
  void PutBack(engine::Object& icon);

 private:
  void WhenDisabled() override;
  engine::Routine FlyAndReport(Flight flight, double toAdd, engine::Action<> onArrive);

  Blast mainTemplate;
  float minDist = 0.1f;  // In screen heights.
  float maxDist = 0.25f;
  engine::Ref<engine::Object> parentTransform;
  engine::Ref<engine::Object> defaultOrigin;
  bool applyRandomAngleOffset = false;

  std::queue<engine::Ref<engine::Object>> bursterPool;
  std::vector<engine::Ref<engine::Object>> flying;
};

// The ordinary burst: the icons fan out and bend into the target.
class CurrencyBlast : public CurrencyBlaster {
 public:
  // When a burst with an amount has arrived.
  static inline engine::StaticEvent<double> OnReceiveCurrency;

  static void Describe(engine::TypeOf<CurrencyBlast>& type);

 private:
  engine::Routine Fly(Flight flight) override;
  engine::Event<double>& ReceiveEvent() const override { return OnReceiveCurrency(); }

  float speed = 0.5f;  // Flights a second.
  engine::MinMaxCurve pathCurve{engine::Curve::Linear(0, 0, 1, 1), {}};
  bool useCubicInterpolation = false;
};

// The large burst: the icons shoot out, hover, and rush into the target one after the other.
class ExtremeCurrencyBlastHandler : public CurrencyBlaster {
 public:
  static inline engine::StaticEvent<double> OnReceiveCurrency;

  static void Describe(engine::TypeOf<ExtremeCurrencyBlastHandler>& type);

 private:
  struct Icon;

  engine::Routine Fly(Flight flight) override;
  engine::Event<double>& ReceiveEvent() const override { return OnReceiveCurrency(); }

  Icon Launch(const Flight& flight, int index);
  void MoveOut(const Icon& icon, engine::Vec3 start, float t) const;
  void MoveIn(Icon& icon, const Flight& flight, float t) const;
  void Drift(const Icon& icon, engine::Vec3 start) const;
  void Hover(Icon& icon, engine::Vec3 start) const;

  float minScale = 0.5f;
  float maxScale = 1;
  float speedToHang = 0.5f;
  float hangDelay = 0.5f;  // Below 0 they don't hover.
  float speedToEnd = 0.5f;
  float minLerpMultiplier = 1;
  float maxLerpMultiplier = 2;
  float driftRate = 0;  // Pixels a second.
  engine::Curve scaleCurve = engine::Curve::Linear(0, 0, 1, 1);
  engine::Curve toHangCurve = engine::Curve::Linear(0, 0, 1, 1);
  engine::Curve toEndCurve = engine::Curve::Linear(0, 0, 1, 1);
  engine::Ref<engine::Particles> explosionParticle;
};

}  // namespace Game::UI

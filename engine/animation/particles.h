// Sparks, dust and confetti, in the world or on a canvas.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/draw/world_drawable.h"
#include "engine/math/curve.h"
#include "engine/math/gradient.h"
#include "engine/random/random.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/ui/canvas_drawable.h"

namespace engine {

class Material;
class Sprite;

struct ParticleBurst {
  float time = 0;
  int count = 0;

  static void Describe(TypeOf<ParticleBurst>& type);
};

// Lengths are world units, or on a canvas its units. In the world a particle stays behind when the object moves on; on
// a canvas it goes along. A particle's flight is worked out only when it is drawn.
class Particles final : public Component, public IWorldDrawable, public CanvasDrawable {
 public:
  // These three reach the particles below its object too. After a stop, those in flight fly on.
  void Play();
  void Stop();
  void Clear();
  void Emit(int count);
  // While it emits, or any are in flight.
  bool IsPlaying() const { return isEmitting || !flying.empty(); }
  int Count() const { return static_cast<int>(flying.size()); }
  void SetFirstBurst(int count);
  // Of those still to come.
  void SetColors(Gradient value) { colors = std::move(value); }
  // Its colour tints them, and its sprite, if it has one, takes the place of theirs.
  void SetMaterial(std::shared_ptr<Material> value);

  // With an attractor, each particle is drawn over to it by `attraction`, wherever it moves, and is there as it dies.
  Object* Attractor() const { return attractor.Get(); }
  void SetAttractor(Object* value) { attractor = value; }
  // When the last particle of a play has lived its life.
  SceneEvent<>& Finished() { return onFinished; }

  void DrawInWorld(WorldPainter& world) const override;
  void DrawOnCanvas(Painter& painter, const CanvasLook& look) const override;

  static void Describe(TypeOf<Particles>& type);

 private:
  struct Particle {
    double born = 0;
    float lifetime = 0;
    Vec3 emitter;
    Vec3 start;
    Vec3 velocity;
    float size = 0;
    float spin = 0;
    Color color;
  };
  struct Look {
    Vec3 offset;
    float size = 0;
    float degrees = 0;
    Color color;
  };

  void WhenEnabled() override;
  void WhenDisabled() override;
  void Advance() override;

  void Begin();
  float Pick(Vec2 range) { return random.Range(range.x, range.y); }
  void EmitDue(double step);
  // Offsets, the goal's too, count from the emitter.
  Look LookOf(const Particle& particle, std::optional<Vec3> goal) const;
  std::optional<Vec3> GoalOnCanvas(const Affine& toPixels) const;

  std::shared_ptr<Sprite> sprite;
  bool playOnEnable = false;
  bool loop = false;
  bool unscaledTime = false;
  float duration = 1;
  float perSecond = 0;
  std::vector<ParticleBurst> bursts;
  Vec3 area;             // The box round the object in which they are born.
  float direction = 90;  // Degrees anticlockwise from the right.
  float spread = 360;
  // Each particle draws its own from these ranges.
  Vec2 lifetime{1, 1};
  Vec2 speed{1, 1};
  Vec2 size{1, 1};
  Vec2 spin;
  Gradient colors;
  float gravity = 0;
  float drag = 0;
  Curve sizeOverLife = Curve::Constant(1);
  Curve opacityOverLife = Curve::EaseInOut(0.6f, 1, 1, 0);
  int sortingOrder = 0;
  Ref<Object> attractor;
  Curve attraction = Curve::EaseInOut(0.3f, 0, 1, 1);
  SceneEvent<> onArrived;  // For each particle that has lived its life.
  SceneEvent<> onFinished;

  std::shared_ptr<Material> material;
  RandomGenerator random{0};  // Its own, so that looks never shift the game's draws.
  std::vector<Particle> flying;
  double now = 0;
  double cycleTime = 0;
  double owed = 0;
  bool isEmitting = false;
};

}  // namespace engine

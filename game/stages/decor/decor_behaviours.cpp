// Small components that bring scenery to life. Only scenes name them.
#include "engine/draw/object_renderer.h"
#include "engine/draw/vignette.h"
#include "engine/math/curve.h"
#include "engine/random/noise.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/time/clock.h"
#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"

namespace Gameplay::Stages {

using namespace engine;

// What rides past: one of its objects, drawn anew on request.
class ConveyorDecorItem : public Component {
 public:
  // Exactly one object is on afterwards, since the same pass that shows the drawn one hides the
  // others. The draw doesn't look at what was shown before, so the same object may come up twice
  // running.
  void RefreshItem() {
    const std::size_t shown = Random::Index(possibleObjects.size());
    for (std::size_t i = 0; i < possibleObjects.size(); ++i) possibleObjects[i]->SetActive(i == shown);
  }

  static void Describe(TypeOf<ConveyorDecorItem>& type) {
    type.Base<Component>()
        .Field("possibleObjects", &ConveyorDecorItem::possibleObjects)
        .Operation("RefreshItem", &ConveyorDecorItem::RefreshItem);
  }

 private:
  void WhenCreated() override { RefreshItem(); }

  std::vector<Ref<Object>> possibleObjects;
};
static const Registered<ConveyorDecorItem> registeredItem;

// The deeper the stage lies in its mine, the darker the rim of the screen.
class DepthVignetteSetter : public Component {
 public:
  static void Describe(TypeOf<DepthVignetteSetter>& type) {
    type.Base<Component>()
        .Field("incrementPerLevel", &DepthVignetteSetter::incrementPerLevel)
        .Field("ppVolume", &DepthVignetteSetter::ppVolume);
  }

 private:
  // Set once, at the start. With 0.05 per level, stage 4 gives 0.05 * 4 = 0.2 and stage 0 gives no
  // intensity. An object without a vignette is left as it is.
  void WhenStarted() override {
    auto* vignette = ppVolume->Get<Vignette>();
    if (vignette) vignette->SetIntensity(incrementPerLevel * static_cast<float>(StageManager::ClampedCurrentStage()));
  }

  float incrementPerLevel = 0;
  Ref<Object> ppVolume;
};
static const Registered<DepthVignetteSetter> registeredVignette;

// Bobs and sways round the place where it started. Its curves repeat.
class FloatingObject : public Component {
 public:
  static void Describe(TypeOf<FloatingObject>& type) {
    type.Base<Component>()
        .Field("verticalOffsetCurve", &FloatingObject::verticalOffsetCurve)
        .Field("noiseStrength", &FloatingObject::noiseStrength)
        .Field("noiseScrollRate", &FloatingObject::noiseScrollRate)
        .Field("maxEulerValue", &FloatingObject::maxEulerValue)
        .Field("randomOffset", &FloatingObject::randomOffset);
  }

 private:
  static constexpr int kOffsets = 100;

  // The last key's time is the period: for keys at 0, 1 and 2, time 5 is read at 1. A curve
  // without keys, or whose last key isn't after 0, is read at 0, which keeps fmod from dividing by
  // zero. The remainder is taken in double, so that the motion stays smooth after hours of play,
  // when a float would have grown coarse.
  static float Repeated(const Curve& curve, double time) {
    const float period = curve.keys.empty() ? 0 : curve.EndTime();
    return curve.Evaluate(period > 0 ? static_cast<float>(std::fmod(time, period)) : 0);
  }

  // The offset shifts both the curves and the noise in time, so that copies of one object needn't
  // move in step.
  void WhenStarted() override {
    startPos = Owner().Position();
    if (randomOffset) offset = Random::Range(0, kOffsets);
  }

  // Position is worked out from startPos, not from the last frame, so nothing adds up over time; a
  // move made by other code is overwritten at the next frame.
  void EachFrame() override {
    const double now = Clock::GameSeconds();
    const float reach = maxEulerValue * Repeated(noiseStrength, now + offset);
    // Noise of about 0 to 1 is stretched to -1 to 1 and then scaled: 0.75 becomes 0.5, which at a
    // reach of 5 is a tilt of 2.5 degrees.
    const auto sway = [&](float rate) { return (2 * PerlinNoise(rate * now + offset, 0) - 1) * reach; };
    Owner().SetPosition(startPos + Vec3::Up() * Repeated(verticalOffsetCurve, now + offset));
    // The turn about the y axis is read back and kept, so other code may still steer the object.
    // The rate's y drives the tilt about z.
    Owner().SetLocalEuler({sway(noiseScrollRate.x), Owner().LocalEuler().y, sway(noiseScrollRate.y)});
  }

  Curve verticalOffsetCurve;
  Curve noiseStrength = Curve::Constant(1);
  Vec2 noiseScrollRate;
  float maxEulerValue = 0;
  bool randomOffset = false;

  Vec3 startPos;
  int offset = 0;
};
static const Registered<FloatingObject> registeredFloating;

// Lets the picture on its object's renderer drift to and fro, as water does.
class NoiseOffsetMaterial : public Component {
 public:
  static void Describe(TypeOf<NoiseOffsetMaterial>& type) {
    type.Base<Component>()
        .Field("noiseScrollRates", &NoiseOffsetMaterial::noiseScrollRates)
        .Field("maxOffsets", &NoiseOffsetMaterial::maxOffsets);
  }

 private:
  // The renderer must sit on the same object.
  void WhenStarted() override { renderer = &Owner().Require<ObjectRenderer>(); }

  // The offset is written to the renderer's own material, not the shared one, so other objects
  // with the same material stay still. Once the renderer holds a different material, the
  // comparison fails and a new own one is fetched before writing.
  void EachFrame() override {
    // A theme may have put another material there since the last frame.
    if (!own || renderer->SharedMaterial() != own) own = renderer->OwnMaterial();
    const double now = Clock::GameSeconds();
    // Noise only scales the limits: 0.5 with a maximum of 0.2 shifts the picture by 0.1. A limit
    // of 0 holds that direction still.
    own->SetMainTextureOffset({PerlinNoise(noiseScrollRates.x * now, 0) * maxOffsets.x,
                               PerlinNoise(0, noiseScrollRates.y * now) * maxOffsets.y});
  }

  Vec2 noiseScrollRates;
  Vec2 maxOffsets;

  Ref<ObjectRenderer> renderer;
  std::shared_ptr<Material> own;
};
static const Registered<NoiseOffsetMaterial> registeredDrift;

}  // namespace Gameplay::Stages

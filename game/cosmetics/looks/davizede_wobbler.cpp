// Rocks the davizede while it moves, the more the faster it goes.
#include "engine/navigation/walker.h"
#include "engine/random/noise.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Gameplay::Cosmetics {

class DavizedeWobbler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DavizedeWobbler>& type) {
    type.Base<engine::Component>()
        .Field("wobbleFactors", &DavizedeWobbler::wobbleFactors)
        .Field("noiseScrollRate", &DavizedeWobbler::noiseScrollRate)
        .Field("maxSpeed", &DavizedeWobbler::maxSpeed);
  }

 private:
  // Far enough from the other tilt's hills.
  static constexpr double kOtherTilt = 2500;

  void WhenStarted() override {
    agent = Owner().GetAbove<engine::Walker>();
    // Without a walker above there is no speed to rock by, so the component switches itself off.
    if (!agent) SetEnabled(false);
  }

  void EachFrame() override {
    if (!agent) return;
    // From 0 at rest to 1 at maxSpeed and beyond; the test keeps a maxSpeed of 0 from being
    // divided by.
    const float pace = maxSpeed == 0 ? 0 : engine::Clamp01(engine::Length(agent->Velocity()) / maxSpeed);
    const double place = double{pace} * engine::Time::Now() * noiseScrollRate;
    // Noise of 0.5 means upright, and pace scales the swing: noise 0.75 at half pace with a factor
    // of 10 gives 0.5 * 10 * 0.5 = 2.5 degrees. At rest both tilts are 0.
    const auto tilt = [&](float factor, double from) { return pace * factor * (2 * engine::PerlinNoise(from, 0) - 1); };
    Owner().SetLocalRotation(
        engine::Quat::FromEuler({tilt(wobbleFactors.x, place), tilt(wobbleFactors.z, place + kOtherTilt), 0}));
  }

  engine::Vec3 wobbleFactors;  // In degrees. The second isn't used.
  float noiseScrollRate = 0;
  float maxSpeed = 0;
  engine::Ref<engine::Walker> agent;
};
static const engine::Registered<DavizedeWobbler> registered;

}  // namespace Gameplay::Cosmetics

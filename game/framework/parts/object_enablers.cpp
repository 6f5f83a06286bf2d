// Components that switch objects on and off when they start: all alike, or by platform.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/framework/platform/platform_helper.h"

namespace Zorv::Helper {

using Objects = std::vector<engine::Ref<engine::Object>>;

static void SetAllActive(const Objects& objects, bool active) {
  for (const engine::Ref<engine::Object>& object : objects) object->SetActive(active);
}

// Calls Enable once, from a routine begun when the component starts, after enableDelay seconds. A
// derived class overrides Enable to say what is switched, and names this class as its base in
// Describe so that the delay can be authored.
class DelayedEnabler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DelayedEnabler>& type) {
    type.Base<engine::Component>().Field("enableDelay", &DelayedEnabler::enableDelay);
  }

 private:
  virtual void Enable() = 0;

  void WhenStarted() override { StartRoutine(EnableAfterDelay()); }

  engine::Routine EnableAfterDelay() {
    // A delay of 0 skips the wait altogether, so the routine runs through to Enable without
    // suspending.
    if (enableDelay != 0) co_await engine::Seconds{enableDelay};
    Enable();
  }

  float enableDelay = 0;
};

// Gives all its objects the same state; with enable set to false it switches them off.
class SceneObjectEnabler : public DelayedEnabler {
 public:
  static void Describe(engine::TypeOf<SceneObjectEnabler>& type) {
    type.Base<DelayedEnabler>()
        .Field("enableObjects", &SceneObjectEnabler::enableObjects)
        .Field("enable", &SceneObjectEnabler::enable);
  }

 private:
  void Enable() override { SetAllActive(enableObjects, enable); }

  Objects enableObjects;
  bool enable = true;
};
static const engine::Registered<SceneObjectEnabler> registered;

struct PlatformEnableObjectsInfo {
  engine::RuntimePlatform platform = engine::RuntimePlatform::Android;
  Objects enableObjects;

  static void Describe(engine::TypeOf<PlatformEnableObjectsInfo>& type) {
    type.Field("platform", &PlatformEnableObjectsInfo::platform)
        .Field("enableObjects", &PlatformEnableObjectsInfo::enableObjects);
  }
};

class PlatformObjectEnabler : public DelayedEnabler {
 public:
  static void Describe(engine::TypeOf<PlatformObjectEnabler>& type) {
    type.Base<DelayedEnabler>()
        .Field("platformEnableObjectsInfos", &PlatformObjectEnabler::platformEnableObjectsInfos)
        .Field("useTargetBuildPlatform", &PlatformObjectEnabler::useTargetBuildPlatform)
        .Field("invertEnable", &PlatformObjectEnabler::invertEnable);
  }

 private:
  // In two rounds, since an object may stand under several platforms.
  void Enable() override {
    // Take Android as the platform, with a and b listed for Android, b and i for IPhone. This
    // round turns all three off, and the next turns a and b on again. In a single round the later
    // IPhone row would switch b off. With invertEnable the states are swapped, and only i ends up
    // on.
    for (const auto& info : platformEnableObjectsInfos) SetAllActive(info.enableObjects, invertEnable);
    const engine::RuntimePlatform platform = useTargetBuildPlatform
                                                 ? PlatformHelper::BuildRuntimePlatform()
                                                 : engine::Platform::Get<engine::AppFacts>().platform;
    // Several rows may name the same platform, and each of them is applied. If no row matches, the
    // state from the first round stays.
    for (const auto& info : platformEnableObjectsInfos) {
      if (info.platform == platform) SetAllActive(info.enableObjects, !invertEnable);
    }
  }

  std::vector<PlatformEnableObjectsInfo> platformEnableObjectsInfos;
  bool useTargetBuildPlatform = true;
  bool invertEnable = false;
};
static const engine::Registered<PlatformObjectEnabler> registeredByPlatform;

}  // namespace Zorv::Helper

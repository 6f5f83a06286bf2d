// Covers the screen for a moment, so that something can change unseen.
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"

namespace Gameplay::Stages {

class SimpleFadeTransition : public engine::Component {
 public:
  // While a fade runs, another is ignored, and its continuation with it.
  void Fade(const engine::Action<>& continuation) {
    if (std::exchange(fading, true)) return;
    fadeGroup->Owner().SetActive(true);
    StartRoutine(FadeAround(continuation));
  }

  static void Describe(engine::TypeOf<SimpleFadeTransition>& type) {
    type.Base<engine::Component>()
        .Field("fadeGroup", &SimpleFadeTransition::fadeGroup)
        .Field("fadeDuration", &SimpleFadeTransition::fadeDuration)
        .Field("fadeWait", &SimpleFadeTransition::fadeWait)
        .Operation("Fade", &SimpleFadeTransition::Fade);
  }

 private:
  engine::Routine FadeAround(engine::Action<> continuation) {
    co_await Blend(0, 1);
    // One that fails must not leave the screen dark for good.
    engine::Guarded(this, continuation);
    co_await engine::Seconds{fadeWait};
    co_await Blend(1, 0);
    fading = false;
    fadeGroup->Owner().SetActive(false);
  }

  engine::Routine Blend(float from, float to) {
    for (float t = 0; t <= 1; t += engine::Time::Delta() / fadeDuration) {
      fadeGroup->SetOpacity(engine::Lerp(from, to, t));
      co_await engine::NextFrame{};
    }
    fadeGroup->SetOpacity(to);
  }

  engine::Ref<engine::CanvasGroup> fadeGroup;
  float fadeDuration = 0.5f;
  float fadeWait = 0.5f;

  bool fading = false;
};
static const engine::Registered<SimpleFadeTransition> registered;

}  // namespace Gameplay::Stages

// Makes a spawner's model move while somebody works at it.
#include "engine/animation/animator.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/floor/stations/item_spawner.h"

namespace Gameplay {

// It stands anywhere below its ItemSpawner.
class AnimatedItemSpawnerVisual : public engine::Component {
 public:
  // Raised when a run passes that share; a progress equal to it doesn't count.
  struct ProgressEvent {
    // The share of the run, counted as elapsed time over duration, so 0.5 is halfway.
    float requiredProgress = 0;
    engine::SceneEvent<> progressMetEvent;

    static void Describe(engine::TypeOf<ProgressEvent>& type) {
      type.Field("requiredProgress", &ProgressEvent::requiredProgress)
          .Field("progressMetEvent", &ProgressEvent::progressMetEvent);
    }
  };

  void SetProcessingBool(bool isProcessing) {
    if (myAnimator) myAnimator->SetBool("Processing", isProcessing);
  }

  static void Describe(engine::TypeOf<AnimatedItemSpawnerVisual>& type) {
    type.Base<engine::Component>()
        .Field("myAnimator", &AnimatedItemSpawnerVisual::myAnimator)
        .Field("onUseEvent", &AnimatedItemSpawnerVisual::onUseEvent)
        .Field("progressEvents", &AnimatedItemSpawnerVisual::progressEvents)
        .Operation("SetProcessingBool", &AnimatedItemSpawnerVisual::SetProcessingBool);
  }

 private:
  // Lies below zero so that a mark at 0 can pass the strict comparison too: -1 < 0 and 0 < 0.2
  // raises it on the first report.
  static constexpr float kBeforeTheStart = -1;

  void WhenStarted() override {
    ItemSpawner* spawner = Owner().GetAbove<ItemSpawner>();
    if (!spawner) return;
    // An instant use of the spawner raises neither of these events, so the model stays as it is
    // then.
    spawner->OnUseStatusChanged += {this, &AnimatedItemSpawnerVisual::OnUseStatusChanged};
    spawner->ProgressUpdatedEvent += {this, &AnimatedItemSpawnerVisual::OnProgress};
  }

  void OnUseStatusChanged(bool inUse, float speed) {
    SetProcessingBool(inUse);
    if (myAnimator) myAnimator->SetSpeed(speed);
    onUseEvent.Raise(inUse);
    // Without this, the first report of the next run would be compared with the end of the last
    // one: after 1.05, a report of 0.7 would miss the mark at 0.5.
    if (!inUse) lastProcessedProgress = kBeforeTheStart;
  }

  void OnProgress(float progress) {
    for (const auto& [required, met] : progressEvents) {
      // With a mark at 0.5, going from 0.2 to 0.6 raises it, and going on from 0.6 to 0.9 doesn't
      // raise it again. One large step may raise several marks, in the order of the list.
      if (lastProcessedProgress < required && required < progress) met.Raise();
    }
    // Stored after the loop, so that all marks are compared with the same previous report.
    lastProcessedProgress = progress;
  }

  engine::Ref<engine::Animator> myAnimator;
  engine::SceneEvent<bool> onUseEvent;
  std::vector<ProgressEvent> progressEvents;
  float lastProcessedProgress = kBeforeTheStart;
};
static const engine::Registered<AnimatedItemSpawnerVisual> registered;

}  // namespace Gameplay

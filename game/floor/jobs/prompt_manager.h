// Points the player at what waits for a tap on the floor.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

class SceneToCanvasTransformTracker;

namespace engine {
class UiRect;
}
namespace Zorv::General {
class FollowTransform;
}
namespace Zorv::Timing {
class SetTimer;
}

namespace Gameplay {

class ItemStation;

// In turn of urgency: a cover that can be opened, the first station while nothing is built, a tip, and in the first two
// stages what a resting player can pay.
class PromptManager : public engine::Component {
 public:
  void RefreshPrompt();
  // The next prompt comes a full period later.
  void HidePrompt();
  void PausePrompts();
  void ResumePrompts();

  // What it points at, if anything.
  engine::Object* PromptTarget() const { return promptShowing ? promptTarget.Get() : nullptr; }

  static void Describe(engine::TypeOf<PromptManager>& type);

 private:
  void WhenCreated() override;
  void WhenDestroyed() override;
  void EachFrame() override;

  engine::Object* NextTarget();
  bool IsNewcomerResting() const;
  void PointAt(engine::Object* target);
  bool IsArrowCovered() const;
  void AskForAttention();
  void TellAttention();
  // A goal's prompt takes the pointer's place.
  void PromptGoal() { PausePrompts(); }
  void StationUpdated(ItemStation* station);

  engine::Ref<Zorv::General::FollowTransform> promptVisual;
  engine::Ref<engine::UiRect> arrow;
  engine::Ref<SceneToCanvasTransformTracker> tracker;
  float promptRefreshRate = 10;
  engine::SceneEvent<bool> onSetHasAttention;  // Whoever guides by hand or word comes first.

  engine::Ref<Zorv::Timing::SetTimer> refreshTimer;
  engine::Ref<engine::Object> promptTarget;
  bool promptShowing = false;
  bool wasReading = false;
  int tipPromptedCount = 0;
};

}  // namespace Gameplay

// What would raise the player's power, one piece of advice at a time.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/storage/guid.h"

namespace Zorv::UI {
class UiScreen;
}

namespace Gameplay::PowerFeedback {

class PowerFeedbackRecommendationModule : public engine::Component {
 public:
  virtual void Initialise();

  int Priority() const { return priority; }
  // Whether the advice holds now.
  bool State() const;
  void SetActive(bool active);
  // False when it always holds.
  bool TryGetCondition(std::string& id) const;
  engine::Event<> OnStateUpdated;

  static void Describe(engine::TypeOf<PowerFeedbackRecommendationModule>& type);

 protected:
  virtual void HandleDestroy() {}

 private:
  void WhenDestroyed() override { HandleDestroy(); }

  void OnConditionChanged(bool isOn);
  void ApplyObjectRule() const;
  bool IsInSight() const;
  void HideAfterItsAnimation();

  bool requireCondition = false;
  std::string conditionId;
  bool handleObjectEnable = false;  // It switches its own object.
  int priority = 0;
  engine::SceneEvent<> onSetActive;
  engine::SceneEvent<> onSetInactive;
  engine::Ref<Zorv::UI::UiScreen> rootScreen;
  bool hasInitialised = false;
  engine::Guid hidingCallback;
};

// Of the advice below it, shows the most important piece that holds.
class PowerFeedbackRecommendationCategory : public engine::Component {
 public:
  void UpdateCategory();

  static void Describe(engine::TypeOf<PowerFeedbackRecommendationCategory>& type);

 private:
  void WhenStarted() override;
};

}  // namespace Gameplay::PowerFeedback

// One task of the first week on its page, with what it pays and the button that collects that.
#pragma once

#include <memory>

#include "engine/scene/component.h"

namespace engine {
class Animator;
class Button;
class Image;
class Label;
}  // namespace engine
namespace Zorv::Localization {
class LocalizationHandlerText;
}
namespace Zorv::RewardSystem {
class RewardDisplay;
}
namespace Zorv::StarterEvent {
class StarterEventTaskHandler;
}

namespace Game::StarterEvent {

class StarterEventTaskDisplay : public engine::Component {
 public:
  void Setup(std::shared_ptr<Zorv::StarterEvent::StarterEventTaskHandler> task);
  int Day() const;  // -1 without a task.

  // Before it is revealed, and then one after the other.
  void HideTask() const;
  void RevealTask();

  static void Describe(engine::TypeOf<StarterEventTaskDisplay>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void ShowRewards() const;
  void RefreshState() const;
  void RefreshProgress() const;
  void Collect() const;

  engine::Ref<Zorv::Localization::LocalizationHandlerText> taskGoalLabel;
  engine::Ref<engine::Image> progressFillBar;
  engine::Ref<engine::Label> progressLabel;
  engine::Ref<engine::Image> taskIcon;
  engine::Ref<engine::Image> iconOverlay;
  engine::Ref<engine::Button> claimButton;
  std::vector<engine::Ref<Zorv::RewardSystem::RewardDisplay>> rewardDisplays;
  engine::Ref<engine::Animator> stateAnimator;
  std::shared_ptr<Zorv::StarterEvent::StarterEventTaskHandler> cachedTaskHandler;
};

}  // namespace Game::StarterEvent

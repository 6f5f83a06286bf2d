// Shows one place of the nest.
#pragma once

#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"

namespace engine {
class Image;
class SequencePlayer;
}  // namespace engine
namespace Gameplay::Economy {
class CurrencyDependentButton;
}
namespace Zorv::Timing {
class TimerDisplay;
}

namespace Gameplay::Pets {

class PetEggSlotDisplay : public engine::Component {
 public:
  void RefreshDisplay();
  // Does what the egg is waiting for. Without one, whoever placed the view says where eggs are to be had.
  void OnSlotClicked();

  static void Describe(engine::TypeOf<PetEggSlotDisplay>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  void OnEggAdded(int index);
  engine::Routine CountDown();

  int eggSlotIndex = 0;
  engine::Ref<engine::Image> eggIcon;
  engine::Ref<Zorv::Timing::TimerDisplay> hatchCountdownLabel;
  engine::Ref<Economy::CurrencyDependentButton> skipWaitButton;
  engine::Ref<engine::Object> hatchReadyIndicator;
  engine::Ref<engine::Object> getMoreIndicator;  // May be none.
  engine::Ref<engine::Object> startPrompt;       // It can be started.
  engine::Ref<engine::Object> greenHatchPrompt;  // It can be hatched.
  engine::Ref<engine::Object> blueHatchPrompt;   // It waits for its turn.
  engine::Ref<engine::SequencePlayer> director;  // May be none.
  engine::SceneEvent<> onEmptySlotClicked;

  engine::RoutineHandle runningCountdown;
};

}  // namespace Gameplay::Pets

// The first week's page in the list of tasks: a tab for each day, that day's tasks, and a tip.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/routine.h"

namespace engine {
class Animator;
class Label;
class ScrollView;
}  // namespace engine
namespace Zorv::Localization {
class LocalizationHandlerText;
}
namespace Zorv::Timing {
class TimerDisplay;
}
namespace Zorv::UI {
class UiScreen;
}

namespace Game::StarterEvent {

class StarterEventDayTab;
class StarterEventTaskDisplay;

class StarterEventScreenHandler : public engine::Component {
 public:
  // A day has begun that the player hasn't seen on the page.
  static bool HasNewDayPending();

  void RequestCloseScreen() const;
  // Reveals the tasks of the day that is shown, one after the other.
  void RequestRevealTasks();

  static inline engine::StaticEvent<> OnScreenOpened;
  static inline engine::StaticEvent<> OnScreenClosed;
  static inline engine::StaticEvent<> OnNewDaySeen;

  static void Describe(engine::TypeOf<StarterEventScreenHandler>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDisabled() override { OnScreenClosed().Raise(); }

  void SetUp();
  void RequestOpenScreen(const std::string& openSource);
  void UpdateDisplayedDay(int day);
  void PlayNewDay();
  void RefreshCountdown() const;
  void ShowTip() const;
  bool IsDisplayed() const;
  engine::Routine RevealTasks();

  engine::Ref<Zorv::UI::UiScreen> screen;
  engine::Ref<engine::ScrollView> taskScroll;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> dailyTipLabel;
  engine::Ref<engine::Object> taskDisplayParent;
  engine::Ref<engine::Animator> taskDisplayAnimator;
  engine::Ref<StarterEventTaskDisplay> taskDisplayTemplate;
  float revealDelay = 0;
  engine::Ref<StarterEventDayTab> dayTabTemplate;
  engine::Ref<engine::Object> dayTabParent;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> unlockInDaysLabel;
  engine::Ref<Zorv::Timing::TimerDisplay> unlockCountdownDisplay;

  bool setup = false;
  int currentDisplayedDay = 0;
  std::vector<engine::Ref<StarterEventTaskDisplay>> taskDisplays;
};

}  // namespace Game::StarterEvent

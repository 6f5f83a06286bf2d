// Turns the first week's page to one of its days.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Game::StarterEvent {

class StarterEventDayTab : public engine::Component {
 public:
  void SetDay(int shownDay);
  // Static, so the page can be turned without a tab at hand. The day is stored as given, with no
  // check of whether it is locked.
  static void SelectDay(int day);

  // Carries the chosen day, and is raised again even when the same day is chosen twice.
  static inline engine::StaticEvent<int> OnSelectedDayChanged;

  static void Describe(engine::TypeOf<StarterEventDayTab>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override;
  void RefreshSelected();
  void RefreshLocked();
  void RefreshWaiting();

  engine::Ref<engine::Object> rewardWaitingNotification;
  engine::Ref<engine::Object> lockedHolder;
  engine::Ref<engine::Object> regularHolder;
  engine::Ref<engine::Object> selectedHolder;
  std::vector<engine::Ref<engine::Label>> dayLabels;
  engine::Ref<engine::Button> selectButton;
  // Zero until SetDay gives the tab its day.
  int day = 0;
};

}  // namespace Game::StarterEvent

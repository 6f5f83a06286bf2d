// The screen on which a new player gives an age.
#pragma once

#include "engine/base/event.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class CanvasGroup;
class Slider;
}  // namespace engine
namespace Zorv::Localization {
class LocalizationHandlerText;
}

namespace Zorv::AgeCheck {

// Open from a request until an age is assigned. Its object is on in the scene, so that it hears the request; it hides
// itself before the first frame is drawn.
class AgeCheckPanel : public UI::UiScreen {
 public:
  // The least that can be confirmed.
  static constexpr int MinAgeSelection = 18;

  static void RequestOpenPanel();

  int CurrentAgeSelection() const;
  void UpdatePanelScale(float scale);
  engine::Event<>& SelectionChanged() { return selectionChanged; }

  static void Describe(engine::TypeOf<AgeCheckPanel>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;
  void Open();
  void Close();
  void SetShown(bool isShown);
  void SetUpSlider();
  void OnSliderChanged();

  engine::Ref<engine::Slider> ageSlider;
  engine::Ref<Localization::LocalizationHandlerText> ageSliderValueLabel;
  engine::Ref<engine::CanvasGroup> canvasGroup;
  engine::Ref<engine::Object> panelContainer;
  engine::Event<> selectionChanged;
  bool isOpen = false;

  static inline engine::StaticEvent<> RequestOpenPanelAction;
};

}  // namespace Zorv::AgeCheck

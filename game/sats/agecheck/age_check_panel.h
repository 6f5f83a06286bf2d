// The screen on which a new player gives an age.
#pragma once

#include "engine/base/event.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace Zorv::AgeCheck {

// Open from a request until an age is assigned. Its object is on in the scene, so that it hears the request; it hides
// itself before the first frame is drawn.
// TODO(sats): the slider's range is the scene's: no remote settings.
class AgeCheckPanel : public UI::UiScreen {
 public:
  // The least that can be confirmed.
  static constexpr int MinAgeSelection = 18;

  static void RequestOpenPanel();

  int CurrentAgeSelection() const;
  engine::Event<>& SelectionChanged() { return selectionChanged; }

  static void Describe(engine::TypeOf<AgeCheckPanel>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;
  void Open();
  void Close();
  void OnSliderChanged();

  engine::Ref<engine::Slider> ageSlider;
  engine::Ref<engine::Label> ageSliderValueLabel;
  engine::Event<> selectionChanged;
  bool isOpen = false;

  static inline engine::StaticEvent<> RequestOpenPanelAction;
};

}  // namespace Zorv::AgeCheck

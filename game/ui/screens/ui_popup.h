// A screen that asks one question, with one answer or two.
#pragma once

#include <optional>
#include <string>

#include "game/ui/screens/ui_screen.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zorv::UI {

// It stays when a button is pressed: whoever listens hides it.
class UiPopup : public UiScreen {
 public:
  using UiScreen::Display;
  // Without a negativeText there is no negative button.
  void Display(const std::string& title, const std::string& body, const std::string& positiveText,
               const std::optional<std::string>& negativeText = {});

  engine::Event<> onPositiveAction;
  engine::Event<> onNegativeAction;

  static void Describe(engine::TypeOf<UiPopup>& type);

 protected:
  void WhenStarted() override;

 private:
  engine::Ref<engine::Label> textTitle;
  engine::Ref<engine::Label> textBody;
  engine::Ref<engine::Label> textPositive;
  engine::Ref<engine::Label> textNegative;
  engine::Ref<engine::Button> buttonPositive;
  engine::Ref<engine::Button> buttonNegative;
};

}  // namespace Zorv::UI

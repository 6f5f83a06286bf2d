// The system's own dialog.
#pragma once

#include <string>
#include <vector>

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace engine {

class AlertDialog {
 public:
  struct Button {
    std::string text;
    Action<> pressed;
  };

  virtual ~AlertDialog() = default;

  // Takes the focus until one of its one to three buttons is pressed; there is no other way out. That button's action
  // runs in a later frame. A dialog that can't be shown is an error.
  virtual void Show(std::string_view title, std::string_view message, std::vector<Button> buttons) = 0;
};

}  // namespace engine

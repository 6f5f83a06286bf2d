// How one platform shows its alert dialog.
#pragma once

#include "engine/platform/alert_dialog.h"

namespace Zorv::NativeDialog {

// A family: the first member that is valid on the running platform is used.
class DialogAdapter {
 public:
  using Button = engine::AlertDialog::Button;

  virtual ~DialogAdapter() = default;

  virtual bool ValidOnCurrentPlatform() const = 0;
  // Later calls the action of the button that was pressed, on the main thread.
  virtual void Display(const std::string& title, const std::string& message, std::vector<Button> buttons) = 0;
};

}  // namespace Zorv::NativeDialog

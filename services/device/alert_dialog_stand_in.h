// The system's dialog, shown over the game.
#pragma once

#include "engine/platform/alert_dialog.h"
#include "services/stand_in.h"

namespace services {

// Answered through engine::SystemOverlay::Press. Failing, it can't be shown; silent, it loses the press.
class AlertDialogStandIn : public engine::AlertDialog, public StandIn {
 public:
  using Interface = engine::AlertDialog;

  void Show(std::string_view title, std::string_view message, std::vector<Button> buttons) override;
};

}  // namespace services

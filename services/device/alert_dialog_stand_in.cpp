/*
 * Turns a request for a dialog into an overlay over the game, and passes the press of a button
 * back to the caller through Answer.
 */
#include "services/device/alert_dialog_stand_in.h"

#include "engine/platform/system_overlay.h"
#include "services/stand_ins.h"

namespace services {

void AlertDialogStandIn::Show(std::string_view title, std::string_view message, std::vector<Button> buttons) {
  Note("Show " + std::string(title) + ": " + std::string(message));
  // Checked before anything is shown, since a dialog without buttons could never be closed.
  if (buttons.empty() || buttons.size() > 3) throw engine::Error("A dialog has one to three buttons.");
  ThrowIfFailing("Showing a dialog");

  engine::Overlay dialog{
      .kind = engine::OverlayKind::Dialog, .title = std::string(title), .message = std::string(message)};
  for (const Button& button : buttons) {
    // Each callback is copied into its button, because the vector is gone by the time of the
    // press.
    dialog.buttons.push_back({button.text, [this, pressed = button.pressed] { Answer(pressed); }});
  }
  engine::SystemOverlay::Show(std::move(dialog));
}

static const Installed<AlertDialogStandIn> installed;

}  // namespace services

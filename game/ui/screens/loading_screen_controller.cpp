/*
 * Keeps the set of requester ids that hold the overlay and raises one event, by which a screen
 * learns to show, change or hide its message.
 */
#include "game/ui/screens/loading_screen_controller.h"

#include "engine/text/strings.h"

namespace Zorv::UI {

void LoadingScreenController::Display(bool display, const std::string& requesterId, std::string loadingMessage) {
  if (display) {
    state->activeDisplayRequesterIds.insert(requesterId);
    state->loadingMessage = std::move(loadingMessage);
  } else {
    state->activeDisplayRequesterIds.erase(requesterId);
    // Others still hold it, so listeners hear nothing and the last message stays.
    if (IsDisplaying()) return;
  }
  state->displayChangedAction.Raise();
}

void LoadingScreenController::Display(bool display, const std::type_info& requesterType, std::string loadingMessage) {
  Display(display, engine::Replace(engine::CodeName(requesterType), "::", "."), std::move(loadingMessage));
}

}  // namespace Zorv::UI

/*
 * Keeps scene components in step with the blocked state held by UIBlockManager. The base class
 * reads the state once and then subscribes, and both ways end in the virtual OnSetUIBlocked, so a
 * subclass writes its reaction in one place.
 */
#include "game/ui/parts/triggers/ui_block_listeners.h"

#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "game/ui/services/ui_block_manager.h"

namespace Game::UI {

void UIBlockListener::WhenStarted() {
  OnSetUIBlocked(UIBlockManager::ScreenBlocked());
  UIBlockManager::onSetUiBlocked() += {this, &UIBlockListener::OnSetUIBlocked};
}

void UIBlockListener::Describe(engine::TypeOf<UIBlockListener>& type) { type.Base<engine::Component>(); }
static const engine::Registered<UIBlockListener> listener;

// Switches the Canvas component alone and leaves its object active. The canvas must be set before
// the start, when the first call comes.
void UIBlockCanvasToggle::OnSetUIBlocked(bool blocked) { canvas->SetEnabled(!blocked); }

void UIBlockCanvasToggle::Describe(engine::TypeOf<UIBlockCanvasToggle>& type) {
  type.Base<UIBlockListener>().Field("canvas", &UIBlockCanvasToggle::canvas);
}
static const engine::Registered<UIBlockCanvasToggle> canvasToggle;

}  // namespace Game::UI

/*
 * Reports a screen's opening and closing to the focus handling through the static events
 * OnHandleOpen and OnHandleClose. Initialise ties it to the screen, and the start of each
 * transition then leads to OnOpen or OnClose. The isOpen flag lets a close through only after a
 * reported open.
 */
#include "game/ui/services/ui_focus_behaviour.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/ui/services/follow_screen.h"

namespace Game::UI {

void UIFocusBehaviour::Initialise(Zorv::UI::UiScreen& screen) {
  // A second call would subscribe again.
  if (screenObject) return;
  screenObject = screen.Owner();
  const auto follow = FollowScreen(this, screen, &UIFocusBehaviour::OnOpen, &UIFocusBehaviour::OnClose);
  screen.screenTransitionInStartAction += follow;
  screen.screenTransitionOutStartAction += follow;

  // A screen that names itself wins over an id set in the scene data.
  if (const auto* named = dynamic_cast<const Zorv::UI::IUIScreenIdOverride*>(&screen)) {
    useOverrideScreenId = true;
    screenIdOverride = named->ScreenId();
  }
}

const std::string& UIFocusBehaviour::ScreenId() const {
  return useOverrideScreenId ? screenIdOverride : Owner().Name();
}

void UIFocusBehaviour::OnOpen() {
  // The override is tested first, so isOpen stays false and the later close is silent as well.
  if (doNotNotifyFocusOverride || std::exchange(isOpen, true)) return;
  OnHandleOpen().Raise(*this);
}

void UIFocusBehaviour::OnClose() {
  if (!std::exchange(isOpen, false)) return;
  // Raised before the handler hears of the close, so this screen's loss comes before another's
  // gain.
  onLoseFocus.Raise();
  OnHandleClose().Raise(*this);
}

void UIFocusBehaviour::WhenDestroyed() {
  // Gives up the place without onLoseFocus, as the object is on its way out.
  if (std::exchange(isOpen, false)) OnHandleClose().Raise(*this);
}

void UIFocusBehaviour::Describe(engine::TypeOf<UIFocusBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("doNotNotifyFocusOverride", &UIFocusBehaviour::doNotNotifyFocusOverride)
      .Field("useOverrideScreenId", &UIFocusBehaviour::useOverrideScreenId)
      .Field("screenIdOverride", &UIFocusBehaviour::screenIdOverride)
      .Field("onFocus", &UIFocusBehaviour::onFocus)
      .Field("onLoseFocus", &UIFocusBehaviour::onLoseFocus)
      .Operation("RegisterFocus", &UIFocusBehaviour::RegisterFocus)
      .Operation("RegisterLoseFocus", &UIFocusBehaviour::RegisterLoseFocus);
}
static const engine::Registered<UIFocusBehaviour> registered;

}  // namespace Game::UI

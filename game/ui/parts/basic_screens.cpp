/*
 * Runs two kinds of screen that the Escape key can close. One destroys its object when dismissed;
 * the other keeps it and tracks an open flag, raising an event at each change. Open and Close
 * return early when the flag already matches, so repeated calls raise nothing. After a close, a
 * timer may switch the object off, and it looks at the flag again when it fires.
 */
#include "game/ui/parts/basic_screens.h"

#include "engine/input/input.h"
#include "engine/types/describe.h"
#include "game/framework/time/set_timer.h"

namespace Game::UI {

using engine::Input;
using engine::Key;

void UIScreen::DismissInstant() { Owner().Destroy(); }

engine::Routine UIScreen::DestroySelf() {
  co_await engine::Seconds{1};
  DismissInstant();
}

void UIScreen::EachFrame() {
  // Goes through the virtual method, so a derived screen that overrides DismissScreen also decides
  // what the key does.
  if (Input::KeyWentDown(Key::Escape)) DismissScreen(false);
}

void UIScreen::Describe(engine::TypeOf<UIScreen>& type) {
  type.Base<engine::Component>()
      .Operation("DismissScreen", &UIScreen::DismissScreen)
      .Operation("DismissInstant", &UIScreen::DismissInstant);
}
static const engine::Registered<UIScreen> uIScreen;

void BasicUIScreen::Open() {
  if (isOpen || !openIfScreenNotClear) return;
  // Switched on before the event, so that listeners find the object active. The flag changes only
  // after it: a listener that asks IsOpen during onOpen still gets false.
  Owner().SetActive(true);
  onOpen.Raise();
  isOpen = true;
}

void BasicUIScreen::Close() {
  if (!isOpen) return;
  onClose.Raise();
  isOpen = false;
  // The flag is already cleared here, which SwitchOffIfClosed relies on.
  if (disableOnClose) Zorv::Timing::SetTimer::StartTimer(disableCloseDelay, {this, &BasicUIScreen::SwitchOffIfClosed});
}

void BasicUIScreen::SwitchOffIfClosed() const {
  // A screen that was opened again during the delay has its flag set, and so stays on.
  if (!isOpen) Owner().SetActive(false);
}

void BasicUIScreen::DismissScreen(bool /*cameFromScreenManager*/) {
  // With the custom action the screen doesn't close itself; whatever listens has to call Close.
  useCustomDismissAction ? customDismissAction.Raise() : Close();
}

void BasicUIScreen::EachFrame() {
  // Calls Close directly, so the key doesn't raise customDismissAction even when that is in use.
  if (isOpen && allowBackButton && Input::KeyWentDown(Key::Escape)) Close();
}

void BasicUIScreen::Describe(engine::TypeOf<BasicUIScreen>& type) {
  type.Base<engine::Component>()
      .Field("onOpen", &BasicUIScreen::onOpen)
      .Field("onClose", &BasicUIScreen::onClose)
      .Field("disableOnClose", &BasicUIScreen::disableOnClose)
      .Field("disableCloseDelay", &BasicUIScreen::disableCloseDelay)
      .Field("openIfScreenNotClear", &BasicUIScreen::openIfScreenNotClear)
      .Field("useCustomDismissAction", &BasicUIScreen::useCustomDismissAction)
      .Field("customDismissAction", &BasicUIScreen::customDismissAction)
      .Field("allowBackButton", &BasicUIScreen::allowBackButton)
      .Operation("Open", &BasicUIScreen::Open)
      .Operation("Close", &BasicUIScreen::Close)
      .Operation("DismissScreen", &BasicUIScreen::DismissScreen)
      .Operation("SetAllowBackButtonInput", &BasicUIScreen::SetAllowBackButtonInput);
}
static const engine::Registered<BasicUIScreen> basicUIScreen;

}  // namespace Game::UI

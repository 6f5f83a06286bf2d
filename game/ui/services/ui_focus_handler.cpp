/*
 * Keeps the open screens as a stack and tells each when it gains or loses the focus. Initialise
 * subscribes to loaded scenes and newly made screens, so that each gets a behaviour, and to the
 * open and close events through which that behaviour is then pushed and removed here.
 */
#include "game/ui/services/ui_focus_handler.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/services/ui_focus_behaviour.h"

namespace Game::UI {
namespace {

using Zorv::UI::UiScreen;
using Stack = std::vector<engine::Ref<UIFocusBehaviour>>;

constinit engine::Static<Stack> focusBehaviours;

// Drops the behaviours that no longer exist before handing out the stack. Callers go through it
// each time instead of keeping the result, since a listener they raise may destroy a screen.
Stack& Living() {
  std::erase_if(*focusBehaviours, [](const auto& behaviour) { return !behaviour; });
  return *focusBehaviours;
}

void ConfigureScreen(UiScreen& screen) {
  auto* authored = screen.Owner().Get<UIFocusBehaviour>();
  (authored ? *authored : screen.Owner().Add<UIFocusBehaviour>()).Initialise(screen);
}

const engine::StartupHook hook(&UIFocusHandler::Initialise);

}  // namespace

void UIFocusHandler::Initialise() {
  Zorv::Lifecycle::SceneLoader::LoadedSceneAction().Resubscribe(&ConfigureSceneUi);
  Zorv::UI::UiScreenManager::ScreenMadeAction().Resubscribe(&ConfigureScreen);
  UIFocusBehaviour::OnHandleOpen().Resubscribe(&RegisterScreen);
  UIFocusBehaviour::OnHandleClose().Resubscribe(&UnregisterScreen);
}

void UIFocusHandler::ConfigureSceneUi(const engine::Scene& scene) {
  for (UiScreen* screen : scene.All<UiScreen>(engine::Include::Inactive)) ConfigureScreen(*screen);
}

bool UIFocusHandler::IsScreenClear() { return Living().empty(); }

void UIFocusHandler::RegisterScreen(UIFocusBehaviour& behaviour) {
  // A second opening of a screen already in the stack changes nothing and raises nothing.
  if (std::ranges::count(Living(), &behaviour, &engine::Ref<UIFocusBehaviour>::Get) > 0) return;
  // Before the push, while back() is still the screen that loses the focus.
  if (!IsScreenClear()) Living().back()->RegisterLoseFocus();
  Living().emplace_back(behaviour);
  behaviour.RegisterFocus();
  OnSetHasFocus().Raise(true);
}

void UIFocusHandler::UnregisterScreen(UIFocusBehaviour& behaviour) {
  // A copy, because the listeners below run before the id is used.
  const std::string screenId = behaviour.ScreenId();
  std::erase(Living(), &behaviour);
  if (!IsScreenClear()) Living().back()->RegisterFocus();
  OnSetHasFocus().Raise(!IsScreenClear());
  if (IsScreenClear()) OnNotifyScreenCleared().Raise(screenId);
}

}  // namespace Game::UI

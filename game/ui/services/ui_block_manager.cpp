/*
 * Tracks which screens are open and tells listeners whether the view is blocked. From startup on,
 * screens in loaded scenes and newly made ones are given a UIBlockHandler, which follows the
 * screen's transitions and calls back to enter or leave the static list of open handlers. Each
 * change raises onSetUiBlocked, and a UIBlockManager in a scene repeats it as its own scene event.
 */
#include "game/ui/services/ui_block_manager.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/services/follow_screen.h"

namespace Game::UI {
namespace {

using Zorv::UI::UiScreen;

struct State {
  // In place of a count, which scenes that come and go would put out of step.
  std::vector<engine::Ref<UIBlockHandler>> openHandlers;
  // Asked by PressOnUIBlocker for what is really displaying, apart from openHandlers.
  std::vector<engine::Ref<UiScreen>> screens;
};
constinit engine::Static<State> state;

// Doesn't look for duplicates; the handler's isOpen sees to it that one opening calls this once.
void AddScreen(UIBlockHandler& handler) {
  state->openHandlers.emplace_back(handler);
  UIBlockManager::onSetUiBlocked().Raise(true);
}

void RemoveScreen(const UIBlockHandler& handler) {
  // Also drops handlers that no longer exist. The event follows the removal, so with two screens
  // open the first close still reports true and the second false.
  std::erase_if(state->openHandlers, [&](const auto& open) { return !open || open == &handler; });
  UIBlockManager::onSetUiBlocked().Raise(UIBlockManager::ScreenBlocked());
}

void ConfigureScreen(UiScreen& screen) {
  // The handler marks a screen as configured, which keeps it from being listed and subscribed
  // twice.
  if (screen.Owner().Get<UIBlockHandler>()) return;
  state->screens.emplace_back(screen);
  auto& handler = screen.Owner().Add<UIBlockHandler>();
  // The callbacks may hold the handler by reference because the handler itself owns them.
  handler.Setup([&handler] { AddScreen(handler); }, [&handler] { RemoveScreen(handler); });
}

const engine::StartupHook hook(&UIBlockManager::Initialise);

}  // namespace

void UIBlockManager::Initialise() {
  Zorv::Lifecycle::SceneLoader::LoadedSceneAction().Resubscribe(&ConfigureUi);
  Zorv::UI::UiScreenManager::ScreenMadeAction().Resubscribe(&ConfigureScreen);
}

void UIBlockManager::ConfigureUi(const engine::Scene& scene) {
  // Screens of unloaded scenes leave empty references behind; they are cleared here so the list
  // doesn't grow with each load.
  std::erase_if(state->screens, [](const auto& screen) { return !screen; });
  for (UiScreen* screen : scene.All<UiScreen>(engine::Include::Inactive)) ConfigureScreen(*screen);
}

bool UIBlockManager::ScreenBlocked() {
  return std::ranges::any_of(state->openHandlers, [](const auto& handler) { return static_cast<bool>(handler); });
}

void UIBlockManager::WhenStarted() { onSetUiBlocked() += {this, &UIBlockManager::SetScreenBlocked}; }

void UIBlockManager::PressOnUIBlocker() {
  const auto isDisplaying = [](const auto& screen) { return screen && screen->IsDisplaying(); };
  // Raises only this object's scene event. The static list and ScreenBlocked stay as they are.
  if (std::ranges::none_of(state->screens, isDisplaying)) SetScreenBlocked(false);
}

void UIBlockManager::Describe(engine::TypeOf<UIBlockManager>& type) {
  type.Base<engine::Component>()
      .Field("onUiBlocked", &UIBlockManager::onUiBlocked)
      .Operation("SetScreenBlocked", &UIBlockManager::SetScreenBlocked)
      .Operation("PressOnUIBlocker", &UIBlockManager::PressOnUIBlocker);
}
static const engine::Registered<UIBlockManager> registered;

void UIBlockHandler::Setup(engine::Action<> openCallback, engine::Action<> closeCallback) {
  // Both callbacks must be in place before follow runs below, as it may call one at once.
  onOpen = std::move(openCallback);
  onClose = std::move(closeCallback);
  auto* screen = Owner().Get<UiScreen>();
  if (!screen) return;

  const auto follow = FollowScreen(this, *screen, &UIBlockHandler::Open, &UIBlockHandler::Close);
  // Catches up with a screen that is already displaying, whose start was missed. For a closed one
  // this calls Close, which does nothing while isOpen is false.
  follow();
  screen->screenTransitionInStartAction += follow;
  screen->screenTransitionOutStartAction += follow;
}

void UIBlockHandler::Open() {
  if (!std::exchange(isOpen, true)) onOpen();
}

void UIBlockHandler::Close() {
  // Also reached on destruction, so a screen that closed normally before isn't removed a second
  // time.
  if (std::exchange(isOpen, false)) onClose();
}

void UIBlockHandler::Describe(engine::TypeOf<UIBlockHandler>& type) { type.Base<engine::Component>(); }
static const engine::Registered<UIBlockHandler> blockHandler;

}  // namespace Game::UI

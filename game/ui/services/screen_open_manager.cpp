/*
 * Keeps a list of open screens and announces whether it is empty. The manager puts a wrapper on
 * the screens of its own scene, of scenes loaded later and on those made by UiScreenManager. A
 * wrapper follows its screen's transitions and adds or removes one entry; the manager then raises
 * its scene event and the static one. The entries needn't match the screens that leave, since only
 * their number decides the answer, so each wrapper's isOpen must pair one addition with one
 * removal.
 */
#include "game/ui/services/screen_open_manager.h"

#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "game/ui/services/follow_screen.h"

namespace Game::UI {
namespace {

using Zorv::UI::UiScreen;

constinit engine::Static<engine::Ref<ScreenOpenManager>> instance;

void WatchScreen(UiScreen& screen) {
  // A screen can turn up both when it is made and when a scene is searched. A second wrapper would
  // count it twice.
  if (screen.Owner().Get<UIScreenEventWrapper>()) return;
  screen.Owner().Add<UIScreenEventWrapper>().Initialise(screen);
}

void WatchScene(const engine::Scene& scene) {
  for (UiScreen* screen : scene.All<UiScreen>(engine::Include::Inactive)) WatchScreen(*screen);
}

}  // namespace

engine::Ref<ScreenOpenManager> ScreenOpenManager::Instance() {
  // Searches the active scene when no manager is stored or the stored one is gone, which also
  // serves callers that come before WhenCreated.
  if (!*instance) *instance = engine::Scenes::Active().Get<ScreenOpenManager>();
  return *instance;
}

bool ScreenOpenManager::ScreenClear() { return !*instance || (*instance)->IsScreenClear(); }

void ScreenOpenManager::WhenCreated() {
  *instance = this;
  // If the loader announces this scene as well, WatchScreen passes over the screens that already
  // have a wrapper.
  WatchScene(Owner().GetScene());
  Zorv::Lifecycle::SceneLoader::LoadedSceneAction() += {this, &WatchScene};
  Zorv::UI::UiScreenManager::ScreenMadeAction() += {this, &WatchScreen};
  OnSetScreenClear().Raise(IsScreenClear());
}

void ScreenOpenManager::OpenScreen(UIScreenEventWrapper& wrapper) {
  screenComponents.emplace_back(wrapper);
  Announce();
}

void ScreenOpenManager::RemoveScreen() {
  // Popping an empty vector is undefined behaviour.
  if (screenComponents.empty()) return;
  screenComponents.pop_back();
  Announce();
}

void ScreenOpenManager::Announce() {
  onScreenClear.Raise(IsScreenClear());
  OnSetScreenClear().Raise(IsScreenClear());
}

void ScreenOpenManager::Describe(engine::TypeOf<ScreenOpenManager>& type) {
  type.Base<engine::Component>().Field("onScreenClear", &ScreenOpenManager::onScreenClear);
}
static const engine::Registered<ScreenOpenManager> registered;

void UIScreenEventWrapper::Initialise(UiScreen& screen) {
  screenObject = screen.Owner();
  // One action serves both events. If a display was turned round before this wrapper heard of it,
  // OnClose runs, and isOpen makes it do nothing.
  const auto follow = FollowScreen(this, screen, &UIScreenEventWrapper::OnOpen, &UIScreenEventWrapper::OnClose);
  screen.beginDisplayAction += follow;
  screen.beginHideAction += follow;
  closeAction = {&screen, &UiScreen::HideEventFriendly};
}

void UIScreenEventWrapper::OnOpen() {
  const auto manager = ScreenOpenManager::Instance();
  // The manager is tested before the flag is set. Without one, isOpen stays false and a later
  // close can't remove another screen's entry.
  if (manager && !std::exchange(isOpen, true)) manager->OpenScreen(*this);
}

void UIScreenEventWrapper::OnClose() {
  // Raised before the entry goes, so its listeners still find the view not clear. A repeated close
  // doesn't raise it again.
  if (isOpen && hasCustomCloseAction) customCloseAction.Raise();
  LeaveStack();
}

void UIScreenEventWrapper::LeaveStack() {
  // Destruction comes straight here, so the entry goes without the custom close action. The flag
  // is cleared even if the manager is already gone.
  if (std::exchange(isOpen, false) && *instance) (*instance)->RemoveScreen();
}

void UIScreenEventWrapper::SimpleOpen() {
  Owner().SetActive(true);
  OnOpen();
}

void UIScreenEventWrapper::SimpleClose() {
  Owner().SetActive(false);
  OnClose();
}

void UIScreenEventWrapper::Describe(engine::TypeOf<UIScreenEventWrapper>& type) {
  type.Base<engine::Component>()
      .Field("hasCustomCloseAction", &UIScreenEventWrapper::hasCustomCloseAction)
      .Field("customCloseAction", &UIScreenEventWrapper::customCloseAction)
      .Operation("SimpleOpen", &UIScreenEventWrapper::SimpleOpen)
      .Operation("SimpleClose", &UIScreenEventWrapper::SimpleClose)
      .Operation("DismissScreen", &UIScreenEventWrapper::DismissScreen);
}
static const engine::Registered<UIScreenEventWrapper> wrapper;

}  // namespace Game::UI

/*
 * Moves menus in and out so that one is current at a time, with overlays stacked on top and other
 * requests queued. OpenMenu either shows a menu at once or queues it and closes the current one;
 * the closing routine then hands over to what lies beneath or waits. Both routines share
 * isTransitioning, which turns away further requests while a menu moves. A menu's IsOpen drops as
 * its close starts, but it stays current until the handover or the end of the close.
 */
#include "game/ui/menus/game_menu_controller.h"

#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/ui/menus/menu_transition.h"

namespace Game::UI {
namespace {

constinit engine::Static<engine::Ref<GameMenuController>> instance;

const Zorv::UI::TransitionSettings& Fade() { return Zorv::UI::UISettings::Settings().fadeTransitionSettings; }

}  // namespace

engine::Ref<GameMenuController> GameMenuController::Instance() { return *instance; }

const GameMenuSettings& GameMenuController::Settings() {
  const auto settings = Zorv::Lifecycle::ZorvResourcesHelper::LoadObject<GameMenuSettings>();
  if (!settings) throw engine::Error("The asset GameMenuSettings is missing.");
  return *settings;
}

void GameMenuController::WhenCreated() {
  // The first controller stays; a later one destroys its own object before it touches any menu.
  if (*instance) return Owner().Destroy();
  *instance = this;
  // The opacity set in the scene is the target of later fades, so it has to be read before it is
  // cleared.
  darkBackingAlpha = darkenedBacking->Color().a;
  darkenedBacking->SetOpacity(0);
  darkenedBacking->Owner().SetActive(false);
  for (GameMenu* menu : canvasGroup->Owner().AllBelow<GameMenu>(engine::Include::Inactive)) {
    menuList.emplace_back(menu);
    menu->Owner().SetActive(false);
  }
}

void GameMenuController::EachFrame() {
  if (currentMenu && engine::Input::UseUpKey(engine::Key::Escape)) CloseCurrentMenu();
}

GameMenu* GameMenuController::GetMenu(const std::string& menuType) const {
  for (const auto& menu : menuList) {
    if (menu && menu->MenuType() == menuType) return menu.Get();
  }
  return nullptr;
}

// Compares the exact class, so asking for GameMenu doesn't find a menu of a derived class.
GameMenu* GameMenuController::FirstMenuOf(const std::type_info& type) const {
  for (const auto& entry : menuList) {
    if (GameMenu* menu = entry.Get(); menu && typeid(*menu) == type) return menu;
  }
  return nullptr;
}

engine::Camera* GameMenuController::MainCamera() {
  // Camera::Main finds no camera that is switched off, so the reference is kept and looked up
  // again only once it is empty.
  if (!mainCamera) mainCamera = engine::Camera::Main();
  return mainCamera.Get();
}

bool GameMenuController::OpenMenu(const std::string& menuType, bool openingViaTransition) {
  if (isTransitioning) return false;
  // Asking for the open menu again closes it, and the answer is false because nothing opens. An
  // overlay isn't toggled: it is shown anew on top.
  if (!openingViaTransition && currentMenu && currentMenu->MenuType() == menuType && !currentMenu->IsOverlay()) {
    CloseCurrentMenu();
    return false;
  }
  GameMenu* menu = GetMenu(menuType);
  if (!menu || !menu->CanOpenMenu()) return false;

  // The request is being served now, so an older one in the queue mustn't open the menu a second
  // time later.
  std::erase(waitingStack, menuType);
  if (!menu->IsOverlay() && !openingViaTransition) {
    // Queued before the close starts, because the closing routine looks at the back of the queue
    // for the backing and for the next menu. If no close starts, the entry is taken off again and
    // the menu shows directly.
    waitingStack.push_back(menuType);
    waitingMenuReplacesAll = currentMenu && currentMenu->IsOverlay();
    if (CloseCurrentMenu()) return true;
    waitingStack.pop_back();
  }
  Show(*menu);
  return true;
}

void GameMenuController::Show(GameMenu& menu) {
  if (menu.IsOverlay()) {
    // The first overlay also records the menu beneath it, so that menu can become current again: X
    // over A gives [A, X], and Y then gives [A, X, Y]. A menu that is already closing isn't
    // recorded.
    if (currentMenu && currentMenu->IsOpen && !currentMenu->IsOverlay()) {
      overlayMenuStack.push_back(currentMenu->MenuType());
    }
    std::erase(overlayMenuStack, menu.MenuType());
    overlayMenuStack.push_back(menu.MenuType());
    menu.Owner().SetAsLastSibling();
  }
  currentMenu = menu;
  menu.Owner().SetActive(true);
  menu.OnOpen();
  StartRoutine(RunOpening(menu));
}

void GameMenuController::WaitToOpenMenu(const std::string& menuType) {
  if (!currentMenu) {
    OpenMenu(menuType);
  } else if (currentMenu->MenuType() != menuType && std::ranges::count(waitingStack, menuType) == 0) {
    // The back of the list is served first: with A open, queueing B and then X opens X after A,
    // and B after X. An id that already waits keeps its place.
    waitingStack.push_back(menuType);
  }
}

bool GameMenuController::CloseCurrentMenu() {
  // CanCallCloseMenu clears IsOpen, so it must be asked last; a close refused for another reason
  // would otherwise leave the menu marked as closed.
  if (!currentMenu || isTransitioning || !currentMenu->CanCallCloseMenu()) return false;
  currentMenu->OnClose();
  StartRoutine(RunClosing(currentMenu));
  return true;
}

void GameMenuController::CloseMenu(const std::string& menuType) {
  if (currentMenu && currentMenu->MenuType() == menuType) CloseCurrentMenu();
}

// Only the current menu can start to close, so one call closes one menu. The flag makes
// FinishClosing call again until none is open: [A, X, Y] goes Y, X, A. Menus that wait stay queued
// and open after the last close.
bool GameMenuController::CloseAllMenus() {
  std::vector<std::string> ids = Settings().Menus();
  for (const auto& menu : menuList) {
    if (menu) ids.push_back(menu->MenuType());
  }
  closingAllMenus = false;
  for (const std::string& id : ids) {
    const GameMenu* menu = GetMenu(id);
    if (!menu || !menu->IsOpen) continue;
    closingAllMenus = true;
    CloseMenu(id);
  }
  return closingAllMenus;
}

engine::Routine GameMenuController::RunOpening(engine::Ref<GameMenu> menu) {
  isTransitioning = true;
  MenuOpened().RaiseGuarded(menu->MenuType());
  // The layer may still be partly faded out by the close that this opening overlaps, so the fade
  // starts from there.
  const float startAlpha = canvasGroup->Opacity();
  BeginMenuTransition(*menu, /*opening=*/true, menuTransitionSpeed);

  for (float t = 0; t < 1;) {
    if (FadeMenus) canvasGroup->SetOpacity(engine::Lerp(startAlpha, 1, Fade().InCurve.Evaluate(t)));
    t += engine::Time::Delta() / menuTransitionTime;
    ApplyMenuTransition(*menu, /*opening=*/true, t);
    co_await engine::NextFrame{};
    // The close that it overlapped ends first, and from then on this menu can be closed.
    if (!menu->IsOpen) co_return;
  }
  // The loop sets the opacity before it advances t and so stops short of the end of the curve.
  if (FadeMenus) canvasGroup->SetOpacity(1);
  menu->OnOpened();
  isTransitioning = false;
}

engine::Routine GameMenuController::RunClosing(engine::Ref<GameMenu> menu) {
  isTransitioning = true;
  MenuClosed().RaiseGuarded(menu->MenuType());
  ShowDarkenedBacking(BackingIsWantedAfter(*menu));
  BeginMenuTransition(*menu, /*opening=*/false, menuTransitionSpeed);

  bool hasOverlapped = false;
  bool hasNewMenu = false;
  for (float t = 0; t < 1;) {
    t += engine::Time::Delta() / menuTransitionTime;
    ApplyMenuTransition(*menu, /*opening=*/false, t);
    // Happens once in a close, even when a long frame jumps past the end. With the defaults, 0.2
    // of 0.3 seconds, the next menu sets out after 0.06 seconds.
    if (t > menuTransitionOverlapTime && !std::exchange(hasOverlapped, true)) {
      // Fades before the handover, since a menu that opens there reads this opacity as its start.
      // Afterwards the layer belongs to the new menu, and the fade below stops.
      FadeLayerOut(t);
      hasNewMenu = HandOverFrom(*menu);
    }
    if (!hasNewMenu) FadeLayerOut(t);
    co_await engine::NextFrame{};
  }
  FinishClosing(*menu, hasNewMenu);
}

// Early in a close: what lies under an overlay becomes current, or a waiting menu sets out. True if either did.
bool GameMenuController::HandOverFrom(const GameMenu& closing) {
  if (closing.IsOverlay()) {
    // Closing Y in [A, X, Y] makes X current. Closing X then leaves [A], and the list is cleared,
    // because A is an ordinary menu again and the next overlay records it anew.
    std::erase(overlayMenuStack, closing.MenuType());
    currentMenu = overlayMenuStack.empty() ? nullptr : GetMenu(overlayMenuStack.back());
    if (currentMenu && !currentMenu->IsOverlay()) overlayMenuStack.clear();
    return IsMenuOpen();
  }
  if (waitingStack.empty() || closingAllMenus) return false;
  // OpenMenu refuses while the flag is set, so it is lowered for this one call and raised again:
  // the old menu is still moving, whether or not a new one opened.
  isTransitioning = false;
  const bool hasOpened = OpenNextWaiting(/*openingViaTransition=*/true);
  isTransitioning = true;
  return hasOpened;
}

void GameMenuController::FinishClosing(GameMenu& menu, bool hasNewMenu) {
  isTransitioning = false;
  if (!hasNewMenu) currentMenu = nullptr;
  menu.OnClosed();
  // A menu that was queued while it lay under an overlay can reopen during its own close, and must
  // then stay active.
  if (!menu.IsOpen) menu.Owner().SetActive(false);
  if (closingAllMenus && CloseAllMenus()) return;

  // The menu was asked for while an overlay was current. With A, X, Y open and B asked for, Y
  // closes, then X, then A, each round queueing B again, until B opens. If the menu asked for is
  // the one that has surfaced, its request is simply dropped.
  if (std::exchange(waitingMenuReplacesAll, false) && currentMenu && !waitingStack.empty()) {
    if (currentMenu->MenuType() == waitingStack.back()) return waitingStack.pop_back();
    OpenNextWaiting(/*openingViaTransition=*/false);
  }
  while (!currentMenu && !waitingStack.empty()) OpenNextWaiting(/*openingViaTransition=*/false);
  if (!currentMenu) ShowDarkenedBacking(false);
}

bool GameMenuController::OpenNextWaiting(bool openingViaTransition) {
  // Taken out of the list before the call, because OpenMenu changes the list itself. A menu that
  // refuses to open is thus gone from the queue, and the loop above goes on to the next.
  const std::string next = std::move(waitingStack.back());
  waitingStack.pop_back();
  return OpenMenu(next, openingViaTransition);
}

// Runs before the handover, so a closing overlay is still in its list and is skipped by address.
// The waiting menu's wish counts only if nothing else stays, since it would otherwise not come
// next.
bool GameMenuController::BackingIsWantedAfter(const GameMenu& closing) const {
  const auto wantsIt = [&](const std::string& id) {
    const GameMenu* menu = GetMenu(id);
    return menu && menu != &closing && menu->ShowDarkenedBacking;
  };
  if (std::ranges::any_of(overlayMenuStack, wantsIt)) return true;
  const bool anotherStays = overlayMenuStack.size() > 1;
  return !anotherStays && !waitingStack.empty() && wantsIt(waitingStack.back());
}

void GameMenuController::FadeLayerOut(float progress) {
  // The layer holds all the menus, so it doesn't fade while an overlay is listed. The fade runs at
  // double speed: a progress of 0.25 reads the curve at 0.5, and halfway through the close it has
  // reached 0.
  if (FadeMenus && overlayMenuStack.empty()) canvasGroup->SetOpacity(Fade().OutCurve.Evaluate(1 - 2 * progress));
}

// The backing is activated before it fades in, but switched off only when the fade out has ended,
// or it would vanish at once.
void GameMenuController::ShowDarkenedBacking(bool show) {
  darkenedBacking->StopFade();
  if (show) darkenedBacking->Owner().SetActive(true);
  darkenedBacking->FadeOpacity(show ? darkBackingAlpha : 0, menuTransitionTime,
                               {this, [this, show] { darkenedBacking->Owner().SetActive(show); }});
}

void GameMenuSettings::Describe(engine::TypeOf<GameMenuSettings>& type) {
  type.Base<engine::Asset>().Field("menus", &GameMenuSettings::menus);
}
static const engine::Registered<GameMenuSettings> settings;

void GameMenuController::Describe(engine::TypeOf<GameMenuController>& type) {
  type.Base<engine::Component>()
      .Field("canvasGroup", &GameMenuController::canvasGroup)
      .Field("darkenedBacking", &GameMenuController::darkenedBacking)
      .Field("FadeMenus", &GameMenuController::FadeMenus)
      .Field("menuTransitionSpeed", &GameMenuController::menuTransitionSpeed)
      .Field("menuTransitionTime", &GameMenuController::menuTransitionTime)
      .Field("menuTransitionOverlapTime", &GameMenuController::menuTransitionOverlapTime)
      .Operation("OpenMenu", [](GameMenuController& self, const std::string& id) { self.OpenMenu(id); })
      .Operation("WaitToOpenMenu", &GameMenuController::WaitToOpenMenu)
      .Operation("CloseMenu", &GameMenuController::CloseMenu)
      .Operation("CloseCurrentMenu", [](GameMenuController& self) { self.CloseCurrentMenu(); })
      .Operation("CloseAllMenus", [](GameMenuController& self) { self.CloseAllMenus(); });
}
static const engine::Registered<GameMenuController> registered;

}  // namespace Game::UI

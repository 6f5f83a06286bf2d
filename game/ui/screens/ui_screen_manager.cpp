/*
 * Tracks which screens are open and makes screens from templates. A screen registers itself as it
 * starts to show, and a Removal attached to its events takes it out at the hide or the
 * destruction. The back key is read on each lifecycle update and goes to the last entry. Screens
 * loaded by class hang below one persisted canvas, with a map to find them again.
 */
#include "game/ui/screens/ui_screen_manager.h"

#include <algorithm>
#include <map>
#include <typeindex>

#include "engine/assets/resources.h"
#include "engine/input/input.h"
#include "engine/loop/hooks.h"
#include "engine/scene/scene_file.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::UI {
namespace {

struct State {
  std::vector<engine::Ref<UiScreen>> activeUiScreens;
  std::map<std::type_index, engine::Ref<UiScreen>> loadedScreens;
  engine::Ref<UiScreenCanvas> cachedUiScreenCanvas;
};
constinit engine::Static<State> state;

// One for each entry of the register. It lives as long as the screen's events hold it.
struct Removal : std::enable_shared_from_this<Removal> {
  explicit Removal(UiScreen& screen) : screen(screen) {}
  // Built anew at each call, yet it has to equal the one that was added, or -= would find nothing;
  // the shared pointer and the method make it so.
  engine::Action<> Handler() { return {shared_from_this(), &Removal::Run}; }

  void Run() {
    // Off both events first: a screen that is hidden and later destroyed must end only once for
    // each showing.
    screen.beginHideAction -= Handler();
    screen.onDestroyAction -= Handler();
    // Drops every entry of this screen. After two showings the first Removal erases both and the
    // second finds none, but still raises the event, so ends match showings.
    std::erase(state->activeUiScreens, &screen);
    UiScreenManager::ScreenEndDisplayAction().Raise();
  }

  UiScreen& screen;
};

// The press is used up even when it closes nothing, so that it doesn't reach a menu that lies behind.
void AnswerBackKey() {
  if (engine::Input::IsQuiet()) return;
  const bool isWaiting = LoadingScreenController::IsDisplaying();
  // With no overlay and no open screen the press is left for others.
  if (!isWaiting && !UiScreenManager::IsDisplayingScreen()) return;
  // UseUpKey stands first, so that the press is spent even while the overlay is up.
  if (engine::Input::UseUpKey(engine::Key::Escape) && !isWaiting) UiScreenManager::OnBackButtonPressed();
}

void Initialize() { Lifecycle::LifecycleEventBroadcaster::UpdateAction() += &AnswerBackKey; }
const engine::StartupHook hook(&Initialize);

}  // namespace

const std::vector<engine::Ref<UiScreen>>& UiScreenManager::ActiveUiScreens() {
  // A screen below an object that was never on ends without a word.
  std::erase_if(state->activeUiScreens, [](const auto& screen) { return !screen; });
  return state->activeUiScreens;
}

void UiScreenManager::RegisterOpenUIScreen(UiScreen& screen) {
  state->activeUiScreens.emplace_back(screen);
  const engine::Action<> remove = std::make_shared<Removal>(screen)->Handler();
  screen.beginHideAction += remove;
  screen.onDestroyAction += remove;
  ScreenDisplayAction().Raise();
}

void UiScreenManager::CloseTopScreen() {
  if (IsDisplayingScreen()) ActiveUiScreens().back()->Hide(/*instant=*/false);
}

void UiScreenManager::CloseAllUiScreens() {
  // A copy, since each hide erases from the register. The IsDisplaying check below passes over a
  // screen's second entry, which the first hide has already dealt with.
  std::vector<engine::Ref<UiScreen>> screens = ActiveUiScreens();
  std::ranges::reverse(screens);
  for (const auto& screen : screens) {
    if (screen->IsDisplaying()) screen->Hide(/*instant=*/false);
  }
}

void UiScreenManager::OnBackButtonPressed() {
  if (!IsDisplayingScreen()) return;
  const UiScreen& top = *ActiveUiScreens().back();
  if (top.IsTransitioning()) return;  // Nobody has read it yet.
  top.AndroidBackButtonCloses() ? CloseTopScreen() : top.onBackRefused.Raise();
}

UiScreen* UiScreenManager::LoadedScreen(const std::type_info& type) {
  const auto found = state->loadedScreens.find(type);
  return found == state->loadedScreens.end() ? nullptr : found->second.Get();
}

UiScreen& UiScreenManager::LoadUiScreen(const std::type_info& type) {
  if (UiScreen* loaded = LoadedScreen(type)) return *loaded;
  const std::string name(engine::SimpleName(type));
  const auto screenTemplate = engine::Resources::Load<engine::Template>(name);
  if (!screenTemplate) throw engine::Error("There is no template for the screen " + name + ".");

  auto& screen = screenTemplate->Root().Copy(&UiScreenCanvas().Canvas().Owner()).Require<UiScreen>();
  // Keyed by the object's own class, the same key that UnloadUiScreen erases. It is entered before
  // ScreenMadeAction, so listeners can already find it.
  state->loadedScreens[typeid(screen)] = screen;
  ScreenMadeAction().Raise(screen);
  return screen;
}

void UiScreenManager::DisplayInFront(UiScreen& screen, bool unloadOnHide) {
  screen.Owner().SetAsLastSibling();
  screen.Display(/*instant=*/false);
  // At the end of the way out, not its start, so the closing transition can play.
  if (unloadOnHide) screen.screenTransitionOutCompleteAction += [&screen] { UnloadUiScreen(screen); };
}

void UiScreenManager::UnloadUiScreen(UiScreen& screen) {
  state->loadedScreens.erase(typeid(screen));
  screen.Owner().Destroy();
}

UiScreenCanvas& UiScreenManager::UiScreenCanvas() {
  if (state->cachedUiScreenCanvas) return *state->cachedUiScreenCanvas;
  // Inside this class the plain name means this function, hence UI:: before the type.
  const engine::Ref<UI::UiScreenCanvas> original = Lifecycle::ZorvResourcesHelper::LoadObject<UI::UiScreenCanvas>();
  engine::Object& copy = original->Owner().Copy();
  copy.Persist();
  state->cachedUiScreenCanvas = copy.Require<UI::UiScreenCanvas>();
  return *state->cachedUiScreenCanvas;
}

void UiScreenManager::SetUiScreenCanvasSortingDepth(int depth) { UiScreenCanvas().Canvas().SetSortingOrder(depth); }

void UiScreenManager::SetUiScreenCanvasReferenceResolution(engine::Vec2 resolution) {
  UiScreenCanvas().Canvas().SetReferenceResolution(resolution);
}

void UiScreenCanvas::Describe(engine::TypeOf<UiScreenCanvas>& type) {
  type.Base<engine::Component>().Field("canvas", &UiScreenCanvas::canvas);
}
static const engine::Registered<UiScreenCanvas> registered;

}  // namespace Zorv::UI

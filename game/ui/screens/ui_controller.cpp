/*
 * Finds a canvas by its class in a map; a class asked for the first time gets a copy of its
 * template, which is persisted and remembered. The startup hook only sets a flag, and GetUiCanvas
 * doesn't look at it.
 */
#include "game/ui/screens/ui_controller.h"

#include <map>
#include <typeindex>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::UI {
namespace {

struct State {
  bool isInitialized = false;
  std::map<std::type_index, engine::Ref<UiCanvas>> uiCanvases;
};
constinit engine::Static<State> state;

const engine::StartupHook hook(&UiController::Initialize);

}  // namespace

void UiController::Initialize() { state->isInitialized = true; }
bool UiController::IsInitialized() { return state->isInitialized; }

UiCanvas& UiController::GetUiCanvas(const std::type_info& type) {
  // Makes an empty entry for a new class. If loading throws, the entry stays empty, so the next
  // call tries again. The reference stays good while the copy is made, since a std::map doesn't
  // move its entries.
  engine::Ref<UiCanvas>& canvas = state->uiCanvases[type];
  if (canvas) return *canvas;

  const engine::Object* original = Lifecycle::ZorvResourcesHelper::LoadObjectTemplate(type);
  if (!original) {
    throw engine::Error("UI object not found: " + std::string(engine::SimpleName(type)) +
                        ". Create one through Zorv/UI/UICanvases menu");
  }
  engine::Object& copy = original->Copy();
  copy.Persist();
  canvas = copy.Require<UiCanvas>();
  return *canvas;
}

engine::Canvas& UiCanvas::Canvas() {
  if (!cachedCanvas) cachedCanvas = Owner().Require<engine::Canvas>();
  return *cachedCanvas;
}

void UiCanvas::Describe(engine::TypeOf<UiCanvas>& type) { type.Base<engine::Component>(); }
static const engine::Registered<UiCanvas> registered;

}  // namespace Zorv::UI

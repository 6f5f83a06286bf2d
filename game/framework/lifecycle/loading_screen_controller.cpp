#include "game/framework/lifecycle/loading_screen_controller.h"

#include <set>

#include "engine/assets/resources.h"
#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_file.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::UI {
namespace {

struct LoadingScreenSettings : engine::Asset {
  bool overrideLoadingScreenUi = false;
  engine::Ref<LoadingScreenUi> screenUiTemplate;

  static void Describe(engine::TypeOf<LoadingScreenSettings>& type) {
    type.Base<engine::Asset>()
        .Field("overrideLoadingScreenUi", &LoadingScreenSettings::overrideLoadingScreenUi)
        .Field("screenUiTemplate", &LoadingScreenSettings::screenUiTemplate);
  }
};
const engine::Registered<LoadingScreenSettings> registeredSettings;

constexpr char kDefaultOverlay[] = "Zorv/LoadingScreenUiZorvDefault";

struct State {
  std::set<std::string> activeDisplayRequesterIds;
  engine::Ref<LoadingScreenUi> loadingScreenUiInstance;
};
constinit engine::Static<State> state;

engine::Ref<LoadingScreenUi> OverlayTemplate() {
  using Lifecycle::ZorvResourcesHelper::LoadObject;
  const auto settings = LoadObject<LoadingScreenSettings>();
  if (settings && settings->overrideLoadingScreenUi) return settings->screenUiTemplate;
  const auto fallback = engine::Resources::Load<engine::Template>(kDefaultOverlay);
  return fallback ? fallback->Root().Get<LoadingScreenUi>() : nullptr;
}

// Another hook may have asked for the overlay already.
void MakeOverlay() {
  if (state->loadingScreenUiInstance) return;
  engine::Object& overlay = OverlayTemplate()->Owner().Copy();
  overlay.SetActive(false);
  overlay.Persist();
  state->loadingScreenUiInstance = overlay.Require<LoadingScreenUi>();
}
const engine::StartupHook hook(&MakeOverlay);

}  // namespace

void LoadingScreenController::Display(bool display, const std::string& requesterId, const std::string& loadingMessage) {
  if (display) {
    state->activeDisplayRequesterIds.insert(requesterId);
    LoadingScreenUiInstance().Display(loadingMessage);
    return;
  }
  state->activeDisplayRequesterIds.erase(requesterId);
  if (!IsDisplaying()) LoadingScreenUiInstance().Hide();
}

void LoadingScreenController::Display(bool display, const std::type_info& requesterType,
                                      const std::string& loadingMessage) {
  Display(display, engine::Replace(engine::CodeName(requesterType), "::", "."), loadingMessage);
}

bool LoadingScreenController::IsDisplaying() { return !state->activeDisplayRequesterIds.empty(); }

LoadingScreenUi& LoadingScreenController::LoadingScreenUiInstance() {
  MakeOverlay();
  return *state->loadingScreenUiInstance;
}

void LoadingScreenUi::Describe(engine::TypeOf<LoadingScreenUi>& type) { type.Base<engine::Component>(); }
static const engine::Registered<LoadingScreenUi> registered;

}  // namespace Zorv::UI

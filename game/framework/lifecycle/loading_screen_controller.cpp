#include "game/framework/lifecycle/loading_screen_controller.h"

#include <set>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/localisation/localization_font_manager.h"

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

class LoadingScreenUiZorvDefault : public LoadingScreenUi {
 public:
  void Display(const std::string& loadingText) override {
    Localization::LocalizationFontManager::UpdateLabelToDefaultFont(*textComponentLoading);
    textComponentLoading->SetText(loadingText);
    Owner().SetActive(true);
  }
  void Hide() override { Owner().SetActive(false); }

  static void Describe(engine::TypeOf<LoadingScreenUiZorvDefault>& type) {
    type.Base<LoadingScreenUi>().Field("textComponentLoading", &LoadingScreenUiZorvDefault::textComponentLoading);
  }

 private:
  engine::Ref<engine::Label> textComponentLoading;
};
const engine::Registered<LoadingScreenUiZorvDefault> registeredDefault;

struct State {
  std::set<std::string> activeDisplayRequesterIds;
  engine::Ref<LoadingScreenUi> loadingScreenUiInstance;
};
constinit engine::Static<State> state;

engine::Ref<LoadingScreenUi> OverlayTemplate() {
  using Lifecycle::ZorvResourcesHelper::LoadObject;
  const auto settings = LoadObject<LoadingScreenSettings>();
  if (settings && settings->overrideLoadingScreenUi) return settings->screenUiTemplate;
  return LoadObject<LoadingScreenUiZorvDefault>();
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

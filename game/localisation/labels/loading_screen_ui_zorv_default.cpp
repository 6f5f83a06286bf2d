// The loading screen that a game gets unless its settings name another.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/localisation/localization_font_manager.h"

namespace Zorv::UI {

class LoadingScreenUiZorvDefault : public LoadingScreenUi {
 public:
  void Display(const std::string& loadingText) override {
    // Before the font data is initialised this logs an error and leaves the label's font as it is,
    // and the loading text is still shown.
    Localization::LocalizationFontManager::UpdateLabelToDefaultFont(*textComponentLoading);
    textComponentLoading->SetText(loadingText);
    // Activated last, so that the screen doesn't appear with the text of its previous use.
    Owner().SetActive(true);
  }
  void Hide() override { Owner().SetActive(false); }

  static void Describe(engine::TypeOf<LoadingScreenUiZorvDefault>& type) {
    type.Base<LoadingScreenUi>().Field("textComponentLoading", &LoadingScreenUiZorvDefault::textComponentLoading);
  }

 private:
  // Has to be set in the scene, since Display uses it without looking for another label.
  engine::Ref<engine::Label> textComponentLoading;
};
static const engine::Registered<LoadingScreenUiZorvDefault> registered;

}  // namespace Zorv::UI

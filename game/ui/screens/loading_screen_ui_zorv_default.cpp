// The look of the LoadingScreenController: an overlay with one message.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/ui/screens/loading_screen_controller.h"

namespace Zorv::UI {

// It stands in the interface scene, on an object that stays on.
class LoadingScreenUiZorvDefault : public engine::Component {
 public:
  static void Describe(engine::TypeOf<LoadingScreenUiZorvDefault>& type) {
    type.Base<engine::Component>()
        .Field("overlay", &LoadingScreenUiZorvDefault::overlay)
        .Field("textComponentLoading", &LoadingScreenUiZorvDefault::textComponentLoading);
  }

 private:
  void WhenStarted() override {
    LoadingScreenController::DisplayChangedAction() += {this, &LoadingScreenUiZorvDefault::Refresh};
    Refresh();
  }

  void Refresh() {
    textComponentLoading->SetText(LoadingScreenController::LoadingMessage());
    overlay->SetActive(LoadingScreenController::IsDisplaying());
  }

  engine::Ref<engine::Object> overlay;
  engine::Ref<engine::Label> textComponentLoading;
};
static const engine::Registered<LoadingScreenUiZorvDefault> registered;

}  // namespace Zorv::UI

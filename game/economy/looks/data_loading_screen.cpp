// The loading screen's settings as a table's row. The screen itself reads its settings asset.
#include "engine/types/describe.h"
#include "game/framework/lifecycle/loading_screen_controller.h"

namespace Data {

struct DataLoadingScreen {
  bool overrideLoadingScreenUi = false;
  engine::Ref<Zorv::UI::LoadingScreenUi> screenUiTemplate;

  static void Describe(engine::TypeOf<DataLoadingScreen>& type) {
    type.Field("overrideLoadingScreenUi", &DataLoadingScreen::overrideLoadingScreenUi)
        .Field("screenUiTemplate", &DataLoadingScreen::screenUiTemplate);
  }
};
static const engine::Registered<DataLoadingScreen> registered;

}  // namespace Data

// Tells the player which stage of the mine this is.
#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/localisation/labels/localization_handler_text.h"

namespace Gameplay::Stages {

class StageLabel : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StageLabel>& type) {
    type.Base<engine::Component>().Field("label", &StageLabel::label).Field("locId", &StageLabel::locId);
  }

 private:
  // The interface scene is loaded anew with every stage.
  void WhenStarted() override { label->AssignText(locId, {StageManager::OverallStageIndex() + 1}); }

  engine::Ref<Zorv::Localization::LocalizationHandlerText> label;
  std::string locId;  // Its text takes the stage, counted from 1 through all mines.
};
static const engine::Registered<StageLabel> registered;

}  // namespace Gameplay::Stages

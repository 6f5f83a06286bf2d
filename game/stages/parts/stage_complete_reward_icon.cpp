// The parts of a reward's place on the screen of a completed stage.
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace Gameplay::Stages {

struct StageCompleteRewardIcon : engine::Component {
  engine::Ref<engine::Image> RewardIcon;
  engine::Ref<engine::Label> RewardCountLabel;

  static void Describe(engine::TypeOf<StageCompleteRewardIcon>& type) {
    type.Base<engine::Component>()
        .Field("RewardIcon", &StageCompleteRewardIcon::RewardIcon)
        .Field("RewardCountLabel", &StageCompleteRewardIcon::RewardCountLabel);
  }
};
static const engine::Registered<StageCompleteRewardIcon> registeredIcon;

}  // namespace Gameplay::Stages

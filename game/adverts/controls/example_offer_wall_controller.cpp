// Shows the two panels of an offerwall's entry.
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Zorv::Samples {

// Switches between two panels, each operation turning one on and the other off. It opens on the
// landing panel.
class ExampleOfferWallController : public engine::Component {
 public:
  void ShowLanding() {
    landingUi->SetActive(true);
    rewardInfoUi->SetActive(false);
  }

  void ShowRewardInfo() {
    landingUi->SetActive(false);
    rewardInfoUi->SetActive(true);
  }

  static void Describe(engine::TypeOf<ExampleOfferWallController>& type) {
    type.Base<engine::Component>()
        .Field("landingUi", &ExampleOfferWallController::landingUi)
        .Field("rewardInfoUi", &ExampleOfferWallController::rewardInfoUi)
        .Operation("ShowLanding", &ExampleOfferWallController::ShowLanding)
        .Operation("ShowRewardInfo", &ExampleOfferWallController::ShowRewardInfo);
  }

 private:
  // Sets both panels, so it doesn't matter which of them the scene was saved with active.
  void WhenStarted() override { ShowLanding(); }

  // Both references must be set in the scene, as each switch uses the two without a check.
  engine::Ref<engine::Object> landingUi;
  engine::Ref<engine::Object> rewardInfoUi;
};
static const engine::Registered<ExampleOfferWallController> registered;

}  // namespace Zorv::Samples

// Shows the stage's stars as they are counted.
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/stages/stars/star_texts.h"

namespace Gameplay::Stages {

class StageStarProgressHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StageStarProgressHandler>& type) {
    type.Base<engine::Component>()
        .Field("currentStarDisplay", &StageStarProgressHandler::currentStarDisplay)
        .Field("progressDisplay", &StageStarProgressHandler::progressDisplay);
  }

 private:
  // Subscribes and then draws once by hand, since the event tells of updates and the display needs
  // a value before the first of them.
  void WhenStarted() override {
    StageStarHandling::OnCurrentStarsUpdated() += {this, &StageStarProgressHandler::Refresh};
    Refresh();
  }

  // Takes no count from the event but asks StageStarHandling again, for the text and the fill
  // alike, so it can be called at any moment without arguments.
  void Refresh() {
    currentStarDisplay->SetText(StarsOfTotal(StageStarHandling::CurrentStars()));
    progressDisplay->SetFillAmount(ShareOfTotal(StageStarHandling::CurrentStars()));
  }

  engine::Ref<engine::Label> currentStarDisplay;
  engine::Ref<engine::Image> progressDisplay;
};
static const engine::Registered<StageStarProgressHandler> registered;

}  // namespace Gameplay::Stages

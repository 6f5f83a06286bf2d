// Shows how to start from the data of a limited-time event.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/events/schedule/event_status_info.h"
#include "game/framework/platform/dialog.h"

namespace Zorv::Samples {

class ExampleLimitedTimeEventController : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ExampleLimitedTimeEventController>& type) {
    type.Base<engine::Component>().Field("startEvent", &ExampleLimitedTimeEventController::startEvent);
  }

 private:
  // The asset is checked before its data, which can only be asked for through it. Each failed
  // check shows its own message and returns, so startEvent is raised only when both are there.
  void WhenStarted() override {
    const auto* asset = Data::DataAccessor::GetData<LimitedTimeEvents::DataAssetLimitedTimeEvent>();
    if (!asset) return Tell("DataAssetLimitedTimeEvent not found! Create one using Zorv/Limited Time Event/Data");
    if (!asset->DataOrNull()) return Tell("Event data not found. Create event data in DataAssetLimitedTimeEvent");
    startEvent.Raise();
  }

  // The whole message goes in as the title; the other two texts are just "OK".
  static void Tell(const std::string& title) { NativeDialog::Dialog::OpenDialog(title, "OK", "OK"); }

  // Raised at most once per start, without arguments, so listeners have to fetch the event's data
  // themselves.
  engine::SceneEvent<> startEvent;
};
static const engine::Registered<ExampleLimitedTimeEventController> registered;

}  // namespace Zorv::Samples

// Tells its scene whether one kind of advert is removed.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/adverts/ad_type.h"
#include "game/adverts/remove_adverts_manager.h"

namespace Zorv::Adverts {

// Raises one of two scene events by whether removeAdType is removed: at the start, at each later
// enabling and when the manager reports a change. RemovedAdsState gives other code the same answer
// without waiting for an event.
class RemoveAdsHandler : public engine::Component {
 public:
  bool RemovedAdsState() const { return RemoveAdvertsManager::IsAdvertTypeRemoved(removeAdType); }
  void Refresh() { (RemovedAdsState() ? removedAdsEvent : notRemovedAdsEvent).Raise(); }

  static void Describe(engine::TypeOf<RemoveAdsHandler>& type) {
    type.Base<engine::Component>()
        .Field("removeAdType", &RemoveAdsHandler::removeAdType)
        .Field("removedAdsEvent", &RemoveAdsHandler::removedAdsEvent)
        .Field("notRemovedAdsEvent", &RemoveAdsHandler::notRemovedAdsEvent)
        .Operation("Refresh", &RemoveAdsHandler::Refresh);
  }

 private:
  void WhenStarted() override {
    RemoveAdvertsManager::RemoveAdvertsUpdateStateAction() += {this, &RemoveAdsHandler::Refresh};
    Refresh();
    startHasRun = true;
  }
  void WhenEnabled() override {
    // An enabling that comes before the start is skipped, because WhenStarted raises the event
    // itself. Without the flag the scene would hear it twice on opening.
    if (startHasRun) Refresh();
  }

  AdType removeAdType = AdType::Interstitial;
  engine::SceneEvent<> removedAdsEvent;
  engine::SceneEvent<> notRemovedAdsEvent;
  bool startHasRun = false;
};
static const engine::Registered<RemoveAdsHandler> registered;

}  // namespace Zorv::Adverts

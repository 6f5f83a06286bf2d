// Pays for something with a rewarded advert, where no AdButton fits.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/adverts/advert_manager.h"

// Plays a rewarded advert on a scene's request and raises watchedAction when AdvertManager calls
// back that it was watched. The scene starts it through the operation DisplayAd.
class DisplayAdHandler : public engine::Component {
 public:
  void DisplayAd() {
    using namespace Zorv::Adverts;
    // Only the callback for a watched advert is given, so one that is cancelled or fails raises
    // nothing here.
    AdvertManager::DisplayAd(AdType::VideoReward, placementID, {this, &DisplayAdHandler::OnWatched});
  }

  static void Describe(engine::TypeOf<DisplayAdHandler>& type) {
    type.Base<engine::Component>()
        .Field("placementID", &DisplayAdHandler::placementID)
        .Field("watchedAction", &DisplayAdHandler::watchedAction)
        .Operation("DisplayAd", &DisplayAdHandler::DisplayAd);
  }

 private:
  void OnWatched() const { watchedAction.Raise(); }

  std::string placementID;
  engine::SceneEvent<> watchedAction;
};
static const engine::Registered<DisplayAdHandler> registered;

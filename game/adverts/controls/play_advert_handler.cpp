// Lets a scene play an advert of any type, and hear how that went.
#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/adverts/ad_type.h"
#include "game/adverts/advert_manager.h"

namespace Zorv::Adverts {

// Passes a scene's request on to AdvertManager and reports the outcome twice: to the scene through
// a SceneEvent, and to other code through an Event. The request comes from the operation
// RequestPlayAdvert or, with linkToButton set, from a click on linkButton.
class PlayAdvertHandler : public engine::Component {
 public:
  void RequestPlayAdvert() {
    // The empty argument holds the place of the callback for a cancelled advert, so that OnFailed
    // lands in the one for failures.
    AdvertManager::DisplayAd(adType, placementDescription, {this, &PlayAdvertHandler::OnWatched}, {},
                             {this, &PlayAdvertHandler::OnFailed});
  }

  // Each after its scene event. An advert that is closed early raises nothing.
  engine::Event<> advertPlayCompleteAction;
  engine::Event<> advertPlayFailAction;

  static void Describe(engine::TypeOf<PlayAdvertHandler>& type) {
    type.Base<engine::Component>()
        .Field("adType", &PlayAdvertHandler::adType)
        .Field("placementDescription", &PlayAdvertHandler::placementDescription)
        .Field("linkToButton", &PlayAdvertHandler::linkToButton)
        .Field("linkButton", &PlayAdvertHandler::linkButton)
        .Field("advertPlayCompleteEvent", &PlayAdvertHandler::advertPlayCompleteEvent)
        .Field("advertPlayFailEvent", &PlayAdvertHandler::advertPlayFailEvent)
        .Operation("RequestPlayAdvert", &PlayAdvertHandler::RequestPlayAdvert);
  }

 private:
  void WhenStarted() override {
    // Read once, at the start, so a later change of linkToButton has no effect. While it is false,
    // linkButton isn't touched and may stay unset.
    if (linkToButton) linkButton->OnClick() += {this, &PlayAdvertHandler::RequestPlayAdvert};
  }
  void OnWatched() const {
    advertPlayCompleteEvent.Raise();
    advertPlayCompleteAction.Raise();
  }
  void OnFailed() const {
    advertPlayFailEvent.Raise();
    advertPlayFailAction.Raise();
  }

  AdType adType = AdType::Interstitial;
  std::string placementDescription;
  bool linkToButton = false;
  engine::Ref<engine::Button> linkButton;
  engine::SceneEvent<> advertPlayCompleteEvent;
  engine::SceneEvent<> advertPlayFailEvent;
};
static const engine::Registered<PlayAdvertHandler> registered;

}  // namespace Zorv::Adverts

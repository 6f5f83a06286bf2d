#include "game/adverts/controls/play_advert_handler.h"

#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/adverts/advert_manager.h"

namespace Zorv::Adverts {

void PlayAdvertHandler::WhenStarted() {
  if (linkToButton) linkButton->OnClick() += {this, &PlayAdvertHandler::RequestPlayAdvert};
}

void PlayAdvertHandler::RequestPlayAdvert() {
  AdvertManager::DisplayAd(adType, placementDescription, {this, &PlayAdvertHandler::OnWatched}, {},
                           {this, &PlayAdvertHandler::OnFailed});
}

void PlayAdvertHandler::OnWatched() const {
  advertPlayCompleteEvent.Raise();
  advertPlayCompleteAction.Raise();
}

void PlayAdvertHandler::OnFailed() const {
  advertPlayFailEvent.Raise();
  advertPlayFailAction.Raise();
}

void PlayAdvertHandler::Describe(engine::TypeOf<PlayAdvertHandler>& type) {
  type.Base<engine::Component>()
      .Field("adType", &PlayAdvertHandler::adType)
      .Field("placementDescription", &PlayAdvertHandler::placementDescription)
      .Field("linkToButton", &PlayAdvertHandler::linkToButton)
      .Field("linkButton", &PlayAdvertHandler::linkButton)
      .Field("advertPlayCompleteEvent", &PlayAdvertHandler::advertPlayCompleteEvent)
      .Field("advertPlayFailEvent", &PlayAdvertHandler::advertPlayFailEvent)
      .Operation("RequestPlayAdvert", &PlayAdvertHandler::RequestPlayAdvert);
}
static const engine::Registered<PlayAdvertHandler> registered;

}  // namespace Zorv::Adverts

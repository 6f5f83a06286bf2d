#include "game/adverts/controls/remove_ads_handler.h"

#include "engine/types/describe.h"
#include "game/adverts/remove_adverts_manager.h"

namespace Zorv::Adverts {

void RemoveAdsHandler::WhenStarted() {
  RemoveAdvertsManager::RemoveAdvertsUpdateStateAction() += {this, &RemoveAdsHandler::Refresh};
  Refresh();
  startHasRun = true;
}

void RemoveAdsHandler::WhenEnabled() {
  if (startHasRun) Refresh();
}

bool RemoveAdsHandler::RemovedAdsState() const { return RemoveAdvertsManager::IsAdvertTypeRemoved(removeAdType); }

void RemoveAdsHandler::Refresh() { (RemovedAdsState() ? removedAdsEvent : notRemovedAdsEvent).Raise(); }

void RemoveAdsHandler::Describe(engine::TypeOf<RemoveAdsHandler>& type) {
  type.Base<engine::Component>()
      .Field("removeAdType", &RemoveAdsHandler::removeAdType)
      .Field("removedAdsEvent", &RemoveAdsHandler::removedAdsEvent)
      .Field("notRemovedAdsEvent", &RemoveAdsHandler::notRemovedAdsEvent)
      .Operation("Refresh", &RemoveAdsHandler::Refresh);
}
static const engine::Registered<RemoveAdsHandler> registered;

}  // namespace Zorv::Adverts

// Tells its scene whether an advert of one type is ready, and whether that type is removed.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/adverts/advert_manager.h"
#include "game/adverts/remove_adverts_manager.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Adverts {

// Turns the advert managers' state into scene events. Enabling, starting, a change in the advert
// cache and a change in removals all lead to RefreshState, which asks the managers afresh and
// raises the removal event first, then those on readiness. No earlier answer is kept, so events
// are raised again even when nothing has changed. With displayAdOnReady set, a ready advert whose
// type isn't removed goes on to DisplayIfActive, at once or after a delay.
class AdvertReadyHandler : public engine::Component {
 public:
  void RefreshState();

  static void Describe(engine::TypeOf<AdvertReadyHandler>& type);

 private:
  void WhenEnabled() override { RefreshState(); }
  void WhenStarted() override;
  bool IsRemoved() const { return RemoveAdvertsManager::IsAdvertTypeRemoved(monitoringAdType); }
  bool IsReady() const;
  void DisplayIfActive() const;

  AdType monitoringAdType = AdType::VideoReward;
  bool onlyUseHighValueAdverts = false;
  // It takes an advert of the type that is active already, such as a hidden banner.
  bool displayAdOnReady = false;
  // Counted in unscaled time, so slowing or stopping game time doesn't stretch it. At zero or less
  // the advert is displayed within RefreshState itself.
  float delayDisplayAdOnReady = 0;
  engine::SceneEvent<bool> adReadyStateEvent;
  engine::SceneEvent<> adReadyEvent;
  engine::SceneEvent<> adNotReadyEvent;
  engine::SceneEvent<> adRemovedEvent;
  engine::SceneEvent<> adNotRemovedEvent;
};

void AdvertReadyHandler::WhenStarted() {
  // The subscriptions below tell only of later changes, so the present state is raised here.
  RefreshState();
  AdvertManager::AdvertCacheStateChangedAction() += {this, &AdvertReadyHandler::RefreshState};
  RemoveAdvertsManager::RemoveAdvertsUpdateStateAction() += {this, &AdvertReadyHandler::RefreshState};
}

void AdvertReadyHandler::RefreshState() {
  (IsRemoved() ? adRemovedEvent : adNotRemovedEvent).Raise();

  const bool isReady = IsReady();
  adReadyStateEvent.Raise(isReady);
  if (!isReady) return adNotReadyEvent.Raise();
  adReadyEvent.Raise();

  // Removal holds back only the display. By now adReadyEvent has been raised, even for a removed
  // type that is loaded.
  if (!displayAdOnReady || IsRemoved()) return;
  if (delayDisplayAdOnReady <= 0) return DisplayIfActive();
  Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(delayDisplayAdOnReady,
                                                         {this, &AdvertReadyHandler::DisplayIfActive});
}

bool AdvertReadyHandler::IsReady() const {
  return onlyUseHighValueAdverts ? AdvertManager::IsHighValuePlatformAdLoaded(monitoringAdType)
                                 : AdvertManager::IsAdLoaded(monitoringAdType);
}

void AdvertReadyHandler::DisplayIfActive() const {
  // Readiness is asked again because the advert that RefreshState saw may be gone once the delay
  // is over.
  if (IsReady() && AdvertManager::IsAdActive(monitoringAdType)) AdvertManager::DisplayAd(monitoringAdType, "");
}

void AdvertReadyHandler::Describe(engine::TypeOf<AdvertReadyHandler>& type) {
  type.Base<engine::Component>()
      .Field("monitoringAdType", &AdvertReadyHandler::monitoringAdType)
      .Field("onlyUseHighValueAdverts", &AdvertReadyHandler::onlyUseHighValueAdverts)
      .Field("displayAdOnReady", &AdvertReadyHandler::displayAdOnReady)
      .Field("delayDisplayAdOnReady", &AdvertReadyHandler::delayDisplayAdOnReady)
      .Field("adReadyStateEvent", &AdvertReadyHandler::adReadyStateEvent)
      .Field("adReadyEvent", &AdvertReadyHandler::adReadyEvent)
      .Field("adNotReadyEvent", &AdvertReadyHandler::adNotReadyEvent)
      .Field("adRemovedEvent", &AdvertReadyHandler::adRemovedEvent)
      .Field("adNotRemovedEvent", &AdvertReadyHandler::adNotRemovedEvent)
      .Operation("RefreshState", &AdvertReadyHandler::RefreshState);
}
static const engine::Registered<AdvertReadyHandler> registered;

}  // namespace Zorv::Adverts

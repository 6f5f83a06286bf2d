// Tells its scene whether one kind of advert is removed.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/adverts/ad_type.h"

namespace Zorv::Adverts {

class RemoveAdsHandler : public engine::Component {
 public:
  bool RemovedAdsState() const;
  void Refresh();

  static void Describe(engine::TypeOf<RemoveAdsHandler>& type);

 private:
  void WhenStarted() override;
  void WhenEnabled() override;

  AdType removeAdType = AdType::Interstitial;
  engine::SceneEvent<> removedAdsEvent;
  engine::SceneEvent<> notRemovedAdsEvent;
  bool startHasRun = false;
};

}  // namespace Zorv::Adverts

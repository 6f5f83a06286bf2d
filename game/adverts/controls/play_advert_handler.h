// Lets a scene play an advert of any type, and hear how that went.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/adverts/ad_type.h"

namespace engine {
class Button;
}

namespace Zorv::Adverts {

class PlayAdvertHandler : public engine::Component {
 public:
  void RequestPlayAdvert();

  // Each after its scene event. An advert that is closed early raises nothing.
  engine::Event<> advertPlayCompleteAction;
  engine::Event<> advertPlayFailAction;

  static void Describe(engine::TypeOf<PlayAdvertHandler>& type);

 private:
  void WhenStarted() override;
  void OnWatched() const;
  void OnFailed() const;

  AdType adType = AdType::Interstitial;
  std::string placementDescription;
  bool linkToButton = false;
  engine::Ref<engine::Button> linkButton;
  engine::SceneEvent<> advertPlayCompleteEvent;
  engine::SceneEvent<> advertPlayFailEvent;
};

}  // namespace Zorv::Adverts

// A banner on the screen, as the advert service lays it over the game.
#pragma once

#include "engine/base/action.h"
#include "engine/platform/ad_mediation.h"

namespace engine {
class Object;
}

namespace services {

// A script taps it by the name "AdBanner". It makes its objects when it is first shown.
class BannerView {
 public:
  void Show(engine::MaxBannerPosition position, const engine::Action<>& onTap);
  void Hide();
  void Destroy();

 private:
  engine::Ref<engine::Object> canvas;
};

}  // namespace services

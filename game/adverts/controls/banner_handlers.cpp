// What shows the banner, and what gets out of its way.
#include "engine/platform/ad_mediation.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/ui_rect.h"
#include "game/adverts/advert_manager.h"
#include "game/adverts/remove_adverts_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/ui/screens/ui_screen_manager.h"

namespace Zorv::Adverts {

using Conditions::ConditionManager;
using UI::UiScreenManager;

// Keeps the banner up while a condition holds. The banner outlives its scene: the next needs one of these to hide it.
class BannerDisplayHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<BannerDisplayHandler>& type) {
    type.Base<engine::Component>().Field("displayConditionId", &BannerDisplayHandler::displayConditionId);
  }

 private:
  void WhenStarted() override {
    const engine::Action<> refresh(this, &BannerDisplayHandler::Refresh);
    ConditionManager::SubscribeToConditionEnableStateChange(displayConditionId, refresh,
                                                            /*triggerActionOnSubscribe=*/true);
    AdvertManager::AdvertCacheStateChangedAction() += refresh;
    RemoveAdvertsManager::RemoveAdvertsUpdateStateAction() += refresh;
  }

  void Refresh() const {
    const bool isWanted = ConditionManager::IsConditionEnabled(displayConditionId) &&
                          AdvertManager::IsAdLoaded(AdType::Banner) &&
                          !RemoveAdvertsManager::IsAdvertTypeRemoved(AdType::Banner);
    if (isWanted == AdvertManager::IsDisplayingAd(AdType::Banner)) return;
    isWanted ? AdvertManager::DisplayAd(AdType::Banner, "") : AdvertManager::HideBannerAd();
  }

  std::string displayConditionId;
};
static const engine::Registered<BannerDisplayHandler> displayHandler;

// Tells its scene whether a banner is up.
class BannerDisplayingHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<BannerDisplayingHandler>& type) {
    type.Base<engine::Component>()
        .Field("displayingEvent", &BannerDisplayingHandler::displayingEvent)
        .Field("notDisplayingEvent", &BannerDisplayingHandler::notDisplayingEvent);
  }

 private:
  void WhenStarted() override {
    Refresh();
    AdvertManager::BannerDisplayStateChangeAction() += {this, &BannerDisplayingHandler::Refresh};
  }

  void Refresh() const {
    (AdvertManager::IsDisplayingAd(AdType::Banner) ? displayingEvent : notDisplayingEvent).Raise();
  }

  engine::SceneEvent<> displayingEvent;
  engine::SceneEvent<> notDisplayingEvent;
};
static const engine::Registered<BannerDisplayingHandler> displayingHandler;

// Lifts the lower edge of its rectangle over the banner. It stays up behind a screen for which the banner has made way,
// so that no button jumps from under a finger when that closes.
class BannerRoom : public engine::Component {
 public:
  void SetNeeded(bool value) {
    isNeeded = value;
    Refresh();
  }

  static void Describe(engine::TypeOf<BannerRoom>& type) {
    type.Base<engine::Component>().Operation("SetNeeded", &BannerRoom::SetNeeded);
  }

 private:
  void WhenStarted() override { UiScreenManager::ScreenEndDisplayAction() += {this, &BannerRoom::Refresh}; }

  void Refresh() {
    if (isNeeded == isLifted || (isLifted && UiScreenManager::IsDisplayingScreen())) return;
    isLifted = isNeeded;
    engine::UiRect::Of(Owner()).SetOffsetMin({0, isLifted ? engine::AdMediation::kBannerHeight : 0});
  }

  bool isNeeded = false;
  bool isLifted = false;
};
static const engine::Registered<BannerRoom> room;

}  // namespace Zorv::Adverts

/*
 * Joins scene components to the static events of the season. The two bases hand the present value
 * to their derived class at start and then pass on each later one. A display request goes from a
 * behaviour's operation through a static event to the listeners that have started, and each raises
 * its own scene event. Nothing is kept of a request, so one raised before a listener has started
 * doesn't reach it.
 */
#include "game/cosmetics/season/season_actions.h"

#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"

namespace Gameplay::Cosmetics {

using engine::Component;
using engine::Registered;
using engine::TypeOf;

// The event tells only of later sets, so the present one is asked for first. An override that
// leaves this call out hears of no set at all. A derived class gets its first call from within its
// own start, so what it uses there must be ready by then.
void CosmeticDeliverySetDependantAction::WhenStarted() {
  OnSetCurrentSet(CosmeticDeliveryManager::CurrentSet());
  CosmeticDeliveryManager::OnSetCurrentSet() += {this, &CosmeticDeliverySetDependantAction::OnSetCurrentSet};
}

void CosmeticDeliveryStateDependantAction::WhenStarted() {
  SetState(CosmeticDeliveryManager::CurrentState());
  CosmeticDeliveryManager::OnSetState() += {this, &CosmeticDeliveryStateDependantAction::SetState};
}

class CosmeticDeliveryRequestDisplayOfferListener : public Component {
 public:
  static void Describe(TypeOf<CosmeticDeliveryRequestDisplayOfferListener>& type) {
    type.Base<Component>().Field("onRequestDisplay", &CosmeticDeliveryRequestDisplayOfferListener::onRequestDisplay);
  }

 private:
  void WhenStarted() override {
    CosmeticDeliveryRequestDisplayOfferBehaviour::OnRequestDisplayOffer() +=
        {this, [this] { onRequestDisplay.Raise(); }};
  }

  engine::SceneEvent<> onRequestDisplay;
};
static const Registered<CosmeticDeliveryRequestDisplayOfferListener> offerListener;

class CosmeticDeliveryRequestDisplayInfoListener : public Component {
 public:
  static void Describe(TypeOf<CosmeticDeliveryRequestDisplayInfoListener>& type) {
    type.Base<Component>().Field("onDisplay", &CosmeticDeliveryRequestDisplayInfoListener::onDisplay);
  }

 private:
  void WhenStarted() override {
    CosmeticDeliveryRequestDisplayInfoBehaviour::OnRequestDisplayInfoPanel() += {this, [this] { onDisplay.Raise(); }};
  }

  engine::SceneEvent<> onDisplay;
};
static const Registered<CosmeticDeliveryRequestDisplayInfoListener> infoListener;

void CosmeticDeliverySetDependantAction::Describe(TypeOf<CosmeticDeliverySetDependantAction>& type) {
  type.Base<Component>();
}
void CosmeticDeliveryStateDependantAction::Describe(TypeOf<CosmeticDeliveryStateDependantAction>& type) {
  type.Base<Component>();
}
void CosmeticDeliveryRequestDisplayOfferBehaviour::Describe(
    TypeOf<CosmeticDeliveryRequestDisplayOfferBehaviour>& type) {
  // The instance goes unused: the request is static, so one component reaches the listeners
  // wherever they are.
  type.Base<Component>().Operation("RequestDisplayOffer",
                                   [](CosmeticDeliveryRequestDisplayOfferBehaviour&) { RequestDisplay(); });
}
static const Registered<CosmeticDeliveryRequestDisplayOfferBehaviour> offerRequest;
void CosmeticDeliveryRequestDisplayInfoBehaviour::Describe(TypeOf<CosmeticDeliveryRequestDisplayInfoBehaviour>& type) {
  type.Base<Component>().Operation("RequestDisplayInfo",
                                   [](CosmeticDeliveryRequestDisplayInfoBehaviour&) { RequestDisplay(); });
}
static const Registered<CosmeticDeliveryRequestDisplayInfoBehaviour> infoRequest;

}  // namespace Gameplay::Cosmetics

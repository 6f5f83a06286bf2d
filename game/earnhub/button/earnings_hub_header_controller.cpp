// The top of the hub's screen: its name, or the banner of the special offer.
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/ui_rect.h"
#include "game/earnhub/display/earn_hub_display.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/special/earnings_hub_special_offer_handler.h"

namespace Zorv::EarningHub::Header {

using SpecialOffer::EarningsHubSpecialOfferHandler;

// Waits for the hub to be ready, then picks the header anew whenever the display starts to open or
// an offer is claimed.
class EarningsHubHeaderController : public engine::Component {
  using Self = EarningsHubHeaderController;

 public:
  void RefreshHeaderSection() {
    // Asked once and used three times, so one of the two headers is active, not both, and the
    // height belongs to it.
    const bool hasOffer = EarningsHubSpecialOfferHandler::HasOfferToShow();
    specialOfferObj->Owner().SetActive(hasOffer);
    defaultHeaderObj->Owner().SetActive(!hasOffer);
    // With a banner 300 high and a default header 120 high, the section is 300 high while there is
    // an offer and 120 without one.
    rectTransform->SetHeight((hasOffer ? specialOfferObj : defaultHeaderObj)->Size().y);
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("rectTransform", &Self::rectTransform)
        .Field("defaultHeaderObj", &Self::defaultHeaderObj)
        .Field("specialOfferObj", &Self::specialOfferObj)
        .Operation("RefreshHeaderSection", &Self::RefreshHeaderSection);
  }

 private:
  void WhenEnabled() override { EarningHubManager::WhenReady({this, &Self::OnHubInitialized}); }

  void OnHubInitialized() {
    // OpenStarted is raised before the opening animation is played, so the right header is in
    // place when the display comes into view.
    EarningHubManager::ActiveDisplay()->OpenStarted.Resubscribe({this, &Self::RefreshHeaderSection});
    // Covers a claim made while the display is open, when no new OpenStarted would come.
    EarningsHubSpecialOfferHandler::OfferClaimedAction().Resubscribe({this, &Self::RefreshHeaderSection});
  }

  engine::Ref<engine::UiRect> rectTransform;
  engine::Ref<engine::UiRect> defaultHeaderObj;
  engine::Ref<engine::UiRect> specialOfferObj;
};
static const engine::Registered<EarningsHubHeaderController> registered;

}  // namespace Zorv::EarningHub::Header

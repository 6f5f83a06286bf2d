// The hub's screen while it has no offers of its own: offerwalls, gift cards and the maker's games.
#include <array>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/ui_rect.h"
#include "game/earnhub/display/earn_hub_display.h"
#include "game/earnhub/display/hub_tile.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/remote/remote_earnings_hub.h"
#include "game/earnhub/special/earnings_hub_special_offer_handler.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Zorv::EarningHub::UI {

using Remote::RemoteEarningsHub;

class EarnHubDisplayPlatformsVersion : public EarnHubDisplay {
 public:
  static void Describe(engine::TypeOf<EarnHubDisplayPlatformsVersion>& type) {
    type.Base<EarnHubDisplay>()
        .Field("scrollRect", &EarnHubDisplayPlatformsVersion::scrollRect)
        .Field("scrollRectEnableThreshold", &EarnHubDisplayPlatformsVersion::scrollRectEnableThreshold)
        .Field("scrollRectEnableTarget", &EarnHubDisplayPlatformsVersion::scrollRectEnableTarget)
        .Field("displays", &EarnHubDisplayPlatformsVersion::displays);
  }

 private:
  static constexpr std::array DefaultSectionDisplayOrder = {
      EarningHubSectionType::Offerwall, EarningHubSectionType::Giftcard, EarningHubSectionType::Games};

  void OnDisplayOpenStarted() override {
    scrollRect->SetVertical(false);
    if (RemoteEarningsHub::ShouldOverrideEarningsSectionDisplayOrder()) {
      Order(RemoteEarningsHub::RemoteOverrideEarningsSectionDisplayOrder());
    } else {
      Order(DefaultSectionDisplayOrder);
    }
  }

  // What fits on the screen stays where it is under a finger.
  void OnDisplayOpenCompleted() override {
    scrollRect->SetVertical(scrollRectEnableTarget->Size().y >= scrollRectEnableThreshold);
  }

  void OnDisplayCloseStarted() override { scrollRect->SetVertical(false); }

  // A section that the order leaves out stays above the others, and one that this screen lacks is passed over.
  void Order(std::span<const EarningHubSectionType> order) const {
    for (const EarningHubSectionType section : order) {
      if (const auto* shown = displays.TryGetValue(section)) (*shown)->SetAsLastSibling();
    }
  }

  engine::Ref<engine::ScrollView> scrollRect;
  float scrollRectEnableThreshold = 1560;
  engine::Ref<engine::UiRect> scrollRectEnableTarget;
  Serialization::SerializableDictionary<EarningHubSectionType, engine::Ref<engine::Object>> displays;
};
static const engine::Registered<EarnHubDisplayPlatformsVersion> display;

// Gives its target the height of all that it has to hold. It stands below the sections, so that those have chosen what
// they show when it measures them.
class EarningsHubSectionResizer : public engine::Component {
 public:
  static void Describe(engine::TypeOf<EarningsHubSectionResizer>& type) {
    type.Base<engine::Component>()
        .Field("emptyNote", &EarningsHubSectionResizer::emptyNote)
        .Field("target", &EarningsHubSectionResizer::target)
        .Field("elements", &EarningsHubSectionResizer::elements);
  }

 private:
  void WhenEnabled() override { EarningHubManager::WhenReady({this, &EarningsHubSectionResizer::FollowDisplay}); }

  void FollowDisplay() {
    EarningHubManager::ActiveDisplay()->OpenStarted.Resubscribe({this, &EarningsHubSectionResizer::UpdateSize});
    // The banner of an offer that is paid leaves the screen.
    SpecialOffer::EarningsHubSpecialOfferHandler::OfferClaimedAction().Resubscribe(
        {this, &EarningsHubSectionResizer::UpdateSize});
  }

  void UpdateSize() {
    // A platform that doesn't answer leaves its section without tiles.
    const bool hasOffer = SpecialOffer::EarningsHubSpecialOfferHandler::HasOfferToShow();
    emptyNote->SetActive(!hasOffer && target->Owner().AllBelow<HubTile>().empty());
    engine::UiRect::LayOutNow();
    float height = 0;
    for (const auto& element : elements) height += element->Size().y;
    target->SetHeight(height);
  }

  engine::Ref<engine::Object> emptyNote;  // On while there is nothing else to show.
  engine::Ref<engine::UiRect> target;
  std::vector<engine::Ref<engine::UiRect>> elements;
};
static const engine::Registered<EarningsHubSectionResizer> resizer;

}  // namespace Zorv::EarningHub::UI

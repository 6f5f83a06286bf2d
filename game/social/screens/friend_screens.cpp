// Opens what is about one person or one thing. Those screens are only made when they are first needed, too late to hear
// whom they are about.
#include "engine/types/describe.h"
#include "game/social/screens/helper_cards.h"
#include "game/social/screens/helper_stay_screen.h"
#include "game/social/screens/social_helper_cosmetic_display_slot.h"
#include "game/social/screens/social_helper_cosmetic_preview.h"
#include "game/ui/screens/on_demand.h"

namespace Game::Social {

class FriendScreens : public engine::Component {
 public:
  static void Describe(engine::TypeOf<FriendScreens>& type) {
    type.Base<engine::Component>()
        .Field("hirePanel", &FriendScreens::hirePanel)
        .Field("itemCard", &FriendScreens::itemCard);
  }

 private:
  void WhenStarted() override {
    SocialHelperAvailableCharacterDisplay::OnRequestHireHelper() += {this, &FriendScreens::OfferToHire};
    SocialHelperCosmeticDisplaySlot::OnRequestDisplayCosmeticInfo() += {this, &FriendScreens::ShowItem};
  }
  void OfferToHire(const DataSocialHelperPlayer& candidate) {
    hirePanel->Get<SocialHelperHireHelperScreen>().RequestHireHelper(candidate);
  }
  void ShowItem(const DataSocialHelperCosmetic& item) {
    itemCard->Get<SocialHelperCosmeticPreview>().DisplayItem(item);
  }

  engine::Ref<Zorv::UI::OnDemand> hirePanel;
  engine::Ref<Zorv::UI::OnDemand> itemCard;
};
static const engine::Registered<FriendScreens> registered;

}  // namespace Game::Social

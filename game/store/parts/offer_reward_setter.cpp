// Shows one of the things that an offer holds.
#include "engine/draw/sprite.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/store/offers/data_offer.h"
#include "game/store/offers/offer_manager.h"

namespace Gameplay::Offers {

using Data::OfferType;

// Looks its offer up once, at the start, and hands the sprite of a single reward to the listeners
// of onSetRewardIcon. It subscribes to nothing, so a later change of the offer isn't followed.
class OfferIndividualRewardSetter : public engine::Component {
 public:
  static void Describe(engine::TypeOf<OfferIndividualRewardSetter>& type) {
    type.Base<engine::Component>()
        .Field("offerType", &OfferIndividualRewardSetter::offerType)
        .Field("rewardIndex", &OfferIndividualRewardSetter::rewardIndex)
        .Field("onSetRewardIcon", &OfferIndividualRewardSetter::onSetRewardIcon);
  }

 private:
  void WhenStarted() override {
    const Data::DataOffer* offer = OfferManager::TryGetOfferData(offerType);
    // Without an offer or a reward at that place the event isn't raised, and listeners keep their
    // icon. With two rewards, index 1 passes and 2 stops here.
    if (!offer || rewardIndex >= std::ssize(offer->Rewards())) return;
    onSetRewardIcon.Raise(Castle::CastleDataAccessor::GetRewardSprite(offer->Rewards()[rewardIndex]));
  }

  OfferType offerType = OfferType::None;
  int rewardIndex = 0;
  engine::SceneEvent<std::shared_ptr<engine::Sprite>> onSetRewardIcon;
};
static const engine::Registered<OfferIndividualRewardSetter> individualReward;

}  // namespace Gameplay::Offers

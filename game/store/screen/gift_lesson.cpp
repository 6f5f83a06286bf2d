// What the lesson on the store needs to know: where the gift lies, and that it is taken.
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/store/items/timed_free_rotation_handler.h"
#include "game/store/screen/store_screen.h"
#include "game/ui/scene/follow_transform.h"

namespace Gameplay::Offers {

class GiftLesson : public engine::Component {
 public:
  static void Describe(engine::TypeOf<GiftLesson>& type) {
    type.Base<engine::Component>().Field("follower", &GiftLesson::follower).Field("onTaken", &GiftLesson::onTaken);
  }

 private:
  void WhenStarted() override {
    // The screen is only made when it first opens.
    StoreScreen::OnOpened() += {this, [this](const engine::Ref<StoreScreen>& store) {
                                  follower->SetFollowTarget(store->Owner().FindBelow("ClaimGift"));
                                }};
    TimedFreeRotationHandler::OnClaimFreeGift() += {this, [this] { onTaken.Raise(); }};
  }

  engine::Ref<Zorv::General::FollowTransform> follower;
  engine::SceneEvent<> onTaken;
};
static const engine::Registered<GiftLesson> registered;

}  // namespace Gameplay::Offers

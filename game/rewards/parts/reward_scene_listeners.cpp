// Show in a scene what the live events have granted.
#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/rewards/requests/reward_payloads.h"
#include "game/rewards/requests/reward_scene_listener.h"
#include "game/ui/flights/currency_blast.h"

namespace Game::Rewards {

using Zorv::RewardSystem::RewardInfo;
using Zorv::RewardSystem::RewardSceneListenerOf;

// Lets icons fly from where the reward came. They bring nothing: it is granted already.
class CurrencyBlastRewardSceneListener : public RewardSceneListenerOf<BasicRewardPayload> {
 public:
  static void Describe(engine::TypeOf<CurrencyBlastRewardSceneListener>& type) {
    // The scene has to set currencyBlaster and targetTransform through these fields, since an
    // animated reward uses both.
    type.Base<RewardSceneListener>()
        .Field("currencyBlaster", &CurrencyBlastRewardSceneListener::currencyBlaster)
        .Field("targetTransform", &CurrencyBlastRewardSceneListener::targetTransform)
        .Field("blastCap", &CurrencyBlastRewardSceneListener::blastCap);
  }

 private:
  bool TryHandleRewardWithPayload(const RewardInfo& info, const BasicRewardPayload& payload) override {
    // A reward that isn't to be animated is reported as not handled, and no icon flies.
    if (!payload.ShouldAnimate) return false;
    // The fraction is cut off and the count kept within the cap: with a cap of 25, an amount of
    // 12.9 sends 12 icons, 50 sends 25, and a negative one sends none.
    const int count = engine::Clamp(engine::TruncateToInt(info.RewardAmount()), 0, blastCap);
    currencyBlaster->Burst(payload.Position, *targetTransform, count, 0, UI::EffectSpace::Screen);
    return true;
  }

  engine::Ref<UI::CurrencyBlast> currencyBlaster;
  engine::Ref<engine::Object> targetTransform;
  int blastCap = 25;
};
static const engine::Registered<CurrencyBlastRewardSceneListener> blastListener;

// Reacts only to the gems that its own product brought.
class RewardListenerHardCurrencyIapButton : public RewardSceneListenerOf<RewardPayloadHardCurrency> {
 public:
  static void Describe(engine::TypeOf<RewardListenerHardCurrencyIapButton>& type) {
    type.Base<RewardSceneListener>().Field("productId", &RewardListenerHardCurrencyIapButton::productId);
  }

 private:
  bool TryHandleRewardWithPayload(const RewardInfo&, const RewardPayloadHardCurrency& payload) override {
    // The answer is all that this gives; the amount isn't looked at. Both conditions must hold, so
    // gems that weren't bought are turned down whatever id they carry.
    return payload.FromPurchase && payload.PurchasedProductId == productId;
  }

  // Set in the scene and compared letter for letter with the id in the payload.
  std::string productId;
};
static const engine::Registered<RewardListenerHardCurrencyIapButton> buttonListener;

}  // namespace Game::Rewards

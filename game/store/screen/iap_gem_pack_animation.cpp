// Celebrates gems that were paid for: they fly in, and their total counts up.
#include <algorithm>
#include <cmath>

#include "engine/animation/particles.h"
#include "engine/math/curve.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/text/currency_helper.h"
#include "game/store/items/sold_goods.h"
#include "game/ui/audio/audio_fader.h"
#include "game/ui/flights/currency_blast.h"
#include "game/ui/scene/scale_animation.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Offers {

using Zorv::Helper::CurrencyHelper::CurrencyToString;

class IAPGemPackAnimation : public engine::Component {
 public:
  // For gems that are already in the wallet.
  void StartGemAnimation(int gems);
  void StartGemAnimation(double gems) { StartGemAnimation(static_cast<int>(gems)); }
  void SetContainerBackSprite(std::shared_ptr<engine::Sprite> sprite) { containerBack->SetSprite(std::move(sprite)); }
  void SetContainerFrontSprite(std::shared_ptr<engine::Sprite> sprite) { containerFront->SetSprite(std::move(sprite)); }

  static void Describe(engine::TypeOf<IAPGemPackAnimation>& type);

 private:
  engine::Routine Count(int gems);
  void Burst(int count);
  void ShowTotal() { totalGemDisplay->SetText(CurrencyToString(total)); }

  engine::Ref<Game::UI::CurrencyBlast> gemBlaster;
  engine::Ref<engine::Label> totalGemDisplay;
  engine::Curve gemTickCurve = engine::Curve::Constant(1);
  engine::Ref<engine::Image> containerBack;
  engine::Ref<engine::Image> containerFront;
  float blasterTickRate = 0.25f;  // Seconds from burst to burst.
  float maxBlastAmount = 6;       // Gems in the largest.
  float startDelay = 0.5f;
  float maxGems = 1000;  // As many take maxTime.
  float minTime = 1;
  float maxTime = 3;
  engine::Ref<Game::Audio::AudioFader> gemAudioFader;
  engine::Ref<engine::Particles> gemArriveParticles;
  engine::Ref<ScaleAnimation> totalPulse;
  engine::Ref<engine::Button> finishButton;

  double total = 0;  // As far as it has counted. The last bursts arrive when that is over.
};

static double GemsInWallet() {
  return Economy::CurrencyWallet::GetWalletInstance(Economy::CurrencyType::HardCurrency)->CurrentAmount();
}

void IAPGemPackAnimation::StartGemAnimation(int gems) {
  total = GemsInWallet() - gems;
  Owner().SetActive(true);
  ShowTotal();
  finishButton->Owner().SetActive(false);
  StartRoutine(Count(gems));
}

engine::Routine IAPGemPackAnimation::Count(int gems) {
  const float share = std::clamp(static_cast<float>(gems) / maxGems, 0.f, 1.f);
  const float duration = minTime + (maxTime - minTime) * share;
  co_await engine::RealSeconds{startDelay};
  gemAudioFader->SetVolume(1);
  gemAudioFader->FadeAudioSource(0, duration, /*playOnFade=*/true);
  const double startCount = total;
  int bursts = 0;
  for (float time = 0; time < duration;) {
    total = startCount + time / duration * gems;
    time += engine::Time::UnscaledDelta();
    const int due = static_cast<int>(std::ceil(time / blasterTickRate));
    if (due > bursts) {
      Burst(static_cast<int>(gemTickCurve.Evaluate(time / duration) * maxBlastAmount));
      bursts = due;
    }
    co_await engine::NextFrame{};
  }
  co_await engine::RealSeconds{0.5};
  total = GemsInWallet();
  ShowTotal();
  finishButton->Owner().SetActive(true);
}

void IAPGemPackAnimation::Burst(int count) {
  gemBlaster->Burst(gemBlaster->Owner().Position(), count, {this, [this] {
                                                              gemArriveParticles->Play();
                                                              totalPulse->Activate();
                                                              ShowTotal();
                                                            }});
}

void IAPGemPackAnimation::Describe(engine::TypeOf<IAPGemPackAnimation>& type) {
  using Self = IAPGemPackAnimation;
  type.Base<engine::Component>()
      .Field("gemBlaster", &Self::gemBlaster)
      .Field("totalGemDisplay", &Self::totalGemDisplay)
      .Field("gemTickCurve", &Self::gemTickCurve)
      .Field("containerBack", &Self::containerBack)
      .Field("containerFront", &Self::containerFront)
      .Field("blasterTickRate", &Self::blasterTickRate)
      .Field("maxBlastAmount", &Self::maxBlastAmount)
      .Field("startDelay", &Self::startDelay)
      .Field("maxGems", &Self::maxGems)
      .Field("minTime", &Self::minTime)
      .Field("maxTime", &Self::maxTime)
      .Field("gemAudioFader", &Self::gemAudioFader)
      .Field("gemArriveParticles", &Self::gemArriveParticles)
      .Field("totalPulse", &Self::totalPulse)
      .Field("finishButton", &Self::finishButton);
}
static const engine::Registered<IAPGemPackAnimation> animation;

// Stands beside the OnDemand of the celebration, and begins one for each pack of gems that is paid for.
class IAPGemPackListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<IAPGemPackListener>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override { SoldGoods::OnBundlePurchased() += {this, &IAPGemPackListener::OnPurchased}; }

  void OnPurchased(const Data::DataStoreBundle* bundle) {
    if (Data::DataAssetStoreBundles::Find(Data::BundleType::Gem, bundle->bundleId) != bundle) return;
    auto& onDemand = Owner().Require<Zorv::UI::OnDemand>();
    auto& celebration = onDemand.Get<IAPGemPackAnimation>();
    onDemand.Display();
    celebration.SetContainerFrontSprite(bundle->featureImage);
    celebration.StartGemAnimation(static_cast<double>(bundle->items.front().RewardMagnitude()));
  }
};
static const engine::Registered<IAPGemPackListener> listener;

}  // namespace Gameplay::Offers

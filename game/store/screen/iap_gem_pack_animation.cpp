/*
 * Replays a gain of gems that the wallet has already booked: the shown total starts lower by that
 * gain and climbs back to the wallet's amount. StartGemAnimation sets the starting value and
 * launches Count, a routine that raises the total frame by frame and sends off bursts of gems at a
 * steady beat. While it climbs, Count doesn't write the label; the callback given to each burst
 * does, with whatever the total has reached by then. At the end Count shows the wallet's own
 * amount and brings back the finish button.
 */
#include "game/store/screen/iap_gem_pack_animation.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/particles.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/text/currency_helper.h"
#include "game/ui/audio/audio_fader.h"
#include "game/ui/flights/currency_blast.h"
#include "game/ui/scene/scale_animation.h"

namespace Gameplay::Offers {

static double GemsInWallet() { return Economy::CurrencyWallet::Gems().CurrentAmount(); }

void IAPGemPackAnimation::StartGemAnimation(int gems) {
  // With 1250 gems in the wallet, 250 of them new, the count starts at 1000.
  total = GemsInWallet() - gems;
  Owner().SetActive(true);
  ShowTotal();
  finishButton->Owner().SetActive(false);
  StartRoutine(Count(gems));
}

void IAPGemPackAnimation::SetContainerBackSprite(std::shared_ptr<engine::Sprite> sprite) {
  containerBack->SetSprite(std::move(sprite));
}

void IAPGemPackAnimation::SetContainerFrontSprite(std::shared_ptr<engine::Sprite> sprite) {
  containerFront->SetSprite(std::move(sprite));
}

void IAPGemPackAnimation::ShowTotal() const {
  totalGemDisplay->SetText(Zorv::Helper::CurrencyHelper::CurrencyToString(total));
}

engine::Routine IAPGemPackAnimation::Count(int gems) {
  // With the default values, 250 gems are a share of 0.25 and take 1.5 seconds; 1000 or more take
  // 3.
  const float share = std::clamp(static_cast<float>(gems) / maxGems, 0.f, 1.f);
  const float duration = minTime + (maxTime - minTime) * share;
  co_await engine::RealSeconds{startDelay};
  // The fade of an earlier run has ended at 0, so the volume is raised first.
  gemAudioFader->SetVolume(1);
  gemAudioFader->FadeAudioSource(0, duration, /*playOnFade=*/true);
  const double startCount = total;
  int bursts = 0;
  for (float time = 0; time < duration;) {
    // Worked out from the start value each time, so no rounding adds up. Time is advanced only
    // afterwards, so the loop ends a little short of the full amount.
    total = startCount + time / duration * gems;
    time += engine::Time::UnscaledDelta();
    // Rounding up sends the first burst in the first frame that takes any time, and the next once
    // 0.25 seconds have passed. A frame of 0.6 seconds makes 3 due at once, but only one burst is
    // sent and the others are dropped.
    const int due = static_cast<int>(std::ceil(time / blasterTickRate));
    if (due > bursts) {
      Burst(static_cast<int>(gemTickCurve.Evaluate(time / duration) * maxBlastAmount));
      bursts = due;
    }
    co_await engine::NextFrame{};
  }
  co_await engine::RealSeconds{0.5};
  // Read anew, so the label ends on the exact amount, along with anything else that changed the
  // wallet meanwhile.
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

}  // namespace Gameplay::Offers

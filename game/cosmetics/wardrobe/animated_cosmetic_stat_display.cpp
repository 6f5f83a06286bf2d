/*
 * Shows one buff on a label and can count it up from its value at an earlier level. Setup has to
 * come first: it fetches the buff and decides whether there is anything to count, and
 * TryStartAnimation then starts the routine or does nothing. Both write through Show, so the name
 * and the format stay the same from frame to frame.
 */
#include "game/cosmetics/wardrobe/animated_cosmetic_stat_display.h"

#include <cmath>

#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"

namespace Gameplay::Cosmetics {

void AnimatedCosmeticStatDisplay::Setup(const std::string& cosmeticId, int currentLevel, int previousLevel,
                                        int statIndex) {
  currentBuff = CosmeticsDataAccessor::GetCosmeticBuffs(cosmeticId, currentLevel).at(statIndex);
  shouldAnimate = previousLevel >= 0;
  // The same index serves both levels, so a buff must keep its place in the list from level to
  // level.
  previousValue = shouldAnimate
                      ? CosmeticsDataAccessor::GetCosmeticBuffs(cosmeticId, previousLevel).at(statIndex).BuffValue
                      : currentBuff.BuffValue;
  Show(previousValue);
  addedValueDisplay->SetText(engine::Format("{0:0%}", currentBuff.BuffValue - previousValue));
  addedValueDisplay->Owner().SetActive(shouldAnimate);
}

void AnimatedCosmeticStatDisplay::TryStartAnimation() {
  if (shouldAnimate) StartRoutine(CountUp());
}

engine::Routine AnimatedCosmeticStatDisplay::CountUp() {
  // A duration of 0 skips the loop, and the division with it. From 0.1 to 0.3 in 1 second, the
  // frame at 0.25 shows 0.15.
  for (float passed = 0; passed < duration; passed += engine::Time::Delta()) {
    Show(std::lerp(previousValue, currentBuff.BuffValue, passed / duration));
    co_await engine::NextFrame{};
  }
  // The loop ends before the share reaches 1, so the exact end value is set here.
  Show(currentBuff.BuffValue);
}

void AnimatedCosmeticStatDisplay::Show(double value) const {
  statDisplay->SetText(engine::Format("+{0:0%} ", value) + engine::Trim(currentBuff.GetBuffDisplayName()));
}

void AnimatedCosmeticStatDisplay::Describe(engine::TypeOf<AnimatedCosmeticStatDisplay>& type) {
  type.Base<engine::Component>()
      .Field("statDisplay", &AnimatedCosmeticStatDisplay::statDisplay)
      .Field("addedValueDisplay", &AnimatedCosmeticStatDisplay::addedValueDisplay)
      .Field("duration", &AnimatedCosmeticStatDisplay::duration)
      .Operation("TryStartAnimation", &AnimatedCosmeticStatDisplay::TryStartAnimation);
}
static const engine::Registered<AnimatedCosmeticStatDisplay> registered;

}  // namespace Gameplay::Cosmetics

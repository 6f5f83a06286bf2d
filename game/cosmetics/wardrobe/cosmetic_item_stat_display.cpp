#include "game/cosmetics/wardrobe/cosmetic_item_stat_display.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/object.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace Gameplay::Cosmetics {

constexpr float kSecondsToCount = 1;
constexpr float kPulse = 0.25f;
constexpr float kPulseSeconds = 0.1f;

void CosmeticItemStatDisplay::SetStatDisplay(const CosmeticBuff& current, const NextBuff& next, bool levelUpReady) {
  statNameDisplay->Owner().SetActive(true);
  statValueDisplay->Owner().SetActive(true);
  if (lockedImage) lockedImage->SetEnabled(false);
  statNameDisplay->SetText(engine::Trim(current.GetBuffDisplayName()));
  statValueDisplay->SetText(current.GetBuffDisplayValue());
  nextStatHolder->SetActive(levelUpReady && next);
  if (next) nextStatValueDisplay->SetText(next->GetBuffDisplayValue());
}

void CosmeticItemStatDisplay::SetBackingColor(engine::Color color) const {
  if (backing) backing->SetColor(color);
  if (lockedImage) lockedImage->SetColor(color.WithAlpha(0.9f));
  if (activeStatHighlight) activeStatHighlight->SetColor(color.WithAlpha(0.9f));
}

void CosmeticItemStatDisplay::SetStatActive(bool isActive) const {
  if (activeStatHighlight) activeStatHighlight->SetEnabled(isActive);
}

void CosmeticItemStatDisplay::HideNextStatValue() const { nextStatHolder->SetActive(false); }

void CosmeticItemStatDisplay::ObscureStats() const {
  statNameDisplay->Owner().SetActive(false);
  statValueDisplay->Owner().SetActive(false);
  HideNextStatValue();
  if (lockedImage) lockedImage->SetEnabled(true);
}

void CosmeticItemStatDisplay::TweenCurrentBuff(const CosmeticBuff& current, const NextBuff& previous) {
  if (previous) StartRoutine(CountUp(current, previous->BuffValue));
}

engine::Routine CosmeticItemStatDisplay::CountUp(CosmeticBuff shown, double from) const {
  const double to = shown.BuffValue;
  engine::Object& text = statValueDisplay->Owner();
  int lastPercent = static_cast<int>(from * 100);
  float pulse = 0;
  for (float passed = 0; passed < kSecondsToCount + kPulseSeconds; passed += engine::Time::Delta()) {
    const double value = std::lerp(from, to, std::min(passed / kSecondsToCount, 1.0f));
    if (static_cast<int>(value * 100) > lastPercent) {
      lastPercent = static_cast<int>(value * 100);
      pulse = kPulse;
    }
    shown.BuffValue = value;
    statValueDisplay->SetText(shown.GetBuffDisplayValue());
    text.SetLocalScale(engine::Vec3::One() * (1 + pulse));
    pulse = std::max(0.0f, pulse - kPulse * engine::Time::Delta() / kPulseSeconds);
    co_await engine::NextFrame{};
  }
  shown.BuffValue = to;
  statValueDisplay->SetText(shown.GetBuffDisplayValue());
  text.SetLocalScale(engine::Vec3::One());
}

void CosmeticItemStatDisplay::Describe(engine::TypeOf<CosmeticItemStatDisplay>& type) {
  using Self = CosmeticItemStatDisplay;
  type.Base<engine::Component>()
      .Field("statNameDisplay", &Self::statNameDisplay)
      .Field("statValueDisplay", &Self::statValueDisplay)
      .Field("nextStatHolder", &Self::nextStatHolder)
      .Field("nextStatValueDisplay", &Self::nextStatValueDisplay)
      .Field("backing", &Self::backing)
      .Field("lockedImage", &Self::lockedImage)
      .Field("activeStatHighlight", &Self::activeStatHighlight);
}
static const engine::Registered<CosmeticItemStatDisplay> registered;

}  // namespace Gameplay::Cosmetics

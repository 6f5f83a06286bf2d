/*
 * Keeps a whole target and a fractional current value, and closes a share of the gap between them
 * each frame. SetTargetValue either leaves the count to EachFrame or jumps and writes the label
 * itself.
 */
#include "game/ui/parts/text/ui_text_count_up.h"

#include "engine/math/scalar.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"

namespace Zorv::UI {

// The approach itself never arrives, and from above the label would stay one too high.
constexpr double kSnapDistance = 0.5;

void UiTextCountUp::SetTargetValue(int target, bool instant) {
  targetValue = target;
  // With a limit of 5, going from 10 to 14 jumps and from 10 to 15 counts. A limit of 0 lets only
  // `instant` jump.
  if (!instant && std::abs(target - currentValue) >= maxDeltaForInstant) return;
  currentValue = target;
  SetScoreText(CurrentValueReadable());
}

void UiTextCountUp::SetScoreText(const std::string& text) { textComponent->SetText(text); }

std::string UiTextCountUp::CurrentValueReadable() const { return std::to_string(engine::CeilToInt(currentValue)); }

void UiTextCountUp::EachFrame() {
  const double shown = std::ceil(currentValue);
  // The clamp keeps a long frame from overshooting: at speed 8, 0.05 s covers 40% of the gap, and
  // 0.25 s lands on the target.
  currentValue += (targetValue - currentValue) * engine::Clamp01(countSpeed * engine::Time::Delta());
  if (std::abs(targetValue - currentValue) < kSnapDistance) currentValue = targetValue;
  // At rest both are the same whole number, so the label is left alone.
  if (currentValue != shown) SetScoreText(CurrentValueReadable());
}

void UiTextCountUp::Describe(engine::TypeOf<UiTextCountUp>& type) {
  type.Base<engine::Component>()
      .Field("textComponent", &UiTextCountUp::textComponent)
      .Field("countSpeed", &UiTextCountUp::countSpeed)
      .Field("maxDeltaForInstant", &UiTextCountUp::maxDeltaForInstant)
      .Operation("SetTargetValue", [](UiTextCountUp& self, int target) { self.SetTargetValue(target, false); })
      .Operation("SetScoreText", &UiTextCountUp::SetScoreText)
      .Operation("Reset", &UiTextCountUp::Reset);
}
static const engine::Registered<UiTextCountUp> registered;

}  // namespace Zorv::UI

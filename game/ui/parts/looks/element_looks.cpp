/*
 * Changes the look of elements through components that work independently of one another. The grey
 * button and the colour setter act once per call, while the pulse runs as a routine across frames.
 * The fader and the wanderer work from EachFrame: the fader rests once it is close to its goal,
 * and the wanderer keeps moving. The pulse alone has to put back what it changed, so each way out
 * of it goes through EndPulse.
 */
#include "game/ui/parts/looks/element_looks.h"

#include "engine/assets/resources.h"
#include "engine/draw/material.h"
#include "engine/random/noise.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/ui_rect.h"

namespace Game::UI {

using engine::Time;

void GreyscaleButton::SetInteractable(bool interactable) {
  auto& button = Owner().Require<engine::Button>();
  button.SetInteractable(interactable);
  // A button without a picture is still switched; only the tint is skipped.
  if (!button.Image()) return;
  button.Image()->SetMaterial(interactable ? nullptr
                                           : engine::Resources::Load<engine::Material>("GreyscaleUIMaterial"));
}

void GreyscaleButton::Describe(engine::TypeOf<GreyscaleButton>& type) {
  type.Base<engine::Component>().Operation("SetInteractable", &GreyscaleButton::SetInteractable);
}
static const engine::Registered<GreyscaleButton> greyscaleButton;

void ScalePulse::PulseScale() {
  // Restores the scale of a pulse still under way. Otherwise Pulse would take the swollen scale as
  // its start, and repeated calls would make the element grow for good.
  EndPulse();
  scalingRoutine = StartRoutine(Pulse());
}

engine::Routine ScalePulse::Pulse() {
  startScale = Owner().LocalScale();
  isPulsing = true;
  // With a runTime of 0.5 and frames of 0.1 seconds the share rises by 0.2 a frame. The last step
  // may fall short of 1, so EndPulse sets the exact starting scale afterwards.
  for (float share = 0; share <= 1; share += Time::Delta() / runTime) {
    Owner().SetLocalScale(Lerp(startScale, scaleAmount, scaleCurve.Evaluate(share)));
    co_await engine::NextFrame{};
  }
  EndPulse();
}

void ScalePulse::EndPulse() {
  scalingRoutine.Stop();
  // Also reached from WhenDisabled and PulseScale when no pulse runs. The flag then keeps an old
  // startScale from overwriting a scale set elsewhere, and exchanging it restores the scale once
  // per pulse.
  if (std::exchange(isPulsing, false)) Owner().SetLocalScale(startScale);
}

void ScalePulse::Describe(engine::TypeOf<ScalePulse>& type) {
  type.Base<engine::Component>()
      .Field("runTime", &ScalePulse::runTime)
      .Field("scaleAmount", &ScalePulse::scaleAmount)
      .Field("scaleCurve", &ScalePulse::scaleCurve)
      .Operation("PulseScale", &ScalePulse::PulseScale);
}
static const engine::Registered<ScalePulse> scalePulse;

void ToggleColourSetter::Describe(engine::TypeOf<ToggleColourSetter>& type) {
  type.Base<engine::Component>()
      .Field("onSetColour", &ToggleColourSetter::onSetColour)
      .Field("activeColour", &ToggleColourSetter::activeColour)
      .Field("inactiveColour", &ToggleColourSetter::inactiveColour)
      .Operation("ToggleColour", &ToggleColourSetter::ToggleColour);
}
static const engine::Registered<ToggleColourSetter> toggleColourSetter;

void ToggleFader::SetActive(bool active) {
  // currentLerp is left alone, so a fade reversed halfway continues from the opacity it has
  // reached.
  targetLerp = active ? 1 : 0;
  lerping = true;
}

void ToggleFader::EachFrame() {
  // The easing only creeps towards its goal, so a gap below 0.0001 counts as arrived. Until
  // SetActive is called nothing is written to the canvas, not even the initial currentLerp.
  lerping = lerping && std::abs(currentLerp - targetLerp) >= 0.0001f;
  if (!lerping) return;
  // Covers a share of the remaining gap, so the fade slows as it nears the end. At rate 4 and 0.05
  // seconds a frame that share is 0.2: from 1 towards 0 it gives 0.8, then 0.64.
  currentLerp = engine::Lerp(currentLerp, targetLerp, Time::Delta() * fadeRate);
  targetCanvas->SetOpacity(currentLerp);
}

void ToggleFader::Describe(engine::TypeOf<ToggleFader>& type) {
  type.Base<engine::Component>()
      .Field("fadeRate", &ToggleFader::fadeRate)
      .Field("targetCanvas", &ToggleFader::targetCanvas)
      .Field("currentLerp", &ToggleFader::currentLerp)
      .Field("targetLerp", &ToggleFader::targetLerp)
      .Operation("SetActive", &ToggleFader::SetActive);
}
static const engine::Registered<ToggleFader> toggleFader;

void RandomMovementWithinRect::EachFrame() {
  // Taking off 0.5 centres the noise on zero, so the element strays to both sides of its anchor. A
  // sway of 0.25 in a rectangle 200 wide is an offset of 50. Equal rates give both axes the same
  // sway, and the path becomes a straight line.
  const auto sway = [](float rate) { return engine::PerlinNoise(Time::Now() * rate, Time::Now() * rate) - 0.5f; };
  engine::UiRect::Of(Owner()).SetAnchoredPosition(Scaled(targetRect->Size(), {sway(xScrollRate), sway(yScrollRate)}));
}

void RandomMovementWithinRect::Describe(engine::TypeOf<RandomMovementWithinRect>& type) {
  type.Base<engine::Component>()
      .Field("targetRect", &RandomMovementWithinRect::targetRect)
      .Field("xScrollRate", &RandomMovementWithinRect::xScrollRate)
      .Field("yScrollRate", &RandomMovementWithinRect::yScrollRate);
}
static const engine::Registered<RandomMovementWithinRect> randomMovementWithinRect;

}  // namespace Game::UI

/*
 * Fades a graphic's colour and works out the tint it is drawn with. Both fades wrap their change
 * in a function of progress, which StartFade runs frame by frame as a routine or calls once with
 * 1.
 */
#include "engine/ui/graphic.h"

#include "engine/draw/material.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace engine {

void Graphic::FadeColor(engine::Color target, float seconds, Action<> whenDone) {
  // The start colour is captured now. Progress can pass 1 in the last frame, so from 1 on the
  // exact target is taken.
  StartFade([this, target, from = color](float t) { color = t < 1 ? Lerp(from, target, t) : target; }, seconds,
            std::move(whenDone));
}

void Graphic::FadeOpacity(float target, float seconds, Action<> whenDone) {
  StartFade([this, target, from = color.a](float t) { color.a = t < 1 ? Lerp(from, target, t) : target; }, seconds,
            std::move(whenDone));
}

void Graphic::StartFade(Action<float> blend, float seconds, Action<> whenDone) {
  // Dropping the old routine here means its whenDone is never reached.
  StopFade();
  if (seconds > 0 && Owner().IsActiveInHierarchy()) {
    fade = StartRoutine(Fade(std::move(blend), seconds, std::move(whenDone)));
    return;
  }
  // Zero seconds must end here, as the loop in Fade would not blend even once.
  blend(1);
  whenDone();
}

Routine Graphic::Fade(Action<float> blend, float seconds, Action<> whenDone) {
  for (float elapsed = 0; elapsed < seconds;) {
    co_await NextFrame{};
    elapsed += Time::UnscaledDelta();
    blend(elapsed / seconds);
  }
  whenDone();
}

Color Graphic::TintFor(const CanvasLook& look, engine::Color own) const {
  return own * look.tint * (material ? material->MainColor() : Color::White());
}

void Graphic::Describe(TypeOf<Graphic>& type) {
  type.Base<UiComponent>()
      .Field("color", &Graphic::color)
      .Field("material", &Graphic::material)
      .Field("blocksInput", &Graphic::blocksInput)
      .Operation("SetColor", &Graphic::SetColor)
      .Operation("SetOpacity", &Graphic::SetOpacity);
}
static const Registered<Graphic> registered;

}  // namespace engine

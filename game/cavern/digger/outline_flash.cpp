/*
 * Builds a tween that tints the outline, calls back at the peak and fades it to nothing.
 */
#include "game/cavern/digger/outline_flash.h"

#include "engine/draw/sprite_renderer.h"

namespace Events::CrystalCavern {

using namespace engine;

constexpr float kFadeSeconds = 0.4f;

// The tween reads and writes the renderer through captured references, so the renderer must live
// as long as the tween may run.
static TweenStep FadeTo(SpriteRenderer& outline, Color color) {
  return Tweens::Tint(
      outline, "outline", [&outline] { return outline.Color(); }, [&outline](Color next) { outline.SetColor(next); },
      color, kFadeSeconds);
}

Tween OutlineFlash(const Component& owner, SpriteRenderer& outline, Color color, Action<> atPeak) {
  outline.SetEnabled(true);
  return Tween(owner)
      .Then(FadeTo(outline, color))
      .Call(std::move(atPeak))
      .Then(FadeTo(outline, {0, 0, 0, 0}))
      // Unless another flash has taken it over.
      .Call({&outline, [&outline] { outline.SetEnabled(outline.Color().a > 0); }});
}

}  // namespace Events::CrystalCavern

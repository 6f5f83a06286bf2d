/*
 * Moves a menu between its resting place and out of sight. BeginMenuTransition puts it at its
 * starting end, and ApplyMenuTransition then carries it along as the progress grows. Both reduce
 * the state to one number, the distance away, which Place turns into an offset or a scale. A menu
 * of type None is only switched on or off, and one of type CustomAnimator is moved by its
 * Animator's triggers.
 */
#include "game/ui/menus/menu_transition.h"

#include "engine/animation/animator.h"
#include "engine/math/scalar.h"
#include "engine/scene/object.h"
#include "engine/ui/ui_rect.h"
#include "game/ui/menus/game_menu.h"

namespace Game::UI {
namespace {

using enum Zorv::UI::MenuTransitionType;

// How far a menu slides, in canvas units.
constexpr float offscreenX = 1100;
constexpr float offscreenY = 1700;

// `away` is 0 at rest and 1 out of sight.
void Place(GameMenu& menu, bool opening, float away) {
  const auto displace = [&menu](float x, float y) { engine::UiRect::Of(menu.Owner()).SetOffsets({x, y}, {x, y}); };
  switch (menu.TransitionType) {
    case SlideUpDown:
      return displace(0, -offscreenY * away);
    case SlideLeft:
      return displace(-offscreenX * away, 0);
    case SlideRight:
      return displace(offscreenX * away, 0);
    case SlideLeftRight:
      // It passes through in one direction: it opens from -1100 to 0 and closes from 0 to 1100.
      return displace((opening ? -offscreenX : offscreenX) * away, 0);
    case Scale:
      return menu.Owner().SetLocalScale(engine::Vec3{1, 1, 1} * (1 - away));
    case None:
    case CustomAnimator:
      return;
  }
}

}  // namespace

void BeginMenuTransition(GameMenu& menu, bool opening, float animatorSpeed) {
  // Puts the menu at its starting end at once, so an opening one isn't seen at rest before the
  // first progress arrives.
  Place(menu, opening, opening ? 1 : 0);
  if (menu.TransitionType == None) menu.Owner().SetActive(opening);

  auto* animator = menu.Owner().Get<engine::Animator>();
  if (menu.TransitionType != CustomAnimator || !animator) return;
  animator->SetSpeed(animatorSpeed);
  opening ? animator->SetTrigger("In") : animator->SetTrigger("Out");
}

void ApplyMenuTransition(GameMenu& menu, bool opening, float progress) {
  const auto* settings = Zorv::UI::UISettings::Settings().GetTransitionSettings(menu.TransitionType);
  // Without settings for its type the menu stays where BeginMenuTransition put it.
  if (!settings) return;
  const float share = engine::Clamp01((opening ? settings->InCurve : settings->OutCurve).Evaluate(progress));
  // A share of 0.25 leaves an opening menu 0.75 away and a closing one 0.25 away. The clamp cuts
  // off a curve that overshoots, so the menu never passes either end.
  Place(menu, opening, opening ? 1 - share : share);
}

}  // namespace Game::UI

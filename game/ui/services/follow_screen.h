// How the services that know every screen hear of its opening and closing.
#pragma once

#include "game/ui/screens/ui_screen.h"

namespace Game::UI {

// For the events of a screen's transitions. It asks the screen which way it goes, since an earlier listener may have
// turned the transition round.
template <class Watcher>
engine::Action<> FollowScreen(Watcher* watcher, const Zorv::UI::UiScreen& screen, void (Watcher::*open)(),
                              void (Watcher::*close)()) {
  return {watcher, [=, &screen] { (watcher->*(screen.IsDisplaying() ? open : close))(); }};
}

}  // namespace Game::UI

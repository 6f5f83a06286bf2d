// How a game menu moves in and out.
#pragma once

namespace Game::UI {

class GameMenu;

void BeginMenuTransition(GameMenu& menu, bool opening, float animatorSpeed);
// The progress runs from 0 to 1 either way.
void ApplyMenuTransition(GameMenu& menu, bool opening, float progress);

}  // namespace Game::UI

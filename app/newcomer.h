// Who answers a new player's questions in a run that has neither hands nor a script.
#pragma once

namespace app {

// One tap towards accepting the terms or giving an age, if either is being asked for.
void AnswerNewPlayersQuestion();

// Once the game is started: accepts the terms and gives an age, by taps, if and when those screens show.
void SendInNewcomer();
// The same, and then follows the tutorial's hand to its end, after which the mine works by itself.
void SendInShopkeeper();

}  // namespace app

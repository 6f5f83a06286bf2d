// What a fixture's tests need to choose between two accounts, as the player does.
#pragma once

#include <algorithm>
#include <string>

#include "engine/input/input_feed.h"
#include "engine/scene/object.h"
#include "engine/ui/tap_point.h"
#include "game/ui/screens/ui_screen.h"
#include "game/ui/screens/ui_screen_manager.h"

namespace Zorv::Authentication {

// Gives a fixture the player's moves on the account choice: wait until its screen is up, pick a
// card, confirm. The base must offer PlayUntil, Play and Step.
template <class Fixture>
class ChoosingFixture : public Fixture {
 protected:
  static bool IsChoiceOpen() {
    return std::ranges::any_of(UI::UiScreenManager::ActiveUiScreens(),
                               [](const auto& screen) { return screen->Owner().Name() == "AccountChoice"; });
  }
  static void AwaitChoice() {
    Fixture::PlayUntil(&ChoosingFixture::IsChoiceOpen);
    // IsChoiceOpen holds as soon as the screen is among the active ones, so some time passes
    // before the first tap.
    Fixture::Play(0.4);
  }
  static void Tap(const std::string& name) {
    engine::InputFeed::Tap(engine::FindTapPoint(name));
    Fixture::Step(2);
  }
  static void Choose(bool keepsDevice) {
    Tap(keepsDevice ? "DeviceAccount/Keep" : "GamesAccount/Keep");
    Fixture::Play(0.6);
    Tap("ConfirmAccount");
  }
};

}  // namespace Zorv::Authentication

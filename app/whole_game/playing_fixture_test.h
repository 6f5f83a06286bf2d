// The fixture of tests that play the mine by taps, and count what the player has.
#pragma once

#include "app/look.h"
#include "app/player.h"
#include "engine/draw/renderer.h"
#include "game/floor/wallet/currency_wallet.h"
#include "game/ui/tutorial/tutorial_manager.h"
#include "testing/game_fixture.h"
#include "testing/pictures.h"

namespace app {

class PlayingFixture : public GameFixture {
 protected:
  using CurrencyType = Gameplay::Economy::CurrencyType;

  static void Enter() {
    Boot();
    app::Play(ParseScript("2 tap AcceptTerms\n2.5 tap AgeSlider\n3 tap ConfirmAge"));
    Play(2);
  }
  // The button of the unlocks is there from then on.
  static void SkipTutorial() { Gameplay::Tutorial::TutorialManager::Instance()->ForceFullTutorialComplete(); }
  void KillAndReturn(double secondsLater = 0) {
    KillAndReopen(secondsLater);
    Boot();
    Play(4);
  }
  // And plays on for a second.
  static void Tap(const std::string& name) { app::Play(ParseScript("0 tap " + name)); }
  static void WatchAdvert(const std::string& button) {
    Tap(button);
    Play(7);
  }

  static bool CanTap(const std::string& name) { return std::ranges::count(Look().tappable, name) > 0; }
  static bool Shows(const std::string& text) {
    return testing::Value(Look().texts, testing::Contains(testing::HasSubstr(text)));
  }
  static Gameplay::Economy::CurrencyWallet& Wallet(CurrencyType currency) {
    return *Gameplay::Economy::CurrencyWallet::GetWalletInstance(currency);
  }
  static double Coins() { return Wallet(CurrencyType::SoftCurrency).CurrentAmount(); }
  static double Gems() { return Wallet(CurrencyType::HardCurrency).CurrentAmount(); }

  static void Photograph(const std::string& name) {
    EXPECT_THAT(Look().misfits, testing::IsEmpty());
    SavePicture(engine::Renderer::DrawFrame(), name);
  }
};

}  // namespace app

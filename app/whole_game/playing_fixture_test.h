// The fixture of tests that play the mine by taps, and count what the player has.
#pragma once

#include "app/look.h"
#include "app/player.h"
#include "engine/draw/renderer.h"
#include "engine/input/input_feed.h"
#include "engine/platform/run_figures.h"
#include "engine/storage/preferences.h"
#include "engine/ui/label.h"
#include "engine/ui/tap_point.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/ui/hud/attention.h"
#include "game/ui/tutorial/tutorial_manager.h"
#include "services/backend/backend_stand_in.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/game_fixture.h"
#include "testing/pictures.h"

namespace app {

class PlayingFixture : public GameFixture {
 protected:
  // Timed offers and the weekly dig come only to tests that ask for them.
  PlayingFixture() {
    services::RemoteConfigTable::Set("offers_enabled", "false");
    services::RemoteConfigTable::Set("limited_time_event", R"({"eventState": "Disabled"})");
  }
  static void OpenTheCavern() {
    services::RemoteConfigTable::Set(
        "limited_time_event",
        R"({"eventId": {"value": "crystal_caverns"}, "eventState": "Active", "startDate": <monday 08:00>, )"
        R"("endDate": <monday 08:00 + 6.23:00:00>})");
  }

  using CurrencyType = Gameplay::Economy::CurrencyType;

  static void Follow(std::string_view script) { app::Play(ParseScript(script)); }
  // What a new player is asked: the terms and the age.
  static void BootAndAnswer() {
    Boot();
    Follow("2 tap AcceptTerms\n2.5 tap AgeSlider\n3 tap ConfirmAge");
  }
  static void Enter() {
    BootAndAnswer();
    Play(2);
  }
  static void EnterAt(int stage) {
    engine::Preferences::SetString("Current Stage", std::to_string(stage));
    Enter();
    Gameplay::Tutorial::TutorialManager::Instance()->ForceFullTutorialComplete();
    BuildFirstStation();
  }
  // The backend believes no credit of more than some hundred.
  static void EarnSats(int sats) {
    using namespace Game::Vuz;
    for (; sats > 300; sats -= 300) VuzManager::Instance()->AddSatoshis(300, SatoshiSourceType::Mission, {});
    VuzManager::Instance()->AddSatoshis(sats, SatoshiSourceType::Mission, {});
  }
  // How long the next dialog that opens by itself waits after one has closed.
  static void SitOutTheQuietMinute() { Play(66); }
  // And goes to the map.
  static void FinishStage() {
    Gameplay::Stages::StageManager::ApplyStageComplete();
    Gameplay::Stages::StageManager::LeaveLevel();
    Play(3.5);
  }
  // The button of the unlocks is there from then on.
  static void EnterPastTheBasics() {
    Enter();
    SkipTutorial();
  }
  static void SkipTutorial() {
    Gameplay::Tutorial::TutorialManager::Instance()->ForceFullTutorialComplete();
    BuildFirstStation();
    Game::UI::Attention::EndPause();
  }
  // Before that no coins are for sale.
  static void BuildSomeStations() {
    for (int station = 0; station < 3; ++station) Gameplay::Economy::UpgradeManager::AddProductLevels(station, 1);
  }
  // In an empty mine nothing else would speak, nor while its greeting is being read.
  static void BuildFirstStation() {
    using Gameplay::Economy::UpgradeManager;
    if (UpgradeManager::GetProductUpgradeLevel(0) == 0) UpgradeManager::AddProductLevels(0, 1);
    engine::InputFeed::Tap({0, 0});
  }
  void KillAndReturn(double secondsLater = 0) {
    KillAndReopen(secondsLater);
    Boot();
    Play(4);
  }
  // And plays on for a second.
  static void Tap(const std::string& name) { Follow("0 tap " + name); }
  // Behind the portrait.
  static void OpenOptions() {
    Tap("OpenProfile");
    Tap("OpenOptions");
  }
  static void PressBack() { Follow("0 back"); }
  static void WatchAdvert(const std::string& button) {
    Tap(button);
    Play(7);
  }

  static bool Shows(const std::string& text) {
    return testing::Value(Look().texts, testing::Contains(testing::HasSubstr(text)));
  }
  static std::string TextOf(std::string_view label) {
    return engine::FindTapTarget(label).Require<engine::Label>().Text();
  }
  static Gameplay::Economy::CurrencyWallet& Wallet(CurrencyType currency) {
    return *Gameplay::Economy::CurrencyWallet::GetWalletInstance(currency);
  }
  static services::BackendStandIn& Backend() { return services::Get<services::BackendStandIn>(); }
  static double Coins() { return Wallet(CurrencyType::SoftCurrency).CurrentAmount(); }
  static double Gems() { return Wallet(CurrencyType::HardCurrency).CurrentAmount(); }
  // One of those that a run without a window prints at its end.
  static std::int64_t Figure(std::string_view name) {
    engine::Json figures = engine::Json::Object{};
    engine::RunFigures::Collecting().Raise(figures);
    return figures.Find(name)->AsInteger();
  }

  static void Photograph(const std::string& name) {
    EXPECT_THAT(Look().misfits, testing::IsEmpty());
    SavePicture(engine::Renderer::DrawFrame(), name);
  }
};

}  // namespace app

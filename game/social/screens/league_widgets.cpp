// What scenes tell of the league with: its state, the time until it changes, the player's place, and the way to its
// screens, which are only made when they are first needed.
#include <algorithm>

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/framework/web/connectivity_manager.h"
#include "game/localisation/formats/timer_display.h"
#include "game/localisation/localization_language_manager.h"
#include "game/social/league/social_leaderboard_manager.h"
#include "game/social/league/social_leaderboard_tables.h"
#include "game/social/screens/social_leaderboard_concluded_screen.h"
#include "game/social/screens/social_leaderboard_players_screen.h"
#include "game/social/screens/state_parts.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/hud/doors.h"
#include "game/ui/screens/on_demand.h"

namespace Game::Social {

using namespace engine;
using League = SocialLeaderboardManager;

namespace {

class SocialLeaderboardRequestOpenScreen : public Component {
 public:
  void RequestOpenScreen() { OnRequestOpenScreen().Raise(true); }
  void RequestOpenScreenPostEvent() { OnRequestOpenScreen().Raise(false); }
  static inline StaticEvent<bool> OnRequestOpenScreen;

  static void Describe(TypeOf<SocialLeaderboardRequestOpenScreen>& type) {
    type.Base<Component>()
        .Operation("RequestOpenScreen", &SocialLeaderboardRequestOpenScreen::RequestOpenScreen)
        .Operation("RequestOpenScreenPostEvent", &SocialLeaderboardRequestOpenScreen::RequestOpenScreenPostEvent);
  }
};
const Registered<SocialLeaderboardRequestOpenScreen> requestOpenScreen;

class LeagueScreens : public Component {
 public:
  static void Describe(TypeOf<LeagueScreens>& type) {
    type.Base<Component>().Field("table", &LeagueScreens::table).Field("result", &LeagueScreens::result);
  }

 private:
  void WhenStarted() override {
    SocialLeaderboardRequestOpenScreen::OnRequestOpenScreen() += {this, &LeagueScreens::OpenTable};
    League::OnNotifyConcluded() += {this, &LeagueScreens::CheckResult};
    // A result may have waited since an earlier run.
    League::OnStatusUpdated() += {this, &LeagueScreens::CheckResult};
    Zorv::Web::ConnectivityManager::OnConnectivityChanged() += {this, &LeagueScreens::CheckResult};
    // Its sats may turn into gems while one looks at them.
    SocialLeaderboardDataAccessor::OnRewardsUpdated() += {this, [this] {
                                                            if (result->IsDisplaying()) ShowResult();
                                                          }};
    CheckResult();
  }

  void WhenDisabled() override { UI::Doors::SetWaiting(UI::Door::Stars, "League", 0); }

  // Last league's result comes first.
  void OpenTable(bool generateNew) {
    if (League::ShouldShowFinalResult()) return ShowResult();
    table->Get<SocialLeaderboardPlayersScreen>().Open(generateNew);
  }

  // It waits for its turn, and behind its door until then.
  void CheckResult() {
    UI::Doors::SetWaiting(UI::Door::Stars, "League", League::ShouldShowFinalResult() ? 1 : 0);
    const bool canShow = Zorv::Web::ConnectivityManager::IsConnected() && League::ShouldShowFinalResult();
    // Who looks at the table as the league ends has asked for it.
    if (canShow && table->IsDisplaying()) {
      table->Hide();
      return ShowResult();
    }
    if (isOpening || !canShow || !UI::DialogTurns::AreGiven()) return;
    isOpening = true;
    // No new league begins before it was seen, so it doesn't queue behind each day's rewards.
    UI::DialogTurns::Ask({this, &LeagueScreens::ShowResult}, UI::Weight::Guide);
  }

  // By then it may have been claimed.
  void ShowResult() {
    isOpening = false;
    if (League::ShouldShowFinalResult())
      result->Get<SocialLeaderboardConcludedScreen>().Show(League::FinalPosition(), League::FinalReward());
  }

  Ref<Zorv::UI::OnDemand> table;
  Ref<Zorv::UI::OnDemand> result;
  bool isOpening = false;
};
const Registered<LeagueScreens> screens;

class SocialLeaderboardStateHandler : public StateHandler<SocialLeaderboardStatus> {
 public:
  SocialLeaderboardStateHandler() : StateHandler("LeaderboardEnabled") {}

  static void Describe(TypeOf<SocialLeaderboardStateHandler>& type) { type.Base<StateHandler>(); }

 private:
  SocialLeaderboardStatus CurrentState() const override { return League::CurrentState(); }
  void FollowState() override { League::OnStatusUpdated() += {this, &SocialLeaderboardStateHandler::Evaluate}; }
};
const Registered<SocialLeaderboardStateHandler> stateHandler;

// The time until the league begins or ends. It can't be turned on by the phone's clock.
class SocialLeaderboardTimerDisplay : public Zorv::Timing::TimerDisplay {
 public:
  void UpdateRemainingTime(TimeSpan remaining) { UpdateDisplay(remaining); }

  static void Describe(TypeOf<SocialLeaderboardTimerDisplay>& type) { type.Base<TimerDisplay>(); }

 private:
  static constexpr float kSecondsBetweenLooks = 0.25f;

  void WhenStarted() override {
    League::OnSetNextUpdate() += {this, &SocialLeaderboardTimerDisplay::CountDownTo};
    CountDownTo(League::NextStatusUpdate());
  }
  void EachFrame() override {
    if (Time::Now() >= lastUpdate + kSecondsBetweenLooks) ShowNow();
  }

  void CountDownTo(DateTime end) {
    cachedStateExpiry = end;
    ShowNow();
  }
  void ShowNow() {
    lastUpdate = Time::Now();
    UpdateRemainingTime(cachedStateExpiry - Time::TrustedUtcNow());
  }

  float lastUpdate = 0;
  DateTime cachedStateExpiry;
};
const Registered<SocialLeaderboardTimerDisplay> timerDisplay;

// The player's place among the rivals, who play on meanwhile.
class LeaguePlaceLabel : public Component {
 public:
  static void Describe(TypeOf<LeaguePlaceLabel>& type) {
    type.Base<Component>().Field("label", &LeaguePlaceLabel::label);
  }

 private:
  static constexpr float kSecondsBetweenLooks = 1;
  static constexpr double kMinutesBetweenRefreshes = 30;

  void WhenStarted() override {
    League::OnScoreUpdated() += {this, &LeaguePlaceLabel::Show};
    League::OnPlayersUpdated() += {this, &LeaguePlaceLabel::Show};
    Zorv::Localization::LocalizationLanguageManager::LanguageChangedAction() += {this, &LeaguePlaceLabel::Show};
    Show();
  }
  void WhenEnabled() override { StartRoutine(Follow()); }

  Routine Follow() {
    while (true) {
      co_await NextFrame{};
      Show();
      if ((Time::UtcNow() - League::LastUpdate()).TotalMinutes() >= kMinutesBetweenRefreshes) League::RequestRefresh();
      co_await Seconds{kSecondsBetweenLooks};
    }
  }
  void Show() const { label->SetText(SocialLeaderboardConcludedScreen::FormatPosition(League::CurrentPosition())); }

  Ref<Label> label;
};
const Registered<LeaguePlaceLabel> placeLabel;

}  // namespace
}  // namespace Game::Social

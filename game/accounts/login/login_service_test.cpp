// The sign-in to the phone's games service.
#include "engine/platform/app_facts.h"
#include "engine/platform/system_overlay.h"
#include "game/accounts/login/login_service_manager.h"
#include "game/accounts/login/login_service_platform_google_play_games.h"
#include "game/save/states/cloud_save_state.h"
#include "game/save/states/save_state_manager.h"
#include "services/backend/backend_stand_in.h"
#include "services/backend/games_sign_in_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::LoginService {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Manager = LoginServiceManager;

class LoginServiceTest : public GameFixture {
 protected:
  // So that nobody else asks for a sign-in.
  LoginServiceTest() { services::Get<services::BackendStandIn>().StaySilent(); }

  static services::GamesSignInStandIn& Games() { return services::Get<services::GamesSignInStandIn>(); }
  void Login() {
    Manager::Login(
        games, "test", [this] { outcomes.emplace_back("ok"); },
        [this](const LoginError& error) { outcomes.push_back(error.ErrorMessage); });
  }
  // Steps once before the press so that the dialog can open, and three times after it so that the
  // answer can reach the callbacks.
  static void Answer(const char* button) {
    Step();
    engine::SystemOverlay::Press(button);
    Step(3);
  }

  const Manager::Platform games = typeid(LoginServicePlatformGooglePlayGames);
  std::vector<std::string> outcomes;
};

TEST_F(LoginServiceTest, TheFirstTryOfARunIsSilentAndLaterOnesAsk) {
  Games().signsInSilently = false;
  Start();
  // Start alone doesn't finish the platform's initialisation, so this login is refused.
  Login();
  Step();
  // After one step the automatic login is under way, and this one collides with it.
  Login();
  Step(2);
  EXPECT_FALSE(Manager::IsPlatformLoggedIn(games));
  for (const char* button : {"Cancel", "Sign in"}) {
    Login();
    Answer(button);
  }
  EXPECT_THAT(outcomes, ElementsAre("Platform not initialized", "Login already active",
                                    "Login failed with signin status: Canceled", "ok"));
  // The two refused logins never reached the service: the one silent call is the automatic login,
  // and the two manual ones are the answered dialogs.
  EXPECT_THAT(Games().Told(), ElementsAre("Activate", "Authenticate", "ManuallyAuthenticate", "ManuallyAuthenticate"));
  EXPECT_EQ(Manager::TryGetPlatformUserId(games), "miner");
  EXPECT_THAT(TakeErrors(), testing::Each(HasSubstr("Login to platform LoginServicePlatformGooglePlayGames fail")));
}

TEST_F(LoginServiceTest, WhoSubscribesDuringAPassHearsOfTheNextLogin) {
  Start();
  int heard = 0;
  // The outer action adds a new inner one at every login. The first login only adds; the second
  // calls the inner action of the first and adds another that isn't called yet, so heard ends at 1
  // and not 2.
  Manager::SubscribeToPlatformLogin(games, [&] { Manager::SubscribeToPlatformLogin(games, [&] { ++heard; }); });
  Step(3);
  ASSERT_TRUE(Manager::IsPlatformLoggedIn(games));
  EXPECT_EQ(heard, 0);
  Login();
  Answer("Sign in");
  EXPECT_EQ(heard, 1);
}

TEST_F(LoginServiceTest, TheTryIsRememberedAndTheLoginStaysOnThePhone) {
  Start();
  Step(3);
  CloseAndReopen();
  Start();
  // No step has been taken since the restart, so no login of this run can have set the value: it
  // comes from the save.
  EXPECT_TRUE(Manager::HasPlatformTriedLogin(games));

  const std::string wasLoggedIn = "WasLoggedInLastSessionLoginServicePlatformGooglePlayGames";
  const Save::SaveState saved = Save::SaveStateManager::GetCurrentSaveState();
  // The entry has to be in the local save first, or its absence from the cloud record below would
  // prove nothing.
  EXPECT_TRUE(saved.saveStateEntries.contains(wasLoggedIn));
  EXPECT_FALSE(CloudSave::CloudSaveState(saved, 0, {}, 1, false).saveState->saveStateEntries.contains(wasLoggedIn));
}

TEST_F(LoginServiceTest, TheEditorHasNoGamesService) {
  auto& facts = engine::Platform::Get<engine::AppFacts>();
  // Has to be set before Start, because the platforms are filtered just once, when they are made.
  facts.platform = engine::RuntimePlatform::LinuxEditor;
  facts.isEditor = true;
  Start();
  Step(3);
  Login();
  // The platform was never made, yet the caller gets the same error as for one that isn't ready.
  EXPECT_THAT(outcomes, ElementsAre("Platform not initialized"));
  EXPECT_THAT(Games().Told(), testing::IsEmpty());
  EXPECT_THAT(TakeErrors(), testing::Each(testing::HasSubstr("NotificationPermission")));  // The editor has none.
}

}  // namespace
}  // namespace Zorv::LoginService

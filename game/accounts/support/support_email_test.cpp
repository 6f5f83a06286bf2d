// The mails to the support, as the mail app gets them.
#include "engine/platform/app_facts.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/accounts/support/support_email_manager.h"
#include "game/analytics/location/player_location_manager.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "services/device/system_links_stand_in.h"
#include "testing/game_fixture.h"

namespace Game::Support {
namespace {

using namespace testing;

class SupportEmailTest : public GameFixture {
 protected:
  // The last lines of a mail are made of these facts. With fixed values the tests can compare a
  // whole address.
  SupportEmailTest() {
    auto& facts = engine::Platform::Get<engine::AppFacts>();
    facts.appVersion = "1.2";
    facts.deviceModel = "Brick 3";
    facts.operatingSystem = "OS 13";
    Start();
  }

  static services::SystemLinksStandIn& Phone() { return services::Get<services::SystemLinksStandIn>(); }
};

// Nobody has logged in yet, hence "No Player ID" and the null country. The message's own line
// break and the two that part it from the player's lines all come out as "%0D%0A".
TEST_F(SupportEmailTest, EndsWithWhatIsKnownOfThePlayer) {
  SupportEmailManager::OpenEmail("Lost: a cart", true, "One line\nand, another");
  EXPECT_THAT(
      Phone().Told(),
      ElementsAre("OpenAddress mailto:support@mine.example?subject=Lost:%20a%20cart"
                  "&body=One%20line%0D%0Aand,%20another%0D%0A%0D%0A"
                  "Gamer%20Tag:%20Not%20Logged%20In%0D%0APlayer%20ID:%20No%20Player%20ID%0D%0ACountry:%20null%0D%0A"
                  "Build%20Version:%201.2%0D%0ADevice%20Model:%20Brick%203%0D%0AOperating%20System:%20OS%2013"));
}

TEST_F(SupportEmailTest, AGamerTagCannotEndTheBodyOrAddAHeader) {
  // The "&" and "=" must arrive as "%26" and "%3D". The "%0A" is plain text here and must become
  // "%250A", or the mail app would read it as a line break.
  VUZZorv::VUZZorvAuthLogin::SetGamerTag("A&cc=b%0A");
  Zorv::PlayerInfo::Location::PlayerLocationManager::OnRetrievedPlayerLocationInfo({.CountryCode = "de"});
  SupportEmailManager::OpenEmail("Help", false);
  EXPECT_THAT(Phone().Told(), ElementsAre(AllOf(HasSubstr("&body=I'm%20getting"), HasSubstr("Country:%20de"),
                                                HasSubstr("Tag:%20A%26cc%3Db%250A%0D%0APlayer"))));
}

TEST_F(SupportEmailTest, APhoneWithoutAMailAppIsNotLeftWaiting) {
  // The opening fails inside the guard, which logs the one error and lets OpenEmail go on to take
  // down the loading screen.
  Phone().FailWith(1);
  SupportEmailManager::OpenEmail("Help", true);
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  EXPECT_FALSE(Zorv::UI::LoadingScreenController::IsDisplaying());
}

TEST_F(SupportEmailTest, ASaveBeyondRepairOpensOneMailHoweverOftenItIsFound) {
  // Gives the game time to get a player ID. The assertion below makes sure of it, since an empty
  // one would weaken the check of the subject.
  Play(4);
  const std::string id = Zorv::Authentication::AuthenticationController::PlayerId();
  ASSERT_NE(id, "");
  for (int time = 0; time < 2; ++time)
    Zorv::CloudSave::CloudSaveManager::DetectedBrokenSaveStateThatCannotBeFixedAction().Raise();
  // A single matcher also demands a single mail, so the second raise must have opened nothing.
  EXPECT_THAT(Phone().Told(), ElementsAre(HasSubstr("subject=Marrowfen_SAVE_RECOVER%20" + id + "&body=The%20game")));
}

}  // namespace
}  // namespace Game::Support

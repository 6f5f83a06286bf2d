// How a player who is logged in to VUZ, but whose id was lost, gets it back.
#include "engine/platform/system_overlay.h"
#include "game/earnhub/identity/user_id_retrieval.h"
#include "game/framework/types/assembly_helper.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "services/device/system_links_stand_in.h"
#include "testing/consenting_fixture.h"

namespace Game::EarningsHub {
namespace {

using engine::SystemOverlay;
using testing::ElementsAre;
using testing::HasSubstr;
using Zorv::EarningHub::UserIdRetrieval;

// Works through the base class on an instance created by name. The callbacks and the change event
// all write to one list, so a test can check their order as well as their number.
class VuzIdTest : public ConsentingFixture {
 protected:
  // Until the last dialog is there.
  void LogInAs(const std::string& account) {
    StartAndConsent();
    VUZZorv::VUZZorvAuthLogin::SetGamerTag(account);
    retrieval->Initialize();
    retrieval->UserIdStateChangedAction += [this] { heard.emplace_back("changed"); };
    // The gamer tag set above is not yet an id, which is the very state that the link request has
    // to mend.
    EXPECT_FALSE(retrieval->HasUserId());
    retrieval->OnUserLinkRequested([this] { heard.emplace_back("accepted"); },
                                   [this] { heard.emplace_back("rejected"); });
    Play(3);
    // Chooses the account by its name in the login's dialog. The waits on both sides let the login
    // come up and then answer.
    SystemOverlay::Press(account);
    Play(3);
  }
  static std::string Shown() { return SystemOverlay::Current() ? SystemOverlay::Current()->title : ""; }

  std::shared_ptr<UserIdRetrieval> retrieval =
      Zorv::Helper::AssemblyHelper::TryCreateInstance<UserIdRetrieval>("Game.EarningsHub.UserIdRetrievalVuzGamerTagId");
  std::vector<std::string> heard;
};

TEST_F(VuzIdTest, AVerifiedAccountIsEnough) {
  LogInAs("digger");
  EXPECT_EQ(Shown(), "Link Complete");
  // The event and the callback are both due, but their order is left open.
  EXPECT_THAT(heard, testing::UnorderedElementsAre("changed", "accepted"));
  EXPECT_TRUE(retrieval->HasUserId());
}

TEST_F(VuzIdTest, WhoeverLogsOutIsAskedAgain) {
  LogInAs("digger");
  SystemOverlay::Press("Continue");
  VUZZorv::VUZZorvAuthLogin::Instance()->Logout({}, {});
  Play(1);
  SystemOverlay::Press("Log out");
  Play(1);
  // Only the latest entry counts here, as the login before it has already added its own "changed".
  EXPECT_EQ(heard.back(), "changed");
  EXPECT_FALSE(retrieval->HasUserId());
}

TEST_F(VuzIdTest, AnyOtherLeadsToItsVerification) {
  LogInAs("rookie");
  ASSERT_EQ(Shown(), "Verification Needed");
  // The login has changed the id, yet nothing is accepted while the dialog still waits for an
  // answer.
  EXPECT_THAT(heard, ElementsAre("changed"));
  SystemOverlay::Press("Open VUZ");
  Play(1);
  EXPECT_THAT(heard, ElementsAre("changed", "accepted"));
  EXPECT_THAT(services::Get<services::SystemLinksStandIn>().Told().back(), HasSubstr("vuz"));
}

}  // namespace
}  // namespace Game::EarningsHub

#include "game/sats/vuz/vuz_auth_withdrawal_manager.h"

#include "game/sats/vuz/vuz_fixture_test.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/device/system_links_stand_in.h"
#include "services/vuz/vuz_accounts.h"

namespace VUZZorv {
namespace {

using services::AnalyticsStandIn;
using services::kVuzLocationAddress;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using enum WithdrawalAuthState;

class WithdrawalEligibilityTest : public VuzFixture {
 protected:
  WithdrawalEligibilityTest() { StartAndConsent(); }

  static VUZAuthWithdrawalManager& Manager() { return *VUZAuthWithdrawalManager::Instance(); }
  // Settle lets the requests run but doesn't finish a login; where the browser opens, the test
  // still has to press a button.
  void Ask() {
    Manager().RequestCanWithdraw([this](bool may) { answers.push_back(may); });
    Settle();
  }

  std::vector<bool> answers;
};

TEST_F(WithdrawalEligibilityTest, AVerifiedPlayerMayWithdrawWithATokenThatVuzKnows) {
  EXPECT_FALSE(VUZAuthWithdrawalManager::CurrentAuthToken());
  // Two requests are open before anybody logs in, and the single login has to answer both, hence
  // two times true.
  Manager().RequestCanWithdraw([this](bool may) { answers.push_back(may); });
  Ask();
  Press("digger");
  EXPECT_THAT(answers, ElementsAre(true, true));
  EXPECT_EQ(Covering(), "");
  EXPECT_EQ(services::VuzAccounts::OwnerOf(VUZAuthWithdrawalManager::CurrentAuthToken().value())->gamerTag, "digger");
}

TEST_F(WithdrawalEligibilityTest, AnUnverifiedPlayerIsSentToTheAppOnlyWhereThatIsRequired) {
  Ask();
  Press("rookie");
  EXPECT_EQ(Manager().CurrentWithdrawalAuthState(), NeedsVerification);
  Press("Cancel");
  EXPECT_THAT(answers, ElementsAre(false));

  // The phone has moved, but the earlier location answer is still in use: the dialog appears again
  // and the server has been asked only once.
  services::VuzStandIn::MovePhoneTo({.countryCode = "BR", .needsVerification = false});
  Ask();
  Press("Open VUZ");
  EXPECT_THAT(services::Get<services::SystemLinksStandIn>().Told(), testing::Contains(HasSubstr("StartApp")));
  // Still one answer, from the Cancel above, because leaving for the app doesn't call the
  // callback.
  EXPECT_THAT(answers, ElementsAre(false));
  EXPECT_EQ(Server().TimesAsked(kVuzLocationAddress), 1);

  // Long enough for the kept location answer to run out. The next request learns that BR asks for
  // no verification, and rookie may withdraw.
  Play(31);
  Ask();
  EXPECT_THAT(answers, ElementsAre(false, true));
}

TEST_F(WithdrawalEligibilityTest, ACancelledLoginGivesNoPermission) {
  Ask();
  Press("Cancel");
  // A closed browser counts as a cancelled login only after a while, longer than Settle waits.
  Play(2);
  EXPECT_THAT(answers, ElementsAre(false));
  EXPECT_EQ(Manager().CurrentWithdrawalAuthState(), NotLoggedIn);
}

TEST_F(WithdrawalEligibilityTest, WithoutAGoodAnswerOnTheLocationNobodyIsLoggedInOrLetThrough) {
  GetVerificationRequiredHandler::ClearCache();  // The blacklists have asked at the start.
  LogIn("rookie");
  // A server error, a body that isn't JSON and JSON without the expected fields must all end the
  // same way.
  for (const services::ServerReply& reply :
       {services::ServerReply{.status = 500}, {.body = "<html>"}, {.body = "{}"}}) {
    Server().Route(kVuzLocationAddress, reply);
    Ask();
    EXPECT_THAT(Covering(), HasSubstr("internet connection"));
    Press("OK");
    EXPECT_EQ(Manager().CurrentWithdrawalAuthState(), FailedToGetVerificationRequiredInfo);
  }
  EXPECT_THAT(answers, ElementsAre(false, false, false));
  // The one question is from LogIn above; the three failed requests never got as far as a login.
  EXPECT_EQ(Server().TimesAsked(services::kVuzUserDataAddress), 1);
  const std::vector<engine::Json> reports = AnalyticsStandIn::Events("vuz_error");
  ASSERT_EQ(reports.size(), 3);
  EXPECT_EQ(reports[0].Find("error_id")->AsText(), "network_auth");
}

TEST_F(WithdrawalEligibilityTest, AnalyticsLearnsOfALoginOnce) {
  // Refreshes while nobody is logged in, which must not set the property.
  Manager().RefreshAuthState();
  LogIn("digger");
  Play(5);
  // The login has reached analytics as an id, but the property waits for the next start or
  // refresh.
  EXPECT_THAT(AnalyticsStandIn::PropertyValues("is_vuz_registered"), IsEmpty());
  EXPECT_THAT(AnalyticsStandIn::Events("ident").back().Print(), HasSubstr(R"("vuz_user_id":"vuz-1001")"));

  Restart();
  Play(3);
  EXPECT_EQ(AnalyticsStandIn::PropertyValues("is_vuz_registered").size(), 1);
  // The request refreshes the state and so tries to set the property again, yet it must be
  // recorded only once.
  Ask();
  EXPECT_EQ(AnalyticsStandIn::PropertyValues("is_vuz_registered").size(), 1);
}

}  // namespace
}  // namespace VUZZorv

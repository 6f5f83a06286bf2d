// The start of Facebook's kit, and what it is allowed to collect.
#include "game/attribution/facebook_manager.h"

#include "services/analytics/app_events_stand_in.h"
#include "services/device/consent_platform_stand_in.h"
#include "testing/consenting_fixture.h"

namespace Zorv::Facebook {
namespace {

using namespace testing;

class FacebookTest : public ConsentingFixture {
 protected:
  static services::AppEventsStandIn& Kit() { return services::Get<services::AppEventsStandIn>(); }
};

// The kit answers after half a second, and the first return falls inside that wait, so
// isInitializing swallows it and only one activation follows. The return after Leave(10) finds the
// kit running and adds the second.
TEST_F(FacebookTest, StartsOnceAndIsToldOfEveryReturn) {
  Kit().AnswerLate(0.5);
  Start();
  Step(3);
  Leave(0);
  Play(1.5);
  EXPECT_THAT(Kit().Told(), ElementsAre("Init", "ActivateApp"));
  Leave(10);
  EXPECT_THAT(Kit().Told(), ElementsAre("Init", "ActivateApp", "ActivateApp"));
}

TEST_F(FacebookTest, CollectsNothingBeforeTheConsent) {
  Start();
  Play(1);
  // Shows that the start doesn't wait for consent, and that the flags below are read from a kit
  // that is running.
  ASSERT_TRUE(FacebookManager::IsInitialized());
  EXPECT_FALSE(Kit().PrivacyInForce().collectsAdvertiserId || Kit().PrivacyInForce().logsEventsAutomatically);
  Consent();
  Play(2);
  EXPECT_TRUE(Kit().PrivacyInForce().collectsAdvertiserId && Kit().PrivacyInForce().logsEventsAutomatically);
}

// Requests that are over aren't the same as consents that succeeded, and only the latter switch
// collection on.
TEST_F(FacebookTest, CollectsNothingWhenTheConsentPlatformCouldNotAsk) {
  services::Get<services::ConsentPlatformStandIn>().isPresent = false;
  StartAndConsent();
  ASSERT_TRUE(Privacy::PrivacyManager::HasCompletedAllPrivacyRequests());
  EXPECT_FALSE(Kit().PrivacyInForce().collectsAdvertiserId || Kit().PrivacyInForce().logsEventsAutomatically);
}

TEST_F(FacebookTest, AStartThatTakesTooLongIsReportedAndTriedAgainAtTheNextReturn) {
  Kit().StaySilent();
  Start();
  int completions = 0;
  FacebookManager::InitCompleteAction() += [&] { ++completions; };
  // Two seconds outlast the one-second limit, so the error is logged and isInitializing is
  // cleared, which lets the next return call Init again.
  Play(2);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("failed to initialize")));
  Kit().AnswerNormally();
  Leave(10);
  Play(2);
  EXPECT_EQ(completions, 1);
}

}  // namespace
}  // namespace Zorv::Facebook

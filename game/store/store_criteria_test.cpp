// Tests of the criteria on offers, adverts and sats.
#include "engine/time/time.h"
#include "game/adverts/advert_manager.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/sats/bonus/has_withdrawn_listener.h"
#include "game/sats/bonus/withdraw_prompt_toaster_handler.h"
#include "game/sats/bonus/withdraw_unlock_shown_broadcaster.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/store/offers/offer_manager.h"
#include "game/store/subscriptions/subscription_config_handler.h"
#include "testing/criterion_fixture.h"

namespace Zorv::Conditions {

namespace {

using Adverts::AdType;
using Game::Vuz::VuzManager;
using Gameplay::Offers::OfferManager;
using VUZZorv::VUZZorvAuthLogin;

// Raising the display-end action by hand makes an advert of the given type count as finished, with
// no advert ever shown.
class StoreCriteriaTest : public CriterionFixture {
 protected:
  static void Watch(AdType type) { Adverts::AdvertManager::AdDisplayEndAction().Raise({type}); }
};

// A table test: each criterion is paired with the letters of the events it has to report at, and
// starts off because nothing was bought, offered or logged in.
TEST_F(StoreCriteriaTest, EachReportsAtItsOwnEventsAndIsOffForANewPlayer) {
  // The letters name the events in the cases below, where they stand in the order of this table:
  // "aeb" asks for a report at the set, expired and purchased events and for silence at the other
  // five.
  const LetteredEvent events[] = {
      {'a', [] { OfferManager::OnSetActiveOffer().Raise({}); }},
      {'e', [] { OfferManager::OnSetOfferExpired().Raise({}); }},
      {'b', [] { OfferManager::OnSetPurchasedOffers().Raise({}); }},
      {'s', [] { OfferManager::OnSetPreviousOffers().Raise({}); }},
      {'c', [] { Gameplay::Offers::SubscriptionConfigHandler::OnSubscriptionConfigUpdated().Raise(); }},
      {'p', [] { Purchasing::PurchasingManager::ProductInfoLoadedAction().Raise(); }},
      {'l', [] { VUZZorvAuthLogin::AuthCompleteAction().Raise(); }},
      {'n', [] { VUZZorvAuthLogin::NewLoginAction().Raise(); }},
  };
  // The events carry empty payloads and change no offer, so a criterion may report here although
  // its answer stays the same. The offer type criterion does so at "p", because its check reports
  // each time it runs.
  const Reporting cases[] = {
      {R"("CriterionAnyOfferActive")", true, "a"},
      {R"({ CriterionOfferActive: "GemOffer1" })", true, "aeb"},
      {R"({ CriterionOfferShown: "GemOffer1" })", false, "s"},
      {R"({ CriterionOfferPurchased: "GemOffer1" })", false, "b"},
      {R"({ CriterionSubscriptionOfferEnabled: "pass" })", false, "c"},
      {R"({ CriterionSubscriptionHasOfferTypeAvailable: { offerType: "FreeTrial" } })", false, "p"},
      {R"("CriterionVuzHasLoggedIn")", true, "ln"},
  };
  ExpectReportsAndOff(events, cases);
}

// What an earlier run saved is written before Start, so the criteria have to find it at startup
// without any event. StarterPack is the saved active offer, which turns on Any and PackActive but
// not GemsActive. GemOffer1 is only among the previous offers, so it counts as shown and not as
// active.
TEST_F(StoreCriteriaTest, OffersAndLoginsOfAnEarlierRunCount) {
  // The saved value is itself JSON text, so the quotes inside the raw string belong to it.
  engine::Preferences::SetString("Offer Type", R"("StarterPack")");
  engine::Preferences::SetString("Previous Offers", R"(["GemOffer1","StarterPack"])");
  engine::Preferences::SetString("VUZGamertags", R"(["digger"])");
  WriteConditions(R"(["Any", "ALL", "CriterionAnyOfferActive"], ["LoggedIn", "ALL", "CriterionVuzHasLoggedIn"],
    ["PackActive", "ALL", { CriterionOfferActive: "StarterPack" }],
    ["GemsActive", "ALL", { CriterionOfferActive: "GemOffer1" }],
    ["GemsShown", "ALL", { CriterionOfferShown: "GemOffer1" }],
    ["HatShown", "ALL", { CriterionOfferShown: "CosmeticOffer" }])");
  Start();
  for (const char* id : {"Any", "LoggedIn", "PackActive", "GemsShown"}) EXPECT_TRUE(IsOn(id)) << id;
  for (const char* id : {"GemsActive", "HatShown"}) EXPECT_FALSE(IsOn(id)) << id;
}

// The countdown ends between 2.8 and 3.1 seconds after the first rewarded advert. A second one at
// 2.8 seconds must not prolong it: if it began a new countdown, the criterion would still hold at
// 3.1.
TEST_F(StoreCriteriaTest, ARewardedAdvertCountsUntilTheFirstCountdownEnds) {
  StartWith(R"("CriterionAdWatched")");
  // With the time scale at zero, the countdown can end only if it doesn't go by scaled time.
  engine::Time::SetScale(0);
  Watch(AdType::Interstitial);
  Watch(AdType::Banner);
  EXPECT_FALSE(Holds());
  Watch(AdType::VideoReward);
  // A change of scene in the middle of the countdown must neither stop it nor reset it.
  LoadScene("[]");
  Play(2.8);
  EXPECT_TRUE(Holds());
  Watch(AdType::VideoReward);
  Play(0.3);
  EXPECT_FALSE(Holds());
}

// Two passes over the same steps: without the remote value the target is 100, with it 7. The
// comparison is strict, so 101 or 8 sats are enough while exactly 100 or 7 are not.
TEST_F(StoreCriteriaTest, SatsCountAboveTheTargetAndOnlyWithAWallet) {
  for (const auto& [settings, target] :
       {std::pair<std::string, int>{"useRemote: false", 100}, {"useRemote: true", 7}}) {
    SCOPED_TRACE(settings);
    WriteConditions(R"(["SatsSystemEnabled", "ALL", { CriterionRemoteBool: ["sats_on", true] }],
        ["Watched", "ALL", { CriterionHasSatsAvailable: { targetAmount: 100, remoteTargetAmount: ["sats", 7], )" +
                    settings + "} }]");
    Start();
    Step();
    // The balance is already above the target here, so the missing wallet alone keeps the
    // criterion off until the next scene brings a VuzManager.
    VuzManager::SetSatoshis(target + 1);
    EXPECT_FALSE(Holds());
    LoadScene(R"([{ name: "Wallet", VuzManager: {} }])");
    EXPECT_TRUE(Holds());
    VuzManager::SetSatoshis(target);
    EXPECT_FALSE(Holds());
    // The next pass has to begin without the wallet of this one, or its first check would find the
    // criterion on.
    KillAndReopen();
  }
}

// Two successes in a row give a single report, since only the first changes the answer.
TEST_F(StoreCriteriaTest, TheFirstWithdrawalIsToldOnceAndRemembered) {
  StartWith(R"("CriterionHasCompletedFirstWithdrawal")");
  EXPECT_FALSE(Holds());
  Game::GoldenKPI::HasWithdrawnListener::OnWithdrawSuccess();
  Game::GoldenKPI::HasWithdrawnListener::OnWithdrawSuccess();
  EXPECT_EQ(TakeReports(), 1);

  // After reopening, no withdrawal is raised again, so the criterion can hold only through what
  // was saved.
  CloseAndReopen();
  StartWith(R"("CriterionHasCompletedFirstWithdrawal")");
  EXPECT_TRUE(Holds());
}

// Each prompt has its own event and its own save variant, and both spans last 2 seconds. Playing 3
// seconds after the toaster is hidden turns on Toaster alone; Unlock stays off however long that
// takes, because its own event hasn't come yet.
TEST_F(StoreCriteriaTest, TheWithdrawPromptsEachStartTheirOwnSpan) {
  WriteConditions(R"(
    ["Toaster", "ALL", { CriterionTimeSincePromptToasterHidden: { saveVariant: "a", defaultIsEnabled: true,
      triggerTimeFromEvent: { seconds: 2 } } }],
    ["Unlock", "ALL", { CriterionTimeSinceWithdrawUnlockShown: { saveVariant: "b",
      triggerTimeFromEvent: { seconds: 2 } } }])");
  Start();
  Game::GoldenKPI::WithdrawPromptToasterHandler::HidePromptToasterAction().Raise();
  // Hiding the toaster starts the span, so the criterion is off at once even though
  // defaultIsEnabled is true.
  EXPECT_FALSE(IsOn("Toaster"));
  Play(3);
  EXPECT_TRUE(IsOn("Toaster"));
  EXPECT_FALSE(IsOn("Unlock"));
  Game::GoldenKPI::WithdrawUnlockShownBroadcaster::WithdrawUnlockShown().Raise();
  Play(3);
  EXPECT_TRUE(IsOn("Unlock"));
}

}  // namespace

}  // namespace Zorv::Conditions

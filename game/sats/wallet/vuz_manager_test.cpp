/*
 * Runs the wallet in an opened game whose backend, remote values, network and clock the tests
 * control. Some tests credit or withdraw sats and then read the balance, the books or the
 * displays; others move the end of the wait, the clock or a second save and read how much waiting
 * is left. Remote values and preferences are set before the game opens or reopens, so that it
 * starts with them. What takes a frame or a timer to happen needs a Step or Wait before the check.
 */
#include "game/sats/wallet/vuz_manager.h"

#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "engine/ui/label.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/sats/requests/sats_fixture_test.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/marrowfen_sat_helper.h"
#include "game/sats/withdraw/limits/vuz_cash_out_delay.h"
#include "game/save/states/save_state_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"

namespace Game::Vuz {
namespace {

using engine::TimeSpan;
using Gameplay::Stages::StageStar;
using services::AnalyticsStandIn;
using services::RemoteConfigTable;

class WalletTest : public Zorv::Security::SatsFixture {
 protected:
  // CashOut and Sats start visible, while Soon, Invite and the sheen start off, so a wallet that
  // left its displays alone would fail the checks in either direction.
  void OpenWithDisplays() {
    Open(R"({ name: "Wallet",
      VuzManager: { readouts: ["Readout"], cashOutLabel: "CashOut", comingSoonLabel: "Soon", invitationParticles: "Invite",
                    sheen: "Sheen:Label", onSetSatsEnabled: { target: "Sats", call: "Object.SetActive" } },
      children: [{ name: "Readout", Label: {} }, { name: "CashOut" }, { name: "Soon", active: false },
                 { name: "Invite", active: false }, { name: "Sheen", Label: { enabled: false } }, { name: "Sats" }] })");
  }
  static engine::Object& Named(std::string_view name) { return *engine::Scenes::Active().Find(name); }
  // The readout, and what else is in sight.
  static std::string Shown() {
    std::string shown = Named("Readout").Require<engine::Label>().Text();
    // The order of this list is the order of the words in the expected texts. The sheen comes last
    // because it is a component that is enabled, not an object that is active.
    for (const char* name : {"CashOut", "Soon", "Invite", "Sats"}) {
      if (Named(name).IsActiveSelf()) shown += std::string(" ") + name;
    }
    return Named("Sheen").Require<engine::Label>().IsEnabled() ? shown + " Sheen" : shown;
  }
};

TEST_F(WalletTest, EverySourceIsKnownToTheBackendAndTwoKindsOfCreditAreReported) {
  Open();
  const auto wallet = VuzManager::Instance();
  wallet->AddSatsFromCoin();
  wallet->AddSatsFromUnlock(7);
  EXPECT_EQ(wallet->AddSatsFromHunt(), 3);
  wallet->AddWeekendEventSats(20);
  wallet->AddSatsFromDailyReward(40);
  Wait(1);
  // Of the five credits so far only the coin's sends an event; the other four go through the calls
  // that the header lists as silent.
  ASSERT_EQ(AnalyticsStandIn::Events("currency_earn").size(), 1);

  // Walks the enum by number, so Leaderboard has to stay its last value: a source added behind it
  // would not be tried.
  for (int source = 0; source <= static_cast<int>(SatoshiSourceType::Leaderboard); ++source) {
    wallet->AddSatoshis(1, static_cast<SatoshiSourceType>(source), {"test"});
  }
  Zorv::Security::AddBatchManager::ForceSendAddRequests();
  Wait(1);
  // With the wallet's default amounts the first five credits make 1 + 10 + 3 + 20 + 40 = 74, and
  // the loop's single sats bring the rest of the 88.
  EXPECT_EQ(Books(), "88 = 88 + 0, paid 0");
}

TEST_F(WalletTest, TheDisplaysFollowTheBalance) {
  OpenWithDisplays();
  // 49 and 50 lie on either side of the balance at which the sheen starts. The -5 is stored as 0,
  // which takes the cash-out label and the invitation away again.
  for (const auto& [sats, shown] : {std::pair{49, "49 CashOut Invite Sats"},
                                    {50, "50 CashOut Invite Sats Sheen"},
                                    {1500, "1.50k CashOut Invite Sats Sheen"},
                                    {-5, "0 Sats"}}) {
    VuzManager::SetSatoshis(sats);
    EXPECT_EQ(Shown(), shown);
  }
  // Being offline hides the way to cash out even though there is a sat to withdraw, but the
  // readout goes on counting.
  services::Outside::SetOnline(false);
  Earn(1);
  EXPECT_EQ(Shown(), "1 Sats");
}

TEST_F(WalletTest, WhoeverHasHadSatsSwitchedOnKeepsEarning) {
  OpenWithDisplays();
  // The order matters, as all three steps use one wallet. Off shows "Soon" only while sats have
  // never been on; after the middle step the same call changes nothing.
  for (const auto& [isOn, shown] : {std::pair{false, "0 Soon"}, {true, "0 Sats"}, {false, "0 Sats"}}) {
    VuzManager::Instance()->SetSatsEnabled(isOn);
    // Switching takes effect from the next frame on, so a check straight after the call would see
    // the old displays.
    Step(2);
    EXPECT_EQ(Shown(), shown);
  }
}

TEST_F(WalletTest, WithTheSystemOffTheBalanceOnlyFallsByWhatWasPaid) {
  Open();
  Earn(15);
  Wait(1);
  // The backend pays the 10 sats but its answer gets lost, which leaves the deduction to be made
  // after the restart, when the system is already off. 15 - 10 gives the 5 below.
  Backend().LoseAnswers();
  Withdraw(10);
  Wait(1);
  RemoteConfigTable::Set("sats_system_enabled", "false");
  KillAndOpen();
  EXPECT_FALSE(VuzManager::CanEarnSats());
  MarrowfenSatHelper::RequestAddSat(StageStar::OfProduct(0));
  EXPECT_EQ(Books(), "5 = 5 + 0, paid 10");
  Earn(1);
  EXPECT_EQ(Books(), "5 = 5 + 1, paid 10");
}

// Which is what a challenge's card says, whatever stage its player is at.
TEST_F(WalletTest, EarlyStagesPayForFewerStarsButNoChallengeDoes) {
  using Gameplay::Stages::GameplayMode;
  engine::Preferences::SetString("Current Stage", "2");
  Open();
  // At stage 2 the third tier pays and the second doesn't. The challenge set below turns both
  // answers round while the stage stays the same.
  EXPECT_FALSE(MarrowfenSatHelper::ShouldAwardSatForUnlock(2));
  EXPECT_TRUE(MarrowfenSatHelper::ShouldAwardSatForUnlock(3));
  GameplayMode::SetChallenge({{.starsRequired = 12, .uniqueId = "easy01 1"}});
  EXPECT_TRUE(MarrowfenSatHelper::ShouldAwardSatForUnlock(2));
  EXPECT_FALSE(MarrowfenSatHelper::ShouldAwardSatForUnlock(3));
}

TEST_F(WalletTest, PurchasesPayByTheRemoteFrequenciesAndOnlyOnline) {
  RemoteConfigTable::Set("sat_frequency_upgrade_reward", "3");
  // A negative frequency must not stop unlocks from paying, as the third check shows.
  RemoteConfigTable::Set("sat_frequency_unlock_reward", "-4");
  Open();
  EXPECT_TRUE(MarrowfenSatHelper::ShouldAwardSatForUpgradeTier(2, 1));
  EXPECT_FALSE(MarrowfenSatHelper::ShouldAwardSatForUpgradeTier(2, 0));
  EXPECT_TRUE(MarrowfenSatHelper::ShouldAwardSatForUnlock(3));

  // This credit is made online and gives the one sat. The next is asked for offline and is lost,
  // so the balance stays at 1.
  MarrowfenSatHelper::RequestAddSat(StageStar::OfUnlock(0));
  services::Outside::SetOnline(false);
  Wait(15);
  MarrowfenSatHelper::RequestAddSat(StageStar::OfProduct(0));
  EXPECT_EQ(VuzManager::Satoshis(), 1);
}

TEST_F(WalletTest, AStarOfAChallengeKeepsItsSatWhileThePhoneIsOfflineAndPaysItOnce) {
  Open();
  Gameplay::Stages::GameplayMode::SetChallenge({{.starsRequired = 12, .uniqueId = "easy01 1"}});
  const StageStar star = StageStar::OfProduct(1);
  services::Outside::SetOnline(false);
  Wait(15);
  // Offline the request is refused without using up the star's sat, so HasSat still holds. Back
  // online the first request pays and the second finds nothing left.
  EXPECT_FALSE(MarrowfenSatHelper::RequestAddSat(star));
  EXPECT_TRUE(MarrowfenSatHelper::HasSat(star));
  services::Outside::SetOnline(true);
  Wait(15);
  EXPECT_TRUE(MarrowfenSatHelper::RequestAddSat(star));
  EXPECT_FALSE(MarrowfenSatHelper::RequestAddSat(star));
  EXPECT_EQ(VuzManager::Satoshis(), 1);
}

TEST_F(WalletTest, ALogoutFromVuzLocksWithdrawalsForADay) {
  Open();
  // Before any withdrawal the saved end lies an hour in the past, so a new player has no wait.
  EXPECT_EQ(VuzManager::TimeToNextWithdraw(), TimeSpan::FromHours(-1));
  VUZZorv::VUZZorvAuthLogin::LogoutCompleteAction().Raise();
  EXPECT_NEAR(VuzManager::TimeToNextWithdraw().TotalHours(), 24, 0.001);
}

TEST_F(WalletTest, ALateAnswerToACashOutEndsItsOwnWaitButNoLockOut) {
  Open();
  // A wait of 0.1 hours, or six minutes, is short enough to be a cash-out's own and ends with the
  // answer. The 24 hours are those of a logout and must outlast it.
  for (const auto& [hours, hoursLeft] : {std::pair{0.1, 0.0}, {24.0, 24.0}}) {
    VuzManager::SetNextWithdraw(VuzManager::Now() + TimeSpan::FromHours(hours));
    VuzManager::SetWaitAfterCashOut(VuzManager::Now());
    EXPECT_NEAR(VuzManager::TimeToNextWithdraw().TotalHours(), hoursLeft, 0.001);
  }
}

TEST_F(WalletTest, OfTwoSavesWaitsTheLaterHoldsUnlessAnAnswerHasEndedItSince) {
  struct Case {
    const char* about;
    double otherHours;
    double ownHours;
    double hoursLeft;
  };
  // The later end wins in the first two cases, whichever save it is in. In the third the other
  // save's end is later too, but this phone has ended its wait after that save was made, so 0
  // holds.
  for (const Case& each : {Case{"Logged out on the other phone", 24, 0.1, 24}, Case{"Logged out here", 0.1, 24, 24},
                           Case{"Answered here since", 0.1, 0, 0}}) {
    SCOPED_TRACE(each.about);
    Open();
    const auto wait = [](double hours) { VuzManager::SetNextWithdraw(VuzManager::Now() + TimeSpan::FromHours(hours)); };
    wait(each.otherHours);
    const auto other = Zorv::Save::SaveStateManager::GetCurrentSaveState();
    // Puts this phone's change clearly after the other save. The two seconds stay within the
    // tolerance below, as 0.001 hours are 3.6 seconds.
    Wait(2);
    wait(each.ownHours);
    Zorv::CloudSave::CloudSaveManager::SaveGivesWayAction().Raise(other);
    EXPECT_NEAR(VuzManager::TimeToNextWithdraw().TotalHours(), each.hoursLeft, 0.001);
    CloseAndReopen();
  }
}

TEST_F(WalletTest, AnEndFromAPhoneWithAWrongDateIsTakenOverAsTheWaitThatItWas) {
  Open();
  VuzManager::SetNextWithdraw(VuzManager::Now().AddMinutes(10));
  auto other = Zorv::Save::SaveStateManager::GetCurrentSaveState();
  // The copy now claims an end 1000 days away, although the wait that was set is ten minutes.
  other.saveStateEntries["VuzManagerNextWithdrawal"] =
      engine::Any::Of(Zorv::Serialization::SerializableDateTime(VuzManager::Now().AddDays(1000)));
  Zorv::CloudSave::CloudSaveManager::SaveGivesWayAction().Raise(other);
  // What is uploaded now would come back with the next save that gives way.
  const auto own = Zorv::Save::SaveStateManager::GetCurrentSaveState();
  // 700 seconds are more than the ten minutes, so nothing may be left, even when the state saved
  // after the takeover comes back.
  Wait(700);
  Zorv::CloudSave::CloudSaveManager::SaveGivesWayAction().Raise(own);
  EXPECT_LE(VuzManager::TimeToNextWithdraw(), TimeSpan());
}

TEST_F(WalletTest, LockOutsEndWithinADay) {
  Open();
  // A reference to the saved list itself, so what is put in here is what the wallet prunes.
  auto& lockOuts = Zorv::Save::SaveValue::CreateInstance<SaveValueCashOutTimeOuts>("VuzManagerLockOutTimers")->Value();
  const auto in = [](double hours) { return VuzCashOutDelay(VuzManager::Now() + TimeSpan::FromHours(hours), 1); };
  // The expired and the empty entry go, 30 hours are cut to 24, and 2 hours stay as they are.
  lockOuts = {in(-1), std::nullopt, in(30), in(2)};
  // One second more than the five between two prunings.
  Wait(6);
  ASSERT_EQ(lockOuts.size(), 2);
  EXPECT_NEAR((lockOuts[0]->CashOutDateTime() - VuzManager::Now()).TotalHours(), 24, 0.01);
  EXPECT_NEAR((lockOuts[1]->CashOutDateTime() - VuzManager::Now()).TotalHours(), 2, 0.01);
}

TEST_F(WalletTest, AClockThatWasYearsAheadLeavesNoLongerWaitThanItsRule) {
  Open();
  engine::Clock::SetUtc(VuzManager::Now().AddDays(1000));
  VuzManager::SetNextWithdraw(VuzManager::Now().AddMinutes(10));
  // Now() is already 1000 days ahead here, so this returns to the real date. The wait must shrink
  // with it to about ten minutes; the 0.2 minutes of tolerance cover the six seconds waited.
  engine::Clock::SetUtc(VuzManager::Now().AddDays(-1000));
  Wait(6);
  EXPECT_NEAR(VuzManager::TimeToNextWithdraw().TotalMinutes(), 10, 0.2);
}

TEST_F(WalletTest, OnlyTheSessionsReportNamesThePlayerAtVuz) {
  Open();
  VuzManager::Instance()->OpenVuzStorePage();
  Wait(10);
  // Counts the members instead of looking one up, since a name written twice would pass a lookup.
  EXPECT_EQ(std::ranges::count(AnalyticsStandIn::Events("session_info").at(0).Members(), "vuz_gamertag",
                               &engine::Json::Member::name),
            1);
  EXPECT_FALSE(AnalyticsStandIn::Events("download_vuz").at(0).Find("vuz_gamertag"));
  EXPECT_EQ(AnalyticsStandIn::Events("vuz_install").size(), 1);
}

}  // namespace
}  // namespace Game::Vuz

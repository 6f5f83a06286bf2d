// What is remembered about withdrawals and sats events.
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "game/sats/wallet/vuz_event.h"
#include "game/sats/withdraw/limits/vuz_cash_out_delay.h"
#include "game/sats/withdraw/vuz_post_withdrawal_state_handler.h"
#include "game/sats/withdraw/vuz_withdraw_data.h"
#include "testing/game_fixture.h"

namespace Game::Vuz {
namespace {

using engine::DateTime;
using engine::DateTimeKind;
using PostState = VuzPostWithdrawalStateHandler;
using WithdrawRecordsTest = GameFixture;

// State and settled ids are checked on both sides of a restart. "older" isn't the last request, so
// settling it returns true but leaves the state desynchronised; "last" does both.
TEST_F(WithdrawRecordsTest, ARequestIsSettledOnceAlsoOverARestartAndOnlyTheLastOneSynchronises) {
  Start();
  EXPECT_EQ(PostState::LastPostWithdrawalState(), PostWithdrawalState::SyncedWithServer);
  VuzBasicWithdrawalData::SetRequestId("last");
  // The empty id must leave "last" in place, or settling "last" further down wouldn't synchronise.
  VuzBasicWithdrawalData::SetRequestId("");
  PostState::SetLastPostWithdrawalState(PostWithdrawalState::DesyncedWithServer);
  EXPECT_TRUE(PostState::TrySettle("older"));

  CloseAndReopen();
  Start();
  // False because the id was read back from the save: a payment booked before the restart isn't
  // booked again.
  EXPECT_FALSE(PostState::TrySettle("older"));
  EXPECT_EQ(PostState::LastPostWithdrawalState(), PostWithdrawalState::DesyncedWithServer);
  EXPECT_TRUE(PostState::TrySettle("last"));
  EXPECT_EQ(PostState::LastPostWithdrawalState(), PostWithdrawalState::SyncedWithServer);
}

TEST_F(WithdrawRecordsTest, TheStatisticsCountFromTheFirstQuestionAndThenFromEachWithdrawal) {
  Start();
  // This first question stores the present as the starting point, which the 90 seconds away are
  // then measured from. Without it the second question would give 0.
  EXPECT_EQ(VuzWithdrawData::SecondsSinceLastWithdrawal(), 0);
  Leave(90);
  EXPECT_EQ(VuzWithdrawData::SecondsSinceLastWithdrawal(), 90);
  VuzWithdrawData::TrackCurrent();
  EXPECT_EQ(VuzWithdrawData::SecondsSinceLastWithdrawal(), 0);
  EXPECT_EQ(VuzWithdrawData::TotalWithdrawals(), 1);
}

TEST_F(WithdrawRecordsTest, ALockOutKeepsItsTimeAndItsKindInOneNumber) {
  const DateTime noon(2025, 1, 6, 12);
  // The number counts steps of 100 nanoseconds since the start of year 1, and the 5 isn't added to
  // it. For Utc the kind sits above the time and adds 2^62: 638717616000000000 +
  // 4611686018427387904 = 5250403634427387904.
  EXPECT_EQ(VuzCashOutDelay(noon, 5).cashOutDateTime, "638717616000000000");
  EXPECT_EQ(VuzCashOutDelay(noon.WithKind(DateTimeKind::Utc), 5).cashOutDateTime, "5250403634427387904");
  for (const DateTimeKind kind : {DateTimeKind::Unspecified, DateTimeKind::Utc, DateTimeKind::Local}) {
    const DateTime read = VuzCashOutDelay(noon.WithKind(kind), 5).CashOutDateTime();
    // Equality looks at the time alone, since noon has no kind of its own, so the kind needs its
    // own check.
    EXPECT_EQ(read, noon);
    EXPECT_EQ(read.Kind(), kind);
  }
  VuzCashOutDelay unset;
  unset.cashOutDateTime = "0";
  // A stored zero reads as the present, and the two can be equal because the test's clock stands
  // still between the calls.
  EXPECT_EQ(unset.CashOutDateTime(), engine::Time::TrustedLocalNow());
}

TEST_F(WithdrawRecordsTest, SatsEventsAreNotifiedInOrderAndRememberedButNotRunningAfterARestart) {
  using enum VuzEventStatus;
  const auto start = [this]() -> VuzEvent& {
    Start(R"([{ name: "Events", children: [{ name: "Badge" }], VuzEvent: { events: [
      { eventId: "a", onSetRunning: { target: "Badge", call: "Object.SetActive" } }, { eventId: "b" }] } }])");
    Step();
    return *VuzEvent::Instance();
  };
  const auto statuses = [] {
    const auto& events = VuzEvent::Instance()->Events();
    return std::pair(events[0].CurrentStatus(), events[1].CurrentStatus());
  };
  VuzEvent& events = start();
  const engine::Object& badge = *events.Owner().FindChild("Badge");
  // Completing an event that isn't active and activating an unknown id both change nothing.
  events.CompleteEvent("a");
  events.ActivateEvent("unknown");
  EXPECT_EQ(statuses(), std::pair(Inactive, Inactive));
  EXPECT_FALSE(badge.IsActiveSelf());

  // "b" is activated first, yet the first check notifies "a": the order of the list decides. The
  // second check takes "b", and the third finds nothing left to notify.
  events.ActivateEvent("b");
  events.ActivateEvent("a");
  EXPECT_TRUE(badge.IsActiveSelf());
  EXPECT_TRUE(events.CheckForAnyNotification());
  EXPECT_EQ(statuses(), std::pair(Notified, Waiting));
  EXPECT_TRUE(events.CheckForAnyNotification());
  EXPECT_FALSE(events.CheckForAnyNotification());
  events.CompleteEvent("a");
  // A completed event stays completed when it is deactivated, whereas "b" falls back to inactive.
  events.DeactivateEvent("a");
  events.DeactivateEvent("b");
  EXPECT_EQ(statuses(), std::pair(Completed, Inactive));

  CloseAndReopen();
  // The reopened game has a new scene, so the component is fetched anew and the earlier references
  // are left alone.
  VuzEvent& later = start();
  EXPECT_EQ(statuses(), std::pair(Completed, Inactive));
  later.ActivateEvent("b");
  // "b" is notified at once, without another check, because its earlier notification was
  // remembered.
  EXPECT_EQ(statuses(), std::pair(Completed, Notified));
}

}  // namespace
}  // namespace Game::Vuz

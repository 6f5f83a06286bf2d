// Start-up, subscriptions and their order.
#include "game/framework/conditions/condition_manager.h"

#include "game/data/conditions/criterion_player_inactive_time.h"
#include "game/framework/conditions/condition.h"
#include "testing/condition_fixture.h"

namespace Zorv::Conditions {

// As one that reads a saved value, which tells nobody when another save replaces it.
static constinit engine::Static<bool> isPaidFor;

// Drops the action it is given, so a change of the value behind it reports nothing. A condition
// built on it keeps its cached state until something else evaluates it again.
class CriterionPaidFor : public Criterion {
  bool IsEnabled() const override { return *isPaidFor; }
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {}
};
static const engine::Registered<CriterionPaidFor> registered;

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Manager = ConditionManager;

class ConditionManagerTest : public ConditionFixture, public engine::Trackable {
 public:
  // Unsubscribes from inside its own raise. The action is built anew from the same object and
  // method, and it has to equal the subscribed one for the removal to find it.
  void HearOnce(bool isOn) {
    Manager::UnsubscribeToConditionEnableStateChange("A", {this, &ConditionManagerTest::HearOnce});
    heard.emplace_back(isOn ? "once on" : "once off");
  }

 protected:
  // NotA stands before the A it depends on, so the tests also cover a condition that starts ahead
  // of its source. Always has no criteria, and ALL of nothing holds.
  ConditionManagerTest() {
    WriteConditions(R"(["NotA", "ALL", { not: "A" }], ["A", "ALL", { CriterionLever: "a" }], ["Always", "ALL"],
                       ["Both", "ALL", { CriterionLever: "a" }, { CriterionLever: "b" }])");
  }

  engine::Action<bool> Hear(const std::string& name) {
    return [this, name](bool isOn) { heard.push_back(name + (isOn ? " on" : " off")); };
  }
  // Hands over what was heard and empties the list, so an expectation covers just what came since
  // the last one.
  std::vector<std::string> Heard() { return std::exchange(heard, {}); }

  std::vector<std::string> heard;
};

TEST_F(ConditionManagerTest, BeforeTheFirstSceneAllIsOffAndSubscriptionsAreLost) {
  EXPECT_FALSE(IsOn("Always"));
  EXPECT_EQ(Manager::TryGetCondition("Always"), nullptr);
  Manager::SubscribeToConditionEnableStateChange("A", Hear("early"), true);
  Manager::InitializedAction() += [this] { Hear("Always")(IsOn("Always")); };

  Start();
  // A second call must change nothing. If it raised InitializedAction again, "Always on" would be
  // heard twice.
  Manager::Initialize();
  Pull("a", true);
  // A has flipped on by now, yet "early on" is missing: the subscription made before the start was
  // dropped, not kept for later.
  EXPECT_THAT(Heard(), ElementsAre("Always on"));
}

TEST_F(ConditionManagerTest, AFlipTellsStateSubscribersFirstAndAnEvaluationOnlyTheOthers) {
  Start();
  const engine::Action<> refreshed = [this] { heard.emplace_back("refreshed"); };
  // Kept in a variable because the same action is subscribed twice and later removed.
  const engine::Action<bool> twice = Hear("twice");
  Manager::SubscribeToConditionRefreshState("A", refreshed);
  Manager::SubscribeToConditionEnableStateChange("A", twice, true);
  Manager::SubscribeToConditionEnableStateChange("A", Hear("other"));
  Manager::SubscribeToConditionEnableStateChange("A", twice);
  EXPECT_THAT(Heard(), ElementsAre("twice off"));

  Pull("a", true);
  // The lever already stands there, so this evaluates A without a flip: one more "refreshed", and
  // nothing for the state subscribers.
  Pull("a", true);
  EXPECT_THAT(Heard(), ElementsAre("twice on", "other on", "twice on", "refreshed", "refreshed"));

  // Takes away one of the two equal entries, the earlier one. What remains is "other" and then the
  // second "twice", as the next flip shows.
  Manager::UnsubscribeToConditionEnableStateChange("A", twice);
  Manager::UnsubscribeToConditionRefreshState("A", refreshed);
  Pull("a", false);
  EXPECT_THAT(Heard(), ElementsAre("other off", "twice off"));
}

TEST_F(ConditionManagerTest, ChangesDuringARaiseWaitForItsEndAndKeepTheirOrder) {
  Start();
  Manager::SubscribeToConditionEnableStateChange("A", {this, &ConditionManagerTest::HearOnce});
  Manager::SubscribeToConditionEnableStateChange("A", [this](bool isOn) {
    // Without this the flip back to off would queue the same three subscriptions again.
    if (!isOn) return;
    // The first of these causes a raise of its own when it is applied.
    Manager::SubscribeToConditionEnableStateChange("Always", [] { Pull("b", true); }, true);
    Manager::SubscribeToConditionEnableStateChange("A", Hear("first"), true);
    Manager::SubscribeToConditionEnableStateChange("A", Hear("second"), true);
  });
  Manager::SubscribeToConditionEnableStateChange("A", Hear("old"));

  // The raise runs to its end first: "once on", then "old on". Then the queue is applied.
  // Subscribing to Always fires at once and pulls b, which flips Both in the middle of the queue,
  // and "first" and "second" must still follow in the order they were asked for.
  Pull("a", true);
  EXPECT_THAT(Heard(), ElementsAre("once on", "old on", "first on", "second on"));
  Pull("a", false);
  EXPECT_THAT(Heard(), ElementsAre("old off", "first off", "second off"));
}

TEST_F(ConditionManagerTest, AFailingSubscriberStopsNeitherTheOthersNorLaterSubscriptions) {
  Start();
  Manager::SubscribeToConditionEnableStateChange("A", [] { throw engine::Error("broken"); });
  Manager::SubscribeToConditionEnableStateChange("A", Hear("next"));
  Pull("a", true);
  // Fires at once, which shows that the throwing subscriber did not leave the manager believing
  // that a raise is still going on. In that case this request would wait.
  Manager::SubscribeToConditionEnableStateChange("A", Hear("later"), true);
  EXPECT_THAT(Heard(), ElementsAre("next on", "later on"));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("broken")));
}

TEST_F(ConditionManagerTest, AnUnknownIdReadsOffAndRefusesSubscribers) {
  Start();
  EXPECT_FALSE(IsOn("Nothing"));
  EXPECT_FALSE(Manager::HaveAllCriteriaRefreshedState("Nothing"));
  // Outside a raise the error reaches the caller directly.
  EXPECT_THROW(Manager::SubscribeToConditionEnableStateChange("Nothing", Hear("never")), engine::Error);

  // Inside a raise both requests wait, so the error of the first has no caller left to go to. It
  // is logged, and the second request is still applied.
  Manager::SubscribeToConditionRefreshState("A", [this] {
    Manager::SubscribeToConditionEnableStateChange("Nothing", Hear("never"), true);
    Manager::SubscribeToConditionEnableStateChange("Always", Hear("after"), true);
  });
  Pull("a", true);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("'Nothing'")));
  EXPECT_THAT(Heard(), ElementsAre("after on"));
}

TEST_F(ConditionManagerTest, AConditionFollowsOneThatIsListedAfterIt) {
  // Pulled before the start, so A is on at its first evaluation. NotA comes earlier in the list
  // and must still end up off.
  Pull("a", true);
  Start();
  EXPECT_FALSE(IsOn("NotA"));
  Pull("a", false);
  EXPECT_TRUE(IsOn("NotA"));
}

TEST_F(ConditionManagerTest, KnowsWhenEveryCriterionHasReported) {
  Start();
  EXPECT_TRUE(Manager::HaveAllCriteriaRefreshedState("Always"));
  // A report that leaves the state off counts as well. After this one Both has heard from one of
  // its two criteria, and after b from both.
  Pull("a", false);
  EXPECT_FALSE(Manager::HaveAllCriteriaRefreshedState("Both"));
  Pull("b", false);
  EXPECT_TRUE(Manager::HaveAllCriteriaRefreshedState("Both"));
}

TEST_F(ConditionManagerTest, ACriterionThatFailsToStartTakesOnlyItsOwnConditionDown) {
  // Lost names a condition that does not exist, so its criterion throws when it subscribes. Local
  // needs one of its two terms, and Always gives it that.
  WriteConditions(
      R"(["Lost", "ALL", "Nothing"], ["Local", "ANY", "Always", "CriterionPlayerInactiveTime"], ["Always", "ALL"])");
  Start();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("'Nothing'")));
  EXPECT_TRUE(IsOn("Local"));
  EXPECT_EQ(Manager::TryGetCriterionFromCondition<CriterionPlayerInactiveTime>("Local"),
            Manager::TryGetCondition("Local")->Criteria()[1]);
  EXPECT_EQ(Manager::TryGetCriterionFromCondition<CriterionPlayerInactiveTime>("Lost"), nullptr);
}

TEST_F(ConditionManagerTest, AfterAGameResetEveryConditionIsEvaluatedAnew) {
  WriteConditions(R"(["Follower", "ALL", "Paid"], ["Paid", "ALL", "CriterionPaidFor"])");
  Start();
  *isPaidFor = true;
  // The value has changed but nobody reported it, so the cached state still stands.
  EXPECT_FALSE(IsOn("Paid"));
  StartOver();
  EXPECT_TRUE(IsOn("Paid"));
  // Follower is listed before Paid. Even if it is evaluated while Paid still reads off, it has to
  // come on once Paid does.
  EXPECT_TRUE(IsOn("Follower"));
}

TEST_F(ConditionManagerTest, BlockedItFailsToStart) {
  Manager::BlockInitialization(true);
  Start();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Initialization of Conditions has been blocked")));
  EXPECT_THAT(Manager::GetAllConditionNames(), IsEmpty());
}

}  // namespace
}  // namespace Zorv::Conditions

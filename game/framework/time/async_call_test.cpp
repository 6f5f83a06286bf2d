// Single calls, their cache, and groups of them.
#include "engine/time/clock.h"
#include "game/framework/time/multi_async_call.h"
#include "testing/game_fixture.h"

namespace Zorv::Timing {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Answered by the test.
class Query : public AsyncCall<int> {
 public:
  int runs = 0;
  bool isAlone = true;
  bool isBroken = false;
  bool cachesForEver = false;
  std::optional<engine::TimeSpan> lifespan;

  void Answer(int value) { succeed(value); }
  void Fail() { fail(); }

 private:
  bool OnlyAllowOneActiveInstance() const override { return isAlone; }
  bool ShouldCacheValueIndefinitely() const override { return cachesForEver; }
  std::optional<engine::TimeSpan> ShouldCacheValue() const override { return lifespan; }
  // Stores both callbacks, so a run stays open until the test calls Answer or Fail. A broken query
  // throws before it has stored them.
  void ProcessCall(engine::Action<int> onComplete, engine::Action<> onFail) override {
    ++runs;
    if (isBroken) throw engine::Error("broken");
    succeed = onComplete;
    fail = onFail;
  }

  engine::Action<int> succeed;
  engine::Action<> fail;
};

class AsyncCalls : public GameFixture {
 protected:
  AsyncCalls() { Start(); }

  engine::Action<> Note(const std::string& name) {
    return [this, name] { ended.push_back(name); };
  }

  // b leaves the sharing first. Otherwise it would join a's run and one answer would end both
  // members, so no test could end them one by one.
  std::shared_ptr<MultiAsyncCall> StartGroup(bool exitOnFirstFail, float timeout = 0) {
    b->isAlone = false;
    auto group = std::make_shared<MultiAsyncCall>(MultiAsyncCall::Calls{a, b}, exitOnFirstFail, timeout);
    group->Call(Note("group"));
    return group;
  }

  const std::shared_ptr<Query> a = std::make_shared<Query>();
  const std::shared_ptr<Query> b = std::make_shared<Query>();
  const std::shared_ptr<Query> c = std::make_shared<Query>();
  std::vector<std::string> ended;
};

// b and the second call on a join the run that a began. At the answer a's own two callbacks come
// first, then b's, although b asked before "a again". The last call finds a finished and is
// answered at once.
TEST_F(AsyncCalls, CallsOfOneClassShareOneRun) {
  a->Call(Note("a"));
  b->Call(Note("b"));
  a->Call(Note("a again"));
  a->Answer(7);
  a->Call(Note("a late"));
  EXPECT_THAT(ended, ElementsAre("a", "a again", "b", "a late"));
  EXPECT_EQ(a->runs + b->runs, 1);
  EXPECT_TRUE(b->WasSuccess());
  EXPECT_EQ(b->Result(), 7);
}

// b begins a new run while a's is still being ended. If that ending then cleared the shared run, c
// would find none to join and would run itself.
TEST_F(AsyncCalls, APrimaryThatACallbackStartsCanBeJoined) {
  a->Call([&] { b->Call({}); });
  a->Answer(1);
  c->Call({});
  b->Answer(2);
  EXPECT_EQ(c->runs, 0);
  EXPECT_EQ(c->Result(), 2);
}

TEST_F(AsyncCalls, AFailureEndsThoseWithoutADelayAndTheOthersRetry) {
  a->Call(Note("a"));
  b->Call(Note("b"));
  c->Call(Note("c"), 2);
  a->Fail();
  EXPECT_THAT(ended, ElementsAre("a", "b"));
  EXPECT_TRUE(b->DidFail());
  // c joined a's run with a delay of 2 seconds, so the failure only postpones it. At 1.9 seconds
  // no retry may have come, at 2.1 one must have, and it is failed as well. So c has run 0 times
  // at the first check and once at the second.
  for (int runs = 0; runs < 2; ++runs) {
    Play(1.9);
    EXPECT_EQ(c->runs, runs);
    Play(0.2);
    c->Fail();
  }
  EXPECT_TRUE(c->IsInProgress());
  Play(2.1);
  c->Answer(3);
  EXPECT_THAT(ended, ElementsAre("a", "b", "c"));
  EXPECT_TRUE(c->WasSuccess());
}

TEST_F(AsyncCalls, AnErrorIsAFailureAndHoldsUpNoLaterCall) {
  a->isBroken = true;
  a->Call(Note("a"));
  b->Call(Note("b"));
  b->Answer(1);
  EXPECT_THAT(ended, ElementsAre("a", "b"));
  EXPECT_TRUE(a->DidFail());
  EXPECT_THAT(TakeErrors(), ElementsAre("broken"));
}

TEST_F(AsyncCalls, ACallLivesWhileItRunsAndNoLongerThanTheGame) {
  const auto start = [] {
    const auto query = std::make_shared<Query>();
    // The local pointers go when the lambda returns. From then on only the running call keeps the
    // query alive, and the Ref merely observes it.
    std::make_shared<MultiAsyncCall>(MultiAsyncCall::Calls{query}, false)->Call([query] {});
    return engine::Ref<Query>(*query);
  };
  const engine::Ref<Query> answered = start();
  Step(2);
  answered->Answer(1);
  EXPECT_TRUE(answered);
  Step();
  EXPECT_FALSE(answered);

  const engine::Ref<Query> unanswered = start();
  KillAndReopen();
  EXPECT_FALSE(unanswered);
}

TEST_F(AsyncCalls, AKeptResultAnswersForItsLifespan) {
  b->lifespan = c->lifespan = engine::TimeSpan::FromSeconds(60);
  a->Call({});
  a->Answer(7);
  // Only b and c have a lifespan, so the call that asks judges the age. At exactly 60 seconds the
  // 7 still counts, at 61 it doesn't, and b's use of it hasn't renewed it.
  Leave(60);
  b->Call({});
  EXPECT_EQ(b->Result(), 7);
  Leave(1);
  c->Call({});
  EXPECT_EQ(b->runs, 0);
  EXPECT_EQ(c->runs, 1);
}

TEST_F(AsyncCalls, AClockThatIsPutBackKeepsNoResultForLonger) {
  b->lifespan = engine::TimeSpan::FromSeconds(60);
  a->Call({});
  a->Answer(7);
  // The kept result now seems to come from a day ahead. Its negative age is below 60 seconds, yet
  // it must not pass as fresh.
  engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromDays(-1));
  b->Call({});
  EXPECT_EQ(b->runs, 1);
}

TEST_F(AsyncCalls, AFailureForgetsEvenAResultKeptForEver) {
  a->Call({});
  a->Answer(7);
  b->Call({});
  // b has no lifespan, so it runs despite the kept 7, and its failure drops that 7. c would take a
  // result of any age but finds none.
  b->Fail();
  c->cachesForEver = true;
  c->Call({});
  EXPECT_EQ(c->runs, 1);
}

TEST_F(AsyncCalls, AGroupWaitsForAllAndEndsItsMembersRetries) {
  // a would retry after 2 seconds, but the group calls it again without a delay, which makes its
  // failure final.
  a->Call({}, 2);
  const auto group = StartGroup(false, 10);
  a->Fail();
  EXPECT_THAT(ended, IsEmpty());
  b->Answer(1);
  Play(11);
  EXPECT_THAT(ended, ElementsAre("group"));
  EXPECT_FALSE(group->AllCallsSucceeded());
  EXPECT_FALSE(group->DidTimeout());
}

TEST_F(AsyncCalls, AGroupMayEndAtTheFirstFailure) {
  StartGroup(true);
  b->Fail();
  EXPECT_THAT(ended, ElementsAre("group"));
  a->Answer(1);
  EXPECT_EQ(ended.size(), 1u);
}

TEST_F(AsyncCalls, AGroupTimesOut) {
  const auto group = StartGroup(false, 10);
  a->Answer(1);
  Play(10.1);
  b->Answer(2);
  EXPECT_THAT(ended, ElementsAre("group"));
  EXPECT_TRUE(group->DidTimeout());
}

TEST_F(AsyncCalls, AnEmptyGroupEndsAtOnce) {
  std::make_shared<MultiAsyncCall>(MultiAsyncCall::Calls{}, false)->Call(Note("group"));
  EXPECT_THAT(ended, ElementsAre("group"));
}

}  // namespace
}  // namespace Zorv::Timing

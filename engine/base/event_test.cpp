/*
 * Checks how Event and Action behave together: which handlers a raise reaches, which entry a
 * removal takes out, and when a handler ends with its owner. Handlers append to the string heard,
 * so its content shows which ran and in what order.
 */
#include "engine/base/event.h"

#include "testing/engine_fixture.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct Listener : Trackable {
  explicit Listener(std::string& heard) : heard(heard) {}
  void Hear(int value) { heard += std::to_string(value); }
  void Nod() { heard += "n"; }
  std::string NameInLog() const override { return "listener"; }

  std::string& heard;
};

class EventTest : public EngineFixture {
 protected:
  Event<int> event;
  std::string heard;
};

TEST_F(EventTest, RaisesOverTheListAsItWasWhenTheRaiseBegan) {
  Listener listener(heard);
  event += [&] {
    // The running raise shares the list, so these edits go to a copy. Raise(1) still reaches Hear
    // and adds "1"; Raise(2) finds Nod in its place and adds "n".
    event -= {&listener, &Listener::Hear};
    event.Resubscribe({&listener, &Listener::Nod});
  };
  event += {&listener, &Listener::Hear};

  event.Raise(1);
  event.Raise(2);
  EXPECT_EQ(heard, "1n");
}

TEST_F(EventTest, RemovesTheLatestEntryOfAHandlerAddedTwice) {
  Listener listener(heard);
  event += {&listener, &Listener::Hear};
  event += {&listener, &Listener::Nod};
  event += {&listener, &Listener::Hear};
  event.Raise(1);
  // The first raise gave "1n1". Without the last entry, Hear and Nod remain in that order and add
  // "2n".
  event -= {&listener, &Listener::Hear};
  event.Raise(2);
  EXPECT_EQ(heard, "1n12n");
}

TEST_F(EventTest, AClosureKeepsItsIdentityWhenPassedOn) {
  const Action<int> closure = [&] { heard += "c"; };
  event += closure;
  // The same text makes another closure with its own body, so nothing is removed.
  event -= [&] { heard += "c"; };
  event.Raise(1);
  // A copy shares the body of the original, which is what makes them equal.
  event -= Action<int>(closure);
  event.Raise(2);
  EXPECT_EQ(heard, "c");
}

TEST_F(EventTest, ACallbackWithoutArgumentsKeepsItsIdentityAndItsOwner) {
  auto listener = std::make_unique<Listener>(heard);
  const Action<> callback{listener.get(), &Listener::Nod};
  // The event wraps the callback in an Action<int> that takes over its owner and compares the
  // inner actions. So the second Resubscribe replaces the first entry, and one "n" is heard.
  event.Resubscribe(callback);
  event.Resubscribe(callback);
  event.Raise(1);
  EXPECT_EQ(heard, "n");
  listener.reset();
  EXPECT_FALSE(event.HasHandlers());
}

TEST_F(EventTest, TyingACallbackToAnOwnerLeavesTheOriginalFree) {
  const Action<int> callback = [&] { heard += "c"; };
  auto listener = std::make_unique<Listener>(heard);
  // The owner is set on the wrapper alone, so callback still runs when called directly.
  event += {listener.get(), callback};
  listener.reset();
  event.Raise(1);
  callback(2);
  EXPECT_EQ(heard, "c");
  EXPECT_THROW((event += {listener.get(), &Listener::Hear}), Error);
}

TEST_F(EventTest, HandlersEndWithTheirOwnerEvenInTheMiddleOfARaise) {
  auto listener = std::make_unique<Listener>(heard);
  // The first handler destroys the owner of both. The second is still in the list being raised,
  // but its watch has ended and the call does nothing.
  event += {listener.get(), [&] { listener.reset(); }};
  event += {listener.get(), &Listener::Hear};
  event.Raise(1);
  EXPECT_EQ(heard, "");
  EXPECT_FALSE(event.HasHandlers());
}

TEST_F(EventTest, ASharedObjectStillAnswersAfterItWasDiscarded) {
  // The action holds the only shared_ptr to this listener.
  event += {std::make_shared<Listener>(heard), &Listener::Hear};
  event.Raise(7);
  EXPECT_EQ(heard, "7");
}

TEST_F(EventTest, AnErrorReachesTheRaiserUnlessTheRaiseIsGuarded) {
  Listener listener(heard);
  event += {&listener, [] { throw Error("broken"); }};
  event += {&listener, &Listener::Hear};

  EXPECT_THROW(event.Raise(1), Error);
  event.RaiseGuarded(2);
  EXPECT_EQ(heard, "2");
  EXPECT_EQ(log.at(0).owner, "listener");
  EXPECT_THAT(TakeErrors(), ElementsAre("broken"));
}

}  // namespace
}  // namespace engine

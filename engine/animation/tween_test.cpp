/*
 * Plays tweens on a cart for set stretches of time, then compares where the cart is and which
 * words the callbacks have added to `heard`. The order of the words shows the order of the
 * callbacks, and a missing word shows one that didn't run.
 */
#include "engine/animation/tween.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

class TweenTest : public EngineFixture {
 protected:
  // Linear easing keeps the expected places simple: from 0 to 10 in one second is 5 after half of
  // it.
  TweenStep Drive(float x, float seconds) { return Tweens::Move(cart, {x, 0, 0}, seconds).Eased(Ease::Linear); }
  Action<> Say(std::string word) {
    return [this, word] { heard += word; };
  }
  float Place() const { return cart.LocalPosition().x; }

  Object& cart = Object::Create("Cart");
  std::string heard;
};

TEST_F(TweenTest, StepsFollowEachOtherFromWhereTheLastLeftOff) {
  // The move and the scaling share the first second, the second one is the wait, and the third
  // moves on from 10 to 20.
  Tween tween = Tween(cart)
                    .Then(Drive(10, 1).WhenStarted(Say("go ")))
                    .With(Tweens::Scale(cart, {3, 3, 3}, 1))
                    .Wait(1)
                    .Then(Drive(20, 1))
                    .Call(Say("there "))
                    .Play();
  Play(0.5);
  EXPECT_NEAR(Place(), 5, 0.01);
  // The scaling keeps its default easing, unlike Drive. From 1 to 3, 2.5 is three quarters of the
  // way at half the time.
  EXPECT_NEAR(cart.LocalScale().x, 2.5, 0.01);
  // Now at 2.5 seconds, halfway through the second move.
  Play(2);
  EXPECT_NEAR(Place(), 15, 0.01);
  Play(0.5);
  EXPECT_EQ(Place(), 20);
  EXPECT_FALSE(tween.IsPlaying());

  // Played again, the first move starts from where the cart now is: halfway from 20 to 10 is 15.
  tween.Play();
  Play(0.5);
  EXPECT_NEAR(Place(), 15, 0.01);
  EXPECT_EQ(heard, "go there go ");
}

TEST_F(TweenTest, ANewStepTakesItsPropertyOver) {
  Tween(cart).Then(Drive(100, 2).WhenDone(Say("first"))).Play();
  Play(1);
  // The first move is halfway, near 50, when this one takes over. Its WhenDone is still expected,
  // and just once.
  Tween(cart).Then(Drive(0, 0.5)).Play();
  Play(2);
  EXPECT_EQ(Place(), 0);
  EXPECT_EQ(heard, "first");
}

TEST_F(TweenTest, ALoopGoesOnUntilItsOwnCallbackStopsIt) {
  Tween tween(cart);
  // A round takes half a second, so five seconds leave room for more than the three that are
  // expected.
  tween.Wait(0.5).Call(Say("x")).Call([&] { heard.size() == 3 ? tween.Stop() : void(); }).Loop().Play();
  Play(5);
  EXPECT_EQ(heard, "xxx");
}

TEST_F(TweenTest, ItOutlivesATargetButNotItsOwner) {
  Object& driver = Object::Create("Driver");
  // The driver owns this tween although its step moves the cart, so it should reach its callback
  // after the cart is destroyed. The next tween belongs to the cart and should end with it.
  Tween(driver).Then(Drive(10, 1)).Call(Say("driver")).Play();
  Tween(cart).Wait(1).Call(Say("cart")).Play();
  Play(0.5);
  cart.Destroy();
  Play(1);
  EXPECT_EQ(heard, "driver");
}

TEST_F(TweenTest, OnlyAnUnscaledOneMovesWhileTheGameIsPaused) {
  Time::SetScale(0);
  Tween(cart).Wait(0.1f).Call(Say("scaled")).Play();
  Tween(cart).Wait(0.1f).Call(Say("unscaled")).InUnscaledTime().Play();
  Play(1);
  EXPECT_EQ(heard, "unscaled");
}

}  // namespace
}  // namespace engine

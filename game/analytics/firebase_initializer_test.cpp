// Tests of waiting for Firebase.
#include "game/analytics/firebase_initializer.h"

#include "services/app_services/app_services_stand_in.h"
#include "testing/game_fixture.h"

namespace {

using FirebaseInitializerTest = GameFixture;

TEST_F(FirebaseInitializerTest, ThoseWhoWaitRunInOrderAndLaterCallersAtOnce) {
  Start();
  std::string ran;
  FirebaseInitializer::EnsureInitialized([&] {
    FirebaseInitializer::EnsureInitialized([&] { ran += "inner "; });
    ran += "first ";
  });
  FirebaseInitializer::EnsureInitialized([&] { ran += "second"; });
  EXPECT_EQ(ran, "");

  Step(3);
  EXPECT_EQ(ran, "inner first second");
}

TEST_F(FirebaseInitializerTest, AFailedCheckLeavesEverybodyWaiting) {
  auto& kit = services::Get<services::AppServicesStandIn>();
  kit.FailWith(2);
  Start();
  FirebaseInitializer::EnsureInitialized([] { ADD_FAILURE(); });
  kit.AnswerNormally();
  Play(2);
  EXPECT_THAT(kit.Told(), testing::ElementsAre("CheckAndFixDependencies"));
}

}  // namespace

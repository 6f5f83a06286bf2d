// What all stand-ins share, shown on the store's catalogue.
#include "services/stand_in.h"

#include "engine/time/time.h"
#include "services/stand_ins.h"
#include "services/store/billing_stand_in.h"
#include "testing/engine_fixture.h"

namespace services {
namespace {

using testing::ElementsAre;
using StandInTest = EngineFixture;

TEST_F(StandInTest, AnAnswerComesInALaterFrameAndItsErrorStopsNoOther) {
  std::vector<int> frames;
  const auto note = [&] { frames.push_back(engine::Time::FrameCount()); };
  Later(1, note);
  Later(0, [&] {
    Later(0, note);
    throw engine::Error("Broken");
  });
  // Due after the action that throws, and in the same frame, so its note in frame 1 shows that the
  // error stopped nothing. The inner Later was asked for in frame 1 and comes in frame 2, and one
  // second at 0.25 a frame is frame 4.
  Later(0, note);
  Step(5, 0.25);

  EXPECT_THAT(frames, ElementsAre(1, 2, 4));
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("Broken")));
}

TEST_F(StandInTest, CanBeToldToStaySilentToFailAndToAnswerLate) {
  InstallStandIns();
  auto& store = Get<BillingStandIn>();
  int answers = 0;
  engine::Platform::Get<engine::Billing>().catalogueReady += [&] { ++answers; };

  store.StaySilent();
  Play(2);
  store.AnswerNormally();
  store.FailWith(3);
  store.LoadCatalogue();
  Play(2);
  store.AnswerNormally();
  store.AnswerLate(10);
  store.LoadCatalogue();
  store.LoadCatalogue();
  // Lateness is added to the usual time, so the answer isn't there yet after these ten.
  Play(10);
  EXPECT_FALSE(store.IsCatalogueReady());

  Play(1);
  EXPECT_TRUE(store.IsCatalogueReady());
  // Two late loads raise the event once, and the silent and the failing phase not at all.
  EXPECT_EQ(answers, 1);
  EXPECT_THAT(store.Told(), testing::SizeIs(4));
}

TEST_F(StandInTest, AServiceThatNobodyInstalledIsAnError) {
  EXPECT_THROW(engine::Platform::Get<engine::Billing>(), engine::Error);
}

}  // namespace
}  // namespace services

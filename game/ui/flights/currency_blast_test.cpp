// Tests of flying currency, and of the curves that it flies on.
#include "game/ui/flights/currency_blast.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "game/ui/flights/bezier_moves.h"
#include "game/ui/flights/bezier_path.h"
#include "game/ui/parts/motion/bezier_moves.h"
#include "testing/engine_fixture.h"

namespace Game::UI {
namespace {

using engine::Object;
using engine::Vec3;
using testing::ElementsAre;

class CurrencyBlastTest : public EngineFixture {
 protected:
  // `type` becomes the component's key in the scene text, so one scene serves both kinds of burst,
  // and Require finds either by their base class.
  CurrencyBlaster& Blaster(const std::string& type) {
    root = Build(R"({ name: "Blaster", )" + type + R"(: { parentTransform: "Air", defaultOrigin: ".",
        mainTemplate: { target: "Counter", icon: "Coin", tumbleRateBounds: [90, 90] } },
      children: [{ name: "Air" }, { name: "Coin", active: false }, { name: "Counter", position: [400, 900, 0] }] })");
    return root->Require<CurrencyBlaster>();
  }
  // Icons that have landed stay under "Air", switched off, so Flying has to count the active ones.
  std::vector<Object*> Icons() const { return root->FindChild("Air")->Children(); }
  auto Flying() const { return std::ranges::count_if(Icons(), &Object::IsActiveSelf); }

  engine::Ref<Object> root;
};

TEST_F(CurrencyBlastTest, IconsReachTheCounterAlsoInAPauseAndReportOnce) {
  // Game time stands still, but icons fly in real time and must arrive all the same.
  engine::Time::SetScale(0);
  Step();
  std::vector<double> received;
  CurrencyBlast::OnReceiveCurrency() += [&](double amount) { received.push_back(amount); };
  // The sign tells the two events apart in one list.
  ExtremeCurrencyBlastHandler::OnReceiveCurrency() += [&](double amount) { received.push_back(-amount); };

  // The times match the default speeds: 1 / 0.5 = 2 seconds for the ordinary flight, and 2 out +
  // 0.5 hovering + 2 in = 4.5 for the large one.
  for (const auto& [type, seconds] : {std::pair{"CurrencyBlast", 2.0}, {"ExtremeCurrencyBlastHandler", 4.5}}) {
    CurrencyBlaster& blaster = Blaster(type);
    blaster.QuickBurst(10);
    Play(seconds / 2);
    EXPECT_EQ(Flying(), 10);
    Play(seconds / 2 + 0.1);
    EXPECT_EQ(Flying(), 0);
    for (const Object* icon : Icons()) {
      EXPECT_LT(Distance(icon->Position(), Vec3{400, 900, 0}), 25) << type;
      // Spin goes by game time, which is stopped here, so an icon ends as upright as it began.
      EXPECT_NEAR(icon->Up().y, 1, 1e-4);
    }

    int arrivals = 0;
    // These two bursts carry a callback but no amount, so `received` gains nothing from them. The
    // one without icons must call back as well, which makes 2 arrivals.
    blaster.Burst({}, 10, [&] { ++arrivals; });
    blaster.Burst({}, 0, [&] { ++arrivals; });
    Play(seconds + 0.1);
    EXPECT_EQ(arrivals, 2);
    // The second burst takes the first one's icons again, or there would be 20.
    EXPECT_EQ(Icons().size(), 10);
  }
  EXPECT_THAT(received, ElementsAre(10, -10));
}

TEST_F(CurrencyBlastTest, NothingHangsInTheAirWhenAScreenThatWasClosedMidFlightOpensAgain) {
  for (const char* type : {"CurrencyBlast", "ExtremeCurrencyBlastHandler"}) {
    Blaster(type).QuickBurst(10);
    Play(0.5);
    EXPECT_EQ(Flying(), 10);
    root->SetActive(false);
    Step();
    root->SetActive(true);
    // Flying reads each icon's own flag, whatever its parents' state, and no frame has run since
    // the screen came back. So the icons must have been put away while it was off.
    EXPECT_EQ(Flying(), 0) << type;
  }
}

TEST_F(CurrencyBlastTest, ACounterThatIsGoneNoLongerListens) {
  // The counter is destroyed before the burst starts. The amount is reported after 2 seconds, and
  // a handler left behind would show among the errors.
  Build(R"({ name: "Demo", Label: {}, DemoCurrency: { currencyText: "." } })").Destroy();
  Blaster("CurrencyBlast").QuickBurst(1);
  Play(2.1);
  EXPECT_THAT(TakeErrors(), testing::IsEmpty());
}

TEST_F(CurrencyBlastTest, APathIsWalkedAtAnEvenPaceHoweverItsCurveBunches) {
  // The handle lies close to the start, so equal steps of the curve's parameter cover unequal
  // distances: halfway through it, x is 0.5 * 0.1 + 0.25 * 2.6 = 0.7, not 1.3. Steps of 1 must
  // still land on 1 and 2, and the third stops at the end, 2.6.
  BezierPath path({}, {0.1f, 0, 0}, {2.6f, 0, 0});
  Vec3 position;
  for (const float expected : {1.f, 2.f}) {
    EXPECT_FALSE(path.TraversePath(1, position));
    EXPECT_NEAR(position.x, expected, 1e-4);
  }
  EXPECT_TRUE(path.TraversePath(1, position));
  EXPECT_NEAR(position.x, 2.6, 1e-4);
  // A path that ends where it starts is over at the first step.
  EXPECT_TRUE(BezierPath({1, 1, 1}, {}, {1, 1, 1}).TraversePath(1, position));
}

TEST_F(CurrencyBlastTest, ACurvedMoveTakesItsDistanceByItsSpeed) {
  Object& scene = Build(R"({ name: "Scene", children: [{ name: "Goal", position: [240, 0, 0] },
                                        { name: "Gift", LerpBezierToTarget: { target: "Goal", speed: 0.5 } }] })");
  auto& move = *scene.GetBelow<LerpBezierToTarget>();
  bool hasArrived = false;
  move.OnCompleteEvent += [&] { hasArrived = true; };
  Step();
  move.StartLerp();
  Play(0.25);
  // The goal lies straight along x, so any height comes from the bend.
  EXPECT_NEAR(move.Owner().Position().y, 72, 1);
  EXPECT_FALSE(hasArrived);
  Play(0.3);
  EXPECT_TRUE(hasArrived);
}

TEST_F(CurrencyBlastTest, AnAnimatedPointFindsItsAnchorById) {
  Object& scene = Build(R"({ name: "Scene", children: [
    { name: "Chest", BezierPoint: { handle: "Handle" }, BezierPointLookupHelper: { id: "chest", bezierPoint: "." } },
    { name: "Handle", position: [0, 8, 0] },
    { name: "Goal", position: [8, 0, 0], AnimatableBezierPathLerp: { pointId: "chest", target: ".", currentLerp: 0.5, animating: true } }] })");
  Vec3 point;
  scene.GetBelow<AnimatableBezierPathLerp>()->onSetPosition += [&](Vec3 position) { point = position; };
  Step();
  // Halfway along, the anchor at 0 counts a quarter, the handle a half and the goal a quarter: x =
  // 8 / 4 = 2, y = 8 / 2 = 4.
  EXPECT_EQ(point, (Vec3{2, 4, 0}));
}

}  // namespace
}  // namespace Game::UI

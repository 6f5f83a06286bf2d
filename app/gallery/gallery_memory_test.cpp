// What the game remembers, counts and decides, as a player sees it in the gallery from one run to the next.
#include "app/gallery/gallery_fixture_test.h"
#include "engine/draw/sprite.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "engine/ui/image.h"

namespace app {
namespace {

using namespace engine;
using testing::ElementsAre;
using testing::StartsWith;

class GalleryMemoryTest : public GalleryFixture {
 protected:
  // Stored before the game starts, so that it reads them as its own earlier save and the exact
  // sums below hold.
  GalleryMemoryTest() {
    engine::Preferences::SetString("SavedAmountSoftCurrency", "0.0");
    engine::Preferences::SetString("Product Levels",
                                   "[1]");  // Or the game would hand out the price of a first generator.
  }

  static std::string Balance() { return Text("Purse/Amount"); }

  // The icons' names in the order of the list, so a test sees a changed order as well as a missing
  // find.
  static std::vector<std::string> Bag() {
    std::vector<std::string> icons;
    for (const Object* find : FindTapTarget("Finds").Children())
      icons.push_back(find->Require<Image>().Sprite()->Name());
    return icons;
  }

  // The scene has the same name before and after, so the name alone proves nothing. The old handle
  // going invalid shows that it was really loaded anew. The three seconds leave time for the way
  // through the boot scene and a stage.
  static void TapAndSeeTheGameRestart(const std::string& button) {
    const Scene before = Scenes::Active();
    Do("0 tap " + button);
    Play(3);
    EXPECT_FALSE(before.IsValid());
    EXPECT_EQ(Scenes::Active().Name(), "Gallery");
  }
};

TEST_F(GalleryMemoryTest, ABalanceAndAListOutlastACloseAKillAndAReset) {
  Open("Saves");
  // Earn brings 250. Drop takes the last find away, which leaves a gem and one star.
  Do("0 tap Earn\n0.2 tap AddGem\n0.4 tap AddStar\n0.6 tap AddStar\n0.8 tap Drop");
  CloseAndReopen();
  Open("Saves");
  EXPECT_EQ(Balance(), "250");
  EXPECT_THAT(Bag(), ElementsAre("gem", "star"));

  // Spend costs 100, hence 150. The player leaves before the kill, so the test asks nothing about
  // changes made in the very moment of a kill.
  Do("0 tap Spend\n0.2 tap AddGem\n1 leave 5\n2 kill");
  KillAndReopen();
  Open("Saves");
  EXPECT_EQ(Balance(), "150");
  EXPECT_THAT(Bag(), ElementsAre("gem", "star", "gem"));

  // 150 and another 250 make 400.
  Do("0 tap Earn\n0.2 tap AddStar");
  TapAndSeeTheGameRestart("Reset");
  EXPECT_EQ(Balance(), "400");
  EXPECT_THAT(Bag(), ElementsAre("gem", "star", "gem", "star"));
  Picture("saves_after_reset");
}

TEST_F(GalleryMemoryTest, ATimerGoesOnWhileTheGameIsClosedAndTheAbsenceIsReportedOnce) {
  Open("Services");
  Do("0 tap StartTimer");
  EXPECT_THAT(Text("Countdown/Caption"), testing::AnyOf("02:00:00", "01:59:59"));

  // Two hours less 45 minutes is 01:15:00, and the seconds played bring it just below, so only the
  // tens of seconds are compared. The absence is 45 * 60 = 2,700 seconds.
  CloseAndReopen(/*secondsLater=*/45 * 60);
  Open("Services");
  EXPECT_THAT(Text("Countdown/Caption"), StartsWith("01:14:5"));
  EXPECT_EQ(Text("Away/Value"), "2,700 s");
  Picture("timer");

  KillAndReopen();
  Open("Services");
  // The earlier absence must not be reported a second time.
  EXPECT_NE(Text("Away/Value"), "2,700 s");

  // Two hours away is more than the timer has left, so it must stop at zero and not run below.
  Do("0 leave 7200");
  EXPECT_EQ(Text("Countdown/Caption"), "00:00:00");
  EXPECT_EQ(Text("Away/Value"), "7,200 s");
}

TEST_F(GalleryMemoryTest, TheGameRestartsWithASnapshot) {
  Open("Saves");
  // The snapshot holds 250 and the gem. The second Earn and the star come after it, so loading
  // must undo both.
  Do("0 tap Earn\n0.2 tap AddGem\n0.4 tap TakeSnapshot\n0.6 tap Earn\n0.8 tap AddStar");
  EXPECT_EQ(Balance(), "500");

  TapAndSeeTheGameRestart("LoadSnapshot");
  EXPECT_EQ(Balance(), "250");
  EXPECT_THAT(Bag(), ElementsAre("gem"));
}

TEST_F(GalleryMemoryTest, AChallengeLeavesTheNormalBalanceAlone) {
  Open("Saves");
  Do("0 tap Earn\n0.2 tap Challenge");
  EXPECT_EQ(Balance(), "0");
  // The challenge starts from 0 and ends at 250 - 100 = 150. The second tap on Challenge goes back
  // to the normal balance, still 250.
  Do("0 tap Earn\n0.2 tap Spend\n0.4 tap Challenge");
  EXPECT_EQ(Balance(), "250");

  CloseAndReopen();
  Open("Saves");
  EXPECT_EQ(Balance(), "250");
  // After a restart the game shows the normal balance, yet the challenge has kept its 150.
  Do("0 tap Challenge");
  EXPECT_EQ(Balance(), "150");
}

TEST_F(GalleryMemoryTest, AllConditionsAreListedLive) {
  Open("Conditions");
  const Object& lamps = FindTapTarget("Lamps");
  // Looks up the row by its condition's id, and asks for the lamp's own switch, so a row scrolled
  // out of view still counts.
  const auto isLit = [&](const std::string& id) { return lamps.FindChild(id + "/Lamp/Lit")->IsActiveSelf(); };
  EXPECT_GE(lamps.Children().size(), 72u);
  EXPECT_TRUE(isLit("IsConnectedToInternet"));
  EXPECT_FALSE(isLit("OfferSystemEnabled"));

  Do("0 tap Line\n0.2 tap FinishStep\n0.4 drag 270,800 270,100");
  EXPECT_FALSE(isLit("IsConnectedToInternet"));
  EXPECT_TRUE(isLit("OfferSystemEnabled"));
  Picture("conditions_scrolled");
}

TEST_F(GalleryMemoryTest, AConnectionATimeSpanAndALessonShowAndHideButtons) {
  // In order: needs a connection, needs the fuse to have burnt, needs the lesson finished.
  const auto shown = [] {
    return std::array{CanTap("Online/Place/Prize"), CanTap("Burnt/Place/Prize"), CanTap("Taught/Place/Prize")};
  };
  Open("Conditions");
  EXPECT_THAT(shown(), ElementsAre(true, false, false));
  Do("0 tap Line\n0.2 tap LightFuse\n0.4 tap FinishStep");
  EXPECT_THAT(shown(), ElementsAre(false, false, true));

  CloseAndReopen();
  Open("Conditions");
  // The lesson is remembered, while the cut line is whole again after a restart. The fuse lit
  // before the close has not burnt down yet, and does so within the next three seconds.
  EXPECT_THAT(shown(), ElementsAre(true, false, true));
  Play(3);
  EXPECT_THAT(shown(), ElementsAre(true, true, true));
  Picture("conditions_open");
}

}  // namespace
}  // namespace app

// The pages that show the engine and the stand-ins. Each test leaves its pictures.
#include "app/gallery/gallery_fixture_test.h"
#include "engine/animation/particles.h"
#include "engine/draw/sprite.h"
#include "engine/platform/system_overlay.h"
#include "engine/sound/audio_source.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/image.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"

namespace app {
namespace {

using namespace engine;
using testing::HasSubstr;

// On also checks that the object is switched on, since FindTapTarget looks for one that is, and
// fails the test if it has no such component.
class GalleryPagesTest : public GalleryFixture {
 protected:
  template <class T>
  static T& On(std::string_view path) {
    return FindTapTarget(path).Require<T>();
  }
};

TEST_F(GalleryPagesTest, EachTabShowsItsPageAlone) {
  StartIn("Gallery");
  for (const std::string page : {"Floor", "Widgets", "Layouts", "Motion", "Services", "Saves", "Conditions"}) {
    Do("0 tap " + page + "Tab");
    for (const Object* other : FindTapTarget("Pages").Children()) {
      // Checks both ways: the page named must be on, and every other one off.
      EXPECT_EQ(other->IsActiveSelf(), other->Name() == page) << other->Name();
    }
    Picture("page_" + page);
  }
}

TEST_F(GalleryPagesTest, WidgetsAnswerTheFinger) {
  Open("Widgets");
  // The typing has no target of its own, so it must follow the tap that puts the cursor in
  // MineName.
  Do("0 tap Sounds\n0.2 tap Switch\n0.4 tap Share\n0.6 tap MineName\n0.8 type Glimmer Gulch\n1 tap Crystal");
  Picture("widgets_in_use");
  EXPECT_TRUE(On<Toggle>("Sounds").IsOn());
  // The line before found the toggle switched on, so this says that it is there but out of the
  // finger's reach.
  EXPECT_FALSE(CanTap("Sounds"));
  EXPECT_EQ(Text("Progress/Caption"), "50%");
  EXPECT_EQ(On<TextInput>("MineName").Text(), "Glimmer Gulch");

  Do("0 tap 270,40\n0.2 tap Row/OpenOffer");
  Picture("widgets_dialog");
  // The open dialog must keep taps from the tabs behind it, and Take must free them again.
  EXPECT_FALSE(CanTap("FloorTab"));
  Do("0 tap Take\n0.2 drag 20,820 20,400");
  EXPECT_TRUE(CanTap("FloorTab"));
  Picture("widgets_bottom");
}

TEST_F(GalleryPagesTest, TheCrewScrollsSidewaysAndALinkOpensItsPage) {
  Open("Layouts");
  EXPECT_FALSE(CanTap("Poppy"));
  // The drag moves 430 to the left, which brings Poppy in from the side.
  Do("0 drag 470,760 40,760\n1 tap Link");
  // Stops the test here if no page came up, since the next line reads its message.
  ASSERT_TRUE(SystemOverlay::Current());
  EXPECT_THAT(SystemOverlay::Current()->message, HasSubstr("https://mine.example/handbook"));
  Picture("web_page");
  // Nobody closes the page, so it must have gone by itself within thirty seconds. The crew must
  // still be scrolled to where it was left.
  Play(30);
  EXPECT_TRUE(CanTap("Poppy"));
}

TEST_F(GalleryPagesTest, FiveThousandMinersPassInAFewCells) {
  Open("Layouts");
  Do("0 drag 20,820 20,100\n2 drag 270,760 270,600");
  Picture("layouts_bottom");
  const Object& list = FindTapTarget("Miners/Viewport/Content");
  // The content is as tall as all 5,000 rows together, more than 20 each, yet holds fewer than 20
  // objects: cells exist only for about what is in view.
  EXPECT_GT(list.Require<UiRect>().Size().y, 100000);
  EXPECT_LT(list.Children().size(), 20);
}

TEST_F(GalleryPagesTest, APageLiesOverTheRunningGalleryAndTalksWithIt) {
  Open("Services");
  Do("0 tap OpenPage\n1 tap Wave to the miners");
  Picture("web_view");
  // The answer appears on the page in place of the text that its object is named after, and keeps
  // its quotation marks.
  EXPECT_EQ(Text("Content/Nobody has answered yet."), "\"The miners wave back.\"");
  Do("0 tap WebPageDone");
  EXPECT_EQ(Text("Letters/Caption"), "A wave from the page");
}

TEST_F(GalleryPagesTest, EveryExhibitMoves) {
  Open("Motion");
  // Taken before anything is tapped, for comparison with the cart's place once the sequence runs.
  const Vec3 cartAtRest = FindTapTarget("Sequence/Stage/Cart").Position();
  app::Play(ParseScript("0 tap Sequence/Go\n0.3 tap Machine/Go\n0.4 tap Animator/Go\n0.5 tap Particles/Go\n"
                        "0.6 tap Clip/Go"),
            1);
  Picture("motion_under_way");

  // Everything is checked while still under way, so a longer wait could find the particles gone
  // and the sound over.
  EXPECT_GT(Distance(FindTapTarget("Sequence/Stage/Cart").Position(), cartAtRest), 10);
  EXPECT_EQ(Text("Waiting/Caption"), "I can wait <sprite=5>");
  EXPECT_GT(On<Particles>("Chips").Count(), 0);
  EXPECT_GT(On<Particles>("Dots").Count(), 0);
  EXPECT_TRUE(On<AudioSource>("Particles/Stage").IsPlaying());
  EXPECT_GT(FindTapTarget("Clip/Stage/Coin").LocalPosition().y, 20);
}

TEST_F(GalleryPagesTest, ADialogAndAnAdvertCoverTheGameAndReportBack) {
  Open("Services");
  Do("0 tap Ask");
  Picture("dialog");
  Do("0 tap Run");
  EXPECT_EQ(Text("Outcome"), "You ran.");

  Do("0 tap Watch");
  // One second shows the advert in the middle of its run; the thirty after it let it end without a
  // tap, which is what earns the outcome.
  Play(1);
  Picture("advert");
  Play(30);
  EXPECT_EQ(Text("Outcome"), "You watched the advert to its end.");
}

TEST_F(GalleryPagesTest, TheNetAnswersUntilTheLineIsCut) {
  Open("Services");
  EXPECT_EQ(Text("Connection/Caption"), "Online");
  // Only the form of the time is checked, as its value differs from run to run.
  EXPECT_THAT(Text("ServerTime/Value"), testing::MatchesRegex("..:..:.. UTC"));
  EXPECT_EQ(On<Image>("Ruby").Sprite()->Size(), Vec2(128, 128));

  Do("0 tap Line");
  EXPECT_EQ(Text("Connection/Caption"), "Offline");
  Do("0 tap Line");
  // The loss of the line shows within a second, but its return may take longer to be noticed, so
  // six more are allowed.
  Play(6);
  EXPECT_EQ(Text("Connection/Caption"), "Online");
}

}  // namespace
}  // namespace app

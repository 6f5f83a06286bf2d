/*
 * Plays short scripts against a small canvas and checks what the widgets noticed. The buttons
 * write their names into a shared list, so a test sees both which presses arrived and in what
 * order.
 */
#include "app/hands.h"

#include "app/player.h"
#include "engine/assets/palette.h"
#include "engine/input/input.h"
#include "engine/platform/alert_dialog.h"
#include "engine/scene/object.h"
#include "engine/storage/files.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/stick.h"
#include "testing/game_fixture.h"
#include "testing/pictures.h"

namespace app {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

class HandsTest : public GameFixture {
 protected:
  HandsTest() {
    // Hidden is listened to as well, so that a tap which got through its cover would show up in
    // the list.
    for (const std::string name : {"Buy", "Hidden"}) {
      canvas.FindBelow(name)->Require<engine::Button>().OnClick() += [this, name] { pressed.push_back(name); };
    }
  }

  static void Follow(const std::string& script) { app::Play(ParseScript(script)); }

  engine::Object& canvas = Build(R"({ template: "ui/Canvas", children: [
    { template: "ui/Button", name: "Buy", UiRect: { anchor: "Top" } },
    { template: "ui/Slider", name: "Volume", UiRect: { width: 400 } },
    { template: "ui/Button", name: "Hidden", UiRect: { anchor: "Bottom" } },
    { name: "Cover", UiRect: { anchor: "Bottom", size: [540, 100] }, Image: { color: "gold" } }] })");
  std::vector<std::string> pressed;
};

TEST_F(HandsTest, TapsByNameAndByAPointFromTheTopLeft) {
  // The last tap, near the bottom edge, lands on Cover and adds nothing.
  Follow("0 tap Buy\n1 tap 270,30\n2 tap 270,930");
  EXPECT_THAT(pressed, ElementsAre("Buy", "Buy"));
}

TEST_F(HandsTest, ADragGoesAllTheWayAndLifts) {
  auto& volume = canvas.FindBelow("Volume")->Require<engine::Slider>();
  // The slider is 400 wide around x 270, so it ends at 470. The first drag goes past that and
  // gives 1, the second stops in the middle and gives a half.
  Follow("1 drag 100,480 500,480");
  EXPECT_EQ(volume.Value(), 1);
  Follow("1 drag 450,480 270,480");
  EXPECT_NEAR(volume.Value(), 0.5, 0.01);
  EXPECT_FALSE(engine::Input::PointerIsHeld());
}

TEST_F(HandsTest, AThumbSteersWhileAnotherFingerTaps) {
  const engine::Object& steering = Build(
      R"({ name: "Steering", UiRect: { anchor: "Left", width: 200, height: 400 }, Stick: { radius: 50, restZone: 0 } })",
      &canvas);
  std::vector<engine::Vec2> directions;
  // The thumb stays down from one script to the next. It lands on the stick's middle, and 50 to
  // the right is the full radius, hence (1, 0). Then 50 down makes y negative, as directions count
  // upwards, and lifting brings the stick back to zero.
  for (const std::string script : {"0 press 100,480\n1 move 150,480", "0 tap Buy\n0.5 move 100,530", "0 lift"}) {
    Follow(script);
    directions.push_back(steering.Require<engine::Stick>().Direction());
  }
  EXPECT_THAT(directions, ElementsAre(engine::Vec2{1, 0}, testing::_, engine::Vec2{}));
  EXPECT_LT(directions[1].y, -0.5F);
  EXPECT_THAT(pressed, ElementsAre("Buy"));
}

TEST_F(HandsTest, RefusesWhatNoFingerCouldDo) {
  // Points count from 0, so x 540 and y 960 are already outside. In the last script the tap comes
  // 0.1 seconds into a drag of half a second.
  for (const auto& [script, complaint] : std::vector<std::pair<std::string, std::string>>{
           {"1 tap Hidden", "is covered by Canvas/Cover"},
           {"1 tap 540,10", "not on the screen"},
           {"1 drag 10,10 10,960", "not on the screen"},
           {"1 drag 10,200 10,300\n1.1 tap Buy", "still dragging"},
       }) {
    EXPECT_THAT([&script = script] { Follow(script); }, ThrowsMessage<engine::Error>(HasSubstr(complaint)));
  }
  EXPECT_THAT(pressed, testing::IsEmpty());
}

TEST_F(HandsTest, ADialogTakesTheTapsAndShowsInPictures) {
  const auto coverInPicture = [&] {
    // The folder "new" isn't there at first, so taking the picture has to make it.
    Hands::TakePicture(folder / "new" / "shot.png");
    return engine::Texture::Decode(engine::Files::ReadText(folder / "new" / "shot.png"))->GetPixel(20, 20);
  };
  engine::Platform::Get<engine::AlertDialog>().Show(
      "Reset", "Really?", {{"Yes", [&] { pressed.push_back("Yes"); }}, {"No", [&] { pressed.push_back("No"); }}});
  Step(2);
  // The pixel lies on the gold cover, which the open dialog darkens. Once No is pressed the plain
  // gold is back.
  EXPECT_LT(coverInPicture().r, 0.5);
  EXPECT_THAT([] { Follow("1 tap 270,30"); }, ThrowsMessage<engine::Error>(HasSubstr("has no button there")));
  Follow("1 tap 380,515");
  EXPECT_THAT(pressed, ElementsAre("No"));
  EXPECT_THAT(coverInPicture(), LooksLike(engine::Palette::Parse("gold")));
}

}  // namespace
}  // namespace app

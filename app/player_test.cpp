/*
 * Tests how a script is played against a running game. Follow parses a script and hands it to
 * Play, which runs frames, while a Witness in the scene notes what reached the game and at which
 * real second. Expectations therefore compare two clocks: the script's seconds, which stand still
 * while the player is away, and real time, which goes on. Consecutive plays within a test continue
 * the same game, but each counts its script from 0 again.
 */
#include "app/player.h"

#include "app/hands.h"
#include "engine/input/input.h"
#include "engine/platform/alert_dialog.h"
#include "engine/platform/device_settings.h"
#include "engine/platform/reachability.h"
#include "engine/platform/system_links.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/ui/button.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/game_fixture.h"

namespace app {
namespace {

using engine::Time;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

// Sees the game from inside, as a component would. Each note ends in the real time rounded to
// whole seconds, so "gone 2" means that focus was lost about two seconds after the start, and a
// delay of a frame doesn't change the text.
class Witness : public engine::Component {
 public:
  std::vector<std::string> saw;

 private:
  void WhenFocusChanged(bool hasFocus) override { Note(hasFocus ? "back" : "gone"); }
  void EachFrame() override {
    for (const engine::Keystroke& stroke : engine::Input::Keystrokes()) {
      // Escape is noted by its name, other strokes by the text they bring.
      Note(stroke.key == engine::Key::Escape ? "Escape" : stroke.text);
    }
  }
  void Note(const std::string& what) {
    saw.push_back(what + " " + std::to_string(std::lround(Time::RealSinceStart())));
  }
};

class PlayerTest : public GameFixture {
 protected:
  static Ending Follow(std::string_view script, std::optional<double> seconds = {}) {
    return app::Play(ParseScript(script), seconds);
  }

  void ShowDialog() {
    engine::Platform::Get<engine::AlertDialog>().Show("Reset", "Really?",
                                                      {{"Go on", [this] { answered = true; }}, {"Cancel"}});
  }

  Witness& witness = Build(R"({ name: "Witness" })").Add<Witness>();
  bool answered = false;
};

// The opened address takes the player away for three real seconds. Those add no frames: 60 seconds
// at 45 frames make exactly 2700.
TEST_F(PlayerTest, PlaysItsSecondsAtTheTargetFrameRateBesideAnyTimeAway) {
  engine::DeviceSettings::SetTargetFrameRate(45);
  engine::Platform::Get<engine::SystemLinks>().OpenAddress("https://example.com");
  EXPECT_EQ(Follow("", 60), Ending::Played);
  EXPECT_EQ(Time::FrameCount(), 45 * 60);
  EXPECT_THAT(witness.saw, ElementsAre("gone 0", "back 3"));
}

// Script second 4 is real second 104, as 100 were spent away, and second 5 is 705 after the next
// 600. The command back arrives as an Escape key.
TEST_F(PlayerTest, AnAbsenceLastsItsSecondsBesideThoseOfTheScript) {
  Follow("2 leave 100\n4 leave 600\n5 back\n6 type Tom");
  EXPECT_THAT(witness.saw, ElementsAre("gone 2", "back 102", "gone 104", "back 704", "Escape 705", "Tom 706"));
}

TEST_F(PlayerTest, NobodyKeepsTheThumbOnAGameThatTheyLeave) {
  Follow("1 press 100,100\n2 leave 100\n3 press 100,100\n4 lift");
  EXPECT_FALSE(Hands::IsThumbDown());
}

// The kill falls in the same second as the leave, so neither the return nor the 60 seconds asked
// for are played.
TEST_F(PlayerTest, AKillStopsWhereTheGameStands) {
  EXPECT_EQ(Follow("2 leave 100\n2 kill", 60), Ending::Killed);
  EXPECT_THAT(witness.saw, ElementsAre("gone 2"));
}

// The dialog outlives both failed plays, which is why the last one can still answer it. Tapping
// something beneath it fails, and so does a run that leaves its question open.
TEST_F(PlayerTest, ADialogIsAnsweredByTheTextOfItsButton) {
  ShowDialog();
  EXPECT_THAT([] { Follow("1 tap Shop"); }, ThrowsMessage<engine::Error>(HasSubstr("\"Reset\" covers the game")));
  EXPECT_THAT([] { Follow("", 60); }, ThrowsMessage<engine::Error>(HasSubstr("nobody answers: Reset")));
  Follow("1 tap Go on");
  EXPECT_TRUE(answered);
}

TEST_F(PlayerTest, AMessageThatAsksNothingHoldsUpNoRun) {
  engine::Platform::Get<engine::AlertDialog>().Show("Your saved game was damaged", "It has come back.", {{"OK"}});
  EXPECT_EQ(Follow("", 60), Ending::Played);
}

TEST_F(PlayerTest, TheWorldDoesAsTheScriptSays) {
  auto& links = engine::Platform::Get<engine::SystemLinks>();
  links.linkReceived += [this](const std::string& link) {
    witness.saw.push_back(link + " " + std::to_string(std::lround(Time::RealSinceStart())));
  };
  app::Play(SetTheScene(ParseScript(R"(
      0 link mine://start
      0 offline
      1 outside systemlinks late 3
      1 link mine://late
      2 outside SystemLinks silent
      2 link mine://lost
      5 outside SystemLinks normal
      5 link mine://shop
      5 outside Reachability fail 1
      5 remote offer {"price": 2})")));
  EXPECT_EQ(links.StartLink(), "mine://start");
  EXPECT_THAT(witness.saw, ElementsAre("mine://late 4", "mine://shop 5"));
  EXPECT_EQ(services::RemoteConfigTable::Read().at("offer"), R"({"price": 2})");
  EXPECT_FALSE(services::Outside::IsOnline());

  const auto& reachability = engine::Platform::Get<engine::Reachability>();
  // Going online isn't enough while Reachability still has its failure from the script above. That
  // lasts until normal takes it back.
  Follow("0 online");
  EXPECT_FALSE(reachability.IsConnected());
  Follow("0 outside Reachability normal");
  EXPECT_TRUE(reachability.IsConnected());
}

// A hold outlasts the play that began it: the button is still down at 1.9 seconds, and up after
// 0.3 more, at 2.2.
TEST_F(PlayerTest, AHoldKeepsTheFingerDown) {
  const auto& button = Build(R"({ name: "Screen", Canvas: {}, children: [{ template: "ui/Button", name: "Buy" }] })")
                           .Children()[0]
                           ->Require<engine::Button>();
  Follow("0 hold Buy 2", 1.9);
  EXPECT_TRUE(button.IsPressed());
  Follow("", 0.3);
  EXPECT_FALSE(button.IsPressed());
}

// These scripts all parse, since names and the player's whereabouts are only checked when a step
// is followed. The play lasts 5 seconds, so a step at 6 is beyond its end.
TEST_F(PlayerTest, NamesTheStepThatCannotBeFollowed) {
  for (const auto& [script, complaint] : std::vector<std::pair<std::string, std::string>>{
           {"1 key Esc", "no key Esc"},
           {"1 outside Nobody silent", "There is no stand-in Nobody, only "},
           {"6 key Escape", "The run is over before this"},
           {"1 leave 5\n1 type Tom", "script:2: \"1 type Tom\": The player is away"},
       }) {
    EXPECT_THAT([&script = script] { Follow(script, 5); }, ThrowsMessage<engine::Error>(HasSubstr(complaint)));
  }
}

}  // namespace
}  // namespace app

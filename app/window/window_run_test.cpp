#include "app/window/window_run.h"

#include <SDL_video.h>

#include <csignal>
#include <cstdlib>
#include <fstream>

#include "engine/platform/system_overlay.h"
#include "engine/scene/component.h"
#include "engine/sound/mixer.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "testing/engine_fixture.h"

namespace app {
namespace {

// Watches a short advert, sees whether the screen may go dark, then asks the process to end, and keeps a diary of it
// all.
class Visitor : public engine::Component {
 public:
  static void Describe(engine::TypeOf<Visitor>& type) { type.Base<engine::Component>(); }

 private:
  void WhenCreated() override {
    engine::Mixer::OutputChanged() += [] { Note("sound"); };
  }
  void EachFrame() override {
    if (engine::Time::FrameCount() == 1) engine::SystemOverlay::Show({.title = "Advert", .secondsLeft = 0.05});
    if (engine::Time::FrameCount() == 2) {
      Note(SDL_IsScreenSaverEnabled() ? "dark" : "bright");
      std::raise(SIGTERM);
    }
  }
  void WhenFocusChanged(bool hasFocus) override { Note(hasFocus ? "back" : "gone"); }
  void WhenQuitting() override { Note("quit"); }

  static void Note(const char* what) { std::ofstream(engine::Folders::Root() / "diary", std::ios::app) << what << ' '; }
};
const engine::Registered<Visitor> registered;

using WindowRunTest = EngineFixture;

TEST_F(WindowRunTest, AnAdvertRunsOutAndASignalClosesTheGameProperly) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1);  // Looking for a desktop's bus leaks inside its library.
  WriteAsset("scenes/Hall.scene", R"([{ name: "Visitor", Visitor: {} }])");
  RunInWindow({.data = folder, .picture = folder / "last.png", .scene = "Hall"});
  EXPECT_EQ(engine::Files::ReadText(folder / "diary"), "gone back bright gone quit ");
  EXPECT_TRUE(engine::Files::Exists(folder / "last.png"));
}

}  // namespace
}  // namespace app

// Tests of what the game is told about open screens, and of the pause.
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "engine/ui/canvas.h"
#include "game/ui/screens/ui_screen.h"
#include "game/ui/services/notify_screen_close_behaviour.h"
#include "game/ui/services/pause_gameplay_manager.h"
#include "game/ui/services/screen_open_manager.h"
#include "game/ui/services/ui_block_manager.h"
#include "game/ui/services/ui_focus_behaviour.h"
#include "game/ui/services/ui_focus_handler.h"
#include "testing/game_fixture.h"

namespace Game::UI {
namespace {

using engine::Scenes;
using Zorv::UI::UiScreen;

// Runs the services on a small scene: three plain screens, a toast that takes no focus, a canvas
// that hides while blocked and a blocker switched by the manager's scene event.
class ScreenServicesTest : public GameFixture {
 protected:
  ScreenServicesTest() {
    Start(R"([
      { name: "Tracking", ScreenOpenManager: {},
        UIBlockManager: { onUiBlocked: { target: "Blocker", call: "Object.SetActive" } } },
      { name: "Blocker", active: false },
      { name: "Hud", Canvas: {}, UIBlockCanvasToggle: { canvas: "." } },
      { name: "A", active: false, UiScreen: {}, NotifyScreenCloseBehaviour: { screenId: "First" } },
      { name: "B", active: false, UiScreen: {} },
      { name: "C", active: false, UiScreen: {} },
      { name: "Toast", active: false, UiScreen: {}, UIFocusBehaviour: { doNotNotifyFocusOverride: true } } ])");
    // The data gives a UIFocusBehaviour to Toast alone, yet the tests require one on A, B and C,
    // so those must have theirs after this step.
    Step();
  }

  template <class T = UiScreen>
  static T& Named(std::string_view name) {
    return Scenes::Active().Find(name)->Require<T>();
  }
};

TEST_F(ScreenServicesTest, TheFocusGoesToTheTopOfWhatIsStillOpen) {
  std::string heard;
  // The lambdas copy the name, since the loop's variable is gone by the time the events fire.
  for (const std::string name : {"A", "B", "C", "Toast"}) {
    Named<UIFocusBehaviour>(name).onFocus += [&heard, name] { heard += "+" + name + " "; };
    Named<UIFocusBehaviour>(name).onLoseFocus += [&heard, name] { heard += "-" + name + " "; };
  }
  UIFocusHandler::OnSetHasFocus() += [&](bool hasFocus) { heard += hasFocus ? "held " : "free "; };
  UIFocusHandler::OnNotifyScreenCleared() += [&](const std::string& id) { heard += "cleared " + id; };
  NotifyScreenCloseBehaviour::OnScreenClosed() += [&](const std::string& id) { heard += ", closed " + id; };

  // The second B adds nothing because its behaviour is already open, and Toast adds nothing
  // because of its override.
  for (const char* name : {"A", "B", "B", "Toast", "C"}) Named(name).Display(true);
  EXPECT_EQ(std::exchange(heard, ""), "+A held -A +B held -B +C held ");
  Step();
  // B closes from under C. It reports its own loss, and C, still on top, is given the focus again.
  Named("B").Hide(true);
  EXPECT_EQ(std::exchange(heard, ""), "-B +C held ");
  // A destroyed screen reports no loss of focus, so "-C" is missing. B is closed already, which
  // leaves A as the next.
  Named("C").Owner().Destroy();
  Step();
  EXPECT_EQ(std::exchange(heard, ""), "+A held ");
  Named("A").Hide(true);
  // The two ids differ: "A" is the object's name, as no override is set, and "First" is the
  // screenId from the scene data.
  EXPECT_EQ(heard, "-A free cleared A, closed First");
}

TEST_F(ScreenServicesTest, TheViewIsBlockedWhileAnyScreenOfAnySceneIsOpen) {
  const auto expectBlocked = [](bool blocked) {
    EXPECT_EQ(UIBlockManager::ScreenBlocked(), blocked);
    EXPECT_EQ(ScreenOpenManager::ScreenClear(), !blocked);
    EXPECT_EQ(Named<engine::Canvas>("Hud").IsEnabled(), !blocked);
    // With a screen displaying the press does nothing and Blocker stays on; with none it switches
    // Blocker off. So Blocker should match in both cases.
    Named<UIBlockManager>("Tracking").PressOnUIBlocker();
    EXPECT_EQ(Scenes::Active().Find("Blocker")->IsActiveSelf(), blocked);
  };
  WriteAsset("scenes/Cellar.scene", R"([{ name: "Note", active: false, UiScreen: {} }])");
  Named("A").Display(true);
  const engine::Scene cellar = Scenes::Load("Cellar", engine::LoadMode::Additive);
  Step(2);
  expectBlocked(true);
  // Found through its own scene, since Named searches the active one. With Note open, hiding A
  // must not free the view.
  cellar.Find("Note")->Require<UiScreen>().Display(true);
  Named("A").Hide(true);
  expectBlocked(true);
  // Note is never hidden here. Its components give up their places when they are destroyed with
  // the scene.
  Scenes::Unload(cellar);
  Step(2);
  expectBlocked(false);
}

TEST_F(ScreenServicesTest, TheWorldSlowsToAHaltAndAnInstantPauseEndsAResume) {
  PauseGameplayManager::PauseWithTransition(true);
  // Ten steps from 1 to 0.5 are 0.05 each, which at speed 3 means a sixtieth of a second per step.
  Step(10);
  EXPECT_NEAR(engine::Time::Scale(), 0.5, 0.01);
  // Ten more would just reach 0. The eleventh takes up rounding, so the scale can be compared
  // exactly.
  Step(11);
  EXPECT_EQ(engine::Time::Scale(), 0);
  EXPECT_FALSE(PauseGameplayManager::IsTransitioningTime());

  PauseGameplayManager::PauseWithTransition(false);
  Step(5);
  EXPECT_GT(engine::Time::Scale(), 0);
  PauseGameplayManager::Pause(true);
  // Had the resume gone on, these steps would have raised the scale above 0 again.
  Step(5);
  EXPECT_EQ(engine::Time::Scale(), 0);
}

}  // namespace
}  // namespace Game::UI

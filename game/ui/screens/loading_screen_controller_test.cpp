// Tests of holding and releasing the loading overlay.
#include "game/framework/lifecycle/loading_screen_controller.h"

#include "engine/scene/scenes.h"
#include "engine/ui/label.h"
#include "testing/game_fixture.h"

namespace Zorv::UI {
namespace {

using LoadingScreenControllerTest = GameFixture;

std::string Shown() {
  // An object can be on while a parent is off, so the whole hierarchy is asked before the text is
  // read.
  const engine::Object& overlay = LoadingScreenController::LoadingScreenUiInstance().Owner();
  return overlay.IsActiveInHierarchy() ? overlay.GetBelow<engine::Label>()->Text() : "hidden";
}

TEST_F(LoadingScreenControllerTest, StaysUpAcrossScenesUntilTheLastHolderReleases) {
  WriteAsset("scenes/Cellar.scene", "[]");
  Start();
  EXPECT_EQ(Shown(), "hidden");
  LoadingScreenController::Display(true, "sat_auth", "Authenticating");
  // The hold is taken before the load and read after it, so neither the holder nor the message may
  // belong to the scene that goes away.
  engine::Scenes::Load("Cellar");
  Step(2);
  EXPECT_EQ(Shown(), "Authenticating");

  LoadingScreenController::Display(true, "social_helper");
  // A hold without a message replaces the text with an empty one, though "sat_auth" still holds.
  EXPECT_EQ(Shown(), "");
  // The id is already in the set, so this changes only the message, and the single release below
  // is enough to remove it.
  LoadingScreenController::Display(true, "sat_auth", "Again");
  LoadingScreenController::Display(false, "sat_auth");
  EXPECT_EQ(Shown(), "Again");
  LoadingScreenController::Display(false, "social_helper");
  EXPECT_EQ(Shown(), "hidden");
}

TEST_F(LoadingScreenControllerTest, ATypeAndItsFullNameAreOneHolder) {
  Start();
  LoadingScreenController::Display(true, typeid(LoadingScreenController));
  // The type's name has its "::" replaced by ".", which gives exactly this id.
  LoadingScreenController::Display(false, "Zorv.UI.LoadingScreenController");
  EXPECT_FALSE(LoadingScreenController::IsDisplaying());
}

TEST_F(LoadingScreenControllerTest, TheSettingsCanNameAnotherLook) {
  WriteAsset("Plain.template", R"({ template: "Zorv/LoadingScreenUiZorvDefault", name: "Plain" })");
  WriteAsset("Zorv/LoadingScreenSettings.asset",
             R"({ $type: "LoadingScreenSettings", overrideLoadingScreenUi: true, screenUiTemplate: "@Plain" })");
  Start();
  EXPECT_THAT(LoadingScreenController::LoadingScreenUiInstance().Owner().Name(), testing::StartsWith("Plain"));
}

}  // namespace
}  // namespace Zorv::UI

// Tests of holding and releasing the loading overlay.
#include "game/ui/screens/loading_screen_controller.h"

#include "testing/engine_fixture.h"

namespace Zorv::UI {
namespace {

using LoadingScreenControllerTest = EngineFixture;

TEST_F(LoadingScreenControllerTest, StaysUpUntilTheLastHolderReleases) {
  std::vector<std::string> shown;
  LoadingScreenController::DisplayChangedAction() += [&] {
    shown.push_back(LoadingScreenController::IsDisplaying() ? LoadingScreenController::LoadingMessage() : "hidden");
  };

  LoadingScreenController::Display(true, "sat_auth", "Authenticating");
  LoadingScreenController::Display(true, "social_helper");
  LoadingScreenController::Display(true, "sat_auth", "Again");
  LoadingScreenController::Display(false, "sat_auth");
  EXPECT_TRUE(LoadingScreenController::IsDisplaying());
  LoadingScreenController::Display(false, "social_helper");

  EXPECT_THAT(shown, testing::ElementsAre("Authenticating", "", "Again", "hidden"));
}

TEST_F(LoadingScreenControllerTest, ATypeAndItsFullNameAreOneHolder) {
  LoadingScreenController::Display(true, typeid(LoadingScreenController));
  LoadingScreenController::Display(false, "Zorv.UI.LoadingScreenController");
  EXPECT_FALSE(LoadingScreenController::IsDisplaying());
}

}  // namespace
}  // namespace Zorv::UI

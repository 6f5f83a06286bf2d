// One attempt at a review, whatever the settings say and the store does.
#include "engine/scene/object.h"
#include "engine/ui/button.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "services/device/system_links_stand_in.h"
#include "services/store/store_review_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::Reviews {
namespace {

using namespace testing;
using services::StoreReviewStandIn;

// Builds a button whose click starts the review, with four inactive children. Each event of the
// controller switches one of them on, so what has fired can be read from what is active.
class ReviewsTest : public GameFixture {
 protected:
  static StoreReviewStandIn& Store() { return services::Get<StoreReviewStandIn>(); }
  static bool IsWaiting() { return UI::LoadingScreenController::IsDisplaying(); }

  // The text is spliced into the asset after its type, so an empty string leaves the defaults of
  // ReviewSettings in force.
  void Ask(const std::string& settings = "") {
    WriteAsset("Zorv/ReviewSettings.asset", R"({ $type: "ReviewSettings", )" + settings + "}");
    Start();
    controller =
        &Build(R"({ template: "ui/Button", Button: { onClick: { call: "SimpleReviewController.DisplayReviewFlow" } },
      SimpleReviewController: {
        onSuccessIar: { target: "success", call: "Object.SetActive", value: true },
        onFailIar: { target: "failure", call: "Object.SetActive", value: true },
        onProcessTimeout: { target: "late", call: "Object.SetActive", value: true },
        onFinalComplete: { target: "done", call: "Object.SetActive", value: true } },
      children: [{ name: "success", active: false }, { name: "failure", active: false }, { name: "late", active: false },
                 { name: "done", active: false }] })");
    Step();
    // Raises the click event itself rather than tapping, so the call still goes through the
    // button's configured onClick.
    controller->Require<engine::Button>().OnClick().Raise();
  }

  // The names come in the order of this list, not in the order of firing.
  std::vector<std::string> Fired() const {
    std::vector<std::string> fired;
    for (const char* name : {"success", "failure", "late", "done"}) {
      if (controller->FindBelow(name)->IsActiveInHierarchy()) fired.emplace_back(name);
    }
    return fired;
  }

  engine::Object* controller = nullptr;
};

TEST_F(ReviewsTest, TheCardIsShownAndTheWaitEndsASecondAfterIt) {
  Ask();
  // At 5.8 seconds the store has answered, but the second that follows an answer is not over, so
  // the loading screen is still up and "done" is off.
  Play(5.8);
  EXPECT_THAT(Store().Told(), ElementsAre("RequestReviewFlow", StartsWith("LaunchReviewFlow")));
  EXPECT_THAT(Fired(), ElementsAre("success"));
  EXPECT_TRUE(IsWaiting());
  Play(1);
  EXPECT_FALSE(IsWaiting());
  // Brings the total to 16.8 seconds, well past the default time-out of 8, to show that "late"
  // stays off after an answer.
  Play(10);
  EXPECT_THAT(Fired(), ElementsAre("success", "done"));
}

TEST_F(ReviewsTest, WithoutTheCardTheStoresPageOpensIfTheSettingsAllow) {
  struct Case {
    std::string settings;
    // Puts the store into its state for the case. It runs before Ask, so the trouble is there when
    // the request is made.
    void (*trouble)();
    std::vector<std::string> opened;
  };
  const std::string page = "OpenAddress market://details?id=";
  // In the first three cases the card is wanted but fails, and the page opens under the bundle id
  // unless the fallback is off. In the last two the card is skipped by the settings: the
  // overriding identifier is used in one, and nothing opens in the other.
  const Case cases[] = {
      {"", [] { Store().FailWith(1); }, {page + "com.zorv.mine"}},
      {"", [] { Store().hasStore = false; }, {page + "com.zorv.mine"}},
      {"fallbackToStoreOnFail: false", [] { Store().FailWith(1); }, {}},
      {R"(useInAppReviewFlow: false, overrideAndroidIdentifier: true, googlePlayStoreIdentifier: "x")",
       [] {},
       {page + "x"}},
      {"useInAppReviewFlow: false, fallbackToStoreOnFail: false", [] {}, {}},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.settings);
    each.trouble();
    Ask(each.settings);
    // Six seconds stay below the time-out of 8, so "failure" must come from the answer and "done"
    // from the second after it.
    Play(6);
    EXPECT_EQ(services::Get<services::SystemLinksStandIn>().Told(), each.opened);
    // Opening the store's page still counts as a failure of the card.
    EXPECT_THAT(Fired(), ElementsAre("failure", "done"));
    // Ask starts the game anew for the next case, so this one is ended first.
    KillAndReopen();
  }
}

TEST_F(ReviewsTest, AnAnswerAfterTheTimeOutFiresNothing) {
  // Nine seconds is one more than the default time-out, so the time-out wins.
  Store().AnswerLate(9);
  Ask();
  Play(8.2);
  EXPECT_FALSE(IsWaiting());
  // The store's answer falls into this stretch and finds the attempt already completed, so neither
  // "success" nor "failure" is switched on.
  Play(10);
  EXPECT_THAT(Fired(), ElementsAre("late", "done"));
}

TEST_F(ReviewsTest, AChangeOfSceneDoesNotLeaveTheLoadingScreenUp) {
  // With no answer, and two steps being far less than the time-out, the controller's destruction
  // is what has to release the loading screen.
  Store().StaySilent();
  Ask();
  Lifecycle::SceneLoader::LoadScene("Test");
  Step(2);
  EXPECT_FALSE(IsWaiting());
}

}  // namespace
}  // namespace Zorv::Reviews

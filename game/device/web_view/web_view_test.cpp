// Web pages by their ids, against the local server and the stand-in that shows them.
#include "engine/input/input_feed.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/ui/tap_point.h"
#include "game/device/web_view/web_view_manager.h"
#include "game/ui/screens/ui_screen.h"
#include "services/web/local_server.h"
#include "services/web/web_views_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::WebView {
namespace {

using services::LocalServer;
using services::WebViewsStandIn;
using testing::Contains;
using testing::ElementsAre;

// The page= part decides what the back key does: this page closes, and the shelf keeps the key.
constexpr const char* kHome = "https://hub.example/?page=home";
constexpr const char* kShelf = "https://hub.example/?page=shelf";

class WebViewTest : public GameFixture {
 protected:
  // Sets up a local page with a button that sends a message and a link that leads elsewhere, an
  // inactive screen to lie behind it, and one instance whose changes of state are recorded.
  WebViewTest() {
    services::Get<LocalServer>().Route(
        "https://hub.example/",
        {.body = R"(<p id="words">Welcome</p><button data-action="buy" data-message="3">Buy</button>
                                            <a href="https://elsewhere.example/">Out</a>)"});
    Start(R"([{ name: "Behind", active: false, UiScreen: { AndroidBackButtonCloses: true } }])");
    Step();
    // Comes after the start of the game, because the instance needs the anchor that is made when
    // the first scene is loaded.
    page = &WebViewManager::CreateInstance("hub");
    page->pageStateChangeAction += [this](PageState state) { states.push_back(state); };
  }

  // FindTapPoint throws when it finds no place to tap, and that is turned into a plain false here.
  static bool IsOnScreen(std::string_view name) {
    try {
      engine::FindTapPoint(name);
      return true;
    } catch (const engine::Error&) {
      return false;
    }
  }
  static void Tap(std::string_view name) {
    engine::InputFeed::Tap(engine::FindTapPoint(name));
    // Gives the tap, and any message that follows from it, time to arrive.
    Play(0.2);
  }
  static void PressBack() {
    engine::InputFeed::PressKey(engine::Key::Escape);
    Step();
  }
  static int TimesLoaded() { return services::Get<LocalServer>().TimesAsked("https://hub.example/"); }

  WebViewInstance* page = nullptr;
  std::vector<PageState> states;
};

TEST_F(WebViewTest, APageThatIsLoadedBeforeIsShownWithoutAnotherLoad) {
  using enum PageState;
  WebViewManager::LoadUrlInInstance("hub", kHome, /*reload=*/false);
  Play(1);
  // Loading alone does not show the page.
  EXPECT_FALSE(IsOnScreen("Buy"));
  WebViewManager::ShowInstance("hub", kHome, /*reload=*/false);
  Step();
  EXPECT_TRUE(IsOnScreen("Buy"));
  // One request for both calls shows that ShowInstance kept the page that LoadUrlInInstance had
  // fetched.
  EXPECT_EQ(TimesLoaded(), 1);
  EXPECT_THAT(states, ElementsAre(Loading, Loaded));

  EXPECT_TRUE(WebViewManager::IsInstanceDisplaying());
  EXPECT_FALSE(WebViewManager::IsInstanceDisplaying("other"));
  EXPECT_TRUE(WebViewManager::HideInstance("hub"));
  EXPECT_FALSE(WebViewManager::HideInstance("other"));
  EXPECT_FALSE(WebViewManager::IsInstanceDisplaying());
  page->ResetPage();
  page->Show(kHome, /*reload=*/false);
  // ResetPage gave up the loaded page, so this showing loads again although reload is false.
  EXPECT_EQ(page->PageState(), Loading);
}

TEST_F(WebViewTest, ASecondInstanceOfOneIdIsTheFirst) {
  EXPECT_EQ(&WebViewManager::CreateInstance("hub", WebViewOptions(false, false)), page);
  // The second call asked for no toolbar, but the first instance keeps its default of true.
  EXPECT_TRUE(WebViewManager::TryGetInstanceOptions("hub")->showToolbar);
}

TEST_F(WebViewTest, ThePageAndTheGameTellEachOther) {
  std::vector<std::string> told;
  page->channelMessageReceivedAction +=
      [&](const WebViewChannelMessage& message) { told.push_back(message.Action + " " + message.Data); };
  page->Show(kHome, false);
  Play(1);
  Tap("Buy");
  // The button's data-action and data-message arrive as the action and the data of one message.
  EXPECT_THAT(told, ElementsAre("buy 3"));
  page->SendEvent("Shown", "");
  // The empty payload leaves the trailing comma in the call.
  EXPECT_THAT(services::Get<WebViewsStandIn>().Told(), Contains("Run postNativeEvent('Shown', );"));

  // What it links to belongs into the browser, also once it is shown again.
  page->Hide();
  // The page is still loaded, so nothing loads and no page finishes here. That links lead outside
  // must therefore have survived the hiding.
  page->Show(kHome, false);
  Play(0.6);
  Tap("Out");
  EXPECT_TRUE(engine::SystemOverlay::Current());
}

// The game's own words on the failure pass for no page: the next showing tries again.
TEST_F(WebViewTest, AFailureIsToldToThePlayerAndTheNextShowingLoadsAgain) {
  using enum PageState;
  services::Get<LocalServer>().CutTheLine();
  page->Show(kHome, false);
  Play(1);
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("Failed to load WebView page")));
  EXPECT_TRUE(engine::Scenes::Persistent().Find("WebView_hub")->FindBelow("Connection Error"));
  // The game's own error page must not be recorded as Loaded, or the next showing without reload
  // would keep it.
  EXPECT_THAT(states, ElementsAre(Loading, FailedToLoad));

  services::Get<LocalServer>().MendTheLine();
  page->Hide();
  // Reload is false here as well: the failed state by itself is enough for a new attempt.
  page->Show(kHome, false);
  Play(1);
  EXPECT_EQ(states.back(), Loaded);
}

TEST_F(WebViewTest, TheBackKeyIsThePagesAndClosesNothingBehindIt) {
  // The screen was set up inactive, so the search has to include inactive objects.
  auto& behind = *engine::Scenes::Get<UI::UiScreen>(engine::Include::Inactive);
  behind.Display(/*instant=*/true);
  page->Show(kShelf, false);
  Play(1);
  // On the shelf the key is used up without closing the page.
  PressBack();
  EXPECT_TRUE(page->IsDisplaying());
  // The shelf is loaded by now, so without the reload this call would leave it in place.
  page->Load(kHome, /*reload=*/true);
  Play(1);
  PressBack();
  EXPECT_FALSE(page->IsDisplaying());
  // The press that closed the page did not reach the screen behind it.
  EXPECT_TRUE(behind.IsDisplaying());
  // With no page displayed, the key is left for the screen, which closes on it.
  PressBack();
  EXPECT_FALSE(behind.IsDisplaying());
}

}  // namespace
}  // namespace Zorv::WebView

// The hub as a web page: when it is loaded, what it is told, and what it may ask for.
#include "game/earnhub/webview/earning_hub_webview_handler.h"

#include "engine/input/input_feed.h"
#include "engine/platform/system_overlay.h"
#include "engine/ui/tap_point.h"
#include "game/device/web_view/web_view_manager.h"
#include "game/earnhub/webview/earning_hub_settings_webview.h"
#include "game/earnhub/webview/internal_offer.h"
#include "services/device/system_links_stand_in.h"
#include "services/web/local_server.h"
#include "services/web/web_views_stand_in.h"
#include "testing/condition_fixture.h"

namespace Zorv::EarningHub {
namespace {

using Handler = EarningHubWebviewHandler;
using services::LocalServer;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr const char* kHub = "https://hub.example/";
constexpr double kMinutes = 60;

// The lever "page" decides the condition HubIsPage, which the settings name as the switch for the
// page, so a test turns the hub on by pulling it. Until then the handler is initialized but has
// nothing to load.
class HubPageTest : public Conditions::ConditionFixture {
 protected:
  HubPageTest() {
    WriteConditions(R"(["HubIsPage", "ALL", { CriterionLever: "page" }])");
    Start();
    // Each button stands for one kind of message. Broken carries JSON that is cut off inside its
    // key, Bad can be read but names a file instead of a web address, and Dance sends an action
    // that neither message handler answers to.
    services::Get<LocalServer>().Route(kHub, {.body = R"(
      <button data-action="closeButtonClicked">Close</button>
      <button data-action="tryOpenOffer" data-message='{"offerUrl": "https://offer.example/"}'>Good</button>
      <button data-action="tryOpenOffer" data-message='{"offerUrl": "file:///etc/passwd"}'>Bad</button>
      <button data-action="tryOpenOffer" data-message='{"offerUrl'>Broken</button>
      <button data-action="dance">Dance</button>)"});
    settings = Serialization::Serializer::Deserialize<EarningHubSettingsWebview>(R"({
      "webViewEnabledConditionId": {"value": "HubIsPage"},
      "webViewUrl": {"key": "hub_url", "defaultValue": {"baseUrl": "https://hub.example/"}}})");
    Handler::Initialize(settings);
  }

  // Switched on, and loaded in the background.
  void SwitchOn() {
    // The second of play gives the load time to finish, so with the line intact a test goes on
    // from here with TimesLoaded() at 1.
    Pull("page", true);
    Play(1);
  }
  static void Tap(std::string_view name) {
    // FindTapPoint throws when nothing of that name is on view, so a tap also proves that the
    // button is there. The short play afterwards lets the page's message arrive before the test
    // looks at the result.
    engine::InputFeed::Tap(engine::FindTapPoint(name));
    Play(0.2);
  }
  static int TimesLoaded() { return services::Get<LocalServer>().TimesAsked(kHub); }
  // Keeps only the calls that post an event to the page, and cuts off the common start: "Run
  // postNativeEvent('WebViewDisplay', );" becomes "('WebViewDisplay', );".
  static std::vector<std::string> EventsTold() {
    std::vector<std::string> events;
    for (const std::string& call : services::Get<services::WebViewsStandIn>().Told()) {
      if (call.starts_with("Run postNativeEvent"))
        events.push_back(call.substr(std::string("Run postNativeEvent").size()));
    }
    return events;
  }
  static std::vector<std::string> Opened() { return services::Get<services::SystemLinksStandIn>().Told(); }

  // A member, since Initialize takes it by reference and goes on needing it after the constructor
  // has returned.
  EarningHubSettingsWebview settings;
};

TEST_F(HubPageTest, IsLoadedOnceItIsSwitchedOnAndThenShownAtOnce) {
  // An opening asked for while the page is switched off is dropped, not kept for later: the events
  // at the end hold two displays, one for each of the two later calls.
  Handler::OpenWebview();
  EXPECT_FALSE(Handler::IsWebviewOpen());
  Play(10);
  EXPECT_EQ(TimesLoaded(), 0);

  SwitchOn();
  EXPECT_EQ(TimesLoaded(), 1);
  Handler::OpenWebview();
  Step();
  EXPECT_TRUE(Handler::HasOpenedEarnhubWebview());
  Tap("Close");
  EXPECT_FALSE(Handler::IsWebviewOpen());
  // Closing keeps the loaded page, so the second opening shows it without asking the server again.
  Handler::OpenWebview();
  EXPECT_EQ(TimesLoaded(), 1);
  EXPECT_THAT(EventsTold(),
              ElementsAre("('WebViewDisplay', );", R"(('WebViewClose', {"closeReason":"ui_close_button"});)",
                          "('WebViewDisplay', );"));
}

TEST_F(HubPageTest, OpensOffersInTheBrowserAndLogsWhatItCannotUse) {
  SwitchOn();
  Handler::OpenWebview();
  Step();
  // The errors are taken in each round, so the one that is counted belongs to the button just
  // tapped. None of the three may reach the browser.
  for (const char* button : {"Broken", "Bad", "Dance"}) {
    Tap(button);
    EXPECT_THAT(TakeErrors(), testing::SizeIs(1)) << button;
  }
  EXPECT_THAT(Opened(), IsEmpty());

  Tap("Good");
  EXPECT_THAT(Opened(), ElementsAre("OpenAddress https://offer.example/"));
  // The browser now lies over the game. The page hears why it lost the focus and stays open, so
  // the player comes back to it.
  ASSERT_TRUE(engine::SystemOverlay::Current());
  EXPECT_THAT(EventsTold(), Contains(R"(('WebViewActiveLoseFocus', {"focusLostReason":"open_offer"});)"));
  EXPECT_TRUE(Handler::IsWebviewOpen());
}

TEST_F(HubPageTest, IsRenewedAfterHalfAnHourButNotUnderThePlayersEyes) {
  SwitchOn();
  Play(30 * kMinutes);
  EXPECT_EQ(TimesLoaded(), 2);
  // A renewal that falls due while the page is open waits: the count stays at 2 for this half
  // hour, and rises to 3 within a second of the closing.
  Handler::OpenWebview();
  Play(30 * kMinutes);
  EXPECT_EQ(TimesLoaded(), 2);
  Handler::ForceCloseWebView();
  Play(1);
  EXPECT_EQ(TimesLoaded(), 3);
}

TEST_F(HubPageTest, ALongAbsenceRenewsItAndEndsTheVisit) {
  SwitchOn();
  Handler::OpenWebview();
  // Ninety seconds away change nothing, while three minutes close the page and load it anew, so
  // the limit lies between the two.
  Leave(1.5 * kMinutes);
  Play(1);
  EXPECT_TRUE(Handler::IsWebviewOpen());
  EXPECT_EQ(TimesLoaded(), 1);
  Leave(3 * kMinutes);
  Play(1);
  EXPECT_FALSE(Handler::IsWebviewOpen());
  EXPECT_EQ(TimesLoaded(), 2);
  EXPECT_EQ(EventsTold().back(), R"(('WebViewClose', {"closeReason":"app_focus_timeout"});)");
}

TEST_F(HubPageTest, IsTriedAgainEveryFiveSecondsWhileItFails) {
  services::Get<LocalServer>().CutTheLine();
  SwitchOn();
  // The first try fails within SwitchOn's one second and the next about five seconds later, so six
  // seconds in all hold two failures. The six seconds after the mending are enough for one more
  // try.
  Play(5);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Failed to load"), HasSubstr("Failed to load")));
  services::Get<LocalServer>().MendTheLine();
  Play(6);
  EXPECT_EQ(WebView::WebViewManager::TryGetInstance(Handler::WebviewInstanceId)->PageState(),
            WebView::PageState::Loaded);
}

TEST_F(HubPageTest, APageThatCannotBeReachedHasAWayOut) {
  SwitchOn();
  services::Get<LocalServer>().CutTheLine();
  // The page had loaded well, so it is loaded again over the cut line to bring about the failure.
  Handler::ForceLoadWebViewPage();
  Play(1);
  Handler::OpenWebview();
  Play(1);
  // The failed loads leave errors that this test is not about, so they are taken and dropped.
  TakeErrors();
  Tap("WebPageDone");
  EXPECT_FALSE(Handler::IsWebviewOpen());

  services::Get<LocalServer>().MendTheLine();
  // Opening a page whose load had failed loads it again, and the way out goes once the page is
  // there.
  Handler::OpenWebview();
  Play(1);
  EXPECT_THROW(engine::FindTapPoint("WebPageDone"), engine::Error);
}

// An offer whose claims end as the test says.
class TestInternalOffer : public Webview::InternalOffer {
 public:
  explicit TestInternalOffer(bool onlyOnce = false) : onlyOnce(onlyOnce) {}

  std::vector<std::string> calls;
  // Read at the moment of the claim. The outcome is reported before ClaimOffer returns, so a test
  // can check the saved state straight away.
  bool succeeds = false;

  static void Describe(engine::TypeOf<TestInternalOffer>& type) { type.Base<Save::ISaveValueVariant>(); }

 private:
  bool CanOnlyTryClaimOnce() const override { return onlyOnce; }
  void ProcessInitialize() override {}
  void ProcessStartOffer(bool isFirstStart) override { calls.emplace_back(isFirstStart ? "first start" : "start"); }
  void ProcessClaimOffer(engine::Action<> onSuccess, engine::Action<ClaimError> onFailure) override {
    calls.emplace_back("claim");
    succeeds ? onSuccess() : onFailure(ClaimError("Not yet"));
  }

  bool onlyOnce;
};
const engine::Registered<TestInternalOffer> registered;

class InternalOfferTest : public GameFixture {};

TEST_F(InternalOfferTest, IsPaidOnceAndRemembersHowFarItCame) {
  Start();
  {
    // Lives in a scope of its own, so it is gone before the game closes and the next offer can
    // know of it only through the save.
    TestInternalOffer offer;
    offer.Initialize();
    offer.StartOffer();
    offer.StartOffer();
    offer.ClaimOffer();
    EXPECT_EQ(offer.OfferStateInfo().claimError->ErrorMessage(), "Not yet");
    EXPECT_THAT(offer.calls, ElementsAre("first start", "start", "claim"));
  }
  CloseAndReopen();
  Start();
  TestInternalOffer offer;
  offer.Initialize();
  // The saved hasStarted makes this a plain "start", although the object is new. Of the two claims
  // below, the second stops at claimSucceeded, so "claim" is listed once.
  offer.StartOffer();
  offer.succeeds = true;
  offer.ClaimOffer();
  offer.ClaimOffer();
  EXPECT_FALSE(offer.OfferStateInfo().claimError);
  EXPECT_THAT(offer.calls, ElementsAre("start", "claim"));

  // Being of the same type, it shares the saved state of the offer above. Setting the whole state
  // clears the success, which leaves hasInitiatedClaim alone to stop the claim.
  TestInternalOffer strict(/*onlyOnce=*/true);
  strict.Initialize();
  strict.SetOfferStateInfo({.hasInitiatedClaim = true});
  strict.ClaimOffer();
  EXPECT_THAT(strict.calls, IsEmpty());
}

}  // namespace
}  // namespace Zorv::EarningHub

// Tests of web pages over the running game.
#include "services/web/web_views_stand_in.h"

#include "engine/input/input_feed.h"
#include "engine/loop/focus.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/object.h"
#include "engine/ui/label.h"
#include "engine/ui/tap_point.h"
#include "services/device/system_links_stand_in.h"
#include "services/web/local_server.h"
#include "services/web/simple_page.h"
#include "testing/game_fixture.h"

namespace services {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr const char* kHub = "https://hub.mine.example/offers";

// Turns each event of the view into a line of told, so that a test checks both what was reported
// and in which order.
class WebViewTest : public GameFixture {
 protected:
  WebViewTest() {
    Start();
    // Mixes double-quoted, single-quoted and bare attributes, entities and a line break within a
    // sentence, so the tests of the view also pass through those parts of the parser.
    Get<LocalServer>().Route(kHub,
                             {.body = R"(<!doctype html><html><head><title>Hub</title><style>p { x: y }</style></head>
      <body><h1>Earn &amp; play</h1><p id="hello" data-event='Greeting'>Nobody
        called  yet</p>
      <button data-action=tryOpenOffer data-message='{"offerUrl":"https://x.example/?a=1&amp;b=2"}'>Open it</button>
      <a href="mine://back?to=hub">Back</a><a href="https://hub.mine.example/more">More</a></body></html>)"});
    // An error status with a body is still a page: it is reported as finished, not as failed.
    Get<LocalServer>().Route("https://hub.mine.example/more", {.status = 404, .body = "<p>Nothing <b>here</b></p>"});
    view->pageFinished += [this](const engine::WebView::Finished& page) {
      told.push_back(std::to_string(page.status) + " " + page.address);
    };
    view->loadingFailed +=
        [this](const engine::WebView::Failed& failure) { told.push_back("failed " + std::to_string(failure.code)); };
    view->messageReceived +=
        [this](const engine::WebMessage& message) { told.push_back(message.action + " " + message.data); };
    view->linkFollowed += [this](const std::string& link) { told.push_back(link); };
    view->closeRequested += [this] { told.emplace_back("close"); };
  }

  // Plays a second first, so that replies on their way arrive, then empties the list. Each call
  // thus gives only what is new, and a bare call discards it.
  std::vector<std::string> Told() {
    Play(1);
    return std::exchange(told, {});
  }
  // FindTapPoint throws when nothing of that name can be tapped, which the tests also use to show
  // that a page is hidden.
  static void Tap(std::string_view name) {
    engine::InputFeed::Tap(engine::FindTapPoint(name));
    Step(2);
  }

  // Made before the constructor's body runs, so the view exists before Start() and before the
  // routes.
  std::unique_ptr<engine::WebView> view = engine::Platform::Get<engine::WebViews>().Create("hub");
  std::vector<std::string> told;
};

TEST_F(WebViewTest, APageLoadsHiddenIsShownWhileTheGameRunsAndTalksBothWays) {
  view->Load(kHub);
  EXPECT_THAT(Told(), ElementsAre("200 " + std::string(kHub)));
  // Loading alone shows nothing; the page can be tapped only after Show().
  EXPECT_THROW(engine::FindTapPoint("Open it"), engine::Error);

  view->Show();
  Step();
  EXPECT_TRUE(engine::Focus::Has()) << "the game runs on";
  Tap("Open it");
  EXPECT_THAT(Told(), ElementsAre(R"(tryOpenOffer {"offerUrl":"https://x.example/?a=1&b=2"})"));

  std::vector<std::string> codes;
  const auto note = [&](const engine::WebView::ScriptResult& result) { codes.push_back(result.code); };
  // The element is found by its id, and its text has lost the line break and the double blank.
  EXPECT_EQ(engine::FindTapTarget("hello").Require<engine::Label>().Text(), "Nobody called yet");
  view->RunScript(R"(postNativeEvent('Greeting', {"name":"Tilda"});)", note);
  view->RunScript("postNativeEvent('WebViewDisplay', );", note);
  view->RunScript("alert(1)", note);
  Step(2);
  EXPECT_EQ(engine::FindTapTarget("hello").Require<engine::Label>().Text(), R"({"name":"Tilda"})");
  // "0" is the code of a postNativeEvent call, even one without data, and "1" that of a script the
  // view doesn't know.
  EXPECT_THAT(codes, ElementsAre("0", "0", "1"));

  view->Hide();
  EXPECT_THROW(engine::FindTapPoint("Open it"), engine::Error);
}

TEST_F(WebViewTest, LinksReachTheGameTheNextPageOrTheBrowser) {
  // Links with this scheme go to linkFollowed and aren't loaded as pages.
  view->AddUrlScheme("mine");
  view->Load(kHub);
  view->Show();
  Told();
  Tap("Back");
  EXPECT_THAT(Told(), ElementsAre("mine://back?to=hub"));
  Tap("More");
  EXPECT_THAT(Told(), ElementsAre("404 https://hub.mine.example/more"));
  EXPECT_EQ(view->Address(), "https://hub.mine.example/more");
  // Found under both words together, since <b> doesn't split the paragraph.
  EXPECT_NO_THROW(engine::FindTapTarget("Nothing here"));

  view->Load(kHub);
  view->SetOpensLinksOutside(true);
  // Drops the report of the reload, and gives the page time to arrive before the tap.
  Told();
  Tap("More");
  Step(2);
  EXPECT_TRUE(engine::SystemOverlay::Current());
  EXPECT_THAT(Get<SystemLinksStandIn>().Told().back(), HasSubstr("/more"));
}

TEST_F(WebViewTest, AFailureIsToldAndTheGameCanShowAPageOfItsOwn) {
  Get<LocalServer>().CutTheLine();
  view->Load(kHub);
  // Without a line there is no HTTP status, so loadingFailed tells of it with -1, unlike the 404
  // above.
  EXPECT_THAT(Told(), ElementsAre("failed -1"));
  view->LoadDocument("<h1>Connection Error</h1>");
  view->SetStyle({.hasToolbar = true, .doneText = "Done"});
  view->SetFrame({0, 0, 540, 480});
  view->Show();
  Step();
  EXPECT_NO_THROW(engine::FindTapTarget("Connection Error"));
  // 480 - 28 = 452, so anything from 447 to 457 passes.
  EXPECT_NEAR(engine::FindTapPoint("WebPageDone").y, 480 - 28, 5);
  Tap("WebPageDone");
  EXPECT_THAT(Told(), ElementsAre("close"));

  Get<LocalServer>().MendTheLine();
  view->Load(kHub);
  // Replaces the load before its reply comes. Neither the dropped page nor the blank one is
  // reported.
  view->Load("about:blank");
  EXPECT_THAT(Told(), IsEmpty());
  view.reset();
  Step();
  EXPECT_THROW(engine::FindTapTarget("WebPageDone"), engine::Error);
}

TEST(SimplePageTest, BrokenHtmlIsReadAsFarAsItGoes) {
  const auto texts = [](std::string_view html) {
    std::vector<std::string> shown;
    for (const SimplePage::Block& block : SimplePage::Parse(html).blocks) shown.push_back(block.text);
    return shown;
  };
  // The comment's "<p>" opens no block, so the words around it join. An unclosed <p> ends where
  // the next begins.
  EXPECT_THAT(texts("loose <!-- <p>x</p> --> words<p>one<p>two"), ElementsAre("loose words", "one", "two"));
  // The ">" within quotes doesn't end the tag, <br/> makes no block, and the tag cut off at the
  // end still adds an empty one.
  EXPECT_THAT(texts("<p =\"a\" b c='d>e'>x</p><br/><p"), ElementsAre("x", ""));
  EXPECT_THAT(texts("<script>if (a<b) {}</script><"), IsEmpty());
  EXPECT_EQ(SimplePage::Parse("<TITLE> The  hub </TITLE><img src=https://a.example/B.png>").title, "The hub");
  // Tag names are put in lower case, but values keep theirs.
  EXPECT_EQ(SimplePage::Parse("<img src=https://a.example/?B=1>").blocks.at(0).address, "https://a.example/?B=1");
}

}  // namespace
}  // namespace services

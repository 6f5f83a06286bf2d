// The hub's start, how it opens and closes, and the offerwalls.
#include <regex>

#include "engine/assets/resources.h"
#include "engine/input/input_feed.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/system_overlay.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/files.h"
#include "engine/types/describe.h"
#include "engine/ui/tap_point.h"
#include "game/earnhub/display/earn_hub_display.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/identity/date_time_stamp_helper.h"
#include "game/earnhub/identity/user_id_retrieval.h"
#include "game/earnhub/platforms/earning_hub_platform_manager.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/device/system_links_stand_in.h"
#include "services/offerwall/playtime_stand_in.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/condition_fixture.h"

namespace Zorv::EarningHub {

using services::PlaytimeStandIn;
using services::RemoteConfigTable;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;
using Manager = EarningHubManager;
using Platforms = EarningHubPlatformManager;
using Zorv::UI::UiScreenManager;

// An id that the player has to ask for.
class UserIdRetrievalAsked : public UserIdRetrieval {
 public:
  void Initialize() override {}
  bool HasUserId() const override { return hasId; }
  std::string UserId() const override { return "miner"; }
  bool GameplayDependant() const override { return true; }
  // Grants the id on the spot, without a dialog. It is set before anyone is told, so whoever asks
  // during onAccept or the change event already finds it.
  void OnUserLinkRequested(const engine::Action<>& onAccept, const engine::Action<>&) override {
    hasId = true;
    onAccept();
    OnUserIdStateChange();
  }

 private:
  bool hasId = false;
};
static const engine::Registered<UserIdRetrievalAsked> asked;

namespace {

constexpr const char* kAdJoe = "Zorv.EarningHub.AdJoe.EarningHubPlatformAdJoe";

class HubTest : public Conditions::ConditionFixture {
 protected:
  HubTest() {
    // The lever named "hub" decides when the hub may start, so each test picks the moment with
    // Pull. "Displayed" makes the answer of CriterionEarningsHubDisplayActive visible to IsOn.
    WriteConditions(R"(["EarningHubCanInitialize", "ALL", { CriterionLever: "hub" }],
                       ["EarningHubCanShow", "ALL", "CriterionEarningsHubInitialized"],
                       ["Displayed", "ALL", "CriterionEarningsHubDisplayActive"])");
    // The screen that lists platforms and games.
    RemoteConfigTable::Set("earnings_hub_offers", R"({"enabled": false})");
    RemoteConfigTable::Set("earnings_hub_platform_adjoe_enabled", "true");
    // Needed for a normal start: without the key the offerwall isn't initialised, and the hub goes
    // on waiting for it.
    RemoteConfigTable::Set("adjoe_sdk_key", "key");
    RemoteConfigTable::Set(
        "earnings_hub_games",
        R"([{"id": "zorv_marrowfen", "enabled": true}, {"id": "zorv_quillbrook", "enabled": true}])");
  }

  // With remote values, and with an id that needs nobody.
  void Begin(const std::string& userId = "Zorv.EarningHub.UserIdRetrievalAuthentication") {
    const std::string path = "Zorv/EarningHubSettings.asset";
    const std::string settings = engine::Files::ReadText(engine::Resources::Locate(path));
    // Only the quoted value is exchanged, and the rest of the settings stays as it is in the
    // asset. If the field were missing, regex_replace would change nothing and the asset's own
    // choice would apply.
    const std::regex choice("preferredUserIdRetrievalType: \"[^\"]*\"");
    WriteAsset(path, std::regex_replace(settings, choice, "preferredUserIdRetrievalType: \"" + userId + "\""));
    Start(R"([{ template: "ui/Canvas", children: [
      { name: "Tracking", ScreenOpenManager: {} }, { template: "ui/Popup", name: "Below" }] }])");
    Play(2);
  }
  void BeginAndStartHub() {
    Begin();
    Pull("hub", true);
    Play(3);
    // A failed ASSERT leaves only this helper; the test that called it goes on, marked as failed.
    ASSERT_TRUE(Manager::IsInitialized());
  }
  static PlaytimeStandIn& Offerwall() { return services::Get<PlaytimeStandIn>(); }
  static void Tap(std::string_view name) {
    // Goes through the input feed instead of calling a button's handler. The name may be a path,
    // such as "Offerwall1/Go", where several tiles have a child of the same name.
    engine::InputFeed::Tap(engine::FindTapPoint(name));
    Step(2);
  }
  static void PressBack() {
    engine::InputFeed::PressKey(engine::Key::Escape);
    Step(2);
  }
  static bool Open() { return Manager::TryOpenEarningHub(/*showIdLinkIfNoUserId=*/true); }
  // One parameter of each event of that name.
  static std::vector<std::string> Reported(std::string_view event, std::string_view parameter) {
    std::vector<std::string> values;
    // Every event of that name must carry the parameter, as the result of Find is dereferenced
    // unasked. The values keep the order of the events, which ElementsAre relies on.
    for (const auto& sent : services::AnalyticsStandIn::Events(event)) values.push_back(sent.Find(parameter)->ToText());
    return values;
  }
  static int TimesReported(const std::string& screen) {
    // With the screens "a", "b", "a" reported, "a" counts as 2.
    return static_cast<int>(std::ranges::count(Reported("ui_navigate", "screen"), screen));
  }
};

TEST_F(HubTest, StartsOnceItsConditionHolds) {
  Begin();
  EXPECT_FALSE(Manager::SceneInstance());
  EXPECT_FALSE(Open());

  int starts = 0;
  Manager::Initialized() += [&] { ++starts; };
  Pull("hub", true);
  Play(2);
  EXPECT_TRUE(Manager::IsInitialized() && Manager::CanShow());
  // The condition going off and on again must neither start the hub a second time nor report a
  // second time that it can show.
  Pull("hub", false);
  Pull("hub", true);
  Play(10);
  EXPECT_EQ(starts, 1);
  EXPECT_EQ(Reported("earnhub_can_show", "time_since_startup").size(), 1u);
}

TEST_F(HubTest, AnOfferwallThatFailsIsTriedAgainAndCountsOnceAsAStep) {
  Begin();
  // Set before the lever is pulled, so that the first attempt already fails.
  Offerwall().FailWith(7);
  Pull("hub", true);
  Play(2);
  // Every offerwall has had its turn, and that is all that the hub waits for.
  EXPECT_TRUE(Manager::IsInitialized());
  EXPECT_EQ(Platforms::GetPlatformState(kAdJoe), EarningHubPlatformState::FailedToInitialize);
  EXPECT_THAT(TakeErrors(), Contains(HasSubstr("failed to initialize")));

  // More attempts may fail in this stretch. Their errors are taken away before the offerwall is
  // allowed to answer.
  Play(5);
  TakeErrors();
  Offerwall().AnswerNormally();
  Play(6);
  EXPECT_EQ(Platforms::GetPlatformState(kAdJoe), EarningHubPlatformState::Available);
  // However many attempts it took, each change is told once.
  EXPECT_THAT(Reported("earn_hub_platform_state", "state"),
              testing::ElementsAre("FailedToInitialize", "Initialized", "Available"));
  // A name that belongs to no platform gets a plain state and not an error, so conditions can ask
  // for it too.
  EXPECT_EQ(Platforms::GetPlatformState("NoSuchClass"), EarningHubPlatformState::NotAvailable);
}

TEST_F(HubTest, OpensAndClosesAsAScreen) {
  BeginAndStartHub();
  EXPECT_TRUE(Open());
  // A double tap doesn't open twice, and nothing closes what is still coming in.
  EXPECT_FALSE(Open());
  PressBack();
  Play(1);
  EXPECT_TRUE(Manager::IsDisplayingEarnhub() && IsOn("Displayed"));
  // The hub counts as one screen, although Open() was called twice and a back press came in
  // between.
  EXPECT_EQ(UiScreenManager::AmountOfScreensOpen(), 1);
  EXPECT_EQ(TimesReported("hub_display_opened"), 1);

  // The reference is used again after the hub has closed and reopened, so this relies on its scene
  // staying loaded in between.
  const auto& sound = Manager::SceneInstance()->FindBelow("ButtonClick")->Require<engine::AudioSource>();
  PressBack();
  EXPECT_TRUE(sound.IsPlaying());
  // A second press while the hub is on its way out must not close it again; the event is expected
  // once below.
  PressBack();
  Play(1);
  EXPECT_FALSE(Manager::IsDisplayingEarnhub() || IsOn("Displayed"));
  EXPECT_FALSE(UiScreenManager::IsDisplayingScreen());
  EXPECT_EQ(TimesReported("hub_display_closed"), 1);

  // With sound effects off, the back press still closes the hub, but silently.
  Game::Audio::AudioManager::Instance()->ToggleSfx(false);
  EXPECT_TRUE(Open());
  Play(1);
  PressBack();
  EXPECT_FALSE(sound.IsPlaying());
  Play(1);

  EXPECT_TRUE(Open());
  Play(1);
  // Closing every screen from outside has to reach the hub as well, and must leave it able to open
  // again.
  UiScreenManager::CloseAllUiScreens();
  Play(1);
  EXPECT_FALSE(Manager::IsDisplayingEarnhub());
  // Forcing a hub that is already closed changes nothing: the next Open() still succeeds. The call
  // after that does the same to an open one.
  Manager::ForceCloseEarningHub();
  EXPECT_TRUE(Open());
  Play(1);
  Manager::ForceCloseEarningHub();
  Play(1);
  EXPECT_FALSE(UiScreenManager::IsDisplayingScreen());

  // Another save begins in another scene.
  EXPECT_TRUE(Open());
  StartOver();
  Play(1);
  EXPECT_FALSE(Manager::IsDisplayingEarnhub() || UiScreenManager::IsDisplayingScreen());
}

TEST_F(HubTest, AsksForAnIdWhereOfferwallsNeedOne) {
  Begin("Zorv.EarningHub.UserIdRetrievalAsked");
  Pull("hub", true);
  Play(3);
  // Without the flag the hub stays shut and asks for nothing, so there is still no id afterwards.
  EXPECT_FALSE(Manager::TryOpenEarningHub(/*showIdLinkIfNoUserId=*/false));
  EXPECT_FALSE(UserIdHandler::HasUserId());
  // Returns false even though the id is granted during the call: this attempt only leads to the
  // link, and the player has to open the hub once more.
  EXPECT_FALSE(Open());
  EXPECT_TRUE(UserIdHandler::HasUserId());
  EXPECT_EQ(TimesReported("earnhub_accept_reward_login"), 1);
  EXPECT_TRUE(Open());
}

TEST_F(HubTest, LeadsToTheOfferwallAndToOurOtherGames) {
  BeginAndStartHub();
  Open();
  Play(1);
  Tap("Offerwall1/Go");
  ASSERT_TRUE(engine::SystemOverlay::Current());
  EXPECT_THAT(Offerwall().Told(), Contains(StartsWith("ShowCatalog")));
  // Answers the overlay by the number of its button, so that the hub can be tapped again.
  engine::SystemOverlay::Press(0);
  Step(2);
  // The second tile is the second game of the remote list, zorv_quillbrook, and the link that goes
  // out must name it.
  Tap("Game2/Go");
  EXPECT_THAT(services::Get<services::SystemLinksStandIn>().Told(), Contains(HasSubstr("quillbrook")));
}

TEST_F(HubTest, ASectionShowsAgainAndTilesFollowTheRemoteOrder) {
  // "Dungeon" is no section. It is reported as an error, and the two names around it still put the
  // games above the offerwalls.
  RemoteConfigTable::Set("earnings_hub_display_settings",
                         R"({"overrideSectionDisplayOrder": ["Games", "Dungeon", "Offerwall"]})");
  Begin();
  Offerwall().FailWith(7);
  Pull("hub", true);
  Play(2);
  TakeErrors();
  Open();
  Play(1);
  EXPECT_THAT(TakeErrors(), Contains(HasSubstr("no section named Dungeon")));
  const engine::Object& hub = *Manager::SceneInstance();
  const engine::Object& offerwalls = *hub.FindBelow("OfferwallSection");
  // With its only offerwall failed, the section has nothing to offer and its content is off.
  EXPECT_FALSE(offerwalls.FindChild("Inside")->IsActiveSelf());
  EXPECT_LT(hub.FindBelow("GamesSection")->SiblingIndex(), offerwalls.SiblingIndex());

  PressBack();
  Offerwall().AnswerNormally();
  // Long enough for the next attempt to succeed while the hub is closed. Opening it again must
  // then bring back the section that was hidden before.
  Play(7);
  Open();
  EXPECT_TRUE(offerwalls.FindChild("Inside")->IsActiveSelf());
  EXPECT_TRUE(hub.FindBelow("Offerwall1")->IsActiveInHierarchy());
  TakeErrors();
}

TEST_F(HubTest, TheOfferwallWaitsForItsKeyAndTheHubForTheOfferwall) {
  RemoteConfigTable::Remove("adjoe_sdk_key");
  Begin();
  Pull("hub", true);
  // A missing key is not a failure: the offerwall isn't even called, hasn't had its turn, and so
  // holds up the hub. One that answers with an error doesn't.
  Play(20);
  EXPECT_THAT(Offerwall().Told(), IsEmpty());
  EXPECT_FALSE(Manager::IsInitialized());

  RemoteConfigTable::Set("adjoe_sdk_key", "late");
  // The new key is picked up after a spell away from the game. "Init late" below proves that this
  // value reached the offerwall.
  Leave(61);
  Play(3);
  EXPECT_THAT(Offerwall().Told(), Contains("Init late"));
  EXPECT_TRUE(Manager::IsInitialized());
  // Its options are the parameters that the settings name, each under its number.
  EXPECT_THAT(Offerwall().LatestOptions().subIds,
              testing::ElementsAre("0.1.0", testing::_, "en-US", std::nullopt, std::nullopt));
}

TEST_F(HubTest, OnAniPhoneTheOfferwallIsAPage) {
  // Set before the hub starts, so that the offerwall is set up for this platform from the outset.
  engine::Platform::Get<engine::AppFacts>().platform = engine::RuntimePlatform::IPhone;
  RemoteConfigTable::Set("adjoe_ios_playtime_base_url", "https://playtime.example/wall");
  BeginAndStartHub();
  TakeErrors();  // The stand-ins serve an Android phone.
  // The text passed here comes back in the address as the placement parameter.
  Platforms::AvailablePlatforms().at(0)->Display("earnhub");
  EXPECT_THAT(services::Get<services::SystemLinksStandIn>().Told(),
              Contains(testing::AllOf(HasSubstr("https://playtime.example/wall/play?user_id="),
                                      HasSubstr("&placement=earnhub"))));
  // Nothing may go to the offerwall's own interface here, as the page takes its place.
  EXPECT_THAT(Offerwall().Told(), IsEmpty());
}

TEST(DateTimeStampHelperTest, CutsTowardsZero) {
  using namespace DateTimeStampHelper;
  const auto seconds = [](double value) { return TimeSpanToUnixEpoch(engine::TimeSpan::FromSeconds(value)); };
  EXPECT_EQ(seconds(90.9), 90);
  // Rounding down would give -91 here; cutting off the fraction gives -90, just as 90.9 gives 90.
  EXPECT_EQ(seconds(-90.9), -90);
  // There and back again must yield the same number of seconds.
  EXPECT_EQ(ToUnixEpoch(ParseUnixTimestampUtc(1766793600)), 1766793600);
  EXPECT_EQ(ParseUnixTimestampUtc(0), engine::DateTime::UnixEpoch());
}

}  // namespace
}  // namespace Zorv::EarningHub

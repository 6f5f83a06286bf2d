// Whatever goes wrong with a rewarded advert, on whichever platform: the player gets the game back, and what is due.
#include <set>

#include "engine/loop/focus.h"
#include "engine/platform/system_overlay.h"
#include "engine/time/time.h"
#include "game/adverts/advert_fixture_test.h"
#include "game/adverts/platforms/mediated_adverts.h"
#include "game/framework/lifecycle/loading_screen_controller.h"

namespace Zorv::Adverts {
namespace {

using services::AdMediationStandIn;
using testing::ElementsAre;

// A column of the table. The settings must make this platform the one that shows rewarded adverts.
struct Platform {
  std::string sdkName;
  // Each platform's class, and more fields of its entry.
  std::vector<std::pair<std::string, std::string>> entries;
  // The faults after which it doesn't request the next advert by itself.
  std::set<std::string> stalledBy;
};

// In the second column the first entry switches its requests for rewarded adverts off, so that
// they fall to AdvertPlatformOvaro.
const Platform kPlatforms[] = {
    {"applovin_max_sdk", {{"AppLovinAdvertPlatform", ""}}},
    {"ovaro",
     {{"AppLovinAdvertPlatform", R"(requestOptions: { requestAdTypeOptions: [["VideoReward", false]] })"},
      {"AdvertPlatformOvaro", ""}},
     {"SilentShow", "SilentClose", "SilentAfterTheReward"}},
};

// In the order in which StartAndWatch takes them.
enum class At { Start, Load, Show, Close };

// A row: the service misbehaves at one step, and is itself again from the next on.
struct Fault {
  std::string name;
  At step;
  void (*strike)(AdMediationStandIn& service);
  // The beginning of what the caller hears.
  std::string outcome;
  bool logsErrors = false;
  // Neither the start nor a load has a time limit.
  bool advertsComeBack = true;
};

// A show can wait 4 seconds, so LateShow still ends in "watched". A start or a load can't: at most
// 2 + 1.5 seconds pass between the start and the request, so LateStart and LateLoad find no advert
// cached.
void Late(AdMediationStandIn& service) { service.AnswerLate(4); }
void TooLate(AdMediationStandIn& service) { service.AnswerLate(MediatedAdverts::kPatienceSeconds + 3); }
void Failing(AdMediationStandIn& service) { service.FailWith(-1000); }
void Silent(AdMediationStandIn& service) { service.StaySilent(); }
void Expired(AdMediationStandIn& service) { service.ExpireLoadedAdverts(); }
// Strikes as soon as the advert covers the game, long before its 15 seconds are over, so no reward
// is due.
void ClosedEarly(AdMediationStandIn& /*service*/) { engine::SystemOverlay::Press("Close"); }

void Rewarding(AdMediationStandIn& service) { service.rewarded.OnAdReceivedRewardEvent.Raise("video", {}, {}); }
// The reward has come but the close never does. The player has earned it all the same, so the
// table expects "watched" and no error.
void SilentAfterTheReward(AdMediationStandIn& service) {
  Rewarding(service);
  Silent(service);
}
// The service says both again when the advert ends by itself, and the caller must still hear one
// outcome only.
void AllSaidTwice(AdMediationStandIn& service) {
  Rewarding(service);
  service.rewarded.OnAdHiddenEvent.Raise("video", {});
}

const Fault kFaults[] = {
    {"LateStart", At::Start, &Late, "No ad cached"},
    {"FailingStart", At::Start, &Failing, "watched"},
    {"SilentStart", At::Start, &Silent, "No ad cached", false, false},
    {"LateLoad", At::Load, &Late, "No ad cached"},
    {"FailingLoad", At::Load, &Failing, "No ad cached", true},
    {"SilentLoad", At::Load, &Silent, "No ad cached", false, false},
    {"LateShow", At::Show, &Late, "watched"},
    {"TooLateShow", At::Show, &TooLate, "The advert did not answer", true},
    {"FailingShow", At::Show, &Failing, "The advert could not be shown", true},
    {"SilentShow", At::Show, &Silent, "The advert did not answer", true},
    {"ExpiredBeforeTheShow", At::Show, &Expired, "No ad cached", false, false},
    {"LateClose", At::Close, &Late, "watched"},
    {"TooLateClose", At::Close, &TooLate, "The advert did not answer", true},
    {"FailingClose", At::Close, &Failing, "watched"},
    {"SilentClose", At::Close, &Silent, "The advert did not answer", true},
    {"SilentAfterTheReward", At::Close, &SilentAfterTheReward, "watched"},
    {"AllSaidTwice", At::Close, &AllSaidTwice, "watched"},
    {"ClosedEarly", At::Close, &ClosedEarly, "cancelled"},
};

class AdvertFaultsTest : public AdvertFixture, public testing::WithParamInterface<std::tuple<Platform, Fault>> {
 protected:
  // The platform and the fault are already set here, because the initialisers of fields run before
  // the constructor's body. The settings must be written before StartAndWatch starts the game.
  AdvertFaultsTest() {
    std::string entries;
    for (const auto& [platformClass, moreFields] : platform.entries) entries += Entry(platformClass, moreFields);
    WriteSettings(entries);
    WriteAsset("outside/ad_revenue.txt", "rewarded.video = enabled");
    Set("advert_seconds", "15");  // Longer than the game's patience.
    Set("banner.advert_seconds", "1000");
  }

  // The strike comes before the play, so that the calls made during the step meet it.
  void During(At step, const std::function<void()>& play) const {
    if (fault.step == step) fault.strike(Service());
    play();
    Service().AnswerNormally();
  }

  // Running out of time isn't a failure here, since with some faults the awaited thing never
  // happens. The expectations of the test decide.
  static void PlayUntil(const std::function<bool()>& isSo, double seconds) {
    for (; seconds > 0 && !isSo(); seconds -= kFrameSeconds) Step();
  }
  // An advert takes the focus from the game, so a game without focus counts as covered.
  static bool IsCovered() { return !engine::Focus::Has(); }
  static bool HasCalled(std::string_view call) {
    return std::ranges::any_of(Service().Told(), [&](const std::string& told) { return told.starts_with(call); });
  }

  // Plays one rewarded advert through all four steps. With no advert cached the game is never
  // covered: the wait for it uses up its 15 seconds, and the step for the close ends at once. The
  // wait for the close is 20 seconds, since an advert lasts 15. The last 20 let late answers and
  // time limits run out before anything is checked.
  void StartAndWatch() {
    During(At::Start, [&] {
      Start();
      Play(1);
      Consent();
      PlayUntil([] { return HasCalled("Initialize"); }, 5);
    });
    During(At::Load, [] { PlayUntil([] { return HasCalled("Load video"); }, 2); });
    Play(1.5);
    During(At::Show, [&] { Ask(); });
    PlayUntil(&IsCovered, 15);
    During(At::Close, [] { PlayUntil(std::not_fn(&IsCovered), 20); });
    Play(20);
  }

  const Platform& platform = std::get<Platform>(GetParam());
  const Fault& fault = std::get<Fault>(GetParam());
};

TEST_P(AdvertFaultsTest, TheGameGoesOnAndPaysWhatIsDue) {
  StartAndWatch();
  // Exactly one outcome is allowed, so a caller who is told twice fails the test as surely as one
  // who is never told.
  EXPECT_THAT(outcomes, ElementsAre(testing::StartsWith(fault.outcome)));
  EXPECT_FALSE(UI::LoadingScreenController::IsDisplaying());
  EXPECT_TRUE(engine::Focus::Has()) << "Without it there is neither sound nor time.";
  EXPECT_EQ(engine::Time::Scale(), 1);
  EXPECT_FALSE(AdvertManager::IsDisplayingAd(AdType::VideoReward));
  EXPECT_EQ(!TakeErrors().empty(), fault.logsErrors);
  // After these faults no further advert is to be had, so the second round would have nothing to
  // show.
  if (!fault.advertsComeBack) return;
  if (platform.stalledBy.contains(fault.name)) {
    Service().Load(engine::AdFormat::Rewarded, "video");
    Play(2);
  }

  // A handler that was left behind would be heard now.
  outcomes.clear();
  Ask();
  // Longer than the 15 seconds of the advert, so it can end by itself.
  Play(17);
  EXPECT_THAT(outcomes, ElementsAre("watched"));
  EXPECT_EQ(AdvertManager::GetLastSdkToPlayAdType(AdType::VideoReward), platform.sdkName);
  // The second advert is completed in any case, and the first only if its caller heard "watched".
  // That makes 2 or 1, and a completion reported twice would show as one too many.
  EXPECT_THAT(Reported("advert_completed", "sdk_name"), testing::SizeIs(fault.outcome == "watched" ? 2 : 1));
}

// Each of the 2 platforms meets each of the 18 faults, which makes 36 tests.
INSTANTIATE_TEST_SUITE_P(Table, AdvertFaultsTest,
                         testing::Combine(testing::ValuesIn(kPlatforms), testing::ValuesIn(kFaults)),
                         [](const auto& cell) {
                           // Gives names such as "ovaro_LateShow". The test library takes only
                           // letters, digits and underscores, so both parts must keep to these.
                           return std::get<Platform>(cell.param).sdkName + "_" + std::get<Fault>(cell.param).name;
                         });

}  // namespace
}  // namespace Zorv::Adverts

// Time away counts wherever it was spent: for each place where a player can be, and each thing that runs on time.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "game/adverts/advert_manager.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/events/schedule/limited_time_event_manager.h"
#include "game/events/schedule/mini_event_manager.h"
#include "game/floor/offline_earnings/claim_offline_earnings_screen.h"
#include "game/save/timers/offline_timer_manager.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/league/social_leaderboard_manager.h"
#include "game/store/offers/offer_manager.h"
#include "game/ui/services/ui_focus_handler.h"
#include "services/outside.h"

namespace app {
namespace {

using namespace Gameplay::Economy;
using engine::Scenes;
using engine::SystemOverlay;
using Events::CrystalCavern::CCEventManager;
using Events::CrystalCavern::CCFuelHandler;
using Game::Social::SocialHelperManager;
using Game::Social::SocialLeaderboardManager;
using Gameplay::Challenges::ChallengeManager;
using Gameplay::Cosmetics::CosmeticDeliveryManager;
using Gameplay::Offers::OfferManager;
using Gameplay::Pets::PetEggManager;
using Gameplay::Stages::StageManager;
using Gameplay::Stages::StageStarHandling;
using Stage = CurrentLevelPropertiesAccessor;
using Zorv::Timing::OfflineTimerManager;

// In seconds: 28800.
constexpr double kNight = 8 * 3600;
// Two managers keep a timer of this name, one for orders and one for boosts. They are separate, so
// the name can serve for both.
constexpr const char* kTimer = "TestTimer";

class TimeAwayTest : public PlayingFixture {
 protected:
  // Puts both events and the season into the remote settings as active, all beginning on a Monday
  // at eight. The events last an hour short of seven days and the season the full seven. It has to
  // be called before the game is entered.
  static void HoldTheEvents() {
    for (const char* event : {"limited_time_event", "mini_event"}) {
      const std::string id = event[0] == 'l' ? "crystal_caverns" : "checklist_event";
      services::RemoteConfigTable::Set(event,
                                       R"({"eventId": {"value": ")" + id + R"("}, "eventState": "Active", )" +
                                           R"("startDate": <monday 08:00>, "endDate": <monday 08:00 + 6.23:00:00>})");
    }
    services::RemoteConfigTable::Set("cosmetic_season",
                                     R"({"activePack": {"value": "hobbies"}, "state": "Active", )"
                                     R"("startDate": <monday 08:00>, "endDate": <monday 08:00 + 7.00:00:00>})");
  }
  static void OpenTheWardrobe() {
    Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
  }
  // The screen for time away may offer its coins with or without an advert, and either button
  // counts as an offer.
  static bool IsOffered() { return CanTap("CollectForAdvert") || CanTap("CollectEarnings"); }
  static void ComeBack() {
    StageManager::LoadCurrentStage();
    Play(4);
  }
};

// A new stage.

class NewStageTest : public TimeAwayTest {
 protected:
  static double SecondStation() { return Stage::GetProductUpgradeCost(1, 1); }
  // Expects the return to a stage without a station to pay just what its second station costs, and
  // takes it. Earnings can't be the measure there, as nothing was earning.
  static void ExpectTheSecondStationsPrice() {
    EXPECT_TRUE(CanTap("CollectEarnings"));
    EXPECT_FALSE(CanTap("CollectForAdvert") || CanTap("CollectForGems"));
    const auto& screen = *engine::Scenes::Get<ClaimOfflineEarningsScreen>();
    EXPECT_FALSE(screen.Owner().FindBelow("Limit")->IsActiveInHierarchy()) << "Nobody has dug there.";
    EXPECT_TRUE(Shows("for your second station")) << Look().ToString();
    const double before = Coins();
    Tap("CollectEarnings");
    EXPECT_NEAR(Coins() - before, SecondStation(), 1);
  }
  static bool IsGreeted() { return Scenes::ByName("UI_Mine").Find("NewStage")->IsActiveInHierarchy(); }
};

TEST_F(NewStageTest, ANightBeforeTheFirstStationPaysForTheSecondWhereverItWasSpent) {
  // Each entry spends a night somewhere between one stage and the next. It starts in a stage with
  // one station and has to end in the new one with nothing built, where the price is then checked.
  const std::pair<const char*, std::function<void()>> nights[] = {
      {"in the new stage",
       [] {
         FinishStage();
         ComeBack();
         EXPECT_FALSE(IsOffered()) << "Who came over the map wasn't away.";
         EXPECT_TRUE(IsGreeted());
         Tap("270,440");
         EXPECT_FALSE(IsGreeted());
         Leave(kNight);
         Play(2);
       }},
      {"on the map",
       [] {
         FinishStage();
         Leave(kNight);
         ComeBack();
         EXPECT_TRUE(IsGreeted());
       }},
      {"in the finished stage",
       [] {
         // The star makes the stage count as finished for the length of the night. It is taken
         // away again before the stage is finished in the usual way.
         StageStarHandling::DebugSetTotalStars(1);
         Leave(kNight);
         Play(2);
         StageStarHandling::DebugSetTotalStars(0);
         EXPECT_FALSE(IsOffered()) << "Its coins stay behind.";
         FinishStage();
         ComeBack();
         EXPECT_TRUE(IsGreeted());
       }},
      {"while the finished stage is celebrated",
       [] {
         // Called for its effect, which is the celebration. What it returns isn't used.
         StageStarHandling::DebugGetMaxStars();
         Play(6);
         Leave(kNight);
         Play(2);
         EXPECT_FALSE(IsOffered()) << "The purse of either stage is emptied on the way.";
         Tap("LeaveStage");
         Play(4);
         ComeBack();
         EXPECT_TRUE(IsGreeted());
       }},
  };
  EnterAt(3);
  for (const auto& [where, spend] : nights) {
    SCOPED_TRACE(where);
    // Each round starts in the stage that the one before it has led to, which is still empty. The
    // levels give it earnings, so that a night could be paid wrongly.
    UpgradeManager::AddProductLevels(0, 5);
    spend();
    Photograph("night_before_the_first_station");
    ExpectTheSecondStationsPrice();
    Play(1);
  }
}

TEST_F(NewStageTest, TheTimeOfAChallengeIsPaidAtTheNextReturnAndNotBehindAnAdvert) {
  EnterAt(3);
  FinishStage();
  ComeBack();
  ChallengeManager::SelectChallenge("easy01");
  ChallengeManager::LoadChallenge();
  // Ten minutes in the challenge are time away from the stage, and they are owed from here on.
  Play(600);
  ChallengeManager::ExitChallengeMode();
  Play(4);
  EXPECT_FALSE(IsOffered()) << "Nobody has dug there.";
  // From now on the stage earns, so the debt has a value. The advert that follows tempts the game
  // to take its end for a return, which it must not do.
  UpgradeManager::AddProductLevels(0, 20);
  Zorv::Adverts::AdvertManager::DisplayAd(Zorv::Adverts::AdType::VideoReward, "");
  Play(10);
  EXPECT_FALSE(IsOffered());

  // Ten seconds more than the shortest absence that is paid, so the offer is sure to come while
  // this absence itself adds little.
  Leave(Stage::MinOfflineSeconds() + 10);
  Play(2);
  ASSERT_TRUE(IsOffered());
  const double before = Coins();
  Tap("CollectEarnings");
  // The bound is the share of the challenge alone. The absence just made comes on top, so the sum
  // has to be larger.
  EXPECT_GT(Coins() - before, 600 * Stage::GetAverageEarningsPerSecond(true) * Stage::OfflineTiltMultiplier());
}

// The places.

struct Place {
  // The functions lead from the mine to the place and back. The way there is given time before
  // anything is checked, four seconds unless a place says otherwise.
  const char* name;
  std::function<void()> enter;
  std::function<void()> leave;
  double secondsOfTheWay = 4;
};

// An overlay of the system lies over the game and takes the player out of it, though the scene
// below stays the same.
void CoverWith(engine::OverlayKind kind) {
  SystemOverlay::Show({.kind = kind, .title = "Elsewhere", .buttons = {{"Close", [] {}}}});
}
void Uncover() { SystemOverlay::Press("Close"); }

// The mine comes first with nothing to do on either way, as the measure for the others. Each place
// must be left for the mine, where the offer for the night is looked for.
const Place kPlaces[] = {
    {"mine", [] {}, [] {}},
    {"map", [] { StageManager::LoadCastle(); }, [] { StageManager::LoadCurrentStage(); }},
    {"castle",
     [] {
       StageManager::LoadCastle();
       Play(ParseScript("4 tap OpenCastle"));
     },
     [] { StageManager::LoadCurrentStage(); }},
    {"challenge",
     [] {
       ChallengeManager::SelectChallenge("easy01");
       ChallengeManager::LoadChallenge();
     },
     [] { ChallengeManager::ExitChallengeMode(); }},
    {"cavern", [] { Scenes::Load(std::string(CCEventManager::CCEventSceneName)); },
     [] { StageManager::LoadCurrentStage(); }},
    {"wardrobe", [] { Play(ParseScript("0 tap OpenProfile")); }, [] { Play(ParseScript("0 back")); }},
    {"web_page", [] { CoverWith(engine::OverlayKind::WebPage); }, &Uncover},
    {"advert", [] { CoverWith(engine::OverlayKind::Advert); }, &Uncover},
};

// What runs on time, with the seconds that it has left.
struct Wait {
  const char* name;
  std::function<double()> left;
};

// Each is a function, so the value is read anew before and after. Where a timer disappears at its
// end the function gives 0, so it can still be asked when the time is over.
const Wait kWaits[] = {
    {"order",
     [] { return ProcessTimerManager::CheckTimerExists(kTimer) ? ProcessTimerManager::GetTimeRemaining(kTimer) : 0; }},
    {"egg", [] { return PetEggManager::GetEgg(0)->TimeRemaining(); }},
    {"friend", [] { return SocialHelperManager::AnyHelperActive() ? SocialHelperManager::RemainingSeconds() : 0; }},
    {"boost",
     [] {
       const auto* timer = OfflineTimerManager::TryGetTimer(kTimer);
       return timer && timer->TimerIsActive() ? timer->TimeRemaining() : 0;
     }},
    {"fuel", [] { return (CCFuelHandler::FullTime() - engine::Time::TrustedUtcNow()).TotalSeconds(); }},
    {"offer", [] { return OfferManager::TimeRemaining().TotalSeconds(); }},
    {"cavern's week",
     [] { return Zorv::LimitedTimeEvents::LimitedTimeEventManager::GetEventActiveRemainingTime().TotalSeconds(); }},
    {"checklist", [] { return Gameplay::Events::MiniEventManager::GetEventActiveRemainingTime().TotalSeconds(); }},
    {"season's packs", [] { return CosmeticDeliveryManager::RemainingTimeInState().TotalSeconds(); }},
    {"league", [] { return (SocialLeaderboardManager::NextStatusUpdate() - engine::Time::UtcNow()).TotalSeconds(); }},
};

class PlacesTest : public TimeAwayTest {
 protected:
  PlacesTest() {
    HoldTheEvents();
    services::RemoteConfigTable::Set("offers_enabled", "true");
  }
  // Starts each thing that is measured, as one that isn't running has no time to lose. The two
  // timers get 40000 seconds, more than a night of 28800, so about 11200 are left to compare
  // afterwards.
  static void BeginEverything() {
    OpenTheWardrobe();
    UpgradeManager::AddProductLevels(0, 20);
    ProcessTimerManager::CreateTimer(kTimer, 40000);
    OfflineTimerManager::CreateAndStartTimer(kTimer, 40000.0F, /*isRepeating=*/false);
    PetEggManager::AddEgg("pet_egg_mvp");
    PetEggManager::StartEggHatchingTimer(0);
    SocialHelperManager::SetActiveHelper(SocialHelperManager::AvailablePlayers().front(), /*fromHire=*/true);
    // The store of fuel is emptied, so the time at which it is full again lies ahead.
    CCFuelHandler::ExpendFuel(CCFuelHandler::CurrentFuel(), {});
    OfferManager::TryActivateOffer(OfferManager::ActiveOffers().front());
    // The offer's time begins when it is opened and not when it is started, so it has to be
    // displayed as well.
    OfferManager::RequestDisplayCurrentOffer();
    SocialLeaderboardManager::JoinLeaderboard();
    Play(5);
    while (!Game::UI::UIFocusHandler::IsScreenClear()) PressBack();
  }
  // In the place, with what `spend` does there, and back in the mine.
  static void ExpectAllToRunOn(const Place& place, const std::function<void()>& spend) {
    std::vector<double> before;
    for (const Wait& wait : kWaits) before.push_back(wait.left());
    const engine::DateTime start = engine::Time::TrustedUtcNow();
    place.enter();
    Play(place.secondsOfTheWay);
    spend();
    place.leave();
    Play(4);
    // The time is measured and not added up from the steps, so the way there and back is included
    // however long it takes.
    const double passed = (engine::Time::TrustedUtcNow() - start).TotalSeconds();
    for (std::size_t i = 0; i < before.size(); ++i) {
      // Without this a thing that never ran would pass, as 0 before and 0 after agree. What ends
      // during the night is compared as 0 on both sides.
      EXPECT_GT(before[i], 0) << kWaits[i].name;
      EXPECT_NEAR(std::max(kWaits[i].left(), 0.0), std::max(before[i] - passed, 0.0), 2) << kWaits[i].name;
    }
  }
};

class EachPlaceTest : public PlacesTest, public testing::WithParamInterface<Place> {};

TEST_P(EachPlaceTest, ASecondThereIsASecondAndANightANight) {
  EnterAt(8);
  BeginEverything();
  // First a short stay, which must not be paid as time away. The night follows with the same
  // timers, so it also shows that the short visit has upset none of them.
  ExpectAllToRunOn(GetParam(), [] { Play(1); });
  EXPECT_FALSE(IsOffered());
  const double before = Coins();
  ExpectAllToRunOn(GetParam(), [] {
    Leave(kNight);
    Play(2);
  });
  if (IsOffered()) Tap("CollectEarnings");  // Over a screen of the mine it was there at once, and is closed.
  // The expected pay rests on the longest time that is paid, which caps the night. A tenth either
  // way leaves room for what the mine earned while it was open.
  const double night =
      Stage::GetAverageEarningsPerSecond(true) * Stage::MaxOfflineSeconds() * Stage::OfflineTiltMultiplier();
  EXPECT_NEAR(Coins() - before, night, 0.1 * night);
}

TEST_F(PlacesTest, ANightThatBeginsDuringTheStartIsOneToo) {
  EnterAt(8);
  BeginEverything();
  const auto start = [this] {
    KillAndReopen();
    Boot();
  };
  // The start is treated as a place: getting there means killing the game and booting it. Half a
  // second later the night begins, while the start is still under way. It leads into the mine by
  // itself, so there is nothing to leave.
  ExpectAllToRunOn({"start", start, [] {}, 0.5}, [] { Leave(kNight); });
  EXPECT_TRUE(IsOffered());
}

// Each place gives its name to its test. The framework allows only letters, digits and underscores
// there, which is why the names have no spaces.
INSTANTIATE_TEST_SUITE_P(Places, EachPlaceTest, testing::ValuesIn(kPlaces),
                         [](const auto& info) { return std::string(info.param.name); });

// Without a network.

TEST_F(TimeAwayTest, WhatWasKnownWhenLastOnlineGoesOnUntilItsTimeIsOver) {
  using Gameplay::Events::MiniEventManager;
  HoldTheEvents();
  // The three answers are taken together, so that a failure shows at once which of them has gone
  // wrong.
  const auto isOn = [] {
    return std::tuple(CCEventManager::IsEventActive(), MiniEventManager::IsEventActive("checklist_event"),
                      CosmeticDeliveryManager::AnySetActive());
  };
  EnterAt(8);
  OpenTheWardrobe();
  Play(2);
  EXPECT_EQ(isOn(), std::tuple(true, true, true));
  const auto returnWithoutNetwork = [this](double secondsLater) {
    CloseAndReopen(secondsLater);
    // The network is cut after the game was closed and before it boots, so this start has nothing
    // but what the last run has stored.
    services::Outside::SetOnline(false);
    Boot();
    Play(4);
  };
  returnWithoutNetwork(10);
  EXPECT_EQ(isOn(), std::tuple(true, true, true));
  // The season has to be remembered with its set, not merely as being on.
  EXPECT_EQ(CosmeticDeliveryManager::CurrentSet(), Gameplay::Cosmetics::CosmeticPackSet::hobbies);
  // Seven days are as long as the longest of the three lasts. All had begun before, so each must
  // be over by now, and the game has to find that out without asking anyone.
  returnWithoutNetwork(7 * 24 * 3600);
  EXPECT_EQ(isOn(), std::tuple(false, false, false));
}

}  // namespace
}  // namespace app

// Tests that drive the digger through the cave by the stick, as a thumb does.
#include <array>
#include <map>
#include <numbers>

#include "engine/draw/camera.h"
#include "engine/input/input_feed.h"
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/ui/tap_point.h"
#include "game/cavern/cave/cc_destructable_rock.h"
#include "game/cavern/cave/cc_level_generator.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/cavern/digger/cc_digger_grinder_handler.h"
#include "game/cavern/digger/cc_digger_movement_handler.h"
#include "game/cavern/finds/cc_destructable_bomb.h"
#include "game/cavern/run/cc_collected_handlers.h"
#include "game/cavern/run/cc_gameplay_handler_timer.h"
#include "game/cavern/run/cc_gameplay_manager.h"
#include "game/cavern/run/cc_run_screens.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/rewards/castle_reward_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "testing/game_fixture.h"

namespace Events::CrystalCavern {
namespace {

using namespace engine;
using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;

class CavernRunTest : public GameFixture {
 protected:
  // Where the finger comes down. Steer measures from here, so the direction holds only while the
  // press began at this point.
  static constexpr Vec2 kThumb{270, 300};

  void OpenCave() {
    Start();
    Play(0.5);  // The schedule comes with the remote table.
    Scenes::Load("Event_CrystalCavern_New");
    Step(3);
  }

  static CCDiggerMovementHandler& Movement() { return *Scenes::Get<CCDiggerMovementHandler>(); }
  static CCDiggerGrinderHandler& Grinder() { return *Scenes::Get<CCDiggerGrinderHandler>(); }
  static Object& Digger() { return Movement().Owner(); }

  // The stick all the way to one side.
  static void Steer(Vec2 direction) { InputFeed::Move(kThumb + Normalized(direction) * 62); }
  // Leaves the finger down. A test that wants the digger to stop has to call InputFeed::Release
  // itself.
  static void Press(Vec2 direction) {
    InputFeed::Press(kThumb);
    Steer(direction);
    Step(2);
  }

  // Takes world positions and clears outwards to whole cells, including both ends.
  static void ClearCells(Vec3 from, Vec3 to) { CCLevelGenerator::Instance()->ClearGridElements(from, to); }
  static void PutDiggerAt(Vec3 place) {
    Digger().SetPosition(place);
    Step(3);
  }

  // The pause before lets a screen come in so that its button can be found, and the one after lets
  // the tap take effect.
  static void TapButton(std::string_view name) {
    Play(0.5);
    InputFeed::Tap(FindTapPoint(name));
    Play(0.5);
  }
  static double Held(CurrencyType currency) { return CurrencyWallet::GetWalletInstance(currency)->CurrentAmount(); }

  // All rock levels of the cave, as a text to compare.
  static std::string Map() {
    const CCLevelGenerator& cave = *CCLevelGenerator::Instance();
    std::string map;
    for (int y = 0; y < 60; ++y) {
      // One character for each cell: levels 0 to 4 become digits, and a cleared cell, at -1,
      // becomes the slash that precedes '0' in ASCII.
      for (int x = 0; x < 30; ++x) map += static_cast<char>('0' + cave.GetRockLevel(x, y));
    }
    return map;
  }
};

// What the digger does must not hang on how fast the phone draws.
class CavernFrameRateTest : public CavernRunTest, public testing::WithParamInterface<int> {};

TEST_P(CavernFrameRateTest, TurnsStartsAndCrossesTheScreenInTime) {
  OpenCave();
  const double frame = 1.0 / GetParam();
  // Turns seconds into a number of frames at the tested rate, so two seconds are 60, 90 or 120
  // steps and the same stretch of game time.
  const auto play = [frame](double seconds) { Step(static_cast<int>(std::lround(seconds / frame)), frame); };
  // Open ground on both sides of the digger's way, so that no rock slows it and only the driving
  // is measured.
  ClearCells({4, 0, 2}, {26, 0, 8});
  PutDiggerAt({6, 0, 5});

  Press({1, 0});
  play(0.3);
  EXPECT_LT(Angle(Digger().Forward(), Vec3::Right()), 1);
  EXPECT_GT(Movement().CurrentSpeed(), 0.95f * Movement().MaxSpeed());
  const float start = Digger().Position().x;
  play(2);
  // Nine units in two seconds, or 4.5 a second, must come out alike at each frame rate.
  EXPECT_NEAR(Digger().Position().x - start, 9, 0.2);

  // A hair off the exact opposite, which gives the half turn a shorter side. The stick itself then
  // points 0.6 degrees away from straight left, which the tolerance of 1.5 allows for.
  Steer({-1, 0.01f});
  play(0.45);
  EXPECT_LT(Angle(Digger().Forward(), -Vec3::Right()), 1.5);
  InputFeed::Release();
  play(0.1);
  EXPECT_EQ(Movement().CurrentSpeed(), 0);
}
INSTANTIATE_TEST_SUITE_P(AtFramesPerSecond, CavernFrameRateTest, testing::Values(30, 45, 60));

TEST_F(CavernRunTest, TheGrinderReachesWhatStopsTheMachine) {
  OpenCave();
  // Without damage the rock stays whole, so the machine remains stopped against it while the
  // grinder is checked.
  Grinder().SetDps(0);
  Press({0, 1});
  // 24 steps of 15 degrees make a full circle. The start also shifts from 13 to 14.8 in steps of
  // 0.45, so the machine meets the rocks at different offsets from the grid.
  for (int step = 0; step < 24; ++step) {
    const float angle = static_cast<float>(step) * 15 * kDegreesToRadians;
    const Vec3 place{13 + static_cast<float>(step % 5) * 0.45f, 0, 20.3f};
    ClearCells(place - Vec3{1, 0, 1}, place + Vec3{1, 0, 1});
    PutDiggerAt(place);
    // Step 0 heads along z and step 6, at 90 degrees, along x.
    Steer({std::sin(angle), std::cos(angle)});
    Play(1.5);
    EXPECT_TRUE(Grinder().IsGrinding()) << step * 15 << " degrees, at " << Digger().Position().x << ", "
                                        << Digger().Position().z;
  }
}

TEST_F(CavernRunTest, ATunnelOneRockWideLetsItThrough) {
  OpenCave();
  // The walls can't be ground away, so getting through shows that the machine fits.
  Grinder().SetDps(0);
  CCLevelGenerator& cave = *CCLevelGenerator::Instance();
  // Opens column 15 from row 4 to row 10, one cell wide.
  for (int y = 4; y < 11; ++y) cave.ClearGridPosition(15, y);
  // Not quite in the middle, as nobody is.
  PutDiggerAt({15.15f, 0, 4});
  // Leans slightly to the side, so the machine has to slide along the wall rather than stick to
  // it.
  Press({0.05f, 1});
  Play(2.5);
  EXPECT_GT(Digger().Position().z, 9);
}

TEST_F(CavernRunTest, AWallThrowsTheMachineBackUnlessItSlidesAlong) {
  OpenCave();
  // A strip across the whole width, with the wall on its far side standing two units or so ahead
  // of the digger.
  ClearCells({0, 0, 8}, {29, 0, 11});
  PutDiggerAt({20, 0, 10});
  Press({0, 1});
  float nearest = 0;
  // Starts above what the digger can reach, so the first position measured replaces it.
  float thrownTo = 12;
  for (int frame = 0; frame < 60; ++frame) {
    Step();
    nearest = std::max(nearest, Digger().Position().z);
    // Measured only from the second half second on. Earlier frames would count the approach from z
    // = 10 as a throw back.
    if (frame > 30) thrownTo = std::min(thrownTo, Digger().Position().z);
  }
  EXPECT_LT(thrownTo, nearest - 0.2f);
  // The stick now points 30 degrees away from straight at the wall, and the sideways part must
  // carry the digger on from x = 20.
  Steer({0.5f, 0.87f});
  Play(2);
  EXPECT_GT(Digger().Position().x, 22.5f);
}

TEST_F(CavernRunTest, TheViewEndsWhereTheCaveDoes) {
  OpenCave();
  // Viewport coordinates run from 0 to 1, from the left and lower edges of the screen.
  const auto onScreen = [](Vec3 place) { return Camera::Main()->WorldToViewportPoint(place); };
  // The far left corner. The seconds that follow give the camera time to catch up.
  PutDiggerAt({0, 0, 59});
  Play(4);
  // A point 1.6 units outside the first column may lie at most at the very edge of the screen, so
  // hardly anything beyond it shows.
  EXPECT_LT(onScreen({-1.6f, 0, 59}).x, 0.02f);
  EXPECT_GT(onScreen({0, 0, 63.3f}).y, 0.98f);
  // The opposite corner, for the right and the near edge.
  PutDiggerAt({29, 0, 0});
  Play(4);
  EXPECT_GT(onScreen({30.6f, 0, 0}).x, 0.98f);
  EXPECT_LT(onScreen({29, 0, -0.7f}).y, 0.45f) << "Below it there is nothing but rock.";
  EXPECT_GT(onScreen({29, 0, 0}).y, 0.35f) << "The thumb lies lower.";
}

TEST_F(CavernRunTest, ARockGivesWayByItsHardnessAndIsCountedOnce) {
  OpenCave();
  auto& rocks = *Scenes::Get<CCGameplayHandlerRocksCollected>();
  int broken = 0;
  // The event is raised for bombs and other finds as well, so the cast picks out the rocks.
  CCDestructable::OnObjectDestroyed() +=
      [&](CCDestructable& gone) { broken += dynamic_cast<CCDestructableRock*>(&gone) != nullptr; };
  Press({0, 1});
  Play(3);
  EXPECT_GE(broken, 4);
  // The softest rock is worth one coin, so the coins can't be fewer than the rocks broken.
  EXPECT_GE(rocks.GetTotalRockScValue(), broken);
  EXPECT_GT(Digger().Position().z, 8);
}

TEST_F(CavernRunTest, SoftRockHardlySlowsAndTheHardestTakesItsTime) {
  OpenCave();
  // Overrides the levels of the week's cave, so the test doesn't depend on which rocks lie in the
  // way.
  const auto makeAll = [](int level) {
    for (CCDestructableRock* rock : Scenes::All<CCDestructableRock>()) rock->Initialise(level);
  };
  makeAll(0);
  Press({1, 0});
  Play(0.3);
  const float start = Digger().Position().x;
  Play(1.5);
  // Through the softest rock it must keep three quarters of the way that top speed would cover in
  // 1.5 seconds.
  EXPECT_GT(Digger().Position().x - start, 0.75f * 1.5f * Movement().MaxSpeed());

  makeAll(4);
  const float wall = Digger().Position().x;
  Play(1.5);
  EXPECT_LT(Digger().Position().x - wall, 1.5);
  Grinder().SetDps(50);
  Play(1.5);
  // Measured from the same mark as before. Less than 1.5 of it was covered with the weak grinder,
  // so more than one unit must come from the strong one.
  EXPECT_GT(Digger().Position().x - wall, 2.5);
}

TEST_F(CavernRunTest, WithoutUpgradesTheMachineStillDrivesUntilItsTankIsEmpty) {
  // Written before the cave is opened, so that the run starts with this table, which holds two
  // upgrades and none for the tank.
  WriteAsset("data/cavern/MachineUpgrades.asset", R"({ $type: "DataAssetCCMachineUpgrades", data: [
    ["grinderPower", 0, true, false, 0, 120, 60, 20, 10, 2], ["machineSpeed", 1, true, false, 0, 160, 120, 10, 4.5, 0.15]] })");
  OpenCave();
  Press({0, 1});
  Play(3);
  EXPECT_GT(Digger().Position().z, 8);
  // Together with the three seconds above this is 46 seconds of driving, enough to empty a tank
  // without upgrades.
  Play(43);
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::Concluded);
}

TEST_F(CavernRunTest, EverybodyDigsTheSameCaveForAWeekAndThenAnother) {
  OpenCave();
  const std::string monday = Map();
  // Three days on it is still the same week. The loop's first step of 4 days completes the 7 and
  // reaches the next one.
  KillAndReopen(3 * 86400);
  OpenCave();
  EXPECT_EQ(Map(), monday);
  std::string lastWeek = monday;
  for (const int days : {4, 21, 7, 7, 7}) {
    KillAndReopen(days * 86400);
    OpenCave();
    // The exchange hands back the map of the week visited before and stores the present one for
    // the next round.
    EXPECT_NE(std::exchange(lastWeek, Map()), Map());
  }
}

TEST_F(CavernRunTest, TwoBombsThatSetEachOtherOffBothEnd) {
  OpenCave();
  // The first touch begins the run. Released at once, the digger stays about where it started,
  // near the bombs.
  Press({0, 1});
  InputFeed::Release();
  // One unit from the second bomb, within reach of its blast.
  Object& first = Build(R"({ template: "cavern/Bomb", name: "First", position: [15, 0, 6] })");
  Object& second = Build(R"({ template: "cavern/Bomb", name: "Second", position: [16, 0, 6] })");
  Step(2);
  auto& timer = *Scenes::Get<CCGameplayHandlerTimer>();
  int blasts = 0;
  CCDestructable::OnObjectDestroyed() +=
      [&](CCDestructable& gone) { blasts += dynamic_cast<CCDestructableBomb*>(&gone) != nullptr; };

  const float before = timer.FractionRemaining();
  // So little health that one hit sets off either bomb.
  for (Object* bomb : {&first, &second}) bomb->Require<CCDestructableBomb>().SetHealth(0.001);
  // Only the first is hit directly. The second goes off through the first one's blast, and its own
  // blast must not make the first count again.
  first.Require<CCDestructableBomb>().TakeDamage(1);
  EXPECT_EQ(blasts, 2);
  EXPECT_LT(timer.FractionRemaining(), before - 0.2f) << "Both hit the digger.";
  // Time for a late blast, which would raise the count above two.
  Play(1.5);
  EXPECT_EQ(blasts, 2);
}

TEST_F(CavernRunTest, AFuseWaitsForWhoeverPauses) {
  OpenCave();
  Press({0, 1});
  InputFeed::Release();
  Build(R"({ template: "cavern/Bomb", name: "Lone", position: [15, 0, 6] })");
  Step(6);
  const auto left = [] { return Scenes::Get<CCGameplayHandlerTimer>()->FractionRemaining(); };
  TapButton("PauseButton");
  const float before = left();
  Play(3);
  // Three seconds of pause neither drain the tank nor let the bomb go off.
  EXPECT_EQ(left(), before);
  TapButton("Resume");
  Play(0.6);
  // Little more than a second of running passes after the tap, which takes far less than a tenth
  // of the tank. A larger drop can only be the blast.
  EXPECT_LT(left(), before - 0.1f) << "The blast takes five seconds.";
}

TEST_F(CavernRunTest, TheRunWaitsForWhoeverWasInAnotherApp) {
  OpenCave();
  Press({1, 0});
  InputFeed::Release();
  Leave(60);
  // The run must not go on by itself after the return, but wait for the button.
  Play(2);
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::Paused);
  TapButton("PauseScreen/Panel/Resume");
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::ActiveGameplay);
}

TEST_F(CavernRunTest, AGateIsOfferedToWhoeverRunsIntoItAndStaysOpenForTheWeek) {
  OpenCave();
  // Clears the approach and the ground behind the gate, so that only the gate can stop the digger.
  ClearCells({22, 0, 20}, {26, 0, 28});
  PutDiggerAt({24, 0, 21});
  Press({0, 1});
  Play(1);
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::Paused);
  // The gate holds the digger before z = 24, and being past 25 later on means that it is through.
  EXPECT_LT(Digger().Position().z, 24);

  InputFeed::Release();
  TapButton("OpenGate");
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::ActiveGameplay);
  // What is left once the gate has been paid for.
  EXPECT_EQ(Held(CurrencyType::HardCurrency), 10);
  Press({0, 1});
  Play(1.5);
  EXPECT_GT(Digger().Position().z, 25);

  CloseAndReopen();
  OpenCave();
  // The new run has its rocks back, so the way is cleared again. The gate needs no second payment,
  // and the digger drives straight through.
  ClearCells({22, 0, 20}, {26, 0, 28});
  PutDiggerAt({24, 0, 21});
  Press({0, 1});
  Play(2);
  EXPECT_GT(Digger().Position().z, 25);
}

TEST_F(CavernRunTest, AGateThatWasTurnedDownStopsNobodyAgainInThatRunButAnswersATap) {
  OpenCave();
  ClearCells({22, 0, 20}, {26, 0, 28});
  // Makes the same approach each time and returns the stage it ends in: Paused means that the gate
  // was offered.
  const auto runIntoGate = [] {
    PutDiggerAt({24, 0, 21});
    Press({0, 1});
    Play(1);
    InputFeed::Release();
    return CCGameplayManager::CurrentGameplayStage();
  };
  EXPECT_EQ(runIntoGate(), CCGameplayStage::Paused);
  TapButton("ShortcutScreen/Panel/Close");
  Play(6);
  // After the refusal, running into the gate leaves the run going.
  EXPECT_EQ(runIntoGate(), CCGameplayStage::ActiveGameplay);
  // A tap on the gate itself is a request, and brings the offer back.
  TapButton("Gate0");
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::Paused);
}

TEST_F(CavernRunTest, OnlyARunThatIsOverPays) {
  // Breaking off goes first. It leaves the wallet at 0, so the second round can compare the
  // balance with what that run alone brought.
  for (const bool breaksOff : {true, false}) {
    OpenCave();
    Press({0, 1});
    Play(2);
    InputFeed::Release();
    const auto found = [] { return Scenes::Get<CCGameplayHandlerRocksCollected>()->GetTotalRockScValue(); };
    double brought = found();
    ASSERT_GT(brought, 0);
    if (breaksOff) {
      TapButton("PauseButton");
      const float left = Scenes::Get<CCGameplayHandlerTimer>()->FractionRemaining();
      // The tank must not drain while the pause screen is open.
      Play(5);
      EXPECT_EQ(Scenes::Get<CCGameplayHandlerTimer>()->FractionRemaining(), left);
      for (const char* button : {"PauseScreen/Panel/Leave", "Quit"}) TapButton(button);
    } else {
      Play(45);
      // Read again once the tank is empty, as this is the amount that gets paid.
      brought = found();
      for (const char* button : {"EndRun", "TakeHome"}) TapButton(button);
    }
    EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::Exit);
    Play(4);
    EXPECT_EQ(Scenes::Active().Name(), CCEventManager::CCEventSceneName);
    EXPECT_EQ(Held(CurrencyType::EventCurrency), breaksOff ? 0 : brought);
    KillAndReopen();
  }
}

TEST_F(CavernRunTest, WhoHasNotMovedYetCanWaitOrLeaveWithTheFuel) {
  Start();
  Play(0.5);
  // Goes in by the event's own scene and its button instead of loading the cave directly, because
  // digging from there takes the fuel.
  Scenes::Load(std::string(CCEventManager::CCEventSceneName));
  Play(2);
  TapButton("Dig");
  Play(4);
  for (const char* button : {"PauseButton", "PauseScreen/Panel/Resume"}) TapButton(button);
  // Resuming returns to the stage before the first move and doesn't begin the run.
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::PreGameplay);
  for (const char* button : {"PauseButton", "PauseScreen/Panel/Leave"}) TapButton(button);
  Play(4);
  EXPECT_EQ(Scenes::Active().Name(), CCEventManager::CCEventSceneName);
  // The unit taken for the run has been given back.
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 5);
  for (const auto& report : services::AnalyticsStandIn::Events("progression")) {
    EXPECT_NE(report.Find("progression1")->ToText(), "complete") << "No run began.";
  }
}

// The phone ends the game once it was put away, or while the finish is still on the screen.
TEST_F(CavernRunTest, WhatWasFoundOutlastsTheGameUnlessItWasLeftBehind) {
  // Two ways in which the haul must survive, and one in which the player gave it up.
  enum class End { PutAway, TankEmpty, LeftBehind };
  for (const End end : {End::PutAway, End::TankEmpty, End::LeftBehind}) {
    OpenCave();
    Press({0, 1});
    Play(2);
    InputFeed::Release();
    if (end == End::TankEmpty) {
      Play(45);
    } else {
      // Coming back after a minute finds the run paused, which is why the pause screen's button
      // can be tapped below.
      Leave(60);
      Play(1);
    }
    const double found = Scenes::Get<CCGameplayHandlerRocksCollected>()->GetTotalRockScValue();
    ASSERT_GT(found, 0);
    if (end == End::LeftBehind) {
      for (const char* button : {"PauseScreen/Panel/Leave", "Quit"}) TapButton(button);
      Play(4);
    }
    // The first start must pay what was found, and the second must not pay it again.
    for (int start = 0; start < 2; ++start) {
      KillAndReopen(60);
      Start();
      Play(0.5);
      Scenes::Load(std::string(CCEventManager::CCEventSceneName));
      Play(1);
      EXPECT_EQ(Held(CurrencyType::EventCurrency), end == End::LeftBehind ? 0 : found);
    }
    // The check compares the whole balance, so each round has to begin at zero.
    CurrencyWallet::GetWalletInstance(CurrencyType::EventCurrency)->SetCurrency(0);
    CloseAndReopen();
  }
}

// One phone digs on after it was put away, and the other has the save of that moment.
TEST_F(CavernRunTest, TwoPhonesClaimTheSameSatsOfARunThatBothBringHomeAndOthersOfLaterOnes) {
  // Sats found before the save are in both phones' runs and must carry equal claims. Those found
  // after it belong to different digs and must not.
  for (const bool isFoundBefore : {true, false}) {
    std::vector<std::string> claims;
    const auto findSats = [] {
      for (int sat = 0; sat < 3; ++sat) Scenes::Get<CCGameplayHandlerSatsCollected>()->AddCollectedSat();
    };
    const auto openCave = [&] {
      OpenCave();
      Gameplay::Castle::CastleRewardManager::OnRewarded() += [&](const CastleReward& reward) {
        if (const auto* claim = reward.GetHasMetaData("claim")) claims.push_back(claim->StringValue());
      };
      Press({0, 1});
      Play(2);
      InputFeed::Release();
    };
    const auto bringHome = [] {
      Play(45);
      for (const char* button : {"EndRun", "TakeHome"}) TapButton(button);
      Play(4);
    };

    openCave();
    if (isFoundBefore) findSats();
    Leave(60);
    std::map<std::string, std::string> noted;
    // Copies what the phone had stored at the moment the game was put away. Written back after
    // WipePhone, it makes the second phone.
    for (const char* key : {"CCEventStart", "CCHaul", "CCPresentRun"}) noted[key] = Preferences::GetString(key);
    TapButton("PauseScreen/Panel/Resume");
    if (!isFoundBefore) findSats();
    bringHome();

    WipePhone();
    for (const auto& [key, value] : noted) Preferences::SetString(key, value);
    openCave();
    if (!isFoundBefore) findSats();
    bringHome();
    // Three sats from each of the two phones.
    ASSERT_EQ(claims.size(), 6u);
    // Compares the first phone's three claims with the second's, in order.
    EXPECT_EQ(std::equal(claims.begin(), claims.begin() + 3, claims.begin() + 3), isFoundBefore);
    WipePhone();
  }
}

// The numbers are those of data/cavern, written out.
TEST_F(CavernRunTest, AVisitAndARunTakeAndPayWhatTheTablesSay) {
  Start();
  Play(0.5);
  CurrencyWallet::GetWalletInstance(CurrencyType::EventCurrency)->SetCurrency(600);
  Scenes::Load(std::string(CCEventManager::CCEventSceneName));
  Play(2);
  // Prices of 120, 260 and 200 come off the 600 in turn.
  for (const auto& [upgrade, left] :
       std::vector<std::pair<const char*, int>>{{"Power/Buy", 480}, {"Power/Buy", 220}, {"TankSize/Buy", 20}}) {
    TapButton(upgrade);
    EXPECT_EQ(Held(CurrencyType::EventCurrency), left);
  }
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 5);
  TapButton("Dig");
  Play(4);
  // One unit goes as the run is entered, before the digger moves.
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 4);

  // Indexed by rock level from 0 to 4. Adding them up for each broken rock gives an expected sum
  // independent of the game's own counters.
  constexpr std::array kCoins{1, 3, 6, 12, 25};
  constexpr std::array kExperience{0, 1, 2, 4, 8};
  int coins = 0;
  int experience = 0;
  CCDestructable::OnObjectDestroyed() += [&](CCDestructable& gone) {
    const auto* rock = dynamic_cast<CCDestructableRock*>(&gone);
    if (!rock) return;
    coins += kCoins.at(rock->Level());
    experience += kExperience.at(rock->Level());
  };
  // A full tank lasts 48 seconds with the upgrade bought above.
  const auto secondsLeft = [] { return 48 * Scenes::Get<CCGameplayHandlerTimer>()->FractionRemaining(); };
  const auto dig = [](const std::string& find) {
    PutDiggerAt({15, 0, 4});  // A wall would end its way before it has found everything.
    // Put down just ahead of the digger, which is then driven over it for two seconds.
    Build(R"({ template: "cavern/)" + find + R"(" })").SetPosition(Digger().Position() + Vec3{0, 0, 1.4f});
    Press({0, 1});
    Play(2);
    InputFeed::Release();
  };
  Press({0, 1});
  InputFeed::Release();
  Play(20);
  // The touch started the clock, and 20 of the 48 seconds are gone.
  EXPECT_NEAR(secondsLeft(), 28, 0.5);
  dig("Fuel");
  // 28 and 8 for the canister, less the 2 seconds of driving, make 34.
  EXPECT_NEAR(secondsLeft(), 34, 0.7) << "A canister is worth eight seconds.";
  dig("Bomb");
  // 34 less 5 for the blast and 2 for the driving make 27.
  EXPECT_NEAR(secondsLeft(), 27, 0.9) << "A blast costs five.";
  for (const char* find : {"Gem", "Geode", "Sat"}) dig(find);
  Play(30);
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::Concluded);

  // Who was away meanwhile comes back to the same question, and to no tank for nothing.
  Leave(60);
  Play(1);
  // Finding no such button is the expected result, as the pause screen must not cover the end of
  // the run.
  EXPECT_ANY_THROW(FindTapPoint("PauseScreen/Panel/Resume"));
  // Nor for a tap on the pause screen as that fades out.
  Scenes::Get<CCPauseScreen>(Include::Inactive)->Resume();
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::Concluded);
  std::map<CastleRewardType, float> found;
  for (const CastleReward& find : CCCollectedHandler::AllFound()) found[find.RewardType()] = find.RewardMagnitude();
  using enum CastleRewardType;
  EXPECT_EQ(
      found,
      (std::map<CastleRewardType, float>{
          {reward_esc, coins}, {reward_exp, experience}, {reward_hc, 1}, {reward_event_geode, 1}, {reward_sats, 1}}));
  const double gems = Held(CurrencyType::HardCurrency);
  for (const char* button : {"EndRun", "TakeHome"}) TapButton(button);
  Play(4);
  // The 20 coins left after the upgrades, and those of the broken rocks.
  EXPECT_EQ(Held(CurrencyType::EventCurrency), 20 + coins);
  EXPECT_EQ(Held(CurrencyType::EventXp), experience);
  EXPECT_EQ(Held(CurrencyType::HardCurrency), gems + 1);
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 4);

  // Thirty sats a week, and no more.
  for (const int more : {28, 1}) {
    // One sat came home with the run. 28 more make 29, so another may be found, and the last one
    // fills the thirty.
    EXPECT_TRUE(CCGameplayHandlerSatsCollected::MayFindMore());
    CCCollectedHandler::TakeHome({CastleReward(reward_sats, static_cast<float>(more))});
  }
  EXPECT_FALSE(CCGameplayHandlerSatsCollected::MayFindMore());
}

TEST_F(CavernRunTest, AGameThatEndsBeforeTheFirstTouchCostsNoFuel) {
  Start();
  // Enters the cave, closes the game with or without a touch of the stick, and returns the fuel
  // after the next start.
  const auto fuelAfterClosing = [this](bool steers) {
    Play(0.5);
    Scenes::Load(std::string(CCEventManager::CCEventSceneName));
    Play(2);
    TapButton("Dig");
    Play(4);
    EXPECT_EQ(CCFuelHandler::CurrentFuel(), 4);
    if (steers) Press({0, 1});
    InputFeed::Release();
    CloseAndReopen();
    Start();
    return CCFuelHandler::CurrentFuel();
  };
  // Without a touch the unit comes back, so the second call starts from a full tank again and ends
  // one short.
  EXPECT_EQ(fuelAfterClosing(false), 5);
  EXPECT_EQ(fuelAfterClosing(true), 4);
}

TEST_F(CavernRunTest, WhoeverRefuelsGoesOnWithAFullTank) {
  OpenCave();
  Press({0, 1});
  InputFeed::Release();
  Play(46);
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::Concluded);
  // Noted while the button is still there. The tap on this spot just after refuelling must not end
  // the run that has just been bought on.
  const Vec2 endRun = FindTapPoint("EndRun");
  InputFeed::Tap(FindTapPoint("Refuel"));
  Step(2);
  InputFeed::Tap(endRun);
  Play(0.5);
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::ActiveGameplay);
  EXPECT_GT(Scenes::Get<CCGameplayHandlerTimer>()->FractionRemaining(), 0.95f);
  // What is left after paying for the refill.
  EXPECT_EQ(Held(CurrencyType::HardCurrency), 5);
  // The second tank runs empty like the first and brings the same end.
  Play(46);
  EXPECT_EQ(CCGameplayManager::CurrentGameplayStage(), CCGameplayStage::Concluded);
}

}  // namespace
}  // namespace Events::CrystalCavern

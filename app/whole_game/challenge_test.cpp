// Challenges: whatever happens in one, the mine is as it was.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/random/random.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/save/save_manager.h"
#include "game/save/serialization/serializer.h"
#include "game/save/states/save_state_manager.h"

namespace app {
namespace {

using namespace Gameplay::Economy;
using Gameplay::Challenges::ChallengeManager;
using Gameplay::Stages::GameplayMode;
using Gameplay::Stages::StageManager;
using Gameplay::Stages::StageStarHandling;
using Stage = CurrentLevelPropertiesAccessor;
using Zorv::Save::SaveManager;
using Mine = std::map<std::string, std::string>;

// All that a run has a copy of, as the mine has it, and where the player is.
Mine TheMine() {
  const auto& values = SaveManager::ManagedSaveValueInstanceLookup();
  Mine mine;
  for (const auto& [key, value] : values) {
    const bool isOfTheMine = values.contains(key + "Challenge") || values.contains(key + "Challenge_easy01");
    if (!isOfTheMine && key != "Current Stage" && key != "Timer Dictionary") continue;
    if (value->RunPopulatedCheck())
      mine[key] = Zorv::Serialization::Serializer::Serialize(value->TryGetValueAsObject());
  }
  // After a save, what was empty is there with nothing in it.
  std::erase_if(mine,
                [](const auto& entry) { return std::set<std::string>{"0", "0.0", "[]", "{}"}.contains(entry.second); });
  return mine;
}

std::vector<std::string> Changes(const Mine& before, const Mine& after) {
  std::vector<std::string> changes;
  for (const Mine* mine : {&before, &after}) {
    for (const auto& [key, value] : *mine) {
      const Mine& other = mine == &before ? after : before;
      const auto found = other.find(key);
      if (found == other.end() || found->second != value) changes.push_back(key + " " + value);
    }
  }
  return changes;
}

class ChallengeTest : public PlayingFixture {
 protected:
  // Into a mine with levels, spawners under way and workers in their boxes.
  static void EnterAGrownMine() {
    EnterAt(5);
    for (int product = 0; product < 3; ++product) UpgradeManager::AddProductLevels(product, 12 + product);
    for (int unlock = 0; unlock < 4; ++unlock) UnlockManager::AddUnlock(unlock);
    Wallet(CurrencyType::SoftCurrency).SetCurrency(1234567);
    Play(1);
  }
  // The mine as each switch leaves and finds it.
  void WatchSwitches() {
    GameplayMode::OnSwitched() += [this] {
      if (GameplayMode::IsChallenge()) {
        left = TheMine();
      } else {
        EXPECT_THAT(Changes(left, TheMine()), testing::IsEmpty());
        ++returns;
      }
    };
  }
  static void StartRun(const std::string& id) {
    ChallengeManager::SelectChallenge(id);
    ChallengeManager::LoadChallenge();
    Play(4);
  }
  static void Begin() {
    if (ChallengeManager::HasStartedNewChallenge()) ChallengeManager::RequestGameplayStart();
  }

  Mine left;
  int returns = 0;
};

TEST_F(ChallengeTest, ARunHasItsOwnStageAndGivesTheMineBack) {
  EnterAGrownMine();
  WatchSwitches();
  StartRun("easy01");
  ASSERT_TRUE(ChallengeManager::ModeEnabled());
  EXPECT_GE(left.size(), 15u);
  EXPECT_EQ(Stage::CurrentStageId(), ChallengeManager::SelectedChallengeInfo().StageId());
  EXPECT_EQ(UpgradeManager::GetProductUpgradeLevel(0), 0);
  EXPECT_GE(Coins(), Stage::GetProductUpgradeCost(0, 1));
  Begin();
  Play(10);
  ChallengeManager::ExitChallengeMode();
  Play(4);
  EXPECT_EQ(returns, 1);
  EXPECT_FALSE(ChallengeManager::ModeEnabled());
  EXPECT_EQ(Stage::CurrentStageId(), StageManager::CurrentStageId());
}

// Each step is drawn by the seed: start, play, win, lose, leave, go on, give up, load an older save, or be killed.
class ChallengeHistory : public ChallengeTest, public testing::WithParamInterface<int> {
 protected:
  int Draw(int count) { return dice.Next(count); }

  void InTheMine() {
    if (ChallengeManager::IsChallengeActive()) {
      if (Draw(4) == 0) return ChallengeManager::DeselectChallenge();
      ChallengeManager::LoadChallenge();
      return Play(Draw(5));
    }
    const std::string& id = ChallengeManager::ChallengeIds()[Draw(3)];
    if (ChallengeManager::IsChallengeCompleted(id)) ChallengeManager::RefreshChallenge(id);
    ChallengeManager::RemoveFailLock(id);
    ChallengeManager::SelectChallenge(id);
    ChallengeManager::LoadChallenge();
    Play(Draw(5));
  }
  void InTheRun() {
    Begin();
    switch (Draw(5)) {
      case 0:
        StageStarHandling::DebugGetMaxStars();
        EXPECT_TRUE(ChallengeManager::IsChallengeCompleted(ChallengeManager::SelectedChallengeId()));
        break;
      case 1:
        ChallengeManager::DebugEndChallengeEarly();
        Play(2);
        break;
      case 2:
        return ChallengeManager::ExitChallengeMode();
      default:
        UpgradeManager::AddProductLevels(Draw(2), 1 + Draw(10));
        UnlockManager::AddUnlock(UnlockManager::TotalUnlocks() +
                                 static_cast<int>(UnlockManager::PendingGlobalUpgrades().size()));
        return Play(Draw(20));
    }
    ChallengeManager::ExitChallengeMode();
  }
  void BeKilled() {
    const bool wasInRun = ChallengeManager::ModeEnabled();
    KillAndReopen();
    Boot();
    Mine found = TheMine();
    // What is under way goes on for the seconds of a fade.
    for (Mine* mine : {&found, &left}) mine->erase("Timer Dictionary");
    if (wasInRun) EXPECT_THAT(Changes(left, found), testing::IsEmpty());
    Play(4);
    WatchSwitches();
  }

  engine::RandomGenerator dice{GetParam()};
};

TEST_P(ChallengeHistory, LeavesTheMineAsItWas) {
  EnterAGrownMine();
  WatchSwitches();
  for (int step = 0; step < 12; ++step) {
    SCOPED_TRACE(step);
    ChallengeManager::ModeEnabled() ? InTheRun() : InTheMine();
    if (Draw(5) == 0) BeKilled();
    Play(4);
    if (ChallengeManager::ModeEnabled()) {
      EXPECT_EQ(Stage::CurrentStageId(), ChallengeManager::SelectedChallengeInfo().StageId());
      EXPECT_TRUE(Coins() > 0 || UpgradeManager::GetProductUpgradeLevel(0) > 0);
    }
  }
}
INSTANTIATE_TEST_SUITE_P(Seeds, ChallengeHistory, testing::Range(1, 9));

}  // namespace
}  // namespace app

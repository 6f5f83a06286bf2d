// A save state that is loaded in mid-play leaves the game as a start on that save would.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/scene/scenes.h"
#include "engine/ui/label.h"
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/goals/base_goal_handler.h"
#include "game/localisation/localization_language_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/globals/static_global_data_handler.h"
#include "game/save/save_manager.h"
#include "game/save/states/save_state_manager.h"
#include "game/store/offers/offer_manager.h"
#include "testing/lacking_in.h"

namespace app {
namespace {

using namespace Gameplay;
using Zorv::Conditions::ConditionManager;
using Zorv::Save::SaveStateManager;

class StateLoadTest : public PlayingFixture {
 protected:
  // For criteria that the game's own conditions use only beside others, or not yet.
  StateLoadTest() {
    // Each condition rests on a single criterion, so it flips on that criterion alone and cannot
    // be masked by another. The asset has to be written before a test enters the game and the
    // conditions are loaded.
    WriteAsset("conditions/state_load.asset", R"({ $type: "ConditionsData", conditions: [
      ["FewGems", "ALL", { CriterionMaxCurrencyAmount: { currencyType: "HardCurrency", maxAmount: 1000 } }],
      ["FullBank", "ALL", "CriterionPiggyBankFull"],
      ["Tipped", "ALL", { CriterionStatReachedValue: { statType: "CollectTips", minValue: 500 } }],
      ["Veteran", "ALL", { CriterionPlayerStatTotalTimePlayed: ["veteran_seconds", 3000] }],
      ["NotOffered", "ALL", { CriterionHasMineProgressed: "OfferedMine" }],
      ["Bought", "ALL", { CriterionOfferPurchased: "GemOffer1" }],
      ["Unlocked", "ALL", { CriterionLockUntilStage: { saveKey: "Lock", requiredStage: 9 } }]] })");
  }

  // Moves everything the added conditions look at to the far side of its limit: 5000 gems exceed
  // the 1000 of FewGems, 500 tips just meet their minimum, and 3600 seconds played pass 3000. It
  // also changes stage and language, so that the displays differ too.
  static void Prosper() {
    SkipTutorial();
    Stages::StageStarHandling::DebugGetMaxStars();
    // Shared with the handler, because the handler stays subscribed after this method has
    // returned.
    const auto hasArrived = std::make_shared<bool>();
    Stages::StageManager::OnStageSceneLoaded() += [hasArrived] { *hasArrived = true; };
    Keen::PlayUntil([&] { return *hasArrived; }, 60);
    Keen::Play(10);
    Wallet(CurrencyType::HardCurrency).AddCurrency(5000);
    Game::Vuz::VuzManager::Instance()->AddSatoshis(3, Game::Vuz::SatoshiSourceType::RowUnlock, {});
    Goals::BaseGoalHandler::OnAnyTrackedIncrement().Raise(Goals::GoalType::CollectTips, 0, 500, {});
    Zorv::PlayerStats::PlayerStatTimePlayed::ManuallySetTimePlayed(3600);
    StaticGlobalDataHandler::SetSavedInt("OfferedMine", 0);
    StaticGlobalDataHandler::SetSavedBool("Lock", true);
    Offers::OfferManager::PurchaseOffer(::Data::OfferType::GemOffer1);
    Zorv::Localization::LocalizationLanguageManager::SetCurrentLanguage("de-DE");
    Play(2);
  }

  static std::string CurrentState() {
    // Saves everything first, so that the serialized state holds the present values and not those
    // of the last save.
    Zorv::Save::SaveManager::SaveAll();
    return SaveStateManager::GetCurrentSaveStateSerialized();
  }

  // The conditions that hold, what the HUD says, and what the first station's goods are worth.
  static std::vector<std::string> Appearance() {
    std::vector<std::string> facts;
    for (const std::string display : {"Gems", "SatsCounter", "OpenProfile", "OpenStageProgress", "GoalBar"}) {
      const engine::Object& object = *engine::Scenes::ByName("UI_Mine").Find(display);
      // A hidden display may hold an outdated text that nobody sees, so it is left out of the
      // comparison.
      if (!object.IsActiveInHierarchy()) continue;
      for (const auto* label : object.AllBelow<engine::Label>()) facts.push_back(display + " " + label->Text());
    }
    for (const std::string& id : ConditionManager::GetAllConditionNames()) {
      if (ConditionManager::IsConditionEnabled(id)) facts.push_back("condition " + id);
    }
    facts.push_back("worth " + std::to_string(Economy::CurrentLevelPropertiesAccessor::GetProductValue(0, 1)));
    return facts;
  }
};

TEST_F(StateLoadTest, ConditionsAndDisplaysFollowARicherStateAndAPoorerOne) {
  Enter();
  KillAndReturn();  // Or the starts below would be the first to meet what asks for a second session.
  const std::string poor = CurrentState();
  Prosper();
  const std::string rich = CurrentState();

  // The rich state is in play when the poor one is loaded, and the poor one when the rich one
  // follows. So values have to be taken away in the first round and added in the second.
  for (const std::string& state : {poor, rich}) {
    ASSERT_TRUE(SaveStateManager::LoadSaveState(state, {0, std::nullopt}));
    Play(4);
    const std::vector<std::string> loaded = Appearance();
    // Ties the result to the state itself. Comparing with the restart alone would also pass if
    // loading had changed nothing in either case.
    EXPECT_EQ(ConditionManager::IsConditionEnabled("Tipped"), state == rich);

    // Makes the loaded state the one that the restart begins with, so that both lists of facts
    // describe the same save.
    ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
    KillAndReturn();
    EXPECT_THAT(LackingIn(loaded, Appearance()), testing::IsEmpty()) << "Only the restart shows it.";
    // The two comparisons together demand the same facts on both sides: the first finds what
    // loading failed to bring, the second what it failed to clear.
    EXPECT_THAT(LackingIn(Appearance(), loaded), testing::IsEmpty()) << "The restart takes it away.";
  }
}

TEST_F(StateLoadTest, WhatWasOrderedArrivesThoughItsStageIsntLoadedYet) {
  using Stage = Economy::CurrentLevelPropertiesAccessor;
  EnterAt(6);
  // Looks from the end for an unlock that takes more than a second to build, as only such a one is
  // ordered first and arrives later. The search has no lower bound and counts on stage 6 having
  // one.
  int last = Stage::GetUnlockCount() - 1;
  while (Stage::GetUnlockTime(last) <= 1) --last;
  Economy::UnlockManager::AddUnlock(last);
  // The state is taken after the timers are cleared, so it carries the order without any wait that
  // belongs to it.
  Economy::ProcessTimerManager::ClearTimers();
  const std::string state = CurrentState();

  WipePhone();
  Enter();
  // The point of the test: the index lies beyond the table of the stage now open, so the unlock
  // can only be looked up properly once the saved stage is in place.
  ASSERT_GE(last, Stage::GetUnlockCount());
  ASSERT_TRUE(SaveStateManager::LoadSaveState(state, {0, std::nullopt}));
  Play(4);
  EXPECT_TRUE(Economy::UnlockManager::IsUnlockUnlocked(last));
}

}  // namespace
}  // namespace app

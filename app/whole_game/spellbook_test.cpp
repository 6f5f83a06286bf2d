// The spellbook, from the castle's tower to what each spell changes in the mine.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/input/input_feed.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/platform.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/challenges/power/power_feedback_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/economy/boosts/temporary_item_handlers.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/income/tip_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/customers/customer_manager.h"
#include "game/floor/staff/base_staff_member.h"
#include "game/save/save_manager.h"
#include "game/save/states/save_state_manager.h"
#include "game/store/items/hard_currency_purchase_manager.h"
#include "game/store/worker/iap_worker_handler.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using namespace Gameplay::Artifacts;
using Gameplay::Castle::GatedContentManager;
using Gameplay::Castle::GatedContentType;
using Gameplay::Customers::CustomerManager;
using Gameplay::Economy::TimedBoostHandler;
using Gameplay::Economy::Tips::TipManager;
using Stage = Gameplay::Economy::CurrentLevelPropertiesAccessor;

// The helpers are static and keep nothing. What a test has done lives in the game itself, so the
// order of the calls matters: enter first, then open or learn.
class SpellbookTest : public PlayingFixture {
 protected:
  // With the tower built, and the purse of an eager player.
  static void EnterWithBook(int gems) {
    EnterAt(2);
    GatedContentManager::Instance().UnlockContent(GatedContentType::Spells);
    // Sets the amount instead of adding to it, so that tests can reckon with exact sums.
    Wallet(CurrencyType::HardCurrency).SetCurrency(gems);
    Play(2);
  }
  // The book is opened from the list of upgrades, which stays open beneath it. Whoever closes the
  // book is back in that list.
  static void OpenBook() {
    Tap("OpenUnlocks");
    Tap("OpenSpellbook");
  }
  static int LevelOf(const std::string& spell) { return ArtifactManager::GetArtifact(spell)->CurrentLevel(); }
  // Goes past the book's buttons and asks for no gems, so it also serves tests that begin with an
  // empty purse.
  static void LearnAll() {
    for (Artifact* spell : ArtifactManager::Artifacts()) spell->Unlock();
  }
};

TEST_F(SpellbookTest, TheHandLeadsToTheFirstSpellWhichIsFree) {
  EnterWithBook(80);
  const double before = Stage::GetProductValue(0, 1);
  Tap("OpenUnlocks");
  Photograph("spellbook_lesson");
  Tap("OpenSpellbook");
  Tap("LearnFree");
  EXPECT_EQ(LevelOf("all_income_boost"), 1);
  EXPECT_EQ(Gems(), 80);
  // The first level adds a tenth to the income. The value was read before the book was opened, so
  // nothing else has changed it.
  EXPECT_DOUBLE_EQ(Stage::GetProductValue(0, 1), before * 1.1);
  EXPECT_TRUE(Gameplay::Tutorial::TutorialManager::Instance()->IsStepComplete("ArtifactTutorial"));
}

TEST_F(SpellbookTest, TheHandStaysInTheBookThoughAStationsPanelLiesBehindIt) {
  engine::Preferences::SetString("Current Stage", "2");
  Enter();
  const auto tutorial = Gameplay::Tutorial::TutorialManager::Instance();
  // With every other step done, the only lesson left to show its hand is the one of the spellbook.
  for (const auto& step : tutorial->TutorialSteps())
    if (step.ID != "ArtifactTutorial") tutorial->ForceTutorialStepCompleted(step.ID);
  GatedContentManager::Instance().UnlockContent(GatedContentType::Spells);
  BuildFirstStation();
  Game::UI::Attention::EndPause();
  Play(2);
  // The panel is opened first and left open, so that it lies behind the book while the hand is
  // shown.
  Tap("Station1/Signpost");
  OpenBook();
  Play(12);
  EXPECT_TRUE(Shows("The first spell is a gift"));
}

TEST_F(SpellbookTest, ADoubleTapLearnsASpellOnceAndThenNothing) {
  EnterWithBook(500);
  OpenBook();
  // The second tap comes a tenth of a second later, on the spell itself, where a hasty finger
  // would land once the button is gone. The next line does the same with a spell that costs gems.
  Follow("0 tap LearnFree\n0.1 tap all_income_boost");
  Follow("0 tap tip_chance/Locked/Ready/Learn\n0.2 tap tip_chance/Medal");
  EXPECT_EQ(LevelOf("tip_chance"), 1);
}

TEST_F(SpellbookTest, MilestonesPayWhatTheCollectorTakes) {
  EnterWithBook(500);
  OpenBook();
  Tap("LearnFree");
  Tap("all_income_boost/Learnt/Improve");
  Tap("all_income_boost/Learnt/Improve");
  Play(1.5);
  Photograph("spellbook_rewards");
  // Read after both improvements are paid, so that the difference is the prize alone.
  const double before = Gems();
  Tap("CollectPrizes");
  EXPECT_EQ(Gems(), before + 5);
  Photograph("spellbook");
  Tap("all_income_boost/Medal");
  Photograph("spellbook_milestones");
}

TEST_F(SpellbookTest, WhoClosesTheBookBeforeItsPrizesShowFindsThemInItNextTime) {
  EnterWithBook(500);
  OpenBook();
  Tap("LearnFree");
  Tap("all_income_boost/Learnt/Improve");
  // Back comes 0.2 seconds after the improvement that earns the prizes, before they have opened.
  // They must neither be lost nor open over the list of upgrades.
  Follow("0 tap all_income_boost/Learnt/Improve\n0.2 back");
  Play(3);
  EXPECT_FALSE(CanTap("CollectPrizes"));
  Tap("OpenSpellbook");
  Play(1.5);
  EXPECT_TRUE(CanTap("CollectPrizes"));

  // Nor do they open into the closing book, where they would keep the back key for themselves.
  for (int screen = 0; screen < 2; ++screen) {
    PressBack();
    Play(1);
  }
  // The key falls about when the prizes would open. If they came up in the closing book, a second
  // screen would remain beside the list.
  Follow("0 tap OpenSpellbook\n1.25 back");
  Play(3);
  EXPECT_EQ(Zorv::UI::UiScreenManager::ActiveUiScreens().size(), 1u) << "the list of upgrades";
}

TimedBoostHandler& AdBoost() {
  const auto boosts = engine::Scenes::All<TimedBoostHandler>();
  // Searches by the boost's id, as the scene may hold several handlers. One star is for the
  // iterator, the other for the pointer in it, so the stage with this boost must be loaded.
  return **std::ranges::find(boosts, "AdBoost", &TimedBoostHandler::BoostID);
}

const Gameplay::Staff::BaseStaffMember& ExtraMiner() {
  const auto* place = engine::Scenes::Get<Gameplay::Offers::IAPWorkerHandler>();
  // He is looked for among inactive objects too, so that his multiplier can also be read while he
  // is not at work.
  return *place->Owner().GetBelow<Gameplay::Staff::BaseStaffMember>(engine::Include::Inactive);
}

// Each with how its effect is read.
std::map<std::string, double> Effects() {
  // Delays, times and costs are turned upside down, so that every spell makes its number grow: a
  // delay that falls from 10 to 8 reads as 0.1 and then 0.125. One comparison then serves for all
  // of them.
  return {
      {"all_income_boost", Stage::GetProductValue(0, 1)},
      {"tip_chance", TipManager::TipChance()},
      {"tip_boost", TipManager::TipValue()},
      {"customer_move_speed", CustomerManager::CustomerMoveSpeedModifier()},
      {"customer_spawn_rate", 1 / CustomerManager::SpawnDelay()},
      {"gen_speed", 1 / Stage::GetProductProcessTime(0, 1)},
      {"gen_discount", 1 / Stage::GetProductUpgradeCost(0, 20)},
      {"speed_ad_extend", AdBoost().GetDuration()},
      {"norbert_booster", ExtraMiner().IncomeMultiplier()},
  };
}

TEST_F(SpellbookTest, EverySpellChangesItsNumberAlsoAfterARestartAndInTheNextStage) {
  EnterWithBook(250);
  // Read before the extra miner is bought and before any spell is learnt.
  const auto before = Effects();
  Gameplay::Offers::HardCurrencyPurchaseManager::Purchase("extraWorker01", {});  // Or his spell is nobody's.
  LearnAll();
  const auto learnt = Effects();
  // At least one percent more, so that a mere rounding does not pass for an effect.
  for (const auto& [spell, value] : before) EXPECT_GT(learnt.at(spell), value * 1.01) << spell;
  Play(16);
  KillAndReturn();
  for (const auto& [spell, value] : Effects()) EXPECT_NEAR(value, learnt.at(spell), 1e-6 * value) << spell;

  // The map has no spells. The next stage has other products, but the rest must be as it was.
  FinishStage();
  // On the map the modifier must be back at 1, which shows that a spell's effect does not outlive
  // its stage by accident.
  EXPECT_EQ(CustomerManager::CustomerMoveSpeedModifier(), 1);
  Keen::PlayUntil([] { return !ArtifactManager::Artifacts().empty(); }, 60);
  Play(1);
  for (const char* spell : {"tip_chance", "tip_boost", "customer_move_speed", "speed_ad_extend", "norbert_booster"}) {
    EXPECT_DOUBLE_EQ(Effects().at(spell), learnt.at(spell)) << spell;
  }
  // What the products' own numbers cannot show across stages is read from the factors: 0.95 of the
  // time and 0.96 of the cost.
  EXPECT_EQ(TemporaryItemSpeedBoostHandler::GetSpeedBoost(0), 0.95f);
  EXPECT_EQ(TemporaryItemUpgradeDiscountHandler::GetDiscount(0), 0.96f);
}

TEST_F(SpellbookTest, ASavedStateBringsItsSpellsAndTakesThoseOfAnother) {
  using Zorv::Save::SaveStateManager;
  EnterWithBook(0);
  SkipTutorial();
  const auto state = [] {
    // Everything is saved first, so that the state taken next holds what the game has at this
    // moment.
    Zorv::Save::SaveManager::SaveAll();
    return SaveStateManager::GetCurrentSaveStateSerialized();
  };
  const std::string poor = state();
  for (Artifact* spell : ArtifactManager::Artifacts()) spell->SetLevel(4);
  Play(1);
  const std::string rich = state();
  // The game is rich when the loop begins. Loading the poor state first shows that spells are
  // taken away, and the rich one after it that they come back.
  for (const std::string& loaded : {poor, rich}) {
    ASSERT_TRUE(SaveStateManager::LoadSaveState(loaded, {0, std::nullopt}));
    Play(4);
    EXPECT_EQ(LevelOf("tip_boost"), loaded == rich ? 4 : 0);
    // Four levels make the customers a quarter faster, none leaves them at 1.
    EXPECT_DOUBLE_EQ(CustomerManager::CustomerMoveSpeedModifier(), loaded == rich ? 1.25 : 1);
  }
}

TEST_F(SpellbookTest, TheInvestorAndTheTimeAwayPayMore) {
  // Written before the stage is entered. The investor comes every 8 seconds, as long as gift waits
  // for him, and never offers gems, so that his gift can be measured in coins.
  WriteAsset("data/floor/Investor.asset", R"({ $type: "DataAssetInvestor", data: {
    enabled: true, frequency: 8, coinValue: 3000, gemOfferChance: 0, shouldOfferFreeReward: true } })");
  EnterWithBook(0);
  SkipTutorial();
  Gameplay::Economy::UpgradeManager::AddProductLevels(0, 20);
  const auto gainOf = [](const char* button) {
    const double before = Coins();
    Tap(button);
    return Coins() - before;
  };
  const auto gift = [&] {
    Play(8);
    Tap("InvestorFigure");
    return gainOf("ClaimGift");
  };
  const auto night = [&] {
    Leave(8 * 3600);
    Play(2);
    return gainOf("CollectEarnings");
  };
  // Both are measured in the same order before and after the spells, and as ratios, so the size of
  // the income itself does not matter.
  const double firstNight = night();
  const double firstGift = gift();
  for (const char* spell : {"vip_booster", "offline_value_boost"}) ArtifactManager::GetArtifact(spell)->Unlock();
  EXPECT_NEAR(night() / firstNight, 1.2, 0.05);
  EXPECT_NEAR(gift() / firstGift, 1.5, 0.05);
}

TEST_F(SpellbookTest, TheExtraMinerBringsHisSpellWhichNobodyElseCanBuy) {
  EnterWithBook(900);
  LearnAll();
  // All spells are learnt and only his is taken back, so his is the one still locked. There are
  // 900 gems in the purse, so the missing button is not for want of them.
  ArtifactManager::GetArtifact("norbert_booster")->Lock();
  OpenBook();
  EXPECT_FALSE(CanTap("norbert_booster/Locked/Ready/Learn"));
  Gameplay::Offers::HardCurrencyPurchaseManager::Purchase("extraWorker01", {});
  EXPECT_EQ(LevelOf("norbert_booster"), 1);
  EXPECT_TRUE(ArtifactManager::GetArtifact("norbert_booster")->Unlocked());
}

TEST_F(SpellbookTest, WhoIsShortOfGemsIsShownWhereSomeAre) {
  services::RemoteConfigTable::Set("store_start_seconds_played", "0");
  EnterWithBook(10);
  OpenBook();
  // The free spell goes first, to end the lesson before the one that costs more than the 10 gems
  // is tried.
  Tap("LearnFree");
  Tap("tip_chance/Locked/Ready/Learn");
  EXPECT_FALSE(CanTap("GoToStore")) << "The first tap only says what is missing.";
  Tap("tip_chance/Locked/Ready/Learn");
  EXPECT_EQ(LevelOf("tip_chance"), 0);
  EXPECT_TRUE(CanTap("GoToStore"));
}

TEST_F(SpellbookTest, WhatThePlayerCouldWearCountsForTheHighestPower) {
  using Gameplay::Cosmetics::CosmeticManager;
  using Power = Gameplay::PowerFeedback::PowerFeedbackManager;
  EnterAt(2);
  CosmeticManager::AddItem("cosmetic_head_tophat");
  // The hat is owned but not yet worn, so it counts for the highest power and not for the current
  // one. Once the best is put on, the two must be equal.
  const double owned = Power::CurrentPower();
  EXPECT_GT(Power::CalculateMaxPower(), owned);
  CosmeticManager::RequestEquipOptimalCosmetics();
  EXPECT_GT(Power::CurrentPower(), owned);
  EXPECT_DOUBLE_EQ(Power::CalculateMaxPower(), Power::CurrentPower());
}

TEST_F(SpellbookTest, OnceNoStationHasALevelLeftMorePowerIsAmongTheUpgrades) {
  EnterWithBook(0);
  LearnAll();
  for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
    // Adding the highest level to each product leaves nothing to buy at the stations, so the way
    // to more levels has to lead to the upgrades instead.
    Gameplay::Economy::UpgradeManager::AddProductLevels(product, Stage::GetMaxLevel(product));
  }
  for (const char* button : {"OpenProfile", "OpenPowerRating", "OpenTips", "Levels/GoThere"}) Tap(button);
  EXPECT_TRUE(CanTap("UnlockScreen/Panel/Close"));
}

TEST_F(SpellbookTest, ItsPagesFitInGermanOnATablet) {
  // Language and size are set before the game is entered, so that the pages are built with them
  // from the start.
  engine::Platform::Get<engine::AppFacts>().deviceCulture = "de-DE";
  engine::InputFeed::Resize(768, 1024);
  EnterWithBook(500);
  LearnAll();
  OpenBook();
  Photograph("spellbook_german");
  // Drags upwards by 650 of the 1024 pixels, to bring the lower spells into the second picture.
  Follow("0 drag 380,800 380,150");
  Photograph("spellbook_german_2");
}

}  // namespace
}  // namespace app

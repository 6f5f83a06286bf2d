// The game's own conditions, and the buttons that hang on them.
#include "engine/platform/app_facts.h"
#include "engine/scene/scenes.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/sats/bonus/has_withdrawn_listener.h"
#include "game/sats/bonus/withdraw_unlock_shown_broadcaster.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/globals/static_global_data_handler.h"
#include "game/save/states/save_state_manager.h"
#include "game/ui/tutorial/tutorial_manager.h"
#include "services/device/reachability_stand_in.h"
#include "testing/condition_fixture.h"
#include "testing/lacking_in.h"
#include "testing/remote_table.h"

namespace Zorv::Conditions {
namespace {

using namespace ConditionIdConstants;
using Game::GoldenKPI::WithdrawUnlockShownBroadcaster;
using Gameplay::Stages::StageManager;
using Gameplay::Tutorial::TutorialManager;

// Starts a small scene with a wallet, a tutorial and one button, then changes the game's state and
// checks which conditions hold. The button's listener switches its own object on and off, so
// ButtonShows tests the notification path, while IsOn asks for a condition directly.
// StartWithButtonOn has to run again after a reopening, because it builds the scene that the saved
// state is then read into. Stage changes are announced by raising the scene-loaded event by hand.
class ConditionsDataTest : public ConditionFixture {
 protected:
  void StartWithButtonOn(std::string_view id) {
    Start(R"([
      { name: "Wallet", VuzManager: {} },
      { name: "Tutorial", TutorialManager: { tutorialSteps: [["Dig", "OpenShop"], ["OpenShop"]] } },
      { name: "Button", ConditionListener: { conditionId: ")" +
          std::string(id) + R"(",
        conditionEnabledEvent: { target: ".", call: "Object.SetActive", value: true },
        conditionDisabledEvent: { target: ".", call: "Object.SetActive", value: false } } }])");
    StageManager::OnStageSceneLoaded().Raise();
    Play(1);
  }
  static bool ButtonShows() { return engine::Scenes::Active().Find("Button")->IsActiveSelf(); }

  // The stage is moved before the event is raised, so listeners that look it up find the new one.
  static void NextStage() {
    StageManager::ApplyStageComplete();
    StageManager::OnStageSceneLoaded().Raise();
  }
  // The satoshis come first, so they are already in the wallet when the stage event is raised.
  static void BecomeAbleToWithdraw() {
    Game::Vuz::VuzManager::Instance()->AddSatoshis(5, Game::Vuz::SatoshiSourceType::Mission, {});
    NextStage();
  }
};

// A failure prints the ids that have no condition.
TEST_F(ConditionsDataTest, EveryIdHasACondition) {
  Start();
  EXPECT_THAT(LackingIn(ConditionManager::GetAllConditionNames(), AllValues), testing::IsEmpty());
}

TEST_F(ConditionsDataTest, ANewPlayerHasSatsAndNothingThatIsEarnedOrBought) {
  StartWithButtonOn(SatsSystemEnabled);
  for (const std::string_view id : {IsConnectedToInternet, SatsSystemEnabled}) EXPECT_TRUE(IsOn(id)) << id;
  // Both AdsEnabled and AdvertsRemoved are off here, so neither can be taken as the opposite of
  // the other.
  for (const std::string_view id :
       {AdsEnabled, AdvertsRemoved, ArtifactsEnabled, CanWithdrawSats, CosmeticsEnabled, DavizedeEnabled,
        EventsUnlocked, GlobalUpgradesEnabled, OfferSystemEnabled, PetSystemEnabled}) {
    EXPECT_FALSE(IsOn(id)) << id;
  }
}

TEST_F(ConditionsDataTest, ASubsystemAddsItsConditionsInAFileOfItsOwn) {
  // Written before the start, so the file is there when the conditions are loaded. LampsLit has a
  // single operand, which is on for a new player, so the button shows without further play.
  WriteAsset("conditions/lamps.asset",
             R"({ $type: "ConditionsData", conditions: [["LampsLit", "ALL", "SatsSystemEnabled"]] })");
  StartWithButtonOn("LampsLit");
  EXPECT_TRUE(ButtonShows());
}

TEST_F(ConditionsDataTest, AWeakPhoneIsKnown) {
  engine::Platform::Get<engine::AppFacts>().memoryMegabytes = 2048;
  StartWithButtonOn(SatsSystemEnabled);
  EXPECT_TRUE(IsOn(CrappyDevice));
}

TEST_F(ConditionsDataTest, ALostConnectionHidesAButtonAndBlocksTheCashOut) {
  StartWithButtonOn(IsConnectedToInternet);
  EXPECT_TRUE(ButtonShows());
  // One step is enough for the loss to reach the button, while the return below is given six
  // seconds.
  services::Get<services::ReachabilityStandIn>().connected = false;
  Step();
  EXPECT_FALSE(ButtonShows());
  EXPECT_TRUE(IsOn(SatsWithdrawScreenConnectionBlock));

  services::Get<services::ReachabilityStandIn>().connected = true;
  Play(6);
  EXPECT_TRUE(ButtonShows());
}

TEST_F(ConditionsDataTest, AFinishedTutorialStepShowsAButtonForGood) {
  StartWithButtonOn(GlobalUpgradesEnabled);
  // Dig merely leads to OpenShop in this tutorial; the condition waits for OpenShop itself.
  TutorialManager::Instance()->TryComplete("Dig");
  EXPECT_FALSE(ButtonShows());
  TutorialManager::Instance()->TryComplete("OpenShop");
  EXPECT_TRUE(ButtonShows());

  CloseAndReopen();
  // No step is completed this time, so the button can show only through progress kept from before
  // the close.
  StartWithButtonOn(GlobalUpgradesEnabled);
  EXPECT_TRUE(ButtonShows());
}

TEST_F(ConditionsDataTest, APlayerWhoStartsOverFinishesTheTutorialStepAgain) {
  StartWithButtonOn(GlobalUpgradesEnabled);
  for (const char* step : {"Dig", "OpenShop"}) TutorialManager::Instance()->TryComplete(step);

  StartOver();
  // This tutorial begins with OpenShop, so the step can be completed again without going through
  // Dig.
  Build(R"({ name: "Tutorial", TutorialManager: { tutorialSteps: [["OpenShop", "Buy"], ["Buy"]] } })");
  Step();
  EXPECT_FALSE(IsOn(GlobalUpgradesEnabled));
  TutorialManager::Instance()->TryComplete("OpenShop");
  EXPECT_TRUE(IsOn(GlobalUpgradesEnabled));
}

TEST_F(ConditionsDataTest, WhatIsUnlockedComesAndGoesWithASaveState) {
  StartWithButtonOn(CosmeticsEnabled);
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
  Game::GoldenKPI::HasWithdrawnListener::OnWithdrawSuccess();
  // Taken before starting over, which clears both unlocks. Loading this text later brings them
  // back without unlocking anything again.
  const std::string veteran = Save::SaveStateManager::GetCurrentSaveStateSerialized();

  StartOver();
  EXPECT_FALSE(IsOn(CosmeticsEnabled));
  EXPECT_FALSE(IsOn(CanShowQuillbrookReferralLink));
  LoadSaveState(veteran);
  EXPECT_TRUE(IsOn(CosmeticsEnabled));
  EXPECT_TRUE(IsOn(CanShowQuillbrookReferralLink));
}

TEST_F(ConditionsDataTest, TheGemOfferComesOnceInAMine) {
  const auto remote = RemoteTable::Install();
  StartWithButtonOn(OfferGemOffer1);
  remote->Deliver({{"offers_enabled", "true"}});
  for (const char* step : {"Dig", "OpenShop"}) TutorialManager::Instance()->TryComplete(step);

  std::vector<int> offeredAt;
  // The stage advances before the button is looked at, so stage 15 is still examined.
  while (StageManager::RawCurrentStage() < 15) {
    NextStage();
    if (!ButtonShows()) continue;
    offeredAt.push_back(StageManager::RawCurrentStage());
    // Noting the mine ends its offer. The button shows at 4, stays hidden from 5 to 9, shows again
    // at 10 and is hidden through 15; without this note the stages after 4 could be listed too.
    Gameplay::StaticGlobalDataHandler::SetSavedInt("GemOffer1_LastOfferedMine", StageManager::CurrentMine());
  }
  EXPECT_THAT(offeredAt, testing::ElementsAre(4, 10));
}

TEST_F(ConditionsDataTest, APassedSpanShowsAButton) {
  StartWithButtonOn(PromptFirstWithdraw);
  BecomeAbleToWithdraw();
  WithdrawUnlockShownBroadcaster::WithdrawUnlockShown().Raise();
  // Time away counts towards the span: 590 seconds and 5 of play make 595, too early, and 6 more
  // make 601, by which the button shows.
  Leave(590);
  Play(5);
  EXPECT_FALSE(ButtonShows());
  Play(6);
  EXPECT_TRUE(ButtonShows());
}

TEST_F(ConditionsDataTest, ASpanThatBeganBeforeARestartShowsTheButtonWhenItEnds) {
  StartWithButtonOn(PromptFirstWithdraw);
  BecomeAbleToWithdraw();
  WithdrawUnlockShownBroadcaster::WithdrawUnlockShown().Raise();

  CloseAndReopen(590);
  // The event is not raised again, so the span's beginning has to come from the save. Starting
  // already plays one second, which gives 590 + 1 + 5 = 596 at the first check and 601 at the
  // second.
  StartWithButtonOn(PromptFirstWithdraw);
  Play(5);
  EXPECT_FALSE(ButtonShows());
  Play(5);
  EXPECT_TRUE(ButtonShows());
}

}  // namespace
}  // namespace Zorv::Conditions

// Tests of the criteria on cosmetics, artifacts, pets and events.
#include "engine/types/describe.h"
#include "game/cavern/cc_reward_ladder_controller.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/inventory_display.h"
#include "game/events/checklist/checklist_event_task_manager.h"
#include "game/events/dailytasks/daily_tasks_data_accessor.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/goals/base_goal_handler.h"
#include "game/ui/services/ui_focus_behaviour.h"
#include "testing/criterion_fixture.h"

namespace Zorv::Conditions {

namespace {

using ::Data::DataEventType;
using Events::CrystalCavern::CCRewardLadderController;
using Game::UI::UIFocusBehaviour;
using Gameplay::Cosmetics::CosmeticManager;
using Gameplay::Cosmetics::InventoryDisplay;
using Gameplay::Events::BaseEventRewardLadderController;
using Gameplay::Goals::BaseGoalHandler;
using Gameplay::Goals::GoalType;
using Gameplay::Pets::PetEggManager;
using StarterEvent::StarterEventManager;
using StarterEvent::StarterEventState;

// Is met at all times, so a test can see what an artifact makes of it. The using-declaration lets
// the test raise the change itself.
struct TestRequirement : AbstractConditionalHandler {
  using AbstractConditionalHandler::OnConditionMetChanged;
  bool ConditionMet() const override { return true; }
  static void Describe(engine::TypeOf<TestRequirement>& type) { type.Base<AbstractConditionalHandler>(); }
};
const engine::Registered<TestRequirement> requirement;

// Gives the artifact an owner in a scene, so that its fields can be filled from the scene's text.
struct TestSpellbook : engine::Component {
  static void Describe(engine::TypeOf<TestSpellbook>& type) {
    type.Base<engine::Component>().Field("artifact", &TestSpellbook::artifact);
  }
  Gameplay::Artifacts::Artifact artifact;
};
const engine::Registered<TestSpellbook> spellbook;

class FeatureCriteriaTest : public CriterionFixture {
 protected:
  // The object is made with the screen's id as its name, and the opening is announced by hand, so
  // no real screen is needed.
  static void OpenScreen(const std::string& id) {
    UIFocusBehaviour::OnHandleOpen().Raise(engine::Object::Create(id).Add<UIFocusBehaviour>());
  }

  // Stands in for a ladder that has a reward to claim.
  static void ReadyLadder(DataEventType ladder) {
    // Answers for the one ladder and leaves isReady alone for the other. It must be in place
    // before the event below is raised, since that is what makes a criterion ask.
    BaseEventRewardLadderController::OnRequestGetAnyRewardsReady() += [ladder](DataEventType asked, bool& isReady) {
      if (asked == ladder) isReady = true;
    };
    BaseEventRewardLadderController::OnSetAnyRewardsReady().Raise(ladder, true);
  }
};

// The letters after a criterion name the events at which it has to report: "th" stands for the
// start of an egg's timer and for its hatching, so the hatching criterion has nothing to do with
// 'a', an egg that is added.
TEST_F(FeatureCriteriaTest, EachReportsAtItsOwnEventsAndIsOffForANewPlayer) {
  const LetteredEvent events[] = {
      {'l', [] { CosmeticManager::OnItemLevelUp().Raise("hat", 1); }},
      {'e', [] { CosmeticManager::OnEquippedItemsChanged().Raise(); }},
      {'i', [] { CosmeticManager::OnInventoryUpdated().Raise(); }},
      {'s', [] { Gameplay::Cosmetics::CosmeticDeliveryManager::OnSetState().Raise({}); }},
      {'a', [] { PetEggManager::OnEggAddSuccess().Raise(0); }},
      {'t', [] { PetEggManager::OnStartEggTimerSuccess().Raise(0); }},
      {'h', [] { PetEggManager::OnEggHatched().Raise("egg", "mole"); }},
      {'r', [] { PetEggManager::OnEggReadyStateChanged().Raise(); }},
      {'c', [] { Gameplay::Events::ChecklistEvent::ChecklistEventTaskManager::OnSetAnyTaskReady().Raise(false); }},
  };
  const Reporting cases[] = {
      {R"("CriterionCanOptimiseEquip")", true, "lei"},    {R"("CriterionCanUpgradeAnyCosmetic")", true, "lei"},
      {R"("CriterionCosmeticSetAvailable")", true, "s"},  {R"("CriterionPetEggHatching")", true, "th"},
      {R"("CriterionPetEggInNest")", true, "ah"},         {R"("CriterionPetEggReady")", true, "r"},
      {R"("CriterionAnyChecklistTaskReady")", true, "c"},
  };
  ExpectReportsAndOff(events, cases);
}

// An ordinary level-up does not count, only that of a cosmetic. The popup for a new cosmetic
// belongs to the cosmetic screens and keeps the state, while Options lies outside them and ends
// it.
TEST_F(FeatureCriteriaTest, ALevelUpIsRecentWhileThePlayerStaysAmongTheCosmeticScreens) {
  StartWith(R"("CriterionCosmeticUpgraded")");
  BaseGoalHandler::OnAnyTrackedIncrement().Raise(GoalType::LevelUp, 0, 1, {});
  EXPECT_FALSE(Holds());
  BaseGoalHandler::OnAnyTrackedIncrement().Raise(GoalType::LevelUpCosmetic, 0, 1, {});
  OpenScreen("NewCosmeticPopup");
  EXPECT_TRUE(Holds());
  OpenScreen("Options");
  EXPECT_FALSE(Holds());
}

// The help screen's id begins with that of the artifacts screen, so the ids must be compared
// whole. The second screen's object is called Spellbook and has its id from the override, which
// shows that the object's name alone does not decide.
TEST_F(FeatureCriteriaTest, AnArtifactsPurchaseIsRecentUntilItsOwnScreenOpens) {
  StartWith(R"("CriterionArtifactsPurchased")");
  EXPECT_FALSE(Holds());
  Gameplay::Artifacts::Artifact::OnArtifactPurchaseMade().Raise();
  OpenScreen("ArtifactsScreenHelp");
  EXPECT_TRUE(Holds());
  UIFocusBehaviour::OnHandleOpen().Raise(Build(R"({ name: "Spellbook",
      UIFocusBehaviour: { useOverrideScreenId: true, screenIdOverride: "ArtifactsScreen" } })")
                                             .Require<UIFocusBehaviour>());
  EXPECT_FALSE(Holds());
}

TEST_F(FeatureCriteriaTest, AnArtifactFollowsARequirementThatItsSceneGivesIt) {
  Start();
  engine::Object& book = Build(R"({ name: "Book", TestRequirement: {},
      TestSpellbook: { artifact: { additionalUnlockRequirements: ["."] } } })");
  Gameplay::Artifacts::Artifact& artifact = book.Require<TestSpellbook>().artifact;
  std::vector<bool> told;
  // Listens before Initialise, so that it hears the state told there as well as the one after the
  // requirement's change. Both say false: the requirement is met, and yet the artifact stays
  // locked.
  artifact.OnUnlockStateChange() += [&](bool isUnlocked) { told.push_back(isUnlocked); };
  artifact.Initialise();
  book.Require<TestRequirement>().OnConditionMetChanged();
  EXPECT_THAT(told, testing::ElementsAre(false, false));
}

// Two things must be true at once: the inventory shows the category asked for, and its object is
// active. Switching the object off ends it although the category is still category_head.
TEST_F(FeatureCriteriaTest, TheInventoryShowsACategoryOnlyWhileItIsActive) {
  StartWith(R"({ CriterionIsCosmeticInventoryDisplayingType: "category_head" })");
  LoadScene(R"([{ name: "Inventory", InventoryDisplay: {} }])");
  InventoryDisplay& inventory = *engine::Scenes::Get<InventoryDisplay>();
  inventory.SetCosmeticType("category_hand");
  EXPECT_FALSE(Holds());
  inventory.SetCosmeticType("category_head");
  EXPECT_TRUE(Holds());
  inventory.Owner().SetActive(false);
  EXPECT_FALSE(Holds());
}

// The other event's ladder becomes ready first, and the criterion must neither report nor hold;
// only then does its own. Starting with its own would hide a criterion that listens to both.
TEST_F(FeatureCriteriaTest, EachEventListensToItsOwnLadder) {
  for (const auto& [term, own, other] :
       {std::tuple{R"("CriterionAnyChecklistRewardReady")", DataEventType::MiniEvent, DataEventType::MajorEvent},
        {R"("CriterionAnyCrystalCavernRewardsReady")", DataEventType::MajorEvent, DataEventType::MiniEvent}}) {
    SCOPED_TRACE(term);
    StartWith(term);
    ReadyLadder(other);
    EXPECT_EQ(TakeReports(), 0);
    EXPECT_FALSE(Holds());
    ReadyLadder(own);
    EXPECT_TRUE(Holds());
    // Ends the game before the next term, so that the answers given by ReadyLadder in this round
    // do not reach into it.
    KillAndReopen();
  }
}

// No ladder says here that it has a reward, so the criterion can hold only by the flag for the
// experience in the wallet.
TEST_F(FeatureCriteriaTest, TheDiggingEventAlsoCountsTheExperienceInTheWallet) {
  StartWith(R"("CriterionAnyCrystalCavernRewardsReady")");
  CCRewardLadderController::SetAnyRewardsReadyWithCurrentXp(true);
  CCRewardLadderController::OnSetAnyRewardsReadyWithCurrentXp().Raise(true);
  EXPECT_TRUE(Holds());
}

// The table is written before the start of each round, once with the flag on and once with it off.
// The update raised afterwards changes nothing in it, yet the criterion must report once.
TEST_F(FeatureCriteriaTest, DailyTasksGoByTheFlagInTheirTable) {
  for (const bool isEnabled : {true, false}) {
    WriteAsset("data/events/DailyTasksConfig.asset", R"({ $type: "DataAssetDailyTasksConfig",
        data: { dailyTasksEnabled: )" + std::string(isEnabled ? "true" : "false") +
                                                         " } }");
    StartWith(R"("CriterionDailyTasksEnabled")");
    EXPECT_EQ(Holds(), isEnabled);
    Gameplay::DailyTasks::DailyTasksDataAccessor::OnConfigUpdated().Raise();
    EXPECT_EQ(TakeReports(), 1);
    KillAndReopen();
  }
}

// With nothing saved the state counts as Pending, and raising that same state again still makes
// one report.
TEST_F(FeatureCriteriaTest, TheStarterEventIsPendingUntilAStateIsSaved) {
  StartWith(R"({ CriterionStarterEventState: "Pending" })");
  EXPECT_TRUE(Holds());
  StarterEventManager::OnEventStateUpdated().Raise(StarterEventState::Pending);
  EXPECT_EQ(TakeReports(), 1);

  KillAndReopen();
  // Stored as JSON, hence the quotes inside the string, and after the restart but before
  // StartWith, so that the game finds it as it starts. The two terms then check that Active holds
  // and that Pending no longer does.
  engine::Preferences::SetString("Event State", R"("Active")");
  StartWith(R"({ CriterionStarterEventState: "Active" }, { not: { CriterionStarterEventState: "Pending" } })");
  EXPECT_TRUE(Holds());
}

// The first check comes before any event is raised: the state is then Pending, which is not among
// the valid ones, so the handler must switch the banner off by itself. Concluded is valid and
// shows it, Inactive hides it again.
TEST_F(FeatureCriteriaTest, ASceneFollowsTheStarterEventFromItsStart) {
  Start();
  const engine::Object& banner = *Build(R"({ name: "Starter", children: [{ name: "Banner" }],
    StarterEventStateChangeHandler: {
      validStates: ["Active", "Concluded"],
      stateMatchEvent: { target: "Banner", call: "Object.SetActive", value: true },
      stateNotMatchEvent: { target: "Banner", call: "Object.SetActive", value: false },
    } })")
                                      .FindChild("Banner");
  Step();
  EXPECT_FALSE(banner.IsActiveSelf());
  StarterEventManager::OnEventStateUpdated().Raise(StarterEventState::Concluded);
  EXPECT_TRUE(banner.IsActiveSelf());
  StarterEventManager::OnEventStateUpdated().Raise(StarterEventState::Inactive);
  EXPECT_FALSE(banner.IsActiveSelf());
}

}  // namespace

}  // namespace Zorv::Conditions

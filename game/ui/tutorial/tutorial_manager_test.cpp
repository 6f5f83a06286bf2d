// How the tutorial moves from step to step, and where it takes up again after a restart.
#include "game/ui/tutorial/tutorial_manager.h"

#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "testing/game_fixture.h"

namespace Gameplay::Tutorial {
namespace {

using engine::Object;

// Each inner list gives a step's id and then its next step. A leads through B to C, while X and Y
// are chains of one step that nothing leads to, so they start only when asked for.
constexpr std::string_view kTwoChains = R"([["A", "B"], ["B", "C"], ["C"], ["X"], ["Y"]])";

class TutorialManagerTest : public GameFixture {
 protected:
  // Puts the manager on one object and the given children below it, where it finds its chains and
  // dependent objects. The steps and children are pasted in as scene text, so they must be valid
  // in that notation.
  void StartWith(std::string_view steps, std::string_view children = "") {
    Start(R"([{ name: "Tutorial", TutorialManager: { tutorialSteps: )" + std::string(steps) + " }, children: [" +
          std::string(children) + "] }]");
    // A restart within a test comes through here again, so the record holds the reports of the
    // latest run only.
    completed.clear();
    // Listens before Step, because the manager's start can itself complete steps. The test with
    // SkipOnReturn counts on hearing those.
    TutorialStep::OnCompleteStep() += [this](const std::string& id) { completed += id; };
    Step();
  }

  // The steps may differ from those of the run before, which is how a test can save a step that
  // the next run doesn't know.
  void RestartWith(std::string_view steps) {
    Play(5);
    KillAndReopen();
    StartWith(steps);
  }

  static TutorialManager& Manager() { return *TutorialManager::Instance(); }
  // Searches only below the manager's object and dereferences the result unchecked, so the name
  // must belong to a child given to StartWith.
  static Object& Named(std::string_view name) { return *Manager().Owner().FindBelow(name); }
  static void Complete(std::string_view steps) {
    // Each character is one id, so ids passed here have a single letter. The braces build a string
    // of that one character. Steps that aren't current at their turn are ignored, which lets a
    // test pass ids that must have no effect.
    for (const char step : steps) Manager().TryComplete({step});
  }

  std::string completed;
};

TEST_F(TutorialManagerTest, OnlyTheCurrentStepCompletesAndShowsItsObjects) {
  StartWith(kTwoChains, R"({ name: "Hint", active: false, TutorialDependentObject: "B" })");
  // Neither is current yet, so both calls must pass without a trace. Otherwise B would be missing
  // from its place in "ABC" below.
  Complete("BC");
  EXPECT_EQ(Manager().CurrentStep(), "A");
  Complete("A");
  EXPECT_TRUE(Named("Hint").IsActiveSelf());
  Complete("BC");
  EXPECT_FALSE(Named("Hint").IsActiveSelf());
  EXPECT_EQ(completed, "ABC");
  EXPECT_FALSE(TutorialManager::IsTutorialActive());
}

TEST_F(TutorialManagerTest, AChainBelowAddsItsStepsAfterTheManagersOwn) {
  // The chain's object is switched off, and its steps must be taken in all the same.
  StartWith(R"([["A", "B"], ["B"]])",
            R"({ name: "Off", active: false, TutorialChain: { steps: [["X", "Y"], ["Y"]] } })");
  // A is running, so X waits. Completing A and B ends that chain and starts X, which then leads to
  // Y within the same call of Complete.
  Manager().SetCurrentTutorialStep("X");
  Complete("ABXY");
  EXPECT_EQ(completed, "ABXY");
}

TEST_F(TutorialManagerTest, StepsThatAskWhileAnotherRunsWaitForTheEndOfItsChain) {
  StartWith(kTwoChains);
  // Y asks twice and first. It must come before X once C is done, and after X it must not run
  // again, so the tutorial is over after "YX".
  for (const char* step : {"Y", "X", "Y"}) Manager().SetCurrentTutorialStep(step);
  Complete("ABC");
  EXPECT_EQ(Manager().CurrentStep(), "Y");
  Complete("YX");
  EXPECT_FALSE(TutorialManager::IsTutorialActive());
}

TEST_F(TutorialManagerTest, StepsForcedAheadOfTheirTurnNeitherEndTheRunningOneNorLeaveTheTutorialActive) {
  StartWith(kTwoChains);
  Manager().SetCurrentTutorialStep("X");
  // X is waiting in the queue and B lies ahead in the chain. A must go on, then lead past B
  // straight to C, and after C the queued X must not start, as it is complete.
  for (const char* step : {"X", "B"}) Manager().ForceTutorialStepCompleted(step);
  EXPECT_EQ(Manager().CurrentStep(), "A");
  Complete("A");
  EXPECT_EQ(Manager().CurrentStep(), "C");
  Complete("C");
  EXPECT_FALSE(TutorialManager::IsTutorialActive());
}

TEST_F(TutorialManagerTest, ALessonIsOverOnceItsAimIsReachedAndReportedIfItHadItsTurn) {
  StartWith(R"([["X"], ["Y"], ["Z"]])");
  Manager().SetCurrentTutorialStep("Y");
  // The first X ends the current step and lets the queued Y start; the second finds X complete and
  // adds nothing. Z never had its turn, so it is completed and heard by listeners, but only X
  // appears in the analytics.
  for (const char* lesson : {"X", "X", "Z"}) Manager().CompleteLesson(lesson);
  EXPECT_EQ(completed, "XZ");
  EXPECT_EQ(Manager().CurrentStep(), "Y");
  Leave(1);
  const auto reports = services::AnalyticsStandIn::Events("tutorial_step");
  ASSERT_THAT(reports, testing::SizeIs(1));
  EXPECT_EQ(reports[0].Find("step")->AsText(), "X");
}

TEST_F(TutorialManagerTest, AWaitingStepStaysUntilItIsTriggeredAlsoOverARestart) {
  constexpr std::string_view kSteps =
      R"([{ ID: "A", NextStep: "B", WaitForNextStepTrigger: true }, { ID: "B", WaitForNextStepTrigger: true }])";
  StartWith(kSteps);
  // A isn't complete yet, so this must not move on. If it did, B would be current after the
  // restart.
  Manager().TryTriggerNext("A");
  Complete("A");
  RestartWith(kSteps);
  EXPECT_EQ(Manager().CurrentStep(), "A");
  Manager().TryTriggerNext("A");
  // B has no next step, yet it waits too, so the tutorial stays active until the trigger.
  Complete("B");
  EXPECT_TRUE(TutorialManager::IsTutorialActive());
  Manager().TriggerNextStep();
  EXPECT_FALSE(TutorialManager::IsTutorialActive());
}

TEST_F(TutorialManagerTest, AWaitingStepOutlastsTheForcingOfAnotherButNotThatOfAll) {
  constexpr std::string_view kSteps = R"([{ ID: "A", NextStep: "B", WaitForNextStepTrigger: true },
                                          { ID: "B", NextStep: "C", WaitForNextStepTrigger: true }, ["C"], ["X"]])";
  StartWith(kSteps);
  Complete("A");
  RestartWith(kSteps);
  // X stands outside the chain. Forcing it must leave A waiting, so that the trigger can still
  // lead to B.
  Manager().ForceTutorialStepCompleted("X");
  Manager().TryTriggerNext("A");
  Complete("B");
  EXPECT_EQ(Manager().CurrentStep(), "B");

  Manager().ForceFullTutorialComplete();
  EXPECT_EQ(Manager().CurrentStep(), "");
  EXPECT_FALSE(TutorialManager::IsTutorialActive());
}

TEST_F(TutorialManagerTest, AReturnRepeatsWhatWasCompletedAndSkipsWhatSaysSoWithoutAReport) {
  constexpr std::string_view kSteps = R"([["A", "B"], { ID: "B", NextStep: "C", SkipOnReturn: true },
                                          { ID: "C", NextStep: "D", SkipOnReturn: true }, ["D"]])";
  StartWith(kSteps);
  Complete("A");
  RestartWith(kSteps);
  // A was completed in the first run and is announced again. B was current and is skipped, which
  // leads to C, skipped in turn, and so to D.
  EXPECT_EQ(completed, "ABC");
  EXPECT_EQ(Manager().CurrentStep(), "D");
  EXPECT_TRUE(TutorialManager::IsTutorialActive());
}

TEST_F(TutorialManagerTest, ASectionLeftBeforeItsEndBeginsAgainAtItsRoot) {
  constexpr std::string_view kSteps = R"([["A", "B"],
    { ID: "B", NextStep: "C", TutorialSectionName: "Shop", IsRootOfThisTutorialSection: true },
    { ID: "C", NextStep: "D", TutorialSectionName: "Shop" },
    { ID: "D", NextStep: "E", TutorialSectionName: "Shop", IsEndOfThisTutorialSection: true }, ["E"]])";
  StartWith(kSteps);
  // Leaves D current, one step short of the section's end. The restart must therefore reopen B and
  // C, but keep A, which lies before the root.
  Complete("ABC");
  RestartWith(kSteps);
  EXPECT_EQ(Manager().CurrentStep(), "B");
  EXPECT_TRUE(Manager().IsStepComplete("A"));
  EXPECT_FALSE(Manager().IsStepComplete("C"));
  // Now D, the end, is complete as well, so the next restart stays at E instead of going back to
  // B.
  Complete("BCD");
  RestartWith(kSteps);
  EXPECT_EQ(Manager().CurrentStep(), "E");
}

TEST_F(TutorialManagerTest, ASavedStepThatIsNoLongerKnownEndsTheWholeTutorial) {
  StartWith(R"([["Old"]])");
  // The saved current step is Old, which none of the new steps matches. Rather than start again at
  // A, the manager counts every step as complete.
  RestartWith(kTwoChains);
  for (const TutorialStep& step : Manager().TutorialSteps()) EXPECT_TRUE(Manager().IsStepComplete(step.ID));
  EXPECT_FALSE(TutorialManager::IsTutorialActive());
}

TEST_F(TutorialManagerTest, ABackstepTakesStepsBackAndLeavesOtherListenersOfItsButtonAlone) {
  StartWith(kTwoChains, R"({ name: "Close", Button: {} },
    { name: "Back", TutorialButtonBackstepListener: { targetButtons: ["Close"], stepToGoTo: "B", stepBeforeToPopulate: "A" } })");
  auto& close = Named("Close").Require<engine::Button>();
  int clicks = 0;
  close.OnClick() += [&] { ++clicks; };
  // Ends the chain, so the click must bring the tutorial back from idle. The second A in "ABCA" is
  // the step before B, whose complete actions are repeated.
  Complete("ABC");
  close.Click();
  EXPECT_EQ(completed, "ABCA");
  EXPECT_EQ(Manager().CurrentStep(), "B");
  EXPECT_FALSE(Manager().IsStepComplete("C"));

  // Once off, the listener must not react: the click leaves C current instead of going back to B.
  // The test's own listener still counts it, as the second of two.
  Named("Back").SetActive(false);
  Complete("B");
  close.Click();
  EXPECT_EQ(Manager().CurrentStep(), "C");
  EXPECT_EQ(clicks, 2);
}

TEST_F(TutorialManagerTest, ACounterCompletesItsStepAtTheLastTapAndBeginsAgain) {
  StartWith(kTwoChains, R"({ name: "Taps", Label: {}, TutorialCounter: { ticksRequired: 2, progressDisplay: ".",
      onReachedRequiredTaps: { call: "TutorialManager.TryComplete", value: "A" } },
    Button: { onClick: { call: "TutorialCounter.IncrementTicks" } } })");
  // The second tap reaches the required two, completes A and sets the count back to 0, so the
  // third shows 1/2 and completes nothing.
  for (const char* shown : {"1/2", "0/2", "1/2"}) {
    Named("Taps").Require<engine::Button>().Click();
    EXPECT_EQ(Named("Taps").Require<engine::Label>().Text(), shown);
  }
  EXPECT_EQ(completed, "A");
}

TEST_F(TutorialManagerTest, ALevelReachedBeforeAnybodyListenedIsNoticedOnlyByTheDelayedCheck) {
  StartWith(kTwoChains, R"({ name: "Watch", active: false,
    StationUpgradeLevelListener: { targetLevel: 3, performDelayedCheck: true,
      onTargetLevelReached: { call: "TutorialManager.TryComplete", value: "A" } },
    "StationUpgradeLevelListener#2": { targetLevel: 3,
      onTargetLevelReached: { call: "TutorialManager.TryComplete", value: "B" } } })");
  // The level rises while both listeners are still off, so neither can hear of the change itself.
  Economy::UpgradeManager::AddProductLevels(0, 3);
  Named("Watch").SetActive(true);
  Play(3.9);
  EXPECT_EQ(completed, "");
  Play(10);
  EXPECT_EQ(completed, "A");
  // The level is now past the target, which still counts as reached. The listener without a
  // delayed check hears this change, and B has been current since A was completed.
  Economy::UpgradeManager::AddProductLevels(0, 1);
  EXPECT_EQ(completed, "AB");
}

TEST_F(TutorialManagerTest, AStateOfTheCosmeticLessonListensOnlyWhileItIsTheCurrentOne) {
  StartWith(kTwoChains, R"({ name: "Lesson", VisualStateMachine: {
    states: [{ $type: "EquipItemState" },
             { id: "Equipped", onEnter: { call: "TutorialManager.TryComplete", value: "A" } },
             { id: "Twice", onEnter: { call: "TutorialManager.TryComplete", value: "B" } }],
    transitions: [{ from: "EquipItem", to: "Equipped", trigger: "ItemEquipped" },
                  { from: "Equipped", to: "Twice", trigger: "ItemEquipped" }] } })");
  // The first event leads to Equipped and completes A. B is then current, so if the state left
  // behind still passed on the second event, Twice would be entered and the record would read
  // "AB".
  for (int times = 0; times < 2; ++times) Cosmetics::CosmeticManager::OnEquippedItemsChanged().Raise();
  EXPECT_EQ(completed, "A");
}

}  // namespace
}  // namespace Gameplay::Tutorial

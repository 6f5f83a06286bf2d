// Tests of the castle's sections, its manager, its overlays and its camera, in a small castle of their own.
#include "game/castle/castle_manager.h"
#include "engine/draw/camera.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/ui/label.h"
#include "game/castle/castle_mission.h"

#include "game/castle/gated_content/castle_display_gated_content.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/castle/parts/castle_section_displays.h"
#include "game/castle/parts/castle_zone.h"
#include "game/castle/parts/gated_content_components.h"
#include "game/castle/view/castle_camera.h"
#include "game/economy/place/castle_scene_static_value_helper.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/ui/scene/raycast_on_touch.h"
#include "game/ui/transitions/castle_scene_transition.h"
#include "testing/game_fixture.h"

namespace Gameplay::Castle {
namespace {

using namespace engine;
using testing::ElementsAre;
using enum CastleSectionState;

// Drives a small castle through its manager and checks states, events, camera, overlays and
// payments. The constructor writes the tables for hall, mill and well first, because the game
// starts later, in OpenCastle or in the test itself. OpenCastle then builds a scene that has a
// section for hall and mill, and one called ruin that neither table lists. The root of that scene
// stays in grounds, and Part looks objects up below it by name. A test that needs another scene
// calls Start and builds its own.
class CastleRulesTest : public GameFixture {
 protected:
  CastleRulesTest() {
    WriteAsset("data/rewards/CastleBuildings.asset", R"({ $type: "DataAssetCastleConfiguration", data: [
        ["hall", false, "Hall"], ["mill", false, "Mill"], ["well", false, "Well"]] })");
    // The three rows differ in kind, so that each sort of bonus can be tested: hall opens
    // Challenges, mill gives a buff of 0.25, and well is a plain reward.
    WriteAsset("data/rewards/CastleOrder.asset", R"({ $type: "DataAssetCastleConstructionOrder", data: [
        ["hall", 0, "GatedContent", "Challenges"], ["mill", 0, "Buff", "None", ["buffAllProfit", 0.25]],
        ["well", 0, "Reward"]] })");
  }

  // The text in more is spliced into the list of children just before Manager, so it must be empty
  // or end with a comma. The last Step lets the new objects run before a test looks at them.
  void OpenCastle(const std::string& more = "") {
    Start();
    Step(2);
    grounds = Build(R"({ name: "Grounds", children: [
        { name: "Eye", position: [0, 10, -10], rotation: [45, 0, 0], Camera: { orthographicSize: 20 },
          CastleCameraController: { behaviours: [".:CastleCameraFocusBehaviour", ".:CastleCameraPanToBehaviour"] },
          CastleCameraFocusBehaviour: { targetCamera: "." }, CastleCameraPanToBehaviour: { targetCamera: "." } },
        { name: "Hall", position: [4, 0, 0], CastleSection: { sectionId: "hall", revealAnchor: "." },
          CastleSectionZoomRevealHandler: { smoothTrack: "linear" }, children: [{ name: "Door" }] },
        { name: "Mill", position: [8, 0, 0], CastleSection: "mill" },
        { name: "Ruin", CastleSection: "ruin" },)" +
                    more + R"(
        { name: "Manager", CastleManager: {} }] })");
    Step();
  }
  static CastleManager& Castle() { return *CastleManager::Instance(); }
  Object& Part(std::string_view name) const { return *grounds->FindBelow(name); }

  Ref<Object> grounds;
};

TEST_F(CastleRulesTest, OnlyBuildingsOfTheOrderAreAvailableAndBuildingOpensTheirContent) {
  OpenCastle();
  // Ruin has a section in the scene but no row in the order, so it is never set up and reads as
  // Locked. Moat has no section at all, which gives no state rather than Locked.
  EXPECT_EQ(Castle().TryGetSectionState("hall"), Available);
  EXPECT_EQ(Castle().TryGetSectionState("ruin"), Locked);
  EXPECT_EQ(Castle().TryGetSectionState("moat"), std::nullopt);

  std::vector<CastleSectionState> heard;
  // Both listeners write to one list, which shows the order: the completion event comes while the
  // section still reads Available, and the state change then brings Completed.
  CastleSection::OnSectionCompleted() +=
      [&](const Ref<CastleSection>& built) { heard.push_back(built->CurrentState()); };
  Castle().TryGetSection("hall")->onStateChange += [&](CastleSectionState state) { heard.push_back(state); };
  Castle().QuickBuild("hall");
  EXPECT_THAT(heard, ElementsAre(Available, Completed));
  EXPECT_EQ(GatedContentManager::Instance().UnlockedContent(), GatedContentType::Challenges);
}

TEST_F(CastleRulesTest, ABuildThatWasSavedHalfwayIsFinishedWhenTheCastleLoads) {
  // The key is the field's save name followed by the section's id, and 2 is Unlocking, counted
  // from Locked as 0. It must be written before the castle opens, since Setup reads it and
  // finishes such a build.
  Preferences::SetString("SectionUnlockedmill", R"({"sectionState":2})");
  OpenCastle();
  EXPECT_EQ(Castle().TryGetSectionState("mill"), Completed);
  Play(2);
  // The camera starts at x 0 and is only tilted around the x axis, so centring the mill brings it
  // to the mill's own x of 8.
  EXPECT_NEAR(Part("Eye").Position().x, 8, 0.01) << "The camera goes to the latest building.";
}

TEST_F(CastleRulesTest, OnlyABuiltSectionAnswersATapAndOnlyOnce) {
  OpenCastle();
  int taps = 0;
  Castle().TryGetSection("hall")->onTapUnlocked += [&] { ++taps; };
  // One tap can hit several objects: here an empty entry, a child of the hall and the hall itself.
  // It must still count as a single tap.
  const RaycastOnTouch::Hits hits{nullptr, &Part("Door"), &Part("Hall")};
  RaycastOnTouch::OnRaycastHit().Raise(hits);
  Castle().QuickBuild("hall");
  RaycastOnTouch::OnRaycastHit().Raise(hits);
  // This tap hits only the mill, so the hall has to stay silent although it is built by now.
  RaycastOnTouch::OnRaycastHit().Raise({&Part("Mill")});
  EXPECT_EQ(taps, 1);
}

TEST_F(CastleRulesTest, TheCameraLocksOntoANewBuildingAndZoomsButAPanSetsItFree) {
  OpenCastle();
  const Camera& camera = Part("Eye").Require<Camera>();
  Castle().QuickBuild("hall");
  Play(0.25);
  // The track is linear from 20 to 15, so 17.5 is the halfway point, reached after a quarter of a
  // second. The tolerance leaves room for the length of a frame.
  EXPECT_NEAR(camera.OrthographicSize(), 17.5, 0.3);
  Play(1.5);
  EXPECT_EQ(camera.OrthographicSize(), 15);
  // The middle of the viewport is (0.5, 0.5), so a distance of 0 means that the hall is exactly
  // centred.
  EXPECT_NEAR(Length(ToVec2(camera.WorldToViewportPoint(Part("Hall").Position())) - Vec2{0.5f, 0.5f}), 0, 0.001);

  Castle().TryFocusSection("mill");
  Play(2);
  // The mill moves only after the camera has arrived. A camera that was still locked would follow
  // it back to x 0, while a free one stays at 8.
  Part("Mill").SetPosition({});
  CastleCameraFocusHandler::SetZoomLevel(3);
  Play(1);
  EXPECT_NEAR(Part("Eye").Position().x, 8, 0.01);
  EXPECT_EQ(camera.OrthographicSize(), 15);
}

TEST_F(CastleRulesTest, RevealsRunOneAtATime) {
  OpenCastle();
  std::string order;
  Castle().EnqueueNewRevealAction([&] { order += "a"; });
  // This action completes itself while it is still running, so the queue has to stand a nested
  // call. The first action never does so, which keeps the others waiting until the test completes
  // it.
  Castle().EnqueueNewRevealAction([&] { order += "b", Castle().CompleteRevealAction(); });
  Castle().EnqueueNewRevealAction([&] { order += "c"; });
  EXPECT_EQ(order, "a");
  Castle().CompleteRevealAction();
  EXPECT_EQ(order, "abc");
}

TEST_F(CastleRulesTest, InALaterMineTheCameraMovesOnToThePresentStageAfterTheFade) {
  Start();
  Step(2);
  // The stage values are set and the fade is begun before the scene is built, so the manager finds
  // both in place when it comes.
  CastleSceneStaticValueHelper::SetCurrentStageValues(11, "", 1, false, false);
  CastleSceneTransition::FadeTransition({});
  grounds =
      Build(R"({ name: "Grounds", CastleManager: { stageFocusTargets: ["A", "B"], stageSelectionMarkers: ["A", "Here"],
                                        stageSilhouettes: ["Dark1", "Dark2"], stageCheckMarks: ["Done1", "Done2"] },
      children: [{ name: "A" }, { name: "B" }, { name: "Here", active: false }, { name: "Dark1" }, { name: "Dark2" },
                 { name: "Done1" }, { name: "Done2" }, { name: "Mill", CastleSection: "mill" }] })");
  // A built mill gives the camera a latest building to go to, yet the stage markers must win here.
  // The listener is added afterwards, so the list holds only what follows the build.
  Castle().QuickBuild("mill");
  std::vector<std::string> focused;
  CastleCameraFocusHandler::MoveToTarget() += [&](const Ref<Object>& target) { focused.push_back(target->Name()); };
  Play(4);
  // The present stage is the second in each list: the camera begins at A, the marker of the stage
  // before, and moves on to B.
  EXPECT_THAT(focused, ElementsAre("A", "B"));
  // The finished first stage has its check mark, and the present one has its selection marker but
  // no check mark yet. Both silhouettes are gone, since the present stage is uncovered too.
  EXPECT_TRUE(Part("Here").IsActiveSelf() && Part("Done1").IsActiveSelf());
  EXPECT_FALSE(Part("Dark1").IsActiveSelf() || Part("Dark2").IsActiveSelf() || Part("Done2").IsActiveSelf());
}

TEST_F(CastleRulesTest, EachKindOfBonusHasItsOwnWords) {
  OpenCastle();
  EXPECT_EQ(CastleManager::GetDisplayText("hall"),
            GatedContentManager::Instance().TryGetUnlockedText(GatedContentType::Challenges));
  EXPECT_EQ(CastleManager::GetDisplayText("mill"), "+25% profit");
  // Well has a configured name, which is used here. Ruin has none, so its id takes the place of
  // the name, in lower case.
  EXPECT_EQ(CastleManager::GetDisplayText("well"), "Well complete!");
  EXPECT_EQ(CastleManager::GetDisplayText("ruin"), "ruin complete!");
}

TEST_F(CastleRulesTest, ABonusShowsOverItsBuildingOnceThatStands) {
  OpenCastle(R"({ template: "ui/Canvas", name: "Overlays", CastleDisplayComponentManager: {},
                  CastleDisplayComponentModule: { componentTemplate: "@Castle/BonusOverlay", holder: "." } },)");
  // The overlay waits for the building: no label exists while the mill is only available, and
  // exactly one does once it is built.
  EXPECT_EQ(Part("Overlays").GetBelow<Label>(), nullptr);
  Castle().QuickBuild("mill");
  ASSERT_EQ(Part("Overlays").AllBelow<Label>().size(), 1);
  EXPECT_EQ(Part("Overlays").GetBelow<Label>()->Text(), "+25% profit");
}

TEST_F(CastleRulesTest, TheMirrorRoomsOverlayIsPooledAndHearsOfTheChallenges) {
  WriteAsset("Mirror.template", R"({ name: "Grounds", children: [{ name: "Open" }],
      CastleDisplayMirrorRoomComponent: { onSetChallengesUnlocked: { target: "Open", call: "Object.SetActive" } } })");
  OpenCastle(R"({ name: "Pools", CastleDisplayComponentManager: {},
                  CastleDisplayComponentModule: { componentTemplate: "@Mirror", holder: "." } },)");
  const auto take = [] {
    return CastleDisplayComponentManager::Instance()->TryGetNewDisplayComponent<CastleDisplayMirrorRoomComponent>();
  };
  CastleDisplayMirrorRoomComponent* room = take();
  // The first overlay is still in use, so a second request must give another one. After Recycle
  // the same object is handed out again.
  EXPECT_NE(take(), room);
  room->Recycle();
  EXPECT_EQ(take(), room);

  EXPECT_FALSE(room->Owner().FindChild("Open")->IsActiveInHierarchy());
  Castle().QuickBuild("hall");
  EXPECT_TRUE(room->Owner().FindChild("Open")->IsActiveInHierarchy());
}

TEST_F(CastleRulesTest, AGroupIsCompleteWithItsLastBuilding) {
  // Moat has no section in this scene, and the group is still complete once hall and mill stand,
  // so an unknown id does not hold it back.
  OpenCastle(R"({ name: "Party", active: false },
      { name: "Group", CastleSectionMultipleCompletionListener: { useIdReferences: true, idReferences: ["hall", "mill", "moat"],
          onAllUnlocked: { target: "Party", call: "Object.SetActive", value: true } } },)");
  Castle().QuickBuild("mill");
  EXPECT_FALSE(Part("Party").IsActiveSelf());
  Castle().QuickBuild("hall");
  EXPECT_TRUE(Part("Party").IsActiveSelf());
}

TEST_F(CastleRulesTest, DisabledContentIsNotAnnounced) {
  OpenCastle(R"({ name: "News", GatedContentUnlockedDisplayText: {} },)");
  GatedContentManager::Instance().SetDisabledContent(GatedContentType::Spells);
  // SetDisplayText switches its own object on or off, so the object's active flag tells whether
  // the content was announced.
  const auto isAnnounced = [&](GatedContentType content) {
    Part("News").Require<GatedContentUnlockedDisplayText>().SetDisplayText(content);
    return Part("News").IsActiveSelf();
  };
  EXPECT_FALSE(isAnnounced(GatedContentType::Spells));
  EXPECT_TRUE(isAnnounced(GatedContentType::Cosmetics));
  // The two flags together are looked up as one value, not one by one. The object was on after the
  // line before, so this also shows that it is switched off again.
  EXPECT_FALSE(isAnnounced(GatedContentType::Cosmetics | GatedContentType::Challenges)) << "It has no row.";
}

TEST_F(CastleRulesTest, AZoneSetsUpWhatTheOrderKnowsAndReportsTheRest) {
  Start(R"([{ name: "Yard", CastleZone: "yard" },
            { name: "Mill", CastleSection: "mill" }, { name: "Ruin", CastleSection: "ruin" }])");
  Step(2);
  CastleZone& zone = *Scenes::Get<CastleZone>();
  zone.SetupSections(CastleDataAccessor::GetConstructionOrderLookup());
  // Ruin is reported and passed over, and the zone still counts as unlocked.
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("Could not find configuration for Section: ruin")));
  EXPECT_TRUE(zone.Unlocked());

  int completions = 0;
  zone.onCompleteUnlock += [&] { ++completions; };
  EXPECT_TRUE(zone.TryBuildSection("mill"));
  EXPECT_FALSE(zone.TryBuildSection("moat"));
  EXPECT_THAT(zone.GetBuiltSections(), ElementsAre("mill"));
  // The failed attempt to build moat must not raise the event, so the count stays at one.
  EXPECT_EQ(completions, 1);
}

TEST_F(CastleRulesTest, AMissionPaysOnceItsBuildingStands) {
  using namespace Economy;
  OpenCastle();
  const CastleMission mission{CastleMissionType::Build, "mill", CurrencyType::HardCurrency, 7};
  const double before = CurrencyWallet::Gems().CurrentAmount();
  EXPECT_FALSE(mission.CheckMissionProgress());
  Castle().QuickBuild("mill");
  EXPECT_TRUE(mission.CheckMissionProgress());
  // The exact sum also proves that the earlier check, made before the mill stood, paid nothing.
  EXPECT_EQ(CurrencyWallet::Gems().CurrentAmount(), before + 7);
}

TEST_F(CastleRulesTest, RemainingTimeShowsItsTwoLargestUnits) {
  // 3930 seconds are 1 hour, 5 minutes and 30 seconds, and the seconds are dropped. 3599 stays
  // just below an hour, so it shows minutes and seconds, and 42 has a single unit to show.
  for (const auto& [seconds, text] : {std::pair{3930, "1h 5m"}, {3599, "59m 59s"}, {42, "42s"}, {90000, "1h 0m"}})
    EXPECT_EQ(CastleSectionUnlockingState::FormatRemainingTime(TimeSpan::FromSeconds(seconds)), text);
}

}  // namespace
}  // namespace Gameplay::Castle

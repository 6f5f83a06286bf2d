// Tests of the fade, and of the labels about the stage that was left.
#include "game/ui/transitions/castle_scene_transition.h"

#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "game/economy/place/castle_scene_static_value_helper.h"
#include "testing/game_fixture.h"

namespace Gameplay::Castle {
namespace {

using testing::ElementsAre;
using SceneTransitionTest = GameFixture;

TEST_F(SceneTransitionTest, TheFirstActionRunsUnderFullCoverAndTheCoverLiftsEvenIfItFails) {
  // The times aren't given, so fadeTime and transitionDelay keep their default of 1 second each.
  WriteAsset("Castle/CastleSceneTransition.template",
             R"({ template: "ui/Canvas", CanvasGroup: {}, CastleSceneTransition: { fadeGroup: "." } })");
  Start();
  // With game time stopped, the fade gets through only if it runs on unscaled time.
  engine::Time::SetScale(0);
  std::vector<float> coverAtAction;
  int ends = 0;
  CastleSceneTransition::OnTransitionComplete() += [&] { ++ends; };
  // Notes the opacity at the moment it runs, then fails as a scene change might. The cover is
  // found among the persistent objects, where SetupInstance put it.
  const auto action = [&] {
    const auto* fade = engine::Scenes::Persistent().Get<CastleSceneTransition>();
    coverAtAction.push_back(fade->Owner().Require<engine::CanvasGroup>().Opacity());
    throw engine::Error("No such scene.");
  };
  CastleSceneTransition::FadeTransition(action);
  // Comes during the first fade and is dropped, so coverAtAction holds a single entry below.
  CastleSceneTransition::FadeTransition(action);

  // Fade in, delay and fade out take 3 seconds and a few frames. At 2.9 the cover is still
  // lifting, and at 3.3 it has gone.
  Play(2.9);
  EXPECT_TRUE(CastleSceneTransition::IsTransitioning());
  Play(0.4);
  EXPECT_FALSE(CastleSceneTransition::IsTransitioning());
  EXPECT_THAT(coverAtAction, ElementsAre(1));
  EXPECT_EQ(ends, 1);
  // The failure of the one action that ran, reported while the routine went on.
  EXPECT_EQ(TakeErrors().size(), 1);
}

TEST_F(SceneTransitionTest, TheDepthShowsFromTheSecondMineOn) {
  Start();
  // Builds a fresh view for the given stage and returns the texts of the labels found in it.
  const auto labelsAt = [](int stage) {
    CastleSceneStaticValueHelper::SetCurrentStageValues(stage, "Pit", stage % 10, false, false);
    engine::Object& view = Build(R"({ template: "ui/Canvas",
        MineDepthCastleScreenTextController: { mineDepthText: "Depth", darkBacking: "Backing" },
        CastleReturnToStageButton: { stageNumberText: "Number", stageNameText: "Name" },
        children: [{ name: "Backing" }, { name: "Depth", Label: {} }, { name: "Number", Label: {} }, { name: "Name", Label: {} }] })");
    Step();
    std::vector<std::string> texts;
    for (const engine::Label* label : view.AllBelow<engine::Label>()) texts.push_back(label->Text());
    return texts;
  };
  // Stages count from 0 and are shown from 1, so 9 reads as "Stage 10" and gives no depth. Stage
  // 10 is the first to show one, and it starts at 2.
  EXPECT_THAT(labelsAt(9), ElementsAre("Stage 10", "Pit"));
  EXPECT_THAT(labelsAt(10), ElementsAre("Mine Depth: 2", "Stage 11", "Pit"));
}

}  // namespace
}  // namespace Gameplay::Castle

/*
 * Drives the visual by raising the spawner's status and progress events by hand, while the spawner
 * itself stays disabled. Each mark's scene event clicks a button, and the clicks are collected by
 * name, so the list shows which marks were raised and in what order.
 */
#include "engine/animation/animator.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "game/floor/stations/item_spawner.h"
#include "testing/game_fixture.h"

namespace Gameplay {
namespace {

using SpawnerVisualTest = GameFixture;

TEST_F(SpawnerVisualTest, EachRunRaisesTheMarksThatItPassesOnce) {
  Start(R"([{ name: "Spawner", ItemSpawner: { enabled: false }, children: [{
    name: "Model", Animator: { graph: { parameters: [["Processing", "Bool"]], states: [["Idle"]] } },
    AnimatedItemSpawnerVisual: { myAnimator: ".", progressEvents: [
      [0.5, { target: "Half", call: "Button.Click" }], [1, { target: "End", call: "Button.Click" }]] },
    children: [{ name: "Half", Button: {} }, { name: "End", Button: {} }] }] }])");
  Step();
  const engine::Object& root = *engine::Scenes::Active().Find("Spawner");
  const ItemSpawner& spawner = root.Require<ItemSpawner>();
  const engine::Animator& animator = root.FindBelow("Model")->Require<engine::Animator>();
  std::vector<std::string> marks;
  for (const char* name : {"Half", "End"}) {
    root.FindBelow(name)->Require<engine::Button>().OnClick() += [&marks, name] { marks.emplace_back(name); };
  }

  spawner.OnUseStatusChanged.Raise(true, 2);
  EXPECT_TRUE(animator.GetBool("Processing"));
  EXPECT_EQ(animator.Speed(), 2);
  // From 0.2 to 0.6 passes 0.5 and raises Half; from 0.6 to 1.0 just reaches 1, so End stays
  // silent.
  for (const float progress : {0.2f, 0.6f, 1.0f}) spawner.ProgressUpdatedEvent.Raise(progress);
  spawner.OnUseStatusChanged.Raise(false, 2);
  EXPECT_FALSE(animator.GetBool("Processing"));
  // The stop has put the stored progress back to -1, so a first report of 0.7 passes 0.5 again.
  spawner.ProgressUpdatedEvent.Raise(0.7f);
  EXPECT_THAT(marks, testing::ElementsAre("Half", "Half"));
}

}  // namespace
}  // namespace Gameplay

/*
 * Checks that a balance set after the scene was started reaches a label through SatsDisplay's
 * event, already formatted: 1500 reads as 1.50k.
 */
#include "engine/scene/scenes.h"
#include "engine/ui/label.h"
#include "game/sats/wallet/vuz_manager.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {
namespace {

using SatsDisplayTest = GameFixture;

TEST_F(SatsDisplayTest, FollowsTheBalance) {
  Start(R"([{ name: "Sats", VuzManager: {}, Label: {}, SatsDisplay: { onSetSatsCount: { call: "Label.SetText" } } }])");
  Step();
  Game::Vuz::VuzManager::SetSatoshis(1500);
  EXPECT_EQ(engine::Scenes::Active().Find("Sats")->Require<engine::Label>().Text(), "1.50k");
}

}  // namespace
}  // namespace Gameplay::Economy

/*
 * Walks two disabled workers into an aura of one second, one in time and one too late, then
 * switches the aura on again for the second.
 */
#include "engine/scene/scenes.h"
#include "game/floor/staff/base_staff_member.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {
namespace {

using BoostAuraTest = GameFixture;

TEST_F(BoostAuraTest, ItChargesWorkersWhoEnterWhileItLasts) {
  Start(R"([
    { name: "Aura", SphereCollider: {}, BoostAura: { lifetime: 1, multiplier: 3 } },
    { name: "Early", position: [9, 0, 0], tag: "Staff", SphereCollider: {}, GeneralStaffMember: { enabled: false } },
    { name: "Late", position: [-9, 0, 0], tag: "Staff", SphereCollider: {}, GeneralStaffMember: { enabled: false } }])");
  const auto isChargedOnEntering = [](const char* name) {
    engine::Object& worker = *engine::Scenes::Active().Find(name);
    worker.SetPosition({});
    Play(0.2);
    return worker.Require<Staff::BaseStaffMember>().TurbatioActive();
  };
  Play(0.5);
  EXPECT_TRUE(isChargedOnEntering("Early"));
  // With the first entry's 0.2 seconds this makes 1.2, past the lifetime of 1, so the aura is off
  // when Late arrives.
  Play(0.5);
  EXPECT_FALSE(isChargedOnEntering("Late"));

  engine::Scenes::Active().Find("Aura")->SetActive(true);
  EXPECT_TRUE(isChargedOnEntering("Late"));
}

}  // namespace
}  // namespace Gameplay::Economy

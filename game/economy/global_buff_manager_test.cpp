/*
 * Tests the buffs through the running game: how shares combine, what the displays show of them,
 * and how a purchase becomes a share. The tests start the game first and then apply buffs, so the
 * expected numbers rest on the base values and those shares alone.
 */
#include "game/economy/global_buff_manager.h"

#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/ui/label.h"
#include "game/purchasing/purchasing_manager.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {
namespace {

using Buffs = GlobalBuffManager;
using GlobalBuffTest = GameFixture;

TEST_F(GlobalBuffTest, SourcesMultiplyOrAddAndDebuffsCountOnlyWhenAsked) {
  Start();
  struct Case {
    const char* id;
    double empty, buffed, debuffed, afterRemoval;
  };
  // For the profit, 2 * 3 = 6, with the debuff 3, and without "a" 3 * 0.5 = 1.5. For the chance, 2
  // + 3 = 5, then 5.5, then 3 + 0.5 = 3.5.
  for (const Case& buff :
       {Case{BuffID::BuffAllProfit, 1, 6, 3, 1.5}, Case{BuffID::BuffPerfectChance, 0, 5, 5.5, 3.5}}) {
    SCOPED_TRACE(buff.id);
    EXPECT_EQ(Buffs::GetBuff(buff.id, true), buff.empty);
    Buffs::ApplyBuff(buff.id, "a", 9);
    // Replaces the 9; if it were kept, each later number would be off.
    Buffs::ApplyBuff(buff.id, "a", 2);
    Buffs::ApplyBuff(buff.id, "b", 3);
    Buffs::ApplyDebuff(buff.id, "a", 0.5);
    EXPECT_EQ(Buffs::GetBuff(buff.id, false), buff.buffed);
    EXPECT_EQ(Buffs::GetBuff(buff.id, true), buff.debuffed);
    Buffs::RemoveBuff(buff.id, "a");
    EXPECT_EQ(Buffs::GetBuff(buff.id, true), buff.afterRemoval);
    EXPECT_EQ(Buffs::GetBuffFromSource(buff.id, "a"), 0);
    EXPECT_EQ(Buffs::GetBuffFromSource(buff.id, "BaseValue"), buff.empty);
  }
}

TEST_F(GlobalBuffTest, DisplaysShowAFactorAboveOne) {
  Start(R"([
    { name: "Displays", IncomeMultiplierDisplay: ["All", "All"],
      "IncomeMultiplierDisplay#2": ["One", "One", true, "Spell", true, "{0} times"],
      children: [{ name: "All", Label: {} }, { name: "One", Label: {} }] }])");
  // An inactive object counts as showing nothing, whatever its label says.
  const auto shown = [](const char* name) {
    const engine::Object& object = *engine::Scenes::Active().Find(name);
    return object.IsActiveSelf() ? object.Require<engine::Label>().Text() : "";
  };
  EXPECT_EQ(shown("All"), "");
  Buffs::ApplyBuff(BuffID::BuffAllProfit, "Other", 2.24);
  EXPECT_EQ(shown("All"), "x2.2");
  EXPECT_EQ(shown("One"), "");
  Buffs::ApplyBuff(BuffID::BuffAllProfit, "Spell", 3);
  // "All" shows the product, 2.24 * 3 = 6.72, and "One" only the share of "Spell".
  EXPECT_EQ(shown("All"), "x6.7");
  EXPECT_EQ(shown("One"), "3 times");
}

TEST_F(GlobalBuffTest, TheBoughtDoublingAppliesOnceItsConditionHolds) {
  Start();
  Play(2);
  Zorv::Purchasing::PurchasingManager::Purchase("com.quillworks.profitboost", "test", [] {});
  Play(0.5);
  engine::SystemOverlay::Press("Pay");
  Play(2);
  // Reads the one source, so other shares of the profit can't disturb the result.
  EXPECT_EQ(Buffs::GetBuffFromSource(BuffID::BuffAllProfit, "PermanentBoost"), 2);
}

}  // namespace
}  // namespace Gameplay::Economy

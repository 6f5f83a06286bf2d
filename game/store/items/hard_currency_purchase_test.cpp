// What is sold for gems, and who owns it.
#include "game/store/items/hard_currency_purchase_manager.h"

#include <cmath>

#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "testing/game_fixture.h"

namespace Gameplay::Offers {
namespace {

using Manager = HardCurrencyPurchaseManager;

class HardCurrencyPurchaseTest : public GameFixture {
 protected:
  void Begin() {
    // The listener's state event switches the child "Owned" on and off, so a test can read from
    // the child's active state what the listener last reported.
    Start(R"([{ template: "rewards/Dispatcher" }, { name: "Watch", HardCurrencyPurchaseListener: {
      productId: "extraWorker01", onPurchaseStateChange: { target: "Owned", call: "Object.SetActive" } },
      children: [{ name: "Owned" }] }])");
    Step(2);
  }
};

TEST_F(HardCurrencyPurchaseTest, OnlyWhatIsBoughtOnceIsOwnedAndStaysSo) {
  Begin();
  const engine::Object& owned = *engine::Scenes::Active().Find("Owned");
  EXPECT_FALSE(owned.IsActiveSelf());
  Manager::Purchase("incomeBooster_x2", {});
  // This item can be bought again, so its purchase leaves neither a trace in the history nor a
  // change in the scene.
  EXPECT_FALSE(Manager::HasPurchase("incomeBooster_x2"));
  EXPECT_FALSE(owned.IsActiveSelf());
  Manager::Purchase("extraWorker01", {});
  EXPECT_TRUE(Manager::HasPurchase("extraWorker01"));
  EXPECT_TRUE(owned.IsActiveSelf());
  Step();
  KillAndReopen();
  Begin();
  // The scene has been built anew, so this answer rests on the saved history and not on anything
  // left in memory.
  EXPECT_TRUE(Manager::HasPurchase("extraWorker01"));
}

TEST_F(HardCurrencyPurchaseTest, NobodyCanAffordWhatHasNoRow) {
  Begin();
  EXPECT_TRUE(std::isinf(Manager::GetPrice("nothing")));
  EXPECT_FALSE(Manager::HasPurchase("nothing"));
}

}  // namespace
}  // namespace Gameplay::Offers

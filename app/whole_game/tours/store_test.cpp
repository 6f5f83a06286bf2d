// The store from top to bottom, and the screens that sell elsewhere.
#include "app/whole_game/tours/screen_tour_test.h"
#include "engine/input/screen.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/store/store_requests.h"
#include "game/ui/screens/on_demand.h"

namespace app {
namespace {

using Game::UI::StoreOpenRequestBehaviour;

// Visits the store section by section, then the screens that offer something when the player is
// elsewhere or short of money. Sections are opened by request through Shows, and purchases are
// made with taps. The wallet is changed between stops, first to afford a booster and later to be
// without coins.
class Store : public ScreenTour {
  // Makes a way and does not go it, so inside another way it needs a second pair of brackets. In
  // this class the name hides the fixture's Shows, which looks for words.
  static std::function<void()> Shows(const std::string& section) {
    return [section] {
      StoreOpenRequestBehaviour::RequestOpenStore(section);
      Play(1.5);
    };
  }
  // Of several controls of that name.
  static void TapFirst(const std::string& control) {
    for (engine::Object* target : TapTargets()) {
      const auto point = target->Name() == control ? TapPointIfInReach(*target) : std::nullopt;
      if (!point) continue;
      // The point is measured from the bottom and Tap wants it from the top. On a screen 960 high,
      // a y of 700 becomes 260.
      const int fromTop = engine::Screen::Height() - static_cast<int>(point->y);
      return Tap(std::to_string(static_cast<int>(point->x)) + "," + std::to_string(fromTop));
    }
  }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"Store", "ClaimGift", [] {
         services::RemoteConfigTable::Set("store_start_seconds_played", "0");
         EnterAt(1);
         Tap("OpenStore");
       }},
      {"StoreInfo", "StoreInfoScreen/Panel/Close", Taps({"OpenStore", "IncomeBoosterX2/Info"})},
      {"store_miner", "HireMiner", Shows("miner"), IsNotTried},
      {"store_bundles", "OpenDailyBonus", Shows("bundles"), IsNotTried},
      {"DailyBonus", "BuyDailyBonus", Taps({"OpenDailyBonus"})},
      {"store_gems", "GemPack4/BuyGems", Shows("gems"), IsNotTried},
      {"PurchaseCelebration", "EndCelebration", [] {
         // The gems' stop did not try the back key, so the store is still open and has to be
         // closed first.
         PressBack();
         Wallet(CurrencyType::HardCurrency).AddCurrency(1000);
         Shows("boosts")();
         Tap("IncomeBoosterX2/Buy");
       }},
      {"GemCelebration", "EndCelebration", [] {
         Shows("gems")();
         Taps({"GemPack4/BuyGems", "Pay"})();
         Play(6);
       }},
      {"store_end", "NoAdverts/BuyForGood", Shows("lasting")},
      {"ExtraMiner", "HireExtraMiner", Taps({"MinerForHire/Figure"})},
      {"CoinsMissing", "TradeGems", [] {
         // With no coins at all, any price above zero is too high, whatever the unlocks cost.
         Wallet(CurrencyType::SoftCurrency).SetCurrency(0);
         Tap("OpenUnlocks");
         TapFirst("BuyUnlock");
         TapFirst("BuyUnlock");
       }},
      {"GemsMissing", "GoToStore", [] {
         PressBack();
         // Displayed directly, so no purchase has to fail for want of gems.
         engine::Scenes::ByName("UI_Mine").Find("GemsMissing")->Require<Zorv::UI::OnDemand>().Display();
         Play(1);
       }},
    };
  }
  // clang-format on
};
const RegisteredTour<Store> store("Store");

}  // namespace
}  // namespace app

// The tiles of card packs: for gems, and the one that is free now and then.
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/packs/pack_content_info_screen.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/formats/timer_display.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/store/items/timed_cosmetic_pack_handler.h"
#include "game/ui/screens/on_demand.h"

namespace Gameplay::Offers {

using Cosmetics::IAPPackType;
using Cosmetics::PackDataAccessor;

// Fills a store tile from one pack id and one pack type when the component starts, then waits for
// the player. A press on the purchase button comes back to OnPurchase, which hands the pack to the
// reward manager and then tells the scene. The free variant takes its pack id from a timed handler
// before the shared setup runs. From then on it follows that handler's events to swap between the
// free button and the countdown, while the purchase button stays as it is.
class PackStoreTab : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PackStoreTab>& type);

 protected:
  // Goes through the virtual Setup so that a derived tile can choose its pack before anything is
  // drawn.
  void WhenStarted() override { Setup(); }
  // An override calls the base's.
  virtual void Setup();

  // Read again at each click and purchase, not only in Setup. A change after Setup would give out
  // another pack than the name and price on the tile.
  std::string packId;

 private:
  void OnPurchase();

  // Picks the table for counts, cost and reward. The name and the icon are found by the id alone.
  IAPPackType packType = IAPPackType::Cosmetics;
  engine::Ref<engine::Label> nameLabel;
  // These may be none.
  engine::Ref<engine::Image> packIcon;
  engine::Ref<engine::Label> cardCountLabel;
  engine::Ref<engine::Label> epicPlusCardCount;
  engine::Ref<engine::Button> infoButton;
  engine::Ref<Zorv::UI::OnDemand> infoScreen;
  engine::Ref<Economy::CurrencyDependentButton> purchaseButton;
  engine::SceneEvent<std::string> onPackPurchased;
  // When set, the list below replaces "store_purchase" and isn't added to it.
  bool overrideAnalytics = false;
  std::vector<std::string> analyticsCategories;
};

// Meant to run once: each run adds another handler to the info button.
void PackStoreTab::Setup() {
  const Cosmetics::DataAssetIAPPacks& packs = PackDataAccessor::Packs(packType);
  nameLabel->SetText(PackDataAccessor::GetPackName(packId));
  if (packIcon) packIcon->SetSprite(PackDataAccessor::GetPackIcon(packId));
  // Both are needed, as the button's only task is to open that screen.
  if (infoButton && infoScreen) {
    infoButton->OnClick() +=
        {this, [this] { infoScreen->Get<Cosmetics::PackContentInfoScreen>().ShowPack(packId, packType); }};
  }
  if (cardCountLabel) cardCountLabel->SetText(std::to_string(packs.GetPackCardCount(packId)));
  if (epicPlusCardCount) {
    // Legendary cards count as better than epic: 3 epic and 1 legendary give "4+ Epic".
    const int count = packs.GetPackEpicCardCount(packId) + packs.GetPackLegendaryCardCount(packId);
    epicPlusCardCount->SetText(std::to_string(count) + "+ Epic");
  }
  // The button gets the price and the callback together. The list after them names the source: a
  // Spells pack "a" gives "spellbook", "pack", "a".
  purchaseButton->Setup(packs.GetPackCost(packId), {this, &PackStoreTab::OnPurchase},
                        {packType == IAPPackType::Spells ? "spellbook" : "cosmetics", "pack", packId});
}

// Takes no payment itself, so it should be reached only through the purchase button.
void PackStoreTab::OnPurchase() {
  Castle::CastleRewardManager::Instance()->Reward(
      PackDataAccessor::Packs(packType).GetPackAsCastleReward(packId),
      overrideAnalytics ? analyticsCategories : std::vector<std::string>{"store_purchase"});
  // Comes after the reward, so that a listener finds the pack already handed over.
  onPackPurchased.Raise(packId);
}

void PackStoreTab::Describe(engine::TypeOf<PackStoreTab>& type) {
  using Self = PackStoreTab;
  type.Base<engine::Component>()
      .Field("packId", &Self::packId)
      .Field("packType", &Self::packType)
      .Field("nameLabel", &Self::nameLabel)
      .Field("packIcon", &Self::packIcon)
      .Field("cardCountLabel", &Self::cardCountLabel)
      .Field("epicPlusCardCount", &Self::epicPlusCardCount)
      .Field("infoButton", &Self::infoButton)
      .Field("infoScreen", &Self::infoScreen)
      .Field("purchaseButton", &Self::purchaseButton)
      .Field("onPackPurchased", &Self::onPackPurchased)
      .Field("overrideAnalytics", &Self::overrideAnalytics)
      .Field("analyticsCategories", &Self::analyticsCategories);
}
static const engine::Registered<PackStoreTab> packStoreTab;

// Gives its pack away once a period, and sells it as well.
class FreeCosmeticPackStoreTab : public PackStoreTab {
 public:
  static void Describe(engine::TypeOf<FreeCosmeticPackStoreTab>& type) {
    using Self = FreeCosmeticPackStoreTab;
    // Claim is private and no line here ties it to freeButton. The operation is what makes it
    // reachable by name.
    type.Base<PackStoreTab>()
        .Field("freeButton", &Self::freeButton)
        .Field("claimedDisplay", &Self::claimedDisplay)
        .Field("remainingTimeDisplay", &Self::remainingTimeDisplay)
        .Field("timedCosmeticPackHandler", &Self::timedCosmeticPackHandler)
        .Operation("Claim", &Self::Claim);
  }

 private:
  // The pack id must be set before the base's Setup, which looks everything up by it.
  void Setup() override {
    packId = timedCosmeticPackHandler->PackId();
    // The handler's events tell only of later changes, so the present state is asked for once.
    SetFreePackAvailable(timedCosmeticPackHandler->IsAvailable());
    PackStoreTab::Setup();
    UpdateTimer(timedCosmeticPackHandler->TimeRemaining());
    timedCosmeticPackHandler->OnUpdateRemainingTime += {this, &FreeCosmeticPackStoreTab::UpdateTimer};
    timedCosmeticPackHandler->OnPackAvailableStateChanged += {this, &FreeCosmeticPackStoreTab::SetFreePackAvailable};
  }

  // Changes nothing on the tile. The button goes when the handler reports the new state.
  void Claim() { timedCosmeticPackHandler->Claim(); }
  void UpdateTimer(engine::TimeSpan left) { remainingTimeDisplay->UpdateDisplay(left); }
  // Either the free button shows, or the claimed mark and the timer do. Buying stays possible in
  // both states.
  void SetFreePackAvailable(bool isAvailable) {
    freeButton->Owner().SetActive(isAvailable);
    claimedDisplay->SetActive(!isAvailable);
    // Beside a pack that can be taken now it would look like a wait.
    remainingTimeDisplay->Owner().SetActive(!isAvailable);
  }

  engine::Ref<engine::Button> freeButton;
  engine::Ref<engine::Object> claimedDisplay;
  engine::Ref<Zorv::Timing::TimerDisplay> remainingTimeDisplay;
  engine::Ref<TimedCosmeticPackHandler> timedCosmeticPackHandler;
};
static const engine::Registered<FreeCosmeticPackStoreTab> freePackStoreTab;

}  // namespace Gameplay::Offers

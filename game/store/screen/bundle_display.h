// Tiles of bundles, which are bought with money.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/store/items/store_tables.h"

namespace engine {
class Image;
class Label;
}  // namespace engine
namespace Gameplay::Castle {
class CastleRewardDisplay;
}
namespace Zorv::Purchasing {
class PurchaseButton;
}

namespace Gameplay::Offers {

// Shows one bundle of the table, or whatever a derived class chooses.
class BundleDisplay : public engine::Component {
 public:
  static constexpr const char* BundleTitlePrefix = "store_tile_header_bundle_";

  // Shows a bundle and sells it, with the coins that the mine brings by now; so does each new look at it. A slot
  // without an item is hidden.
  void DisplayBundle(const Data::DataStoreBundle& bundle);

  static void Describe(engine::TypeOf<BundleDisplay>& type);

 protected:
  // An override calls the base's first.
  void WhenStarted() override;
  void WhenEnabled() override;
  virtual void SetName(const std::string& bundleId);
  // What can't be bought has no tile.
  virtual void SetForSale(bool isForSale);

  engine::Ref<engine::Label> nameLabel;

 private:
  void HideUnlessForSale();
  void OnBundlePurchased(const Data::DataStoreBundle* bundle);

  engine::Ref<engine::Image> featureImage;  // May be none.
  std::vector<engine::Ref<Castle::CastleRewardDisplay>> rewardDisplays;
  engine::Ref<Zorv::Purchasing::PurchaseButton> purchaseButton;
  bool displaySpecificBundle = false;
  std::string bundleId;
  Data::BundleType bundleType = Data::BundleType::Gem;
  engine::SceneEvent<> additionalPurchaseEffect;
  Zorv::Conditions::DropdownConditionId requiredCondition;  // May be none.

  const Data::DataStoreBundle* shown = nullptr;
  bool isHidden = false;
};

}  // namespace Gameplay::Offers

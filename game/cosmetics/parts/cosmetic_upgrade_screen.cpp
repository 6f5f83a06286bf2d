// Shows an item that is to be levelled up: what it is, and what it does at its level.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_item_tile.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Cosmetics {
namespace {

class CosmeticUpgradeScreen : public Zorv::UI::UiScreen {
 public:
  // Rewrites everything for the given item, so one screen can serve many items in turn. The item
  // must not be null, as it is read at once.
  void Setup(const CosmeticRecord& item) {
    upgradeTargetTile->Setup(item);
    cosmeticTypeIcon->SetSprite(CosmeticsDataAccessor::GetCosmeticTypeIcon(item->CosmeticType()));
    nameLabel->SetText(CosmeticsDataAccessor::GetCosmeticName(item->itemId));
    levelLabel->SetText("Lv. " + item->DisplayLevel());
    const std::vector<std::string> names = CosmeticsDataAccessor::GetBuffNameStrings(item->itemId, item->level);
    // Goes by the holders, not the names: with three holders and two names the third is switched
    // off, while names beyond the last holder aren't shown.
    for (std::size_t i = 0; i < buffHolders.size(); ++i) {
      buffHolders[i]->SetActive(i < names.size());
      // Holder and label belong together by index. Too short a list of labels makes at() throw.
      if (i < names.size()) buffLabels.at(i)->SetText(names[i]);
    }
    // Switches off the labels' objects, so the screen speaks of the present level alone.
    for (const auto& label : nextLevelBuffLabels) label->Owner().SetActive(false);
    // Drops what an earlier item attached, which would otherwise run again on the next click. A
    // caller must therefore add its own listener after Setup, not before.
    upgradeButton->OnClick().RemoveAllListeners();
    Display(false);
  }

  static void Describe(engine::TypeOf<CosmeticUpgradeScreen>& type) {
    using Self = CosmeticUpgradeScreen;
    type.Base<UiScreen>()
        .Field("upgradeTargetTile", &Self::upgradeTargetTile)
        .Field("nameLabel", &Self::nameLabel)
        .Field("cosmeticTypeIcon", &Self::cosmeticTypeIcon)
        .Field("buffHolders", &Self::buffHolders)
        .Field("buffLabels", &Self::buffLabels)
        .Field("nextLevelBuffLabels", &Self::nextLevelBuffLabels)
        .Field("levelLabel", &Self::levelLabel)
        .Field("upgradeButton", &Self::upgradeButton)
        .Operation("Setup", &Self::Setup);
  }

 private:
  engine::Ref<CosmeticItemTile> upgradeTargetTile;
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<engine::Image> cosmeticTypeIcon;
  std::vector<engine::Ref<engine::Object>> buffHolders;
  // Must have an entry for each holder that can be switched on, in the same order as buffHolders.
  std::vector<engine::Ref<engine::Label>> buffLabels;
  std::vector<engine::Ref<engine::Label>> nextLevelBuffLabels;
  engine::Ref<engine::Label> levelLabel;
  engine::Ref<engine::Button> upgradeButton;
};
const engine::Registered<CosmeticUpgradeScreen> registered;

}  // namespace
}  // namespace Gameplay::Cosmetics

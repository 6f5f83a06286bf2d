// The badge that asks for a look at new items, or at those that can level up.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/wardrobe_calls.h"
#include "ids/data_ids_cosmetic_category.h"

namespace Gameplay::Cosmetics {

class CosmeticActionPrompt : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticActionPrompt>& type) {
    type.Base<engine::Component>()
        .Field("newItemIndicator", &CosmeticActionPrompt::newItemIndicator)
        .Field("upgradeReadyIndicator", &CosmeticActionPrompt::upgradeReadyIndicator)
        .Field("specificCategoryOnly", &CosmeticActionPrompt::specificCategoryOnly)
        .Field("targetCategory", &CosmeticActionPrompt::targetCategory);
  }

 private:
  // The last call sets the badges for the start, without waiting for an event.
  void WhenStarted() override {
    WardrobeCalls::Follow(this, &CosmeticActionPrompt::UpdateIndicator);
    // A level-up spends experience, so the item may no longer be ready for another one.
    CosmeticManager::OnItemLevelUp() += {this, &CosmeticActionPrompt::UpdateIndicator};
    UpdateIndicator();
  }

  void UpdateIndicator() {
    // The target category counts only while specificCategoryOnly is on; otherwise both questions
    // below get an empty one.
    const std::string category = specificCategoryOnly ? targetCategory.Value() : "";
    const bool hasNew = WardrobeCalls::From(category);
    newItemIndicator->SetEnabled(hasNew);
    // New items go first: at most one badge is on, and the manager isn't asked about upgrades
    // while something is new. With one new item and two that can level up, only the badge for new
    // items shows.
    upgradeReadyIndicator->SetEnabled(!hasNew && CosmeticManager::IsAnyItemUpgradeable(category));
  }

  engine::Ref<engine::Image> newItemIndicator;
  engine::Ref<engine::Image> upgradeReadyIndicator;
  bool specificCategoryOnly = false;
  ::Data::DataIdsCosmeticCategory targetCategory;
};
static const engine::Registered<CosmeticActionPrompt> registered;

}  // namespace Gameplay::Cosmetics

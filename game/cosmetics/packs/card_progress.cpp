/*
 * Fills in a card's progress from what CosmeticManager says of the item at that moment, so new
 * copies have to be added before Show is called if they are to count.
 */
#include "game/cosmetics/packs/card_progress.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/framework/text/currency_helper.h"

namespace Gameplay::Cosmetics {

void CardProgress::Show(const std::string& itemId, int copies) {
  const bool isMaxed = CosmeticManager::IsItemMaxLevel(itemId);
  isMaxedHolder->SetActive(isMaxed);
  // The rate is for one copy: at 20 coins each, 3 copies are worth 60. The text is set at any
  // level.
  const double worth = CosmeticManager::GetSoftCurrencyConversionForDuplicateCosmetic(itemId) * copies;
  currencyValueLabel->SetText("+<sprite=0>" + Zorv::Helper::CurrencyHelper::AsCurrency(worth));
  const int experience = CosmeticManager::GetExpForItemId(itemId);
  const int required = CosmeticManager::GetRequiredExpForNextLevel(itemId);
  upgradeProgressLabel->Owner().SetActive(!isMaxed);
  upgradeProgressLabel->SetText(std::to_string(experience) + "/" + std::to_string(required));
  // At the highest level the bar is full and the division isn't made. Below it, 3 of 12 fills a
  // quarter; dividing whole numbers would give 0.
  upgradeProgressFill->SetFillAmount(isMaxed ? 1 : static_cast<float>(experience) / static_cast<float>(required));
}

void CardProgress::Describe(engine::TypeOf<CardProgress>& type) {
  using Self = CardProgress;
  type.Base<engine::Component>()
      .Field("upgradeProgressLabel", &Self::upgradeProgressLabel)
      .Field("upgradeProgressFill", &Self::upgradeProgressFill)
      .Field("isMaxedHolder", &Self::isMaxedHolder)
      .Field("currencyValueLabel", &Self::currencyValueLabel);
}
static const engine::Registered<CardProgress> registered;

}  // namespace Gameplay::Cosmetics

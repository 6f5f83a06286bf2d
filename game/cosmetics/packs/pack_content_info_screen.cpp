/*
 * Fills the screen that describes one pack: its name, icon and card total, and a row of odds for
 * each rarity. ShowPack writes the heading, then has every row look up its own figures for the
 * same pack and type, and displays the screen once all of them are in place. A row holds no
 * numbers between calls; its rarity, set in the scene's data, decides which columns of the pack
 * table it reads.
 */
#include "game/cosmetics/packs/pack_content_info_screen.h"

#include "ids/data_ids_rarity.h"

#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/data/pack_tables.h"
#include "game/localisation/localization_manager.h"

namespace Gameplay::Cosmetics {

void PackRarityOdds::Show(const std::string& packId, IAPPackType type) {
  using Rarities = ::Data::DataIdsRarity;
  const DataAssetIAPPacks& packs = PackDataAccessor::Packs(type);
  // Every row needs this, since the other chances are scaled by what it leaves: a share of 75
  // beside an ultimate chance of 20 shows as 75 * 80 / 100 = 60%.
  const double ultimateChance = packs.GetPackUltimateChance(packId);
  // Stands for common and for a rarity that no branch below matches. The ultimate row drops it
  // again.
  double chance = packs.GetPackCommonChance(packId);
  int guaranteed = 0;
  if (rarity == Rarities::Rare) {
    chance = packs.GetPackRareChance(packId);
    guaranteed = packs.GetPackRareCardCount(packId);
  } else if (rarity == Rarities::Epic) {
    chance = packs.GetPackEpicChance(packId);
    guaranteed = packs.GetPackEpicCardCount(packId);
  } else if (rarity == Rarities::Legendary) {
    chance = packs.GetPackLegendaryChance(packId);
    guaranteed = packs.GetPackLegendaryCardCount(packId);
  } else if (rarity == Rarities::Ultimate) {
    guaranteed = packs.GetFirstDataForItem(packId).guarenteedUltimate;
  }
  // The other four are shares of what the fifth leaves.
  chance = rarity == Rarities::Ultimate ? ultimateChance : chance * (100 - ultimateChance) / 100;
  Owner().SetActive(chance > 0);
  chanceLabel->SetText(engine::Format("{0:0.##}%", chance));
  // Without a guarantee the holder goes off, though the label is still written, as "0+".
  guaranteedHolder->SetActive(guaranteed > 0);
  guaranteedLabel->SetText(std::to_string(guaranteed) + "+");
}

void PackRarityOdds::Describe(engine::TypeOf<PackRarityOdds>& type) {
  type.Base<engine::Component>()
      .Field("rarity", &PackRarityOdds::rarity)
      .Field("chanceLabel", &PackRarityOdds::chanceLabel)
      .Field("guaranteedLabel", &PackRarityOdds::guaranteedLabel)
      .Field("guaranteedHolder", &PackRarityOdds::guaranteedHolder);
}
static const engine::Registered<PackRarityOdds> registeredOdds;

void PackContentInfoScreen::ShowPack(const std::string& packId, IAPPackType type) {
  using Zorv::Localization::LocalizationManager;
  panelHeader->SetText(PackDataAccessor::GetPackName(packId));
  if (packIcon) packIcon->SetSprite(PackDataAccessor::GetPackIcon(packId));
  // Name and icon go by id alone, but the count is read from the table of this type, so type must
  // be the one that lists the pack.
  const int cards = PackDataAccessor::Packs(type).GetPackCardCount(packId);
  totalCardsLabel->SetText(
      LocalizationManager::GetText("store_chest_contents_total", LocalizationManager::GetNumberValueFormatter(cards)));
  for (const auto& row : odds) row->Show(packId, type);
  Display(false);
}

void PackContentInfoScreen::Describe(engine::TypeOf<PackContentInfoScreen>& type) {
  type.Base<UiScreen>()
      .Field("panelHeader", &PackContentInfoScreen::panelHeader)
      .Field("packIcon", &PackContentInfoScreen::packIcon)
      .Field("totalCardsLabel", &PackContentInfoScreen::totalCardsLabel)
      .Field("odds", &PackContentInfoScreen::odds);
}
static const engine::Registered<PackContentInfoScreen> registered;

}  // namespace Gameplay::Cosmetics

/*
 * Answers questions about cosmetic items by id, from tables that other code loads. Queries about
 * an item's row go through TryGetControl, or through ExpectControl where a missing row should be
 * logged; those about looks go through VisualOf. Two things are kept between calls: the index of
 * item rows, built at the first read, and the asset with the category icons. The tables must
 * therefore be loaded before the first question about an item.
 */
#include "game/cosmetics/data/cosmetics_data_accessor.h"

#include <algorithm>
#include <unordered_map>

#include "ids/data_ids_cosmetic_category.h"
#include "ids/data_ids_rarity.h"

#include "engine/assets/resources.h"
#include "engine/draw/sprite.h"
#include "engine/loop/hooks.h"
#include "engine/text/strings.h"
#include "game/cosmetics/data/cosmetic_ids.h"
#include "game/cosmetics/data/cosmetic_tables.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/log_categories.h"
#include "game/data/store/data_accessor.h"
#include "game/framework/logging/category_log.h"
#include "game/localisation/localization_manager.h"

namespace Gameplay::Cosmetics {

using Categories = ::Data::DataIdsCosmeticCategory;
using Rarities = ::Data::DataIdsRarity;
using Zorv::Data::DataAccessor;

namespace {

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::CosmeticLogs> kLog;

// The rows of all variants, and each item's first.
struct Controls {
  // Stores pointers to the rows and no copies, so the tables must stay loaded and their rows in
  // place. An item with rows in two variants stands twice in rows but once in byItem; if both rows
  // fit, the random pick is twice as likely to choose it.
  Controls() {
    for (const auto* table : DataAccessor::GetAllDataVariants<DataAssetCosmeticControls>()) {
      for (const DataCosmeticControl& row : table->Data()) {
        rows.push_back(&row);
        // try_emplace leaves an existing entry alone, which makes the first variant win. The key
        // is a view of the row's own id text.
        byItem.try_emplace(row.cosmeticID, &row);
      }
    }
  }

  std::vector<const DataCosmeticControl*> rows;
  std::unordered_map<std::string_view, const DataCosmeticControl*> byItem;
};
// Not rebuilt later: a variant that is loaded after the first read stays unseen.
constinit engine::Static<Controls> controls;

constinit engine::Static<std::shared_ptr<CosmeticTypeIconData>> typeIcons;

// For getters whose fallback could pass for a real answer. It still returns null after logging, so
// callers must check.
const DataCosmeticControl* ExpectControl(std::string_view itemId) {
  const DataCosmeticControl* control = CosmeticsDataAccessor::TryGetControl(itemId);
  if (!control) kLog.Error("There is no cosmetic '{0}'.", itemId);
  return control;
}

// A table that isn't there and an item without a row both give null, and neither is logged here.
const DataCosmeticVisual* VisualOf(std::string_view itemId) {
  const auto* visuals = DataAccessor::GetData<DataAssetCosmeticVisuals>();
  return visuals ? visuals->GetFirstDataForItemOrNull(itemId) : nullptr;
}

}  // namespace

// Loads nothing itself; it only tells the listeners. IsInitialized asks the data store and doesn't
// depend on this call.
void CosmeticsDataAccessor::Initialise() { InitializedAction().Raise(); }
static const engine::StartupHook hook(&CosmeticsDataAccessor::Initialise);

bool CosmeticsDataAccessor::IsInitialized() { return DataAccessor::IsInitialized(); }

// Takes off one suffix at most: "gems_bonus" becomes "gems", and "gems" stays as it is.
std::string CosmeticsDataAccessor::WithoutBonusSuffix(std::string_view packId) {
  if (HasBonusSuffix(packId)) packId.remove_suffix(BonusPackSuffix.size());
  return std::string(packId);
}

const std::vector<const DataCosmeticControl*>& CosmeticsDataAccessor::CosmeticControlsData() { return controls->rows; }

const DataCosmeticControl* CosmeticsDataAccessor::TryGetControl(std::string_view itemId) {
  const auto found = controls->byItem.find(itemId);
  return found == controls->byItem.end() ? nullptr : found->second;
}

// An unknown item counts as common. Use TryGetCosmeticRarity to tell the two apart.
std::string CosmeticsDataAccessor::GetCosmeticRarity(std::string_view itemId) {
  const DataCosmeticControl* control = ExpectControl(itemId);
  return control ? control->rarityID : std::string(Rarities::Common);
}

std::optional<std::string> CosmeticsDataAccessor::TryGetCosmeticRarity(std::string_view itemId) {
  const DataCosmeticControl* control = TryGetControl(itemId);
  return control ? std::optional(control->rarityID) : std::nullopt;
}

std::string CosmeticsDataAccessor::GetCosmeticType(std::string_view itemId) {
  const DataCosmeticControl* control = ExpectControl(itemId);
  return control ? control->cosmeticCategory : "";
}

// Standard can mean three things: the row says so, its set name has no enumerator, or there is no
// row. Only the last is logged by ExpectControl.
CosmeticPackSet CosmeticsDataAccessor::GetCosmeticSet(std::string_view itemId) {
  const DataCosmeticControl* control = ExpectControl(itemId);
  return control ? CosmeticPackSetNamed(control->set) : CosmeticPackSet::standard;
}

bool CosmeticsDataAccessor::GetCosmeticIsActive(std::string_view itemId) {
  const DataCosmeticControl* control = TryGetControl(itemId);
  return control && control->isActive;
}

// An item with rows in several variants is listed once for each row.
std::vector<std::string> CosmeticsDataAccessor::GetItemIds() {
  std::vector<std::string> ids;
  for (const DataCosmeticControl* item : CosmeticControlsData()) ids.push_back(item->cosmeticID);
  return ids;
}

std::vector<std::string> CosmeticsDataAccessor::GetAllActiveCosmetics() {
  std::vector<std::string> ids;
  for (const DataCosmeticControl* item : CosmeticControlsData()) {
    if (item->isActive) ids.push_back(item->cosmeticID);
  }
  return ids;
}

// Compares the row's text with the set's name, so a row whose set name is unknown doesn't count as
// standard here, unlike in GetCosmeticSet.
bool CosmeticsDataAccessor::GetAnySetItemsActive(CosmeticPackSet set) {
  const std::string name = NameOf(set);
  return std::ranges::any_of(CosmeticControlsData(),
                             [&](const DataCosmeticControl* item) { return item->isActive && item->set == name; });
}

std::string CosmeticsDataAccessor::GetCosmeticName(std::string_view itemId) {
  // An id may end in a blank, which no text's id does.
  std::string textId = engine::Trim(itemId);
  // The lookup uses the id untrimmed, as the table's key has the blank too. A pet "dog " is found
  // as such, and its text is "dog_name".
  const DataCosmeticControl* control = TryGetControl(itemId);
  if (control && control->cosmeticCategory == Categories::CategoryPet) textId += "_name";
  return Zorv::Localization::LocalizationManager::GetText(textId);
}

std::shared_ptr<engine::Sprite> CosmeticsDataAccessor::GetCosmeticIcon(std::string_view itemId) {
  const DataCosmeticVisual* visual = VisualOf(itemId);
  return visual ? visual->icon : nullptr;
}

engine::Object* CosmeticsDataAccessor::GetCosmeticModel(std::string_view itemId) {
  const DataCosmeticVisual* visual = VisualOf(itemId);
  return visual ? visual->templateObject.Get() : nullptr;
}

// False without a row, although the field itself starts as true.
bool CosmeticsDataAccessor::GetCosmeticShouldSpawnObject(std::string_view itemId) {
  const DataCosmeticVisual* visual = VisualOf(itemId);
  return visual && visual->shouldSpawnObject;
}

// Loaded on first use and then kept. After a failed load the pointer is still null, so the next
// call tries again.
std::shared_ptr<engine::Sprite> CosmeticsDataAccessor::GetCosmeticTypeIcon(std::string_view category) {
  if (!*typeIcons) *typeIcons = engine::Resources::Load<CosmeticTypeIconData>("CosmeticTypeIconData");
  return *typeIcons ? (*typeIcons)->GetCosmeticTypeIcon(category) : nullptr;
}

// The comparison shuts out rarities listed after ultimate: with ultimate at 4, an index of 5 gives
// -1. The negative index of an unknown text passes it and is returned as it is.
int CosmeticsDataAccessor::GetRarityOrderValue(std::string_view rarity) {
  const int place = Rarities::IndexOf(rarity);
  return place <= Rarities::IndexOf(Rarities::Ultimate) ? place : -1;
}

double CosmeticsDataAccessor::GetRaritySoftCurrencyConversion(std::string_view rarity) {
  return PackDataAccessor::GetRarityDefinition(rarity).raritySoftCurrencyConversion;
}

// The result names a category even for an unknown slot, so the pick by slot doesn't fall back to
// any category.
std::string_view CosmeticsDataAccessor::ConvertSlotToCategory(std::string_view slotId) {
  if (slotId == CosmeticSlotId::Head) return Categories::CategoryHead;
  if (slotId == CosmeticSlotId::RightHand || slotId == CosmeticSlotId::LeftHand) return Categories::CategoryHand;
  return Categories::CategoryTorso;
}

// PackExists and GeneratePackContents both ask here, so they agree on which packs count as
// cosmetic ones.
const DataIAPPack* CosmeticsDataAccessor::TryGetCosmeticPackData(std::string_view packId) {
  return PackDataAccessor::TryGetPack(packId, IAPPackType::Cosmetics);
}

}  // namespace Gameplay::Cosmetics

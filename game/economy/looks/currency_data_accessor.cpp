/*
 * Finds a currency's icon and text tag in a data table, keyed by the name of the enum value. Each
 * row derives its id from its currency type, and RowOf looks up the same name, so the two must
 * keep using EnumName alike. Both getters go through RowOf and turn a missing table or row into an
 * empty result instead of failing.
 */
#include "game/economy/looks/currency_data_accessor.h"

#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_asset_game_entity.h"

namespace Data {

struct DataCurrency : Zorv::Data::DataGameEntity {
  // The id isn't stored in the row. It follows from the type, so the table can't hold a name that
  // disagrees with it.
  std::string GetItemId() const override { return std::string(engine::EnumName(currencyType)); }

  Gameplay::Economy::CurrencyType currencyType{};
  std::shared_ptr<engine::Sprite> currencyIcon;
  std::string currencyTextTag;

  static void Describe(engine::TypeOf<DataCurrency>& type) {
    type.Field("currencyType", &DataCurrency::currencyType)
        .Field("currencyIcon", &DataCurrency::currencyIcon)
        .Field("currencyTextTag", &DataCurrency::currencyTextTag);
  }
};

class DataAssetCurrency : public Zorv::Data::DataAssetGameEntity<DataCurrency> {
  // Both parts are required: a row with an icon but a tag such as "coin" is refused, while
  // "<sprite=1>" meets the condition.
  void CheckRow(const DataCurrency& currency) const override {
    Zorv::Data::Require(currency.currencyIcon && currency.currencyTextTag.starts_with("<sprite="),
                        "a currency has an icon, and a tag that shows it in a text");
  }
};
static const engine::Registered<DataAssetCurrency> registered;

}  // namespace Data

namespace Gameplay::Economy {

const ::Data::DataAssetCurrency* CurrencyDataAccessor::CurrencyDataAsset() {
  return Zorv::Data::DataAccessor::GetData<::Data::DataAssetCurrency>();
}

// Null when the table isn't there or has no row for the type, so callers must test the result
// before they read it.
static const ::Data::DataCurrency* RowOf(CurrencyType type) {
  const ::Data::DataAssetCurrency* table = CurrencyDataAccessor::CurrencyDataAsset();
  return table ? table->GetFirstDataForItemOrNull(engine::EnumName(type)) : nullptr;
}

std::shared_ptr<engine::Sprite> CurrencyDataAccessor::GetSpriteForCurrency(CurrencyType type) {
  const ::Data::DataCurrency* row = RowOf(type);
  return row ? row->currencyIcon : nullptr;
}

// Returns a copy, so the caller may keep the text whatever happens to the table.
std::string CurrencyDataAccessor::GetTextTagForCurrency(CurrencyType type) {
  const ::Data::DataCurrency* row = RowOf(type);
  return row ? row->currencyTextTag : "";
}

}  // namespace Gameplay::Economy

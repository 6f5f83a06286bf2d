// Prices read from the store's texts and written in their currency's way.
#include "game/framework/text/price_localized_helper.h"

#include "testing/engine_fixture.h"

namespace Zorv::Helper::PriceLocalizedHelper {
namespace {

using LocalizedPrices = EngineFixture;

// Commas are skipped as group separators wherever they stand before the point, but one after it
// makes the price unreadable. A minus at the end still counts.
TEST_F(LocalizedPrices, AValueIsReadWithoutACulture) {
  for (const auto& [price, value] : {std::pair{"$4.99", "4.99"},
                                     {"12,99 €", "1299"},
                                     {"US$ 1,234.50-", "-1234.50"},
                                     {"1.234,56 €", "none"},
                                     {"Free", "none"}}) {
    const std::optional<engine::Decimal> read = TryGetPriceValue(price);
    EXPECT_EQ(read ? read->ToString() : "none", value);
  }
}

// The device is set to French, yet euros come out with the point and comma of the culture found
// for the currency. The code's case doesn't matter; an empty, blank or unknown code gives none.
TEST_F(LocalizedPrices, APriceFollowsItsCurrencyAndNotTheDevice) {
  engine::Culture::SetCurrent("fr-FR");
  EXPECT_EQ(TryGetLocalizedPrice(engine::Decimal(1234), "eur"), "1.234,00\u00A0€");
  EXPECT_EQ(TryGetLocalizedPrice(engine::Decimal(1234), "USD"), "$1,234.00");
  for (const char* code : {"", " ", "XXX"}) EXPECT_FALSE(TryGetLocalizedPrice(engine::Decimal(1), code));
}

// 0.15 / 30 is 0.005 and goes down to 0.00, while 0.45 / 30 is 0.015 and goes up to 0.02. Yen have
// no decimals, so 171.43 becomes 171.
TEST_F(LocalizedPrices, APricePerDayRoundsHalvesToEven) {
  EXPECT_EQ(TryGetLocalizedPricePerDay("$0.15", 30, "USD"), "$0.00");
  EXPECT_EQ(TryGetLocalizedPricePerDay("$0.45", 30, "USD"), "$0.02");
  EXPECT_EQ(TryGetLocalizedPricePerDay("12,99\u00A0€", 7, "EUR"), "1,86\u00A0€");
  EXPECT_EQ(TryGetLocalizedPricePerDay("¥1,200", 7, "JPY"), "¥171");

  EXPECT_FALSE(TryGetLocalizedPricePerDay("$4.99", 0, "USD"));
  EXPECT_FALSE(TryGetLocalizedPricePerDay("$4.99", 7, "GBP"));
  EXPECT_FALSE(TryGetLocalizedPricePerDay("$4.99", 7, "XXX"));
}

// In this currency's culture the point separates thousands, so "€4.99" is refused and not taken
// for 499.
TEST_F(LocalizedPrices, ADecimalPointIsNotMistakenForAGroupSeparator) {
  EXPECT_FALSE(TryGetLocalizedPricePerDay("€4.99", 7, "EUR"));
  EXPECT_EQ(TryGetLocalizedPricePerDay("1.400,00 €", 7, "EUR"), "200,00\u00A0€");
}

}  // namespace
}  // namespace Zorv::Helper::PriceLocalizedHelper

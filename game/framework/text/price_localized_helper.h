// The store's price texts as numbers, and amounts as price texts in the way of their currency, not of the device.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/text/culture.h"
#include "engine/text/decimal.h"

namespace Zorv::Helper::PriceLocalizedHelper {

// Knows no culture: a comma always separates groups, so "12,99 €" gives 1299. Good for comparing two prices of one
// store, not for showing one.
std::optional<engine::Decimal> TryGetPriceValue(std::string_view localizedPrice);

// The first culture that pays in this currency, or null.
const engine::Culture* TryGetCultureInfoByIsoCurrencyCode(std::string_view currencyCode);

// None for an unknown currency, a period of no days, or a price that isn't written in the currency's own way.
std::optional<std::string> TryGetLocalizedPricePerDay(std::string_view localizedTotalPrice, int periodInDays,
                                                      std::string_view isoCurrencyCode);

std::optional<std::string> TryGetLocalizedPrice(const engine::Decimal& amount, std::string_view currencyIsoCode);

}  // namespace Zorv::Helper::PriceLocalizedHelper

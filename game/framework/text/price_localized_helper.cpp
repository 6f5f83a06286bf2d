/*
 * Reads price texts as decimals and writes decimals as price texts. The writing functions first
 * look up a culture by currency code and give nothing if there is none. The price per day is read
 * and written with that same culture.
 */
#include "game/framework/text/price_localized_helper.h"

#include "engine/text/money.h"
#include "engine/text/strings.h"

namespace Zorv::Helper::PriceLocalizedHelper {

using engine::Culture;
using engine::Decimal;

std::optional<Decimal> TryGetPriceValue(std::string_view localizedPrice) {
  std::string number(localizedPrice);
  // Leaves "1,234.50-" of "US$ 1,234.50-", and nothing of "Free". Going byte by byte is enough, as
  // no byte of a longer UTF-8 character equals an ASCII one.
  std::erase_if(number, [](char c) { return !engine::Contains("0123456789.,-", {&c, 1}); });
  return engine::ParseMoney(number, Culture::Invariant(), engine::GroupSeparators::Anywhere);
}

const Culture* TryGetCultureInfoByIsoCurrencyCode(std::string_view currencyCode) {
  return Culture::OfCurrency(currencyCode);
}

std::optional<std::string> TryGetLocalizedPricePerDay(std::string_view localizedTotalPrice, int periodInDays,
                                                      std::string_view isoCurrencyCode) {
  const Culture* culture = TryGetCultureInfoByIsoCurrencyCode(isoCurrencyCode);
  // Checked before the division below, which zero days would break.
  if (!culture || periodInDays == 0) return std::nullopt;
  const std::optional<Decimal> total = engine::ParseMoney(localizedTotalPrice, *culture);
  if (!total) return std::nullopt;
  return engine::FormatMoney(*total / periodInDays, *culture);
}

std::optional<std::string> TryGetLocalizedPrice(const Decimal& amount, std::string_view currencyIsoCode) {
  const Culture* culture = TryGetCultureInfoByIsoCurrencyCode(currencyIsoCode);
  if (!culture) return std::nullopt;
  return engine::FormatMoney(amount, *culture);
}

}  // namespace Zorv::Helper::PriceLocalizedHelper

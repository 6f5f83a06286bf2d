/*
 * Writes and reads prices with exact decimals. Writing rounds to the currency's digits and lays
 * the number out by the culture's pattern. Reading works from the outside in: it takes off the
 * currency sign, then parentheses or a plus or minus, then the group separators, and hands
 * Decimal::Parse plain invariant text, which refuses whatever is left over.
 */
#include "engine/text/money.h"

#include "engine/text/digits.h"
#include "engine/text/number_format.h"
#include "engine/text/strings.h"

namespace engine {
namespace {

// Each takes a mark off an end of the text, with the blanks beside it, and tells whether it was there.
bool TakeFront(std::string& text, std::string_view mark) {
  if (!text.starts_with(mark)) return false;
  text = TrimStart(text.substr(mark.size()));
  return true;
}

bool TakeBack(std::string& text, std::string_view mark) {
  if (!text.ends_with(mark)) return false;
  text = TrimEnd(text.substr(0, text.size() - mark.size()));
  return true;
}

bool TakeFromEitherEnd(std::string& text, std::string_view mark) {
  return TakeFront(text, mark) || TakeBack(text, mark);
}

}  // namespace

std::string FormatMoney(const Decimal& amount, const Culture& culture) {
  const Culture::Currency& currency = culture.currency;
  const std::string format = "N" + std::to_string(currency.digits);
  // Rounded here first, because the N format takes halves away from zero: 1234.5 yen must become
  // 1,234 and not 1,235.
  return currency.patterns.Apply(FormatNumber(amount.Round(currency.digits), format, culture));
}

std::optional<Decimal> ParseMoney(std::string_view text, const Culture& culture, GroupSeparators groups) {
  std::string rest = Trim(text);
  const bool hadCurrency = TakeFromEitherEnd(rest, culture.currency.sign);
  bool negative = rest.starts_with('(') && rest.ends_with(')');
  if (negative) {
    rest = Trim(rest.substr(1, rest.size() - 2));
  } else if (!TakeFromEitherEnd(rest, "+")) {
    negative = TakeFromEitherEnd(rest, "-");
  }
  // The currency sign may stand inside the minus or the parentheses, as in "-$5" and "($5)". It is
  // taken only once, so "$5$" is refused.
  if (!hadCurrency) TakeFromEitherEnd(rest, culture.currency.sign);
  if (rest.starts_with(culture.groupSeparator)) return std::nullopt;

  const size_t point = rest.find(culture.decimalSeparator);
  const std::string grouped = rest.substr(0, point);
  const std::optional<std::string> whole = groups == GroupSeparators::InPlace
                                               ? WithoutGroups(grouped, culture)
                                               : Replace(grouped, culture.groupSeparator, "");
  // After a plus has been taken, a minus left in front would otherwise be read as the sign, and
  // "+-5" would be a price.
  if (!whole || whole->starts_with('-')) return std::nullopt;
  const std::string fraction = point == rest.npos ? "" : rest.substr(point + culture.decimalSeparator.size());
  // Parse accepts a point with digits on one side only, so "5." is fine, while "$" leaves a lone
  // "." and gives none.
  return Decimal::Parse((negative ? "-" : "") + *whole + "." + fraction);
}

}  // namespace engine

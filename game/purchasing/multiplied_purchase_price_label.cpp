/*
 * Multiplies the number inside a store's price text and leaves the signs around it, such as the
 * currency, in place. WhenStarted ties Refresh to the store's changes. Refresh gets the new text
 * from GetMultipliedValue, which falls back on the store's text when TryMultiplyPrice gives none,
 * and passes it on through onSetLabel. Numbers are read and written by the same culture, so the
 * decimal sign stays the one that the price came with.
 */
#include "game/purchasing/multiplied_purchase_price_label.h"

#include <algorithm>

#include "engine/math/scalar.h"
#include "engine/platform/app_facts.h"
#include "engine/text/culture.h"
#include "engine/text/number_format.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/purchasing/purchasing_manager.h"

namespace Game::UI {
namespace {

using Zorv::Purchasing::PurchasingManager;

constexpr char kDigits[] = "0123456789";

bool IsDigits(const std::string& text) { return !text.empty() && text.find_first_not_of(kDigits) == text.npos; }

// The store writes its prices as the phone's region does, in whatever language the game is played.
const engine::Culture& CultureOfPrices() {
  return engine::Culture::Closest(engine::Platform::Get<engine::AppFacts>().deviceCulture);
}

// Strict about groups, so that "4,99" is never taken for 499 where the comma separates thousands.
std::optional<double> ReadAmount(const std::string& text) {
  const engine::Culture& culture = CultureOfPrices();
  const size_t point = text.find(culture.decimalSeparator);
  const std::string fraction = point == text.npos ? "0" : text.substr(point + culture.decimalSeparator.size());
  std::string whole = text.substr(0, point);
  if (const size_t group = whole.rfind(culture.groupSeparator); group != whole.npos) {
    // With a comma between groups, "1,099" has three digits behind it and passes, while "4,99" has
    // two and is refused.
    if (whole.size() - group - culture.groupSeparator.size() != 3) return std::nullopt;
    whole = engine::Replace(whole, culture.groupSeparator, "");
  }
  // Also refuses what is left of other words or signs, as in "4.99 for 3", where the fraction
  // would be "99 for 3".
  if (!IsDigits(whole) || !IsDigits(fraction)) return std::nullopt;
  // "4" and "99" make 499, divided by 10 to the power of 2. A price without a fraction gets a "0":
  // "5" becomes 50 / 10.
  return std::stod(whole + fraction) / std::pow(10, fraction.size());
}

}  // namespace

std::optional<std::string> MultipliedPurchasePriceLabel::TryMultiplyPrice(const std::string& priceText,
                                                                          float multiplier) {
  // Comes first, so that a text without a number, such as "Free", also passes unchanged at a
  // factor of 1.
  if (engine::Approximately(multiplier, 1)) return priceText;
  const size_t first = priceText.find_first_of(kDigits);
  if (first == priceText.npos) return std::nullopt;
  // From the first digit to the last, so a second number falls into the same stretch and makes
  // ReadAmount refuse it.
  const size_t length = priceText.find_last_of(kDigits) + 1 - first;
  const std::optional<double> amount = ReadAmount(priceText.substr(first, length));
  if (!amount) return std::nullopt;
  return std::string(priceText).replace(first, length,
                                        engine::FormatNumber(*amount * multiplier, "0.00", CultureOfPrices()));
}

std::string MultipliedPurchasePriceLabel::GetMultipliedValue(std::string_view productId, float multiplier) {
  if (!PurchasingManager::HasProduct(productId)) return "####";
  const std::string priceText = PurchasingManager::GetLocalizedPrice(productId);
  return TryMultiplyPrice(priceText, multiplier).value_or(priceText);
}

void MultipliedPurchasePriceLabel::WhenStarted() {
  PurchasingManager::PurchasingStateChangedAction() += {this, &MultipliedPurchasePriceLabel::Refresh};
  // The catalogue may be there already, and then no change need follow to fill the label.
  Refresh();
}

void MultipliedPurchasePriceLabel::Refresh() {
  const std::string price = GetMultipliedValue(productId, multiplier);
  // "####" has no digit either, but it stands for an unknown product and is still shown.
  const bool lacksNumber = PurchasingManager::HasProduct(productId) && price.find_first_of(kDigits) == price.npos;
  if (!lacksNumber || engine::Approximately(multiplier, 1)) onSetLabel.Raise(price);
}

void MultipliedPurchasePriceLabel::Describe(engine::TypeOf<MultipliedPurchasePriceLabel>& type) {
  using Self = MultipliedPurchasePriceLabel;
  type.Base<engine::Component>()
      .Field("productId", &Self::productId)
      .Field("onSetLabel", &Self::onSetLabel)
      .Field("multiplier", &Self::multiplier)
      .Operation("Refresh", &Self::Refresh);
}
static const engine::Registered<MultipliedPurchasePriceLabel> registered;

}  // namespace Game::UI

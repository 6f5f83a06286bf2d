// Labels that show what a product of the app store costs.
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_ids.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/localization_manager.h"
#include "game/purchasing/dropdown_product_id.h"
#include "game/purchasing/multiplied_purchase_price_label.h"
#include "game/purchasing/purchasing_manager.h"

namespace Zorv::Purchasing {

using Localization::LocalizationManager;

// Prices come after the start, so each refreshes with the store.
class PriceLabel : public engine::Component {
 public:
  // Registered calls this with the type of the finished class, and Member is deduced from that. A
  // new label therefore needs only a public DescribeFields for its own fields, and a Text.
  template <class Member>
  static void Describe(engine::TypeOf<Member>& type) {
    type.template Base<engine::Component>();
    Member::DescribeFields(type);
  }

 private:
  virtual std::string Text() const = 0;

  void WhenStarted() override {
    PurchasingManager::PurchasingStateChangedAction() += {this, &PriceLabel::Refresh};
    // The action hands over a string, which Refresh doesn't take, so a lambda drops it. Text is
    // asked anew, since a label may hold translated words around its price.
    Localization::LocalizationLanguageManager::LanguageChangedAction() +=
        {this, [this](const std::string&) { Refresh(); }};
  }
  void WhenEnabled() override { Refresh(); }
  // The Label has to be on the same object.
  void Refresh() const { Owner().Require<engine::Label>().SetText(Text()); }
};

class LocalisePrice : public PriceLabel {
 public:
  static void DescribeFields(engine::TypeOf<LocalisePrice>& type) { type.Field("priceID", &LocalisePrice::priceID); }

 private:
  // Empty while the store doesn't know the product, so the label stays blank until the catalogue
  // has come and the store's change refreshes it.
  std::string Text() const override { return PurchasingManager::GetLocalizedPrice(priceID.Value()); }

  DropdownProductId priceID;
};
static const engine::Registered<LocalisePrice> plain;

// In a text, in the place of its "()". Without a price there is no text either.
class FormattedLocalisePrice : public PriceLabel {
 public:
  static void DescribeFields(engine::TypeOf<FormattedLocalisePrice>& type) {
    type.Field("keyLookup", &FormattedLocalisePrice::keyLookup).Field("productID", &FormattedLocalisePrice::productID);
  }

 private:
  std::string Text() const override {
    const std::string price = PurchasingManager::GetLocalizedPrice(productID.Value());
    // Otherwise the sentence would be shown with a gap where its price belongs. With a price of
    // "$4.99", a text "Only ()" becomes "Only $4.99".
    if (price.empty()) return "";
    return engine::Replace(LocalizationManager::GetText(keyLookup.LocId()), LocalizationManager::DefaultReplaceString,
                           price);
  }

  Localization::LocalizationKeyLookup keyLookup;
  DropdownProductId productID;
};
static const engine::Registered<FormattedLocalisePrice> formatted;

// Times a factor: what the same would cost bought singly.
class IAPMultipliedPriceLabel : public PriceLabel {
 public:
  static void DescribeFields(engine::TypeOf<IAPMultipliedPriceLabel>& type) {
    type.Field("iapProduct", &IAPMultipliedPriceLabel::iapProduct)
        .Field("multiplier", &IAPMultipliedPriceLabel::multiplier);
  }

 private:
  // Shares the reading of prices with MultipliedPurchasePriceLabel: at a factor of 3, "$4.99"
  // becomes "$14.97" on a device that writes numbers so. An unknown product shows "####". Unlike
  // that label's own Refresh, this one also shows a price without a number, as the store wrote it.
  std::string Text() const override {
    return Game::UI::MultipliedPurchasePriceLabel::GetMultipliedValue(iapProduct.Value(), multiplier);
  }

  DropdownProductId iapProduct;
  float multiplier = 1;
};
static const engine::Registered<IAPMultipliedPriceLabel> multiplied;

}  // namespace Zorv::Purchasing

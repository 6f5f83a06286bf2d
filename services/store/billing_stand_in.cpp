#include "services/store/billing_stand_in.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/platform/system_overlay.h"
#include "engine/storage/files.h"
#include "engine/storage/guid.h"
#include "engine/text/culture.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {
namespace {

using engine::PaymentOutcome;

constexpr char kReceiptEnding[] = ".txt";
constexpr std::string_view kLasting = "lasting";

std::filesystem::path ReceiptFolder() { return Outside::File("purchases"); }
std::filesystem::path ReceiptFile(std::string_view transactionId) {
  return ReceiptFolder() / (std::string(transactionId) + kReceiptEnding);
}
std::filesystem::path OwnedFolder() { return Outside::File("owned"); }
std::filesystem::path OwnedFile(std::string_view productId) {
  return OwnedFolder() / (std::string(productId) + kReceiptEnding);
}

// The same figures in every country, written as its money is.
std::string PriceText(std::string price) {
  const engine::Culture& culture = engine::Culture::Current();
  if (const size_t point = price.find('.'); point != price.npos) price.replace(point, 1, culture.decimalSeparator);
  return culture.currency.patterns.Apply(price);
}

std::vector<engine::StoreProduct> ReadCatalogue() {
  const auto list = engine::Resources::Load<engine::TextAsset>("outside/store_products");
  std::vector<engine::StoreProduct> products;
  for (const std::string& line : engine::Split(list ? list->text : "", '\n')) {
    const std::vector<std::string> cells = engine::Split(line, '=');
    if (line.starts_with('#') || cells.size() != 2) continue;
    const std::vector<std::string> terms = engine::Split(engine::Trim(cells[1]), ' ');
    const std::string& price = terms.front();
    products.push_back({engine::Trim(cells[0]), PriceText(price), engine::Culture::Current().currency.isoCode,
                        engine::ParseDouble(price).value_or(0), std::ranges::count(terms, kLasting) > 0});
  }
  return products;
}

}  // namespace

BillingStandIn::BillingStandIn() { Later(0, {this, &BillingStandIn::LoadCatalogue}); }

void BillingStandIn::LoadCatalogue() {
  Note("LoadCatalogue");
  if (Failure()) return;
  Answer(
      [this] {
        if (ready) return;
        products = ReadCatalogue();
        ready = true;
        catalogueReady.Raise();
      },
      loadSeconds);
}

const engine::StoreProduct* BillingStandIn::FindProduct(std::string_view productId) const {
  const auto found = std::ranges::find(products, productId, &engine::StoreProduct::id);
  return found == products.end() ? nullptr : &*found;
}

bool BillingStandIn::IsReachable() const { return !Failure() && Outside::IsOnline(); }

void BillingStandIn::Buy(std::string_view productId, engine::Action<PaymentOutcome> answer) {
  Note("Buy " + std::string(productId));
  const auto tell = [this, answer](PaymentOutcome outcome) { Answer([answer, outcome] { answer(outcome); }); };
  const engine::StoreProduct* product = FindProduct(productId);
  const bool isOwned = std::ranges::count(OwnedProducts(), productId) > 0;
  if (!product || isOwned || !IsReachable()) return tell(PaymentOutcome::Failed);

  engine::SystemOverlay::Show({.kind = engine::OverlayKind::Dialog,
                               .title = "App store",
                               .message = product->id + "\n" + product->priceText + "\nNo real money is taken.",
                               .buttons = {{"Pay", [this, tell, id = product->id] { tell(TakePayment(id)); }},
                                           {"Cancel", [tell] { tell(PaymentOutcome::Cancelled); }}}});
}

PaymentOutcome BillingStandIn::TakePayment(const std::string& productId) {
  if (!IsReachable()) return PaymentOutcome::Failed;
  if (FindProduct(productId)->isLasting) engine::Files::WriteText(OwnedFile(productId), "");
  engine::Files::WriteText(ReceiptFile(engine::Guid::New().ToString()), productId);
  return PaymentOutcome::Paid;
}

std::vector<std::string> BillingStandIn::OwnedProducts() const {
  std::vector<std::string> owned;
  if (!ready) return owned;
  for (const auto& file : engine::Files::List(OwnedFolder(), kReceiptEnding)) owned.push_back(file.stem().string());
  return owned;
}

std::vector<engine::StorePurchase> BillingStandIn::UnfinishedPurchases() const {
  std::vector<engine::StorePurchase> purchases;
  for (const auto& file : engine::Files::List(ReceiptFolder(), kReceiptEnding)) {
    purchases.push_back({file.stem().string(), engine::Files::ReadText(file)});
  }
  return purchases;
}

void BillingStandIn::Finish(std::string_view transactionId) {
  Note("Finish " + std::string(transactionId));
  if (IsReachable()) engine::Files::Delete(ReceiptFile(transactionId));
}

static const Installed<BillingStandIn> installed;

}  // namespace services

/*
 * Sells the products of a text list and keeps what was bought in files, so that purchases outlast
 * the run. The list is read once; until then no product can be found and nothing counts as owned.
 * A purchase goes from Buy through a dialog to TakePayment, which writes the files, and the
 * outcome goes back through Answer. The receipt stays among the unfinished purchases until Finish
 * deletes it. Ownership and subscriptions are worked out from the files at each call, so a changed
 * file counts at once.
 */
#include "services/store/billing_stand_in.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/system_overlay.h"
#include "engine/storage/files.h"
#include "engine/storage/guid.h"
#include "engine/text/culture.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "services/outside.h"
#include "services/stand_ins.h"
#include "services/store/subscription_records.h"
#include "services/world_clock.h"

namespace services {
namespace {

using engine::PaymentOutcome;

// Ends the names in both folders, of receipts and of owned products alike.
constexpr char kReceiptEnding[] = ".txt";
constexpr std::string_view kLasting = "lasting";

std::filesystem::path ReceiptFolder() { return Outside::File("purchases"); }
// One file for each payment, under a new id, so a product that can be bought again may have
// several receipts waiting.
std::filesystem::path ReceiptFile(std::string_view transactionId) {
  return ReceiptFolder() / (std::string(transactionId) + kReceiptEnding);
}
std::filesystem::path OwnedFolder() { return Outside::File("owned"); }
std::filesystem::path OwnedFile(std::string_view productId) {
  return OwnedFolder() / (std::string(productId) + kReceiptEnding);
}

// The phone's, in whatever language the game is played.
const engine::Culture& CountryOfTheStore() {
  return engine::Culture::Closest(engine::Platform::Get<engine::AppFacts>().deviceCulture);
}

// The same figures in every country, written as its money is.
std::string PriceText(std::string price) {
  const engine::Culture& culture = CountryOfTheStore();
  // The list writes 4.99 with a point; where the separator is a comma, this makes it 4,99 before
  // the currency's pattern is applied. A whole price such as 5 has no point and stays as it is.
  if (const size_t point = price.find('.'); point != price.npos) price.replace(point, 1, culture.decimalSeparator);
  return culture.currency.patterns.Apply(price);
}

using Words = std::vector<std::string>;

// So many words behind a key word; empty without it.
std::string WordBehind(const Words& words, std::string_view key, std::size_t place = 1) {
  // In "4.99 every P1M first 1.99 P1M 3" there are four words from "first" to the end, so places 1
  // to 3 give "1.99", "P1M" and "3", and place 4 gives an empty string. Without the key the
  // distance is 0, and nothing behind the end is read.
  const auto found = std::ranges::find(words, key);
  return static_cast<std::size_t>(words.end() - found) > place ? found[static_cast<std::ptrdiff_t>(place)] : "";
}

// "4.99 every P1M free P1W", or "4.99 every P1M first 1.99 P1M 3": three months for 1.99 each.
std::optional<engine::SubscriptionTerms> ReadSubscription(const std::string& id, const Words& words) {
  const std::string period = WordBehind(words, "every");
  // The word "every" is what makes a product a subscription.
  if (period.empty()) return std::nullopt;
  // The word "of" names the plan that this is another price of; without it the product is its own
  // plan.
  const std::string base = WordBehind(words, "of");
  const std::string firstPrice = WordBehind(words, "first");
  return engine::SubscriptionTerms{.baseProductId = base.empty() ? id : base,
                                   .period = period,
                                   .freeTrial = WordBehind(words, "free"),
                                   .introductoryPriceText = firstPrice.empty() ? "" : PriceText(firstPrice),
                                   .introductoryPeriod = WordBehind(words, "first", 2),
                                   .introductoryCycles = engine::ParseInt(WordBehind(words, "first", 3)).value_or(0)};
}

// The game knows a subscription by its base id, whatever its price.
std::string BaseIdOf(const engine::StoreProduct& product) {
  return product.subscription ? product.subscription->baseProductId : product.id;
}

std::vector<engine::StoreProduct> ReadCatalogue() {
  const auto list = engine::Resources::Load<engine::TextAsset>("outside/store_products");
  std::vector<engine::StoreProduct> products;
  for (const std::string& line : engine::Split(list ? list->text : "", '\n')) {
    const std::vector<std::string> cells = engine::Split(line, '=');
    // Passes over comments, blank lines and lines without exactly one equals sign. A missing list
    // so gives an empty catalogue.
    if (line.starts_with('#') || cells.size() != 2) continue;
    const Words terms = engine::Split(engine::Trim(cells[1]), ' ');
    // The price must be the first word; the key words behind it are found wherever they stand.
    const std::string& price = terms.front();
    const std::string id = engine::Trim(cells[0]);
    products.push_back({id, PriceText(price), CountryOfTheStore().currency.isoCode,
                        engine::ParseDouble(price).value_or(0), std::ranges::count(terms, kLasting) > 0,
                        ReadSubscription(id, terms)});
  }
  return products;
}

}  // namespace

// Not loaded here directly: the constructor runs while InstallStandIns is still going through its
// list, and reading the catalogue needs engine::AppFacts, which may not be installed yet.
BillingStandIn::BillingStandIn() { Later(0, {this, &BillingStandIn::LoadCatalogue}); }

void BillingStandIn::LoadCatalogue() {
  Note("LoadCatalogue");
  if (Failure()) return;
  Answer(
      [this] {
        // Asked when the answer comes, not when the call is made, as two calls can be under way
        // together. The second changes nothing, so pointers and spans into the products stay good.
        // The products are there before the event is raised, for listeners that look at them at
        // once.
        if (ready) return;
        products = ReadCatalogue();
        ready = true;
        catalogueReady.Raise();
      },
      loadSeconds);
}

// The pointer is into the catalogue itself. Null for an unknown id, and for every id before the
// catalogue has come.
const engine::StoreProduct* BillingStandIn::FindProduct(std::string_view productId) const {
  const auto found = std::ranges::find(products, productId, &engine::StoreProduct::id);
  return found == products.end() ? nullptr : &*found;
}

bool BillingStandIn::IsReachable() const { return !Failure() && Outside::IsOnline(); }

void BillingStandIn::Buy(std::string_view productId, engine::Action<PaymentOutcome> answer) {
  Note("Buy " + std::string(productId));
  // Refusals, cancelling and payment all go through this, so the caller hears of each in the same
  // way.
  const auto tell = [this, answer](PaymentOutcome outcome) { Answer([answer, outcome] { answer(outcome); }); };
  const engine::StoreProduct* product = FindProduct(productId);
  // Subscriptions are owned under their base id. Another price of a plan that still runs is
  // therefore refused too, even if the plan is cancelled but paid for.
  const bool isOwned = product && std::ranges::count(OwnedProducts(), BaseIdOf(*product)) > 0;
  if (!product || isOwned || !IsReachable()) return tell(PaymentOutcome::Failed);

  // The dialog outlives this call, so its buttons hold copies of the id and of the answer.
  engine::SystemOverlay::Show({.kind = engine::OverlayKind::Dialog,
                               .title = "App store",
                               .message = product->id + "\n" + TermsOf(*product) + "\nNo real money is taken.",
                               .buttons = {{"Pay", [this, tell, id = product->id] { tell(TakePayment(id)); }},
                                           {"Cancel", [tell] { tell(PaymentOutcome::Cancelled); }}}});
}

std::string BillingStandIn::TermsOf(const engine::StoreProduct& product) const {
  if (!product.subscription) return product.priceText;
  const engine::SubscriptionTerms& terms = *product.subscription;
  const std::string regular = product.priceText + " every " + terms.period;
  if (!GrantsIntroduction(product.id)) return regular;
  // A free trial goes before an introductory price if a product lists both.
  if (!terms.freeTrial.empty()) return terms.freeTrial + " free, then " + regular;
  return terms.introductoryPriceText + " at first, then " + regular;
}

PaymentOutcome BillingStandIn::TakePayment(const std::string& productId) {
  // Asked again, because the connection can go while the dialog is open.
  if (!IsReachable()) return PaymentOutcome::Failed;
  // Buy has found the product already, and the catalogue doesn't change once it is filled, so this
  // isn't null.
  const engine::StoreProduct& product = *FindProduct(productId);
  if (product.isLasting) engine::Files::WriteText(OwnedFile(productId), "");
  if (product.subscription) Subscribe(productId);
  engine::Files::WriteText(ReceiptFile(engine::Guid::New().ToString()), productId);
  return PaymentOutcome::Paid;
}

void BillingStandIn::Subscribe(const std::string& productId) const {
  const engine::SubscriptionTerms& terms = *FindProduct(productId)->subscription;
  // Settled before the new record is written: GrantsIntroduction reads the same files and would
  // find the plan already had.
  const bool isTrial = GrantsIntroduction(productId) && !terms.freeTrial.empty();
  const engine::DateTime now = WorldClock::UtcNow();
  for (SubscriptionRecord& other : SubscriptionRecord::ReadAll()) {
    if (!other.Runs()) continue;
    other.isCancelled = true;
    // Runs() asks for a time before paidUntil, so the old plan is over at once, with whatever was
    // left of it.
    other.paidUntil = now;
    other.Write();
  }
  // Written after the loop, which ends every plan that runs. The file is named by the base id, so
  // this replaces an older record of the same plan.
  SubscriptionRecord{terms.baseProductId, SubscriptionRecord::After(now, isTrial ? terms.freeTrial : terms.period)}
      .Write();
}

std::vector<std::string> BillingStandIn::OwnedProducts() const {
  std::vector<std::string> owned;
  if (!ready) return owned;
  for (const auto& file : engine::Files::List(OwnedFolder(), kReceiptEnding)) owned.push_back(file.stem().string());
  for (const SubscriptionRecord& record : SubscriptionRecord::ReadAll()) {
    if (record.Runs()) owned.push_back(record.baseProductId);
  }
  return owned;
}

std::optional<engine::PaidPeriod> BillingStandIn::PaidPeriodOf(std::string_view baseProductId) const {
  // Looks for the base id itself, so the plan must be listed under it, and the period of that
  // product is the one that counts.
  const engine::StoreProduct* product = FindProduct(baseProductId);
  if (!product || !product->subscription) return std::nullopt;
  for (const SubscriptionRecord& record : SubscriptionRecord::ReadAll()) {
    if (record.baseProductId != baseProductId || !record.Runs()) continue;
    // A plan that goes on may have an old date in its file. Paid until 8 January by P1M and asked
    // on 20 February, it gives 8 March.
    return engine::PaidPeriod{record.PaidUntil(product->subscription->period), !record.isCancelled};
  }
  return std::nullopt;
}

// A plan that was left for another is among them, since Subscribe cancels it with no time
// remaining.
std::vector<std::string> BillingStandIn::LapsedSubscriptions() const {
  std::vector<std::string> lapsed;
  for (const SubscriptionRecord& record : SubscriptionRecord::ReadAll()) {
    if (!record.Runs()) lapsed.push_back(record.baseProductId);
  }
  return lapsed;
}

bool BillingStandIn::GrantsIntroduction(std::string_view productId) const {
  const engine::StoreProduct* product = FindProduct(productId);
  if (!product || !product->subscription) return false;
  const engine::SubscriptionTerms& terms = *product->subscription;
  if (terms.freeTrial.empty() && terms.introductoryCycles == 0) return false;
  // Whoever had one plan that is over still gets the introduction of another, but not of the same
  // one again, at whatever price.
  return std::ranges::none_of(SubscriptionRecord::ReadAll(), [&](const SubscriptionRecord& record) {
    return record.Runs() || record.baseProductId == terms.baseProductId;
  });
}

void BillingStandIn::ShowSubscriptions() {
  Note("ShowSubscriptions");
  engine::Overlay page{.title = "Subscriptions", .message = "There are none.", .buttons = {{"Close"}}};
  for (SubscriptionRecord& record : SubscriptionRecord::ReadAll()) {
    const engine::StoreProduct* product = FindProduct(record.baseProductId);
    if (!record.Runs() || !product) continue;
    // The change is made in a copy, which the button takes along and writes only when it is
    // pressed. Closing the page leaves the file as it was.
    SubscriptionRecord other = record;
    if (record.isCancelled) {
      // The date stays, so the time already paid for is used up before the next period begins.
      other.isCancelled = false;
      page.message = product->id + "\nends on " + record.paidUntil.ToString("dd/MM/yyyy");
      page.buttons.push_back({"Resubscribe", [other] { other.Write(); }});
    } else {
      other.Cancel(product->subscription->period);
      page.message = product->id + "\n" + TermsOf(*product);
      page.buttons.push_back({"Unsubscribe", [other] { other.Write(); }});
    }
  }
  engine::SystemOverlay::Show(std::move(page));
}

std::vector<engine::StorePurchase> BillingStandIn::UnfinishedPurchases() const {
  std::vector<engine::StorePurchase> purchases;
  for (const auto& file : engine::Files::List(ReceiptFolder(), kReceiptEnding)) {
    // The file's name is the transaction and its text the product.
    purchases.push_back({file.stem().string(), engine::Files::ReadText(file)});
  }
  return purchases;
}

void BillingStandIn::Finish(std::string_view transactionId) {
  Note("Finish " + std::string(transactionId));
  // If the store can't be reached the receipt stays, and the purchase turns up again among the
  // unfinished ones.
  if (IsReachable()) engine::Files::Delete(ReceiptFile(transactionId));
}

// Made before main(), which puts the store on the list that InstallStandIns goes through.
static const Installed<BillingStandIn> installed;

}  // namespace services

/*
 * Two saved values drive this code: a count of purchases, which picks the row to sell, and the day
 * of the last purchase, which decides whether that row may be bought. OnPurchase raises the count,
 * writes the day if today's is still free, and then raises a static event. A started component
 * passes that event on to its own listeners, and a repeating timer also has it report through
 * Refresh.
 */
#include "game/store/items/daily_bundle_purchase_offer_handler.h"

#include <algorithm>

#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/framework/time/set_timer.h"
#include "game/save/saved.h"

namespace Gameplay::Offers {

using namespace Zorv::Save;
using Self = DailyBundlePurchaseOfferHandler;

// Static, since a payment may be settled before the store's layer is there.
static StaticSaved<Self, SaveValueInt> bundlePurchaseCount("BundlePurchaseCount", SaveOnChange());
static StaticSaved<Self, SaveValueDateTime> saveLastPurchaseDate("Last Purchased", SaveOnChange());

static const auto& Bundles() { return Data::DataAssetStoreBundles::BundlesOf(Data::BundleType::Daily); }

const Data::DataStoreBundle& Self::CurrentActiveBundle() {
  // With five rows, a count of 7 gives 7 % 5 = 2, the third row. The floor of 1 in
  // TotalBundleCount keeps the modulo from dividing by zero.
  return Bundles().at(CurrentPurchaseCount() % TotalBundleCount());
}

int Self::CurrentPurchaseCount() { return bundlePurchaseCount->Value(); }

int Self::TotalBundleCount() { return std::max(static_cast<int>(Bundles().size()), 1); }

bool Self::CanPurchase() { return engine::Time::LocalNow().Date() != LastPurchaseDate(); }

engine::DateTime Self::LastPurchaseDate() { return saveLastPurchaseDate->DateTime().Date(); }

// Bought on the 10th, it gives 6 hours at 18:00 that day, and minus 42 hours at 18:00 on the 12th.
engine::TimeSpan Self::TimeToNext() { return LastPurchaseDate().AddDays(1) - engine::Time::LocalNow(); }

void Self::OnPurchase(engine::DateTime day) {
  bundlePurchaseCount->SetValue(CurrentPurchaseCount() + 1);
  // The count has gone up either way. If today's bundle is already bought, a payment for yesterday
  // must not replace the date, or today's would be for sale again.
  if (CanPurchase()) saveLastPurchaseDate->SetValue(Zorv::Serialization::SerializableDateTime(day));
  OnBundlePurchased().RaiseGuarded();
}

void Self::WhenStarted() {
  OnBundlePurchased() += {this, [this] {
                            OnPurchaseAvailableStateChanged.Raise(CanPurchase());
                            OnUpdateRemainingTime.Raise(TimeToNext());
                          }};
  Zorv::Timing::SetTimer::StartTimer(1, {this, &Self::Refresh}, /*repeating=*/true, "DailyBundlerRefresh");
}

void Self::Refresh() {
  if (CanPurchase()) OnPurchaseAvailableStateChanged.Raise(true);
  OnUpdateRemainingTime.Raise(TimeToNext());
}

void Self::Describe(engine::TypeOf<Self>& type) { type.Base<engine::Component>(); }
static const engine::Registered<Self> registered;

}  // namespace Gameplay::Offers

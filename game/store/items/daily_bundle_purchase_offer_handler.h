// Sells a bundle a day.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/time/date_time.h"
#include "game/store/items/store_tables.h"

namespace Gameplay::Offers {

// The next comes the day after the last was bought, by the device's own calendar. They follow each other in the order
// of their table, again and again.
class DailyBundlePurchaseOfferHandler : public engine::Component {
 public:
  // An error while the table has none.
  static const Data::DataStoreBundle& CurrentActiveBundle();
  static int CurrentPurchaseCount();
  // At least 1.
  static int TotalBundleCount();
  static bool CanPurchase();
  // A day, without a time.
  static engine::DateTime LastPurchaseDate();
  static engine::TimeSpan TimeToNext();
  // For whoever hands over a daily bundle, with the day on which it was paid for. A later day keeps its own.
  static void OnPurchase(engine::DateTime day);

  static inline engine::StaticEvent<> OnBundlePurchased;
  // Every second while there is one to buy, and after each purchase.
  engine::Event<bool> OnPurchaseAvailableStateChanged;
  // Every second; negative while there is one to buy.
  engine::Event<engine::TimeSpan> OnUpdateRemainingTime;

  static void Describe(engine::TypeOf<DailyBundlePurchaseOfferHandler>& type);

 private:
  void WhenStarted() override;
  void Refresh();
};

}  // namespace Gameplay::Offers

// What the app store's stand-in knows of the player's subscriptions: a file for each that they ever had.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/platform/billing.h"
#include "engine/time/date_time.h"

namespace services {

// It goes on by itself, a period at a time, until it is cancelled. Then it ends with what is paid.
struct SubscriptionRecord {
  std::string baseProductId;
  engine::DateTime paidUntil;  // Of one that goes on, at least until then.
  bool isCancelled = false;

  bool Runs() const;
  // With the periods that have been paid for since.
  engine::DateTime PaidUntil(std::string_view period) const;
  void Cancel(std::string_view period);

  // The line in its file: "renews 2027-01-08T12:00:00Z", or "ends" and the date.
  void Write() const;
  static std::vector<SubscriptionRecord> ReadAll();

  // "P2W" later.
  static engine::DateTime After(engine::DateTime date, std::string_view period);
};

}  // namespace services

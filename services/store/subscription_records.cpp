/*
 * Keeps each subscription as one line of text and works out from the world clock whether it runs
 * and until when. Renewals are not written as they happen: PaidUntil adds the missing periods when
 * it is asked.
 */
#include "services/store/subscription_records.h"

#include "engine/storage/files.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "services/outside.h"
#include "services/world_clock.h"

namespace services {

using engine::DateTime;

static constexpr char kEnding[] = ".txt";
static constexpr std::string_view kRenews = "renews";

static std::filesystem::path Folder() { return Outside::File("subscriptions"); }

DateTime SubscriptionRecord::After(DateTime date, std::string_view period) {
  // Takes what is between the first and the last letter: "P2W" gives 2, and so 14 days.
  const int count = engine::ParseInt(engine::Trim(period.substr(1, period.size() - 2))).value_or(0);
  switch (period.back()) {
    case 'D':
      return date.AddDays(count);
    case 'W':
      return date.AddDays(7.0 * count);
    case 'M':
      return date.AddMonths(count);
    case 'Y':
      return date.AddYears(count);
    default:
      throw engine::Error("No period of days, weeks, months or years: " + std::string(period));
  }
}

// The date counts only after cancelling; a plan that goes on runs even if its written date is long
// past.
bool SubscriptionRecord::Runs() const { return !isCancelled || WorldClock::UtcNow() < paidUntil; }

DateTime SubscriptionRecord::PaidUntil(std::string_view period) const {
  DateTime end = paidUntil;
  while (!isCancelled && end <= WorldClock::UtcNow()) end = After(end, period);
  return end;
}

void SubscriptionRecord::Cancel(std::string_view period) {
  // Has to come before the mark is set, because PaidUntil adds no periods to a cancelled plan.
  paidUntil = PaidUntil(period);
  isCancelled = true;
}

void SubscriptionRecord::Write() const {
  engine::Files::WriteText(Folder() / (baseProductId + kEnding),
                           (isCancelled ? "ends " : std::string(kRenews) + " ") + paidUntil.ToString());
}

std::vector<SubscriptionRecord> SubscriptionRecord::ReadAll() {
  std::vector<SubscriptionRecord> records;
  for (const auto& file : engine::Files::List(Folder(), kEnding)) {
    const std::vector<std::string> words = engine::Split(engine::Trim(engine::Files::ReadText(file)), ' ');
    // The first word tells the state and the last is the date. Any first word but "renews" counts
    // as cancelled.
    records.push_back({file.stem().string(), DateTime::Parse(engine::Last(words)), words.front() != kRenews});
  }
  return records;
}

}  // namespace services

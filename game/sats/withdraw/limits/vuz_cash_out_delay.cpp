#include "game/sats/withdraw/limits/vuz_cash_out_delay.h"

#include "engine/text/values.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Game::Vuz {
namespace {

using engine::DateTime;
using engine::DateTimeKind;

// The ticks have to stay below 2^62, or they would run into these two flags.
constexpr std::uint64_t kLocalBit = 1ULL << 63;
constexpr std::uint64_t kUtcBit = 1ULL << 62;

}  // namespace

VuzCashOutDelay::VuzCashOutDelay(DateTime claimTime, int sats) : satsClaimed(sats) { SetCashOutDateTime(claimTime); }

DateTime VuzCashOutDelay::CashOutDateTime() const {
  // Empty text, text that is no number and a stored 0 all end up as 0, which stands for no time.
  const auto bits = static_cast<std::uint64_t>(engine::ParseInt64(cashOutDateTime).value_or(0));
  if (bits == 0) return engine::Time::TrustedLocalNow();
  const auto ticks = static_cast<std::int64_t>(bits & ~(kLocalBit | kUtcBit));
  // The stored ticks are UTC, so they are read as UTC first and then moved to the zone the device
  // has now; a change of zone keeps the instant.
  if (bits & kLocalBit) return DateTime::FromTicks(ticks, DateTimeKind::Utc).ToLocalTime();
  return DateTime::FromTicks(ticks, bits & kUtcBit ? DateTimeKind::Utc : DateTimeKind::Unspecified);
}

void VuzCashOutDelay::SetCashOutDateTime(DateTime value) {
  const bool isLocal = value.Kind() == DateTimeKind::Local;
  // The kind is asked of value itself, since the converted time no longer says Local. At most one
  // flag gets set.
  auto bits = static_cast<std::uint64_t>((isLocal ? value.ToUniversalTime() : value).Ticks());
  if (isLocal) bits |= kLocalBit;
  if (value.Kind() == DateTimeKind::Utc) bits |= kUtcBit;
  // With the local flag in the sign bit the text is a negative number; the getter's cast to
  // unsigned brings the same bits back.
  cashOutDateTime = std::to_string(static_cast<std::int64_t>(bits));
}

void VuzCashOutDelay::Describe(engine::TypeOf<VuzCashOutDelay>& type) {
  type.Field("cashOutDateTime", &VuzCashOutDelay::cashOutDateTime).Field("satsClaimed", &VuzCashOutDelay::satsClaimed);
}

}  // namespace Game::Vuz

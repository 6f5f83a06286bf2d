/*
 * Hashes a stored date range and describes its two ends to the type system.
 */
#include "game/save/serialization/serializable_date_range.h"

#include "engine/types/describe.h"

namespace Zorv::Serialization {

int SerializableDateRange::GetHashCode() const {
  // Multiplied in 64 bits, since 23 times a hash can exceed an int; the cast then keeps the low 32
  // bits.
  return static_cast<int>(std::int64_t{from.GetHashCode()} * 23 + to.GetHashCode() + 8993);
}

void SerializableDateRange::Describe(engine::TypeOf<SerializableDateRange>& type) {
  type.Base<General::DateRange>().Field("from", &SerializableDateRange::from).Field("to", &SerializableDateRange::to);
}
static const engine::Registered<SerializableDateRange> registered;

}  // namespace Zorv::Serialization

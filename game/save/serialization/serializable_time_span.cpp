/*
 * Hashes a duration and describes its four components to the type system, with a single text as
 * the short form.
 */
#include "game/save/serialization/serializable_time_span.h"

#include "engine/json/json.h"
#include "engine/types/describe.h"

namespace Zorv::Serialization {

// Hashes the total and not the components, so that spans that compare as equal, such as 90 minutes
// and 1 hour 30 minutes, hash alike.
int SerializableTimeSpan::GetHashCode() const {
  const std::int64_t ticks = TimeSpan().Ticks();
  return static_cast<int>(ticks ^ (ticks >> 32));
}

void SerializableTimeSpan::Describe(engine::TypeOf<SerializableTimeSpan>& type) {
  type.Field("days", &SerializableTimeSpan::days)
      .Field("hours", &SerializableTimeSpan::hours)
      .Field("minutes", &SerializableTimeSpan::minutes)
      .Field("seconds", &SerializableTimeSpan::seconds)
      .ShortForm([](SerializableTimeSpan& span, const engine::Json& json) {
        // Goes through FromTimeSpan, so a fraction of a second in the text is dropped.
        span = FromTimeSpan(engine::TimeSpan::Parse(json.AsText()));
      });
}
static const engine::Registered<SerializableTimeSpan> registered;

}  // namespace Zorv::Serialization

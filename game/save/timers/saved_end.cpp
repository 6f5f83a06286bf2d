#include "game/save/timers/saved_end.h"

#include "game/save/values/typed_save_values.h"

namespace Zorv::Timing {

engine::DateTime SavedEnd(Serialization::SerializableDateTime& end, engine::TimeSpan longest, engine::DateTime now) {
  if (end.DateTime() > now + longest) end.SetDateTime(now + longest);
  return end.DateTime();
}

engine::DateTime SavedEnd(Save::SaveValueDateTime& end, engine::TimeSpan longest, engine::DateTime now) {
  if (end.DateTime() > now + longest) end.SetValue(Serialization::SerializableDateTime(now + longest));
  return end.DateTime();
}

}  // namespace Zorv::Timing

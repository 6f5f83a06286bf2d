#include "game/save/values/typed_save_values.h"

namespace Zorv::Save {

SaveValueDateTime::SaveValueDateTime() = default;

engine::DateTime SaveValueDateTime::DateTime() { return Value() ? Value()->DateTime() : engine::DateTime(); }

}  // namespace Zorv::Save

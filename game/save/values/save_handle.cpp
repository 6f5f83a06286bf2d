/*
 * Throws the errors of Saved, for going through an empty one and for filling one with a value of
 * another class.
 */
#include "game/save/values/save_handle.h"

#include "engine/base/errors.h"

namespace Zorv::Save {

void SaveSlot::ThrowEmpty(const std::type_info& wanted) {
  throw engine::Error("A " + engine::CodeName(wanted) + " was used before its field was given a value.");
}

void SaveSlot::ThrowOtherClass(const std::type_info& wanted, const std::type_info& found) {
  throw engine::Error("A " + engine::CodeName(found) + " can't be used as a " + engine::CodeName(wanted) + ".");
}

}  // namespace Zorv::Save

/*
 * Holds the parts of the typed save values that are compiled once: the date value's constructor
 * and its read, and the type descriptions that the header declares as extern.
 */
#include "game/save/values/typed_save_values.h"

namespace Zorv::Save {

SaveValueDateTime::SaveValueDateTime() = default;

// While the optional is empty this gives a default DateTime, so callers who must tell "no date"
// from a date ask Value() instead.
engine::DateTime SaveValueDateTime::DateTime() { return Value() ? Value()->DateTime() : engine::DateTime(); }

}  // namespace Zorv::Save

// These stand outside Zorv::Save because a template may be instantiated explicitly only in a
// namespace that encloses its own.
template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueBool>>();
template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueInt>>();
template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueFloat>>();
template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueDouble>>();
template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueString>>();
template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueDateTime>>();
template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueListInt>>();
template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueListString>>();
template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueDictionaryStringBool>>();
template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueDictionaryStringInt>>();
template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueDictionaryStringFloat>>();

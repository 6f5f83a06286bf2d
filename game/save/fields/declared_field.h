// Questions about a declared save field and the class that has it.
#pragma once

#include "game/save/fields/attributes.h"
#include "game/save/values/multi_save_value.h"

namespace Zorv::Save {

// None unless the field is a Saved of that family: SaveValueClass or MultiSaveValueClass.
template <class Class>
const Class* ClassOfField(const engine::Field& field) {
  const auto* mark = field.type->marks.Find<const Class*>();
  return mark ? *mark : nullptr;
}

// A static field needs no object.
inline std::shared_ptr<void>& HeldBy(const engine::Field& field, void* object = nullptr) {
  return static_cast<SaveSlot*>(field.In(object))->held;
}

inline bool IsVariantOwner(const engine::Type& type) { return type.IsA(engine::TypeFor<ISaveValueVariant>()); }

}  // namespace Zorv::Save

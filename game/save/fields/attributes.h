// The marks with which a Describe declares what is saved, and how.
#pragma once

#include <string>
#include <string_view>

#include "engine/types/type.h"
#include "game/save/values/save_value_security.h"

namespace Zorv::Save {

// Marks of fields.

struct ManagedSaveAttribute : engine::NotSerialized {
  // Empty on a component's field: the names of its object and of the field make the key.
  std::string saveKey;
  bool saveOnValueChange = false;
  // A scene load leaves the field empty, and, unless it is a multi-save value, every field after it.
  bool blockAutoInitialization = false;
};

// On a Saved<SaveValue...>.
struct ManagedSaveValueAttribute : ManagedSaveAttribute {
  explicit ManagedSaveValueAttribute(std::string_view saveKey, bool saveOnValueChange = false,
                                     bool blockAutoInitialization = false);
};

// On a Saved<MultiSaveValueOf<...>>, which never saves on change.
struct ManagedMultiSaveValueAttribute : ManagedSaveAttribute {
  ManagedMultiSaveValueAttribute(std::string_view saveKey, std::string_view group, bool saveOnValueChange = false,
                                 bool blockAutoInitialization = false);

  std::string group;
};

struct SecurityCheckAttribute {
  SaveValueSecurityCheckType checkType = SaveValueSecurityCheckType::Unsecured;
};

// For credentials: the value is stored encrypted, enters no save state, and is never quoted in the log. It needs a
// declared key. Loading a state resets it like any other, unless its class is blocked from runtime resets.
struct ProtectedSaveValueAttribute {};

// For a credential inside a record: every text member of this name is stored encrypted and is empty in a save state.
// The rest of the value is saved like any other.
struct ProtectedMemberAttribute {
  std::string name;
};

// Marks of classes.

struct SaveCategoryAttribute {
  std::string category;
};

struct BlockContainedSaveValuesFromRuntimeResetAttribute {};

}  // namespace Zorv::Save

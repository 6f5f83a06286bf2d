/*
 * Builds the two field marks by filling their common base, to which the multi-save mark adds its
 * group.
 */
#include "game/save/fields/attributes.h"

namespace Zorv::Save {

// The inner braces stand for the NotSerialized base, and the rest follows the order of the
// members. Swapping the two flags in the struct would still compile, but exchange their meaning
// here.
ManagedSaveValueAttribute::ManagedSaveValueAttribute(std::string_view saveKey, bool saveOnValueChange,
                                                     bool blockAutoInitialization)
    : ManagedSaveAttribute{{}, std::string(saveKey), saveOnValueChange, blockAutoInitialization} {}

ManagedMultiSaveValueAttribute::ManagedMultiSaveValueAttribute(std::string_view saveKey, std::string_view group,
                                                               bool saveOnValueChange, bool blockAutoInitialization)
    : ManagedSaveAttribute{{}, std::string(saveKey), saveOnValueChange, blockAutoInitialization}, group(group) {}

}  // namespace Zorv::Save

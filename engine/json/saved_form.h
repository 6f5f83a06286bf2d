// Described values as the JSON that saves keep, with type tags and shared references.
//
// A std::shared_ptr or an Any is what can be null, of a derived class ("$type", "$content") or met twice ("$id",
// "$ref"). Scene objects and assets are not stored: a reference to one must be empty.
#pragma once

#include "engine/base/errors.h"
#include "engine/json/json.h"
#include "engine/types/type.h"

namespace engine {

// The outermost value is written under its run-time type and has no tag.
Json WriteSavedForm(const Type& type, const void* value);
// As a member declared as Any is written: with its tag.
Json WriteTaggedForm(const Any& value);

// A new value of exactly that type. Order, missing members and unknown ones don't matter, a null leaves a text, a
// collection or an inner record empty, and a record that holds one text may be written as that; any other flaw is an
// error. Safe for text from outside: it makes only what FindStoredType finds or the type declares, in bounded time and
// depth.
Any ReadSavedForm(const Type& type, const Json& json);

// A sound text that names a type or an enumeration's value which the game doesn't have, or no longer.
class UnknownName : public Error {
 public:
  using Error::Error;
};

// The type that a tag may make; never a component, an asset or a class without a description.
const Type* FindStoredType(std::string_view tag);

// The member names that the saved form keeps to itself.
inline constexpr std::string_view kTypeMember = "$type";
inline constexpr std::string_view kContentMember = "$content";
inline constexpr std::string_view kIdMember = "$id";
inline constexpr std::string_view kRefMember = "$ref";

inline bool IsReservedMember(std::string_view name) {
  return name == kTypeMember || name == kContentMember || name == kIdMember || name == kRefMember || name == "$version";
}

}  // namespace engine

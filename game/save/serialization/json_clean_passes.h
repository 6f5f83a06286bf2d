// Repairs of a stored entry that names enumeration values or types which the game no longer has.
#pragma once

#include "engine/json/json.h"

namespace engine {
struct Type;
}

namespace Zorv::Save {

// The warnings quote what they remove, so a secret entry is cleaned silently.
enum class CleanLog { Warnings, Silent };

// All of these change the node in place. A "$type" that is not a text is an error.
namespace JsonCleanPassMissingEnums {
void CleanJsonInvalidEnumValues(engine::Json& node, CleanLog log = CleanLog::Warnings);
void CleanEnumList(engine::Json& list, const engine::Type& itemType);
void CleanEnumDictionary(engine::Json& dictionary, const engine::Type& keyType, CleanLog log = CleanLog::Warnings);
}  // namespace JsonCleanPassMissingEnums

namespace JsonCleanPassMissingTypes {
void CleanJsonMissingTypes(engine::Json& node, CleanLog log = CleanLog::Warnings);
}

}  // namespace Zorv::Save

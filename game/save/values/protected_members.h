// Hides the text members of one name in a value's JSON, however deep they lie. An empty name changes nothing.
#pragma once

#include <string>
#include <string_view>

namespace Zorv::Save {

// A text that is no JSON is sealed as a whole.
std::string SealMembers(std::string_view json, std::string_view name, std::string_view saveKey);
// A member that was stored plain stays as it is; one that doesn't open on this phone becomes empty.
std::string OpenMembers(std::string_view json, std::string_view name, std::string_view saveKey);
std::string EmptyMembers(std::string_view json, std::string_view name);

}  // namespace Zorv::Save

// Type tags: the full names under which saved text names types.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

namespace engine {

struct Type;

inline constexpr std::string_view kListTag = "System.Collections.Generic.List`1";

// "Definition`2[[First, module],[Second, module]]"
std::string GenericTag(std::string_view definition, std::initializer_list<const Type*> arguments);

// One spelling for all tags of the same stored form: without modules, "Outer+Inner" with a dot, arrays and sets as
// lists. Empty for a tag that is malformed.
std::string PlainTag(std::string_view tag);

}  // namespace engine

// Finds a class by name where only the kinds of one base can be meant, so that namesakes elsewhere do no harm.
#pragma once

#include <string_view>

namespace engine {

struct Type;

// By a full name or a short one. A short name that two kinds of the base share is an error.
const Type* FindKindOf(const Type& base, std::string_view name);

}  // namespace engine

// The names of an enumeration's values, which are data in saves, settings and analytics.
#pragma once

#include "engine/types/describe.h"

namespace engine {

// The value's name, or its number when it has none.
template <class Enum>
std::string EnumName(Enum value) {
  const auto number = static_cast<std::int64_t>(value);
  const EnumValue* named = TypeFor<Enum>().FindValue(number);
  return named ? named->name : std::to_string(number);
}

// The value of exactly that name.
template <class Enum>
std::optional<Enum> ParseEnum(std::string_view name) {
  const EnumValue* named = TypeFor<Enum>().FindValue(name);
  return named ? std::optional(static_cast<Enum>(named->value)) : std::nullopt;
}

// From the lowest to the highest.
template <class Enum>
std::vector<Enum> EnumValues() {
  std::vector<Enum> values;
  for (const EnumValue& named : TypeFor<Enum>().values) values.push_back(static_cast<Enum>(named.value));
  return values;
}

}  // namespace engine

// The base of every id in the game: typed in code and data, yet compared and converted like a text.
#pragma once

#include <concepts>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/types/type_of.h"

namespace Zorv::Helper {

// An asset writes it as a plain text; saved JSON has { "value": text }. A kind of id needs no Describe of its own:
//
//   struct DropdownEventId : DropdownVariable {
//     using DropdownVariable::DropdownVariable;
//   };
class DropdownVariable {
 public:
  DropdownVariable() = default;
  explicit DropdownVariable(std::string_view text) : value(text) {}

  // An id that nobody has chosen reads as the empty text, but isn't equal to it.
  bool HasValue() const { return value.has_value(); }
  const std::string& Value() const;
  void SetValue(std::string_view text) { value = text; }

  std::string ToString() const { return Value(); }
  operator const std::string&() const { return Value(); }
  operator std::string_view() const { return Value(); }

  bool operator==(const DropdownVariable& other) const { return value == other.value; }
  bool operator==(std::string_view text) const { return value == text; }
  std::size_t GetHashCode() const { return value ? std::hash<std::string>()(*value) : 0; }

  static void Describe(engine::TypeOf<DropdownVariable>& type);
  template <class Id>
  static void Describe(engine::TypeOf<Id>& type) {
    type.template Base<DropdownVariable>();
  }

 private:
  std::optional<std::string> value;
};

}  // namespace Zorv::Helper

template <std::derived_from<Zorv::Helper::DropdownVariable> Id>
struct std::hash<Id> {
  std::size_t operator()(const Id& id) const { return id.GetHashCode(); }
};

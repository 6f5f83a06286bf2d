// The named values that reports carry.
#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/types/enums.h"

namespace engine {
class Decimal;
}

namespace Zorv::Analytics {

// The longest text that the service takes in one parameter, in UTF-16 units.
inline constexpr int MaxParameterLength = 100;

// A number, a text, a truth value, an enumeration's value, anything with a ToString, or nothing. All that matters of
// it later is its text, alike on every device, and whether that stands for a number.
class ParameterValue {
 public:
  ParameterValue() = default;
  ParameterValue(std::string value) : text(std::move(value)) {}
  ParameterValue(std::string_view value) : text(value) {}
  ParameterValue(const char* value) : text(value) {}
  template <std::same_as<bool> Bool>
  ParameterValue(Bool truth) : text(truth ? "True" : "False") {}

  template <std::integral Whole>
    requires(!std::same_as<Whole, bool>)
  ParameterValue(Whole number) : text(std::to_string(number)), isNumber(true) {}
  ParameterValue(float number);
  ParameterValue(double number);
  ParameterValue(const engine::Decimal& number);

  template <class Enum>
    requires std::is_enum_v<Enum>
  ParameterValue(Enum value) : text(engine::EnumName(value)) {}
  template <class Value>
    requires requires(const Value& value) { value.ToString(); }
  ParameterValue(const Value& value) : text(value.ToString()) {}
  template <class Value>
  ParameterValue(const std::optional<Value>& value)
      : ParameterValue(value ? ParameterValue(*value) : ParameterValue()) {}

  // Empty for nothing.
  const std::string& Text() const { return text; }
  bool IsNumber() const { return isNumber; }

  bool operator==(const ParameterValue&) const = default;

 private:
  std::string text;
  bool isNumber = false;
};

struct EventParameter {
  std::string name;
  ParameterValue value;

  bool operator==(const EventParameter&) const = default;
};

// They keep their order, and a name may stand more than once: {{"screen", screenId}, {"count", 3}}
using EventParameters = std::vector<EventParameter>;

// One parameter `name` where the text fits; else its pieces, each named `pieceName` and a number.
EventParameters CutToFit(std::string name, std::string text, std::string_view pieceName, int firstPieceNumber);

// With one more for each value: "category", "category2", "category3" and so on.
EventParameters WithNumbered(EventParameters parameters, const std::string& name,
                             const std::vector<std::string>& values);

// A value attached to the player, by which reports are segmented and remote configuration is aimed.
struct UserProperty {
  std::string Key;
  ParameterValue Value;
  bool OnlySetOnce = false;  // In the life of an installation.
  bool CouldImmediatelyChangeUserSegment = false;
};

}  // namespace Zorv::Analytics

/*
 * Turns one value into text and back by a switch on the kind of its type. Single values go through
 * the number, truth value and text helpers, and a kind without a case of its own takes the plain
 * record form. The two directions aren't symmetrical: single characters, and whole numbers of a
 * type other than int, can be written but not read.
 */
#include "game/save/serialization/lightweight_json_serializer_wrapper.h"

#include "engine/base/errors.h"
#include "engine/text/number_format.h"
#include "engine/text/values.h"

namespace Save {

using engine::Any;
using engine::TypeKind;

std::string LightweightJsonSerializerWrapper::ToJson(const Any& holder) {
  // Unwrapping comes first, so that an empty pointer inside the holder is caught by the same check
  // as an empty holder.
  const Any value = holder.Unwrapped();
  if (!value) throw engine::Error("There is no value to write.");
  const engine::Type& type = *value.GetType();
  switch (type.kind) {
    case TypeKind::Bool:
      return engine::ToText(*value.As<bool>());
    case TypeKind::Integer:
      return engine::FormatNumber(type.GetInteger(value.Address()));
    case TypeKind::Float:
      return engine::FormatNumber(*value.As<float>());
    case TypeKind::Double:
      return engine::FormatNumber(*value.As<double>());
    case TypeKind::Char:
      return {*value.As<char>()};
    case TypeKind::Text:
      return *value.As<std::string>();
    default:
      return engine::WritePlainRecord(type, value.Address()).Print(engine::Json::Style::Standard);
  }
}

Any LightweightJsonSerializerWrapper::FromJson(const engine::Type& type, std::string_view text) {
  // Must come before the switch, where the kind Integer is an error. A text such as "many" gives
  // 0.
  if (&type == &engine::TypeFor<int>()) return Any::Of(engine::ParseInt(text).value_or(0));
  switch (type.kind) {
    case TypeKind::Bool:
      return Any::Of(engine::ParseBool(text).value_or(false));
    case TypeKind::Float:
      return Any::Of(engine::ParseFloat(text, engine::Culture::Current()).value_or(0));
    case TypeKind::Double:
      return Any::Of(engine::ParseDouble(text, engine::Culture::Current()).value_or(0));
    case TypeKind::Text:
      return Any::Of(std::string(text));
    case TypeKind::Integer:
    case TypeKind::Char:
      throw engine::Error("Serializer doesn't handle primitive type: " + type.name);
    default:
      return engine::ReadPlainRecord(type, engine::Json::Parse(text));
  }
}

}  // namespace Save

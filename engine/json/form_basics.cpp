/*
 * Turns single values into Json and back with the help of their type descriptions. IsScalar tells
 * which types WriteScalar and ReadScalar take; enums have a reader of their own. The other helpers
 * decide which fields are stored and which types a text may create, and limit how deep a walk
 * goes. Whatever doesn't fit is thrown as an error.
 */
#include "engine/json/form_basics.h"

#include <charconv>
#include <cmath>

#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine::detail {
namespace {

// Json holds doubles, and widening 0.1f directly would give 0.10000000149011612. Going through the
// float's shortest text, "0.1", gives the double 0.1 instead.
double AsWrittenByHand(float number) {
  char text[32];
  double widened = number;
  std::from_chars(text, std::to_chars(text, std::end(text), number).ptr, widened);
  return widened;
}

std::int64_t WholeNumber(const Json& json) {
  if (json.IsInteger()) return json.AsInteger();
  // In the default rounding mode halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
  const double rounded = std::nearbyint(json.AsNumber());
  // Written as a negation so that NaN, which fails every comparison, is refused too. The upper
  // bound is exclusive because 2^63 doesn't fit, while -2^63 does.
  if (!(rounded >= -0x1p63 && rounded < 0x1p63)) throw Error("The number doesn't fit into a whole number.");
  return static_cast<std::int64_t>(rounded);
}

std::int64_t NamedValue(const Type& type, std::string_view name) {
  const EnumValue* named = type.FindValue(name);
  if (!named) throw UnknownName(type.fullName + " has no value \"" + std::string(name) + "\".");
  return named->value;
}

// For "A,B" it adds the value of A, drops "A,", then adds that of B. An empty text gives 0. Blanks
// are not trimmed: "A, B" looks up " B".
std::int64_t NamedFlags(const Type& type, std::string_view names) {
  std::int64_t flags = 0;
  while (!names.empty()) {
    const std::string_view name = names.substr(0, names.find(','));
    flags |= NamedValue(type, name);
    // The last name has no comma behind it; the minimum keeps the cut within the text.
    names.remove_prefix(std::min(name.size() + 1, names.size()));
  }
  return flags;
}

}  // namespace

bool IsScalar(const Type& type) {
  using enum TypeKind;
  // A type with toText counts whatever its kind, and the default branch of WriteScalar relies on
  // that.
  return type.kind == Bool || type.kind == Integer || type.kind == Float || type.kind == Double || type.kind == Char ||
         type.kind == Text || type.toText;
}

Json WriteScalar(const Type& type, const void* value) {
  switch (type.kind) {
    case TypeKind::Bool:
      return *static_cast<const bool*>(value);
    case TypeKind::Integer:
      return type.GetInteger(value);
    case TypeKind::Float:
      return AsWrittenByHand(*static_cast<const float*>(value));
    case TypeKind::Double:
      return *static_cast<const double*>(value);
    case TypeKind::Char:
      // Read as unsigned, since a plain char may be negative. A byte above 127 alone would not be
      // valid UTF-8.
      if (*static_cast<const unsigned char*>(value) > 127) throw Error("A single character must be ASCII.");
      return std::string(1, *static_cast<const char*>(value));
    case TypeKind::Text:
      return *static_cast<const std::string*>(value);
    default:
      return type.toText(value);
  }
}

void ReadScalar(const Type& type, void* value, const Json& json) {
  switch (type.kind) {
    case TypeKind::Bool:
      *static_cast<bool*>(value) = json.AsBool();
      return;
    case TypeKind::Integer:
      return type.SetInteger(value, WholeNumber(json));
    case TypeKind::Float:
      *static_cast<float*>(value) = static_cast<float>(json.AsNumber());
      return;
    case TypeKind::Double:
      *static_cast<double*>(value) = json.AsNumber();
      return;
    case TypeKind::Char:
      // The size counts bytes, so a character that takes two or more in UTF-8 is refused.
      if (json.AsText().size() != 1) throw Error("Expected a single character.");
      *static_cast<char*>(value) = json.AsText()[0];
      return;
    case TypeKind::Text:
      *static_cast<std::string*>(value) = json.IsNull() ? "" : json.AsText();
      return;
    default:
      return type.fromText(value, json.AsText());
  }
}

void ReadEnum(const Type& type, void* value, const Json& json) {
  // A number is passed on without being looked up among the named values.
  if (json.IsInteger()) return type.SetInteger(value, json.AsInteger());
  type.SetInteger(value, type.isFlags ? NamedFlags(type, json.AsText()) : NamedValue(type, json.AsText()));
}

bool IsStored(const Field& field, const Type& record) {
  if (!field.isSerialized || field.type->kind == TypeKind::SceneEvent) return false;
  return field.declaredBy == &record || record.FindField(field.name)->declaredBy == field.declaredBy;
}

bool BelongsToScenes(const Type& type) { return type.IsA(TypeFor<Component>()) || type.IsA(TypeFor<Object>()); }

Any MakeForReading(const Type& type) {
  if (type.isAbstract || type.kind == TypeKind::Opaque || BelongsToScenes(type)) {
    throw Error("A text can't make a " + type.fullName + ".");
  }
  return type.Make();
}

Nesting::Nesting(int& depth) : depth(depth) {
  // An optional or a pointer is a step of the walk without being one of the text.
  if (depth == 3 * Json::kMaxDepth) throw Error("The value is nested too deeply.");
  // Counted only after the check: when a constructor throws, the destructor doesn't run, and
  // nothing would take the step back.
  ++depth;
}

}  // namespace engine::detail

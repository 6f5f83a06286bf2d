// A JSON value as a tree that can be read and edited.
#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

// Objects keep their members in order, and whole and fractional numbers stay apart; both count for equality.
// Asking a value for what is not its kind is an engine::Error.
class Json {
 public:
  enum class Kind { Null, Bool, Integer, Real, Text, List, Object };

  enum class Style {
    Stored,    // Saves: ASCII only, the escapes \a and \0, bare Infinity and NaN.
    Standard,  // Servers and tools: strict JSON in UTF-8, with null for a number that is not finite.
  };

  struct Member;
  using List = std::vector<Json>;
  using Object = std::vector<Member>;

  // Lists and objects nested deeper than this are neither read nor printed.
  static constexpr int kMaxDepth = 128;

  Json();
  Json(std::nullptr_t);
  template <std::same_as<bool> Bool>  // A template, so that no pointer turns into a truth value.
  Json(Bool truth) : value(truth) {}
  Json(int number);
  Json(std::int64_t number);
  Json(double number);
  Json(const char* text);
  Json(std::string_view text);
  Json(std::string text);
  Json(List items);
  Json(Object members);

  Json(const Json& other);
  Json(Json&& other) noexcept;
  Json& operator=(Json other) noexcept;  // By value: a node may be given one of its own children.
  ~Json();

  // Reads both styles. Of a member name that stands twice the last value holds. Errors tell line and column.
  static Json Parse(std::string_view text);
  // For files written by hand: also takes // comments, trailing commas and member names without quotes
  // (letters, digits, _ and $), and rejects a member name that stands twice.
  static Json ParseAuthored(std::string_view text);

  Kind GetKind() const { return static_cast<Kind>(value.index()); }
  bool IsNull() const { return GetKind() == Kind::Null; }
  bool IsBool() const { return GetKind() == Kind::Bool; }
  bool IsInteger() const { return GetKind() == Kind::Integer; }
  bool IsReal() const { return GetKind() == Kind::Real; }
  bool IsNumber() const { return IsInteger() || IsReal(); }
  bool IsText() const { return GetKind() == Kind::Text; }
  bool IsList() const { return GetKind() == Kind::List; }
  bool IsObject() const { return GetKind() == Kind::Object; }

  bool AsBool() const;
  std::int64_t AsInteger() const;
  double AsNumber() const;  // Of a whole number too.
  const std::string& AsText() const;

  const List& Items() const;
  List& Items();
  const Object& Members() const;
  Object& Members();

  // Null when the member is missing or this is no object. Like Set and Remove it goes through the members one by
  // one: build a large object by appending to Members().
  const Json* Find(std::string_view name) const;
  Json* Find(std::string_view name);
  // Replaces the member's value in its place, or appends it; returns the value where it now stands.
  Json& Set(std::string_view name, Json memberValue);
  bool Remove(std::string_view name);

  // A text as it is, "True" and "False", the shortest number, "null", lists and objects as stored JSON.
  std::string ToText() const;
  // Compact, without spaces or line breaks.
  std::string Print(Style style = Style::Stored) const;

  // Where it starts in the text that ParseAuthored read; otherwise 0. It doesn't count for equality.
  int Line() const { return line; }
  void SetLine(int number) { line = number; }

  bool operator==(const Json& other) const;

 private:
  void Expect(Kind kind) const;

  std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Object> value;
  int line = 0;
};

struct Json::Member {
  std::string name;
  Json value;

  bool operator==(const Member&) const = default;
};

// For messages: "null", "a whole number", "a list", ...
std::string_view KindName(Json::Kind kind);

}  // namespace engine

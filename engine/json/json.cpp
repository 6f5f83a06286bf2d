/*
 * Builds, reads and edits the tree. A value's kind is the index of what its variant holds, so
 * Json::Kind, the variant's types and the names in KindName must keep the same order. The typed
 * getters call Expect first, which throws an Error naming both kinds before std::get could fail.
 */
#include "engine/json/json.h"

#include <utility>

#include "engine/base/errors.h"
#include "engine/text/shortest_text.h"

namespace engine {

Json::Json() = default;
Json::Json(std::nullptr_t) {}
Json::Json(int number) : value(std::int64_t{number}) {}
Json::Json(std::int64_t number) : value(number) {}
Json::Json(double number) : value(number) {}
Json::Json(const char* text) : value(std::string(text)) {}
Json::Json(std::string_view text) : value(std::string(text)) {}
Json::Json(std::string text) : value(std::move(text)) {}
Json::Json(List items) : value(std::move(items)) {}
Json::Json(Object members) : value(std::move(members)) {}

// Defaulted here, where Json::Member is complete, as copying and destroying a vector of members
// requires.
Json::Json(const Json& other) = default;
Json::Json(Json&& other) noexcept = default;
Json::~Json() = default;

Json& Json::operator=(Json other) noexcept {
  // By now other no longer depends on this tree, so the old value may be destroyed even if other
  // was copied from inside it.
  value = std::move(other.value);
  line = other.line;
  return *this;
}

bool Json::AsBool() const {
  Expect(Kind::Bool);
  return std::get<bool>(value);
}

std::int64_t Json::AsInteger() const {
  Expect(Kind::Integer);
  return std::get<std::int64_t>(value);
}

double Json::AsNumber() const {
  // Past 2^53 a double can't hold every whole number, so the last digits may change.
  if (IsInteger()) return static_cast<double>(AsInteger());
  Expect(Kind::Real);
  return std::get<double>(value);
}

const std::string& Json::AsText() const {
  Expect(Kind::Text);
  return std::get<std::string>(value);
}

const Json::List& Json::Items() const {
  Expect(Kind::List);
  return std::get<List>(value);
}

// The cast is allowed because this object is not const, and it keeps the kind check in one place.
Json::List& Json::Items() { return const_cast<List&>(std::as_const(*this).Items()); }

const Json::Object& Json::Members() const {
  Expect(Kind::Object);
  return std::get<Object>(value);
}

Json::Object& Json::Members() { return const_cast<Object&>(std::as_const(*this).Members()); }

const Json* Json::Find(std::string_view name) const {
  if (!IsObject()) return nullptr;
  for (const Member& member : Members()) {
    if (member.name == name) return &member.value;
  }
  return nullptr;
}

Json* Json::Find(std::string_view name) { return const_cast<Json*>(std::as_const(*this).Find(name)); }

Json& Json::Set(std::string_view name, Json memberValue) {
  if (Json* present = Find(name)) return *present = std::move(memberValue);
  // On anything but an object Find gives null and Members() throws, so a null never turns into an
  // object here. The returned reference holds until the members next change.
  return Members().emplace_back(Member{std::string(name), std::move(memberValue)}).value;
}

bool Json::Remove(std::string_view name) {
  Object& members = Members();
  for (auto member = members.begin(); member != members.end(); ++member) {
    if (member->name != name) continue;
    members.erase(member);
    // Leaves at once, because erase has invalidated the iterator.
    return true;
  }
  return false;
}

std::string Json::ToText() const {
  if (IsText()) return AsText();
  if (IsBool()) return AsBool() ? "True" : "False";
  if (IsReal()) return ShortestText(AsNumber());
  // Whole numbers, null, lists and objects end up here.
  return Print();
}

// NaN equals nothing, so a tree that contains one differs from its own copy.
bool Json::operator==(const Json& other) const { return value == other.value; }

void Json::Expect(Kind kind) const {
  if (GetKind() == kind) return;
  throw Error("Expected " + std::string(KindName(kind)) + " but found " + std::string(KindName(GetKind())) + ".");
}

std::string_view KindName(Json::Kind kind) {
  constexpr std::string_view kNames[] = {"null",   "true or false", "a whole number", "a number",
                                         "a text", "a list",        "an object"};
  return kNames[static_cast<int>(kind)];
}

}  // namespace engine

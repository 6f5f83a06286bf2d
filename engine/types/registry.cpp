/*
 * Owns the description of each known type and answers lookups from an index that is built on the
 * first query. The detail functions fill the descriptions while types are being built. Naming or
 * registering a type discards the index, and the next query builds it again from all types. The
 * types themselves live in a deque that only grows at its end, so pointers to them stay good
 * throughout.
 */
#include "engine/types/registry.h"

#include <algorithm>
#include <bit>
#include <deque>
#include <map>
#include <tuple>
#include <typeindex>
#include <unordered_map>

#include "engine/base/errors.h"
#include "engine/text/strings.h"
#include "engine/types/kinds.h"
#include "engine/types/tags.h"

namespace engine {
namespace {

struct Index {
  std::vector<const Type*> registered;
  std::map<std::string, const Type*, std::less<>> byFullName;
  std::multimap<std::string, const Type*, std::less<>> byName;
};

struct Known {
  std::deque<Type> types;
  std::unordered_map<std::type_index, const Type*> byId;
  std::optional<Index> index;
};

Known& KnownTypes() {
  // Made on first use, since static initialisers of other files may come here before this file's
  // own have run. It is never deleted, so code that runs at exit can still use it.
  static auto* known = new Known();
  return *known;
}

// How much of a stored text a value of this type may lose or refuse, against others of the same tag.
int Narrowness(const Type& type) {
  // A pointer scores 0, an optional 1 and a plain value 2. They can share a tag because the first
  // two bear the name of what they hold.
  if (type.kind == TypeKind::Optional || type.kind == TypeKind::Pointer) return type.kind == TypeKind::Optional;
  if (type.kind != TypeKind::List && type.kind != TypeKind::Map) return 2;
  // A std::vector<int> gets 0 + 2 = 2, a std::set<int> 4 * 2 + 2 = 10, since it drops repeats and
  // also sorts.
  return 4 * (type.isSet + type.reorders) + Narrowness(*type.item);
}

const Index& GetIndex() {
  Known& known = KnownTypes();
  if (known.index) return *known.index;
  Index index;
  for (const Type& type : known.types) {
    // Register alone sets the file, so an empty one means a type that is known merely by being
    // used.
    if (!type.file.empty()) index.registered.push_back(&type);
    // An optional or a pointer bears the name of what it holds.
    if (type.kind == TypeKind::Optional || type.kind == TypeKind::Pointer) continue;
    if (const std::string tag = PlainTag(type.fullName); !tag.empty()) {
      const Type*& named = index.byFullName[tag];
      // A vector and a set of the same item have one tag. The less narrow one takes it, and
      // between equals the one that was made first keeps it.
      if (!named || Narrowness(type) < Narrowness(*named)) named = &type;
    }
    // In asset files "Object" is the scene object.
    if (type.kind != TypeKind::Any) index.byName.emplace(type.name, &type);
  }
  std::ranges::sort(index.registered, {},
                    [](const Type* type) { return std::tie(type->order, type->file, type->line); });
  return known.index.emplace(std::move(index));
}

const Type* OnlyTypeNamed(std::string_view name, const Type* base) {
  const Type* found = nullptr;
  for (auto [entry, end] = GetIndex().byName.equal_range(name); entry != end; ++entry) {
    const Type* type = entry->second;
    // Namesakes outside the base are passed over before the check for a second match, so they
    // can't make a name ambiguous.
    if (base && !type->IsA(*base)) continue;
    if (found) throw Error(std::string(name) + " could be " + found->fullName + " or " + type->fullName + ".");
    found = type;
  }
  return found;
}

std::string BuiltInName(const Type& type) {
  switch (type.kind) {
    case TypeKind::Bool:
      return "System.Boolean";
    case TypeKind::Integer:
      if (type.size == 1) return type.isSigned ? "System.SByte" : "System.Byte";
      // The size is in bytes: a signed integer of 4 gives "System.Int32". One byte has names of
      // its own above.
      return (type.isSigned ? "System.Int" : "System.UInt") + std::to_string(8 * type.size);
    case TypeKind::Float:
      return "System.Single";
    case TypeKind::Double:
      return "System.Double";
    case TypeKind::Char:
      return "System.Char";
    case TypeKind::Text:
      return "System.String";
    case TypeKind::Any:
      return "System.Object";
    case TypeKind::List:
      return GenericTag(kListTag, {type.item});
    case TypeKind::Map:
      return GenericTag("System.Collections.Generic.Dictionary`2", {type.key, type.item});
    case TypeKind::Optional:
    case TypeKind::Pointer:
      return type.item->fullName;
    default:
      return type.fullName;
  }
}

}  // namespace

// The reference leads into the index, so it holds until the next type is named or registered.
const std::vector<const Type*>& TypeRegistry::All() { return GetIndex().registered; }

std::vector<const Type*> TypeRegistry::Family(const Type& base) {
  std::vector<const Type*> members;
  for (const Type* type : All()) {
    if (type != &base && !type->isAbstract && type->IsA(base)) members.push_back(type);
  }
  return members;
}

const Type* TypeRegistry::Find(const std::type_info& id) {
  const auto found = KnownTypes().byId.find(id);
  return found == KnownTypes().byId.end() ? nullptr : found->second;
}

const Type* TypeRegistry::FindByFullName(std::string_view fullName) {
  const auto& byFullName = GetIndex().byFullName;
  const auto found = byFullName.find(PlainTag(fullName));
  return found == byFullName.end() ? nullptr : found->second;
}

const Type* TypeRegistry::FindByName(std::string_view name) {
  // A full name wins outright, even when several types have it as their short name.
  if (const Type* type = FindByFullName(name)) return type;
  return OnlyTypeNamed(name, nullptr);
}

const Type* FindKindOf(const Type& base, std::string_view name) {
  // A type of that full name outside the base doesn't end the search; the short names of the
  // base's kinds are still tried.
  if (const Type* type = TypeRegistry::FindByFullName(name); type && type->IsA(base)) return type;
  return OnlyTypeNamed(name, &base);
}

Type& detail::NewType(const std::type_info& id, std::size_t size) {
  Type& type = KnownTypes().types.emplace_back();
  KnownTypes().byId.emplace(id, &type);
  type.id = &id;
  type.size = size;

  std::string name = CodeName(id);
  // This goes first, while the "::" behind it is still there: "orchard::(anonymous
  // namespace)::Pear" ends as "orchard.Pear".
  name = Replace(name, "(anonymous namespace)::", "");
  name = Replace(name, "::", ".");
  name = Replace(name, ", ", ";");
  SetFullName(type, std::move(name));
  return type;
}

void detail::SetFullName(Type& type, std::string fullName) {
  const auto arguments = fullName.find_first_of("<`");
  // The search starts at the arguments and goes back, so dots inside them don't count. Without any
  // dot, npos + 1 below is 0 and the whole text is the name.
  const auto dot = fullName.rfind('.', arguments);
  type.isGeneric = arguments != std::string::npos;
  type.nameSpace = dot == std::string::npos ? "" : fullName.substr(0, dot);
  type.name = fullName.substr(dot + 1);
  type.fullName = std::move(fullName);
  KnownTypes().index.reset();
}

Field& detail::AddField(Type& type, std::string_view name, const Type& valueType, std::ptrdiff_t offset,
                        bool isSerialized) {
  return type.ownFields.emplace_back(Field{name, &valueType, &type, offset, isSerialized});
}

void detail::AddOperation(Type& type, const Operation& operation) { type.ownOperations.push_back(operation); }

void detail::AddInterface(Type& type, Type::Parent interface) {
  type.interfaces.push_back(interface);
  // An interface learns of its role from those that implement it. The cast is allowed because the
  // objects in the deque aren't const.
  const_cast<Type*>(interface.type)->isInterface = true;
}

void detail::NameBuiltInType(Type& type) { SetFullName(type, BuiltInName(type)); }

// The compiler spells the values as "{(Fruit)-1, Fruit::Apple, Fruit::Pear, (Fruit)2}".
void detail::ListEnumValues(Type& type, std::string_view spelledValues, int firstValue) {
  std::string_view rest = spelledValues.substr(0, spelledValues.find_last_not_of("]}>") + 1);
  for (int value = firstValue;; ++value) {
    const auto comma = rest.find(',');
    const std::string_view spelled = rest.substr(0, comma);
    // "Fruit::Apple" is cut behind its last colon and gives "Apple". "(Fruit)2" is cut at the ")",
    // which marks a number without a name; it is skipped, but the value still counts on.
    const auto before = spelled.find_last_of(":) {");
    if (spelled[before] != ')') SetEnumValue(type, std::string(spelled.substr(before + 1)), value);
    if (comma == std::string_view::npos) return;
    rest.remove_prefix(comma + 1);
  }
}

void detail::SetEnumValue(Type& type, std::string name, std::int64_t value) {
  // A name given in Describe comes after those found by the search, so it replaces the found one.
  // The list keeps one entry for each number and stays sorted.
  std::erase_if(type.values, [&](const EnumValue& listed) { return listed.value == value; });
  type.values.insert(std::ranges::lower_bound(type.values, value, {}, &EnumValue::value), {std::move(name), value});
}

void detail::Register(const Type& type, std::string_view file, int line) {
  const_cast<Type&>(type).file = file;
  const_cast<Type&>(type).line = line;
  KnownTypes().index.reset();
}

}  // namespace engine

/*
 * Answers questions about type families by scanning the engine's type registry, and makes objects
 * of the types it finds. IsSubclass decides who belongs, Scan collects the members, and
 * GetConcreteDerivedTypes keeps each list in a shared cache. The functions that create objects
 * build on those lists or on TryGetType, pass over scene components, and leave the making to
 * MakeConcrete, which refuses abstract types.
 */
#include "game/framework/types/assembly_helper.h"

#include <algorithm>
#include <map>

#include "engine/base/errors.h"
#include "engine/scene/component.h"
#include "game/framework/text/string_helper.h"

namespace Zorv::Helper::AssemblyHelper {
namespace {

using engine::Type;
using engine::TypeRegistry;

// Callers hold references into these maps. A std::map never moves its entries, so a returned list
// stays valid while others are added.
struct TypeLookup {
  std::map<const Type*, TypeList> derivedTypeLookup;
  std::map<std::string, TypeList, std::less<>> derivedFromGenericLookup;
  std::map<std::string, const Type*, std::less<>> typeNameToTypeLookup;
};
constinit engine::Static<TypeLookup> cache;

bool IsSceneComponent(const Type& type) { return type.IsA(engine::TypeFor<engine::Component>()); }

// Looks only at the direct base of each registered type. A class that implements an interface does
// not count as its subclass.
bool TypeHasSubClass(const Type& type) {
  return std::ranges::any_of(TypeRegistry::All(), [&](const Type* other) { return other->base.type == &type; });
}

// C++ could make a class that only its Describe calls abstract.
engine::Any MakeConcrete(const Type& type, std::span<const engine::Any> constructorArgs = {}) {
  if (type.isAbstract) throw engine::Error(type.fullName + " is abstract and can't be made.");
  return type.Make(constructorArgs);
}

// The option is compared as a whole value, so one call applies at most one of the two filters.
template <class IsMember>
TypeList Scan(RetrievalOptions options, IsMember isMember) {
  TypeList members;
  for (const Type* type : TypeRegistry::All()) {
    if (!isMember(*type)) continue;
    if (options == RetrievalOptions::NonSceneComponent && IsSceneComponent(*type)) continue;
    if (options == RetrievalOptions::TypesWithNoSubClasses && TypeHasSubClass(*type)) continue;
    members.push_back(type);
  }
  return members;
}

}  // namespace

const TypeList& GetConcreteDerivedTypes(const Type& baseType, RetrievalOptions retrievalOptions) {
  const auto [entry, isNew] = cache->derivedTypeLookup.try_emplace(&baseType);
  // A new entry, not an empty list, triggers the scan, so a base without members is scanned only
  // once.
  if (isNew) {
    entry->second = Scan(retrievalOptions, [&](const Type& type) {
      return IsSubclass(baseType, type) && (baseType.isInterface || !type.isAbstract);
    });
  }
  return entry->second;
}

const TypeList& GetConcreteDerivedTypes(OpenGeneric baseType, RetrievalOptions retrievalOptions) {
  const auto [entry, isNew] = cache->derivedFromGenericLookup.try_emplace(std::string(baseType.fullName));
  if (isNew) {
    entry->second =
        Scan(retrievalOptions, [&](const Type& type) { return IsSubclass(baseType, type) && !type.isAbstract; });
  }
  return entry->second;
}

const Type* TryGetFirstConcreteDerivedType(const Type& baseType, RetrievalOptions retrievalOptions) {
  const TypeList& members = GetConcreteDerivedTypes(baseType, retrievalOptions);
  return members.empty() ? nullptr : members.front();
}

bool IsSubclass(const Type& parentType, const Type& subType) {
  if (parentType.isGeneric && !parentType.isInterface) return false;
  // IsA also holds for a type and itself, hence the comparison of addresses.
  return &subType != &parentType && subType.IsA(parentType);
}

bool IsSubclass(OpenGeneric parentType, const Type& subType) {
  // The walk starts at subType itself, so a construction of the template matches too. It follows
  // base classes only, and cuts each generic name at its first "<" or "`" to compare it without
  // arguments.
  for (const Type* level = &subType; level; level = level->base.type) {
    const std::string_view name = level->fullName;
    if (level->isGeneric && name.substr(0, name.find_first_of("<`")) == parentType.fullName) return true;
  }
  return false;
}

bool DoesClassExist(std::string_view className) {
  return std::ranges::any_of(TypeRegistry::All(), [&](const Type* type) { return type->name == className; });
}

const Type* TryGetType(std::string_view typeName, const Type* baseType) {
  const auto fits = [&](const Type* type) { return type && (!baseType || IsSubclass(*baseType, *type)); };
  auto& known = cache->typeNameToTypeLookup;
  // A cached type may have been found for another base, so it has to fit this one as well; if it
  // doesn't, the search runs again and may replace the entry. Failures are not cached.
  if (const auto cached = known.find(typeName); cached != known.end() && fits(cached->second)) return cached->second;

  if (const Type* exact = TypeRegistry::FindByFullName(typeName); fits(exact))
    return known[std::string(typeName)] = exact;
  if (typeName.find('.') == std::string_view::npos) return nullptr;
  const std::string shortName = StringHelper::RemoveNamespace(typeName);
  for (const Type* type : TypeRegistry::All()) {
    // Where several namespaces share a short name, the first type in registry order that fits the
    // base wins.
    if (type->name == shortName && fits(type)) return known[std::string(typeName)] = type;
  }
  return nullptr;
}

std::vector<engine::Any> CreateInstancesOf(const Type& baseType, RetrievalOptions retrievalOptions,
                                           std::span<const engine::Any> constructorArgs) {
  std::vector<engine::Any> instances;
  for (const Type* type : GetConcreteDerivedTypes(baseType, retrievalOptions)) {
    // Scene components are passed over before anything is made, so they cause no error even if
    // abstract.
    if (!IsSceneComponent(*type)) instances.push_back(MakeConcrete(*type, constructorArgs));
  }
  return instances;
}

engine::Any TryCreateInstance(const Type& baseType, std::string_view typeName) {
  const Type* type = TryGetType(typeName, &baseType);
  return type && !IsSceneComponent(*type) ? MakeConcrete(*type) : engine::Any();
}

}  // namespace Zorv::Helper::AssemblyHelper

// Finds the members of a family, the types that derive from a base class or implement an interface, and makes them.
//
// A type joins by naming the base in its Describe and being Registered. Results come in the registry's order.
#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/types/describe.h"

namespace Zorv::Helper::AssemblyHelper {

enum class RetrievalOptions { None = 0, TypesWithNoSubClasses = 1, NonSceneComponent = 2 };

using TypeList = std::vector<const engine::Type*>;

// A class template as such, by its full name without arguments: "Zorv.Save.SaveValue".
struct OpenGeneric {
  std::string_view fullName;
};

// The first call for a base decides its list for the run, whatever options later calls give. The list of an interface
// includes abstract classes.
const TypeList& GetConcreteDerivedTypes(const engine::Type& baseType,
                                        RetrievalOptions retrievalOptions = RetrievalOptions::None);
const TypeList& GetConcreteDerivedTypes(OpenGeneric baseType,
                                        RetrievalOptions retrievalOptions = RetrievalOptions::None);
const engine::Type* TryGetFirstConcreteDerivedType(const engine::Type& baseType,
                                                   RetrievalOptions retrievalOptions = RetrievalOptions::None);

// A type is not its own subclass. A generic class has subclasses only as an OpenGeneric, which its constructions match
// too.
bool IsSubclass(const engine::Type& parentType, const engine::Type& subType);
bool IsSubclass(OpenGeneric parentType, const engine::Type& subType);

// By its short name.
bool DoesClassExist(std::string_view className);
// By its full name; failing that, when the name has a dot, by what follows the last one.
const engine::Type* TryGetType(std::string_view typeName, const engine::Type* baseType = nullptr);

// A new object of each member but the scene components. One that can't be made with these arguments is an error.
std::vector<engine::Any> CreateInstancesOf(const engine::Type& baseType, RetrievalOptions retrievalOptions,
                                           std::span<const engine::Any> constructorArgs);
// None when the name finds no member that can stand outside a scene. An abstract one is an error.
engine::Any TryCreateInstance(const engine::Type& baseType, std::string_view typeName);

// Arguments pick the constructor that the member's Describe lists with exactly their types.
template <class T>
std::vector<std::shared_ptr<T>> CreateInstancesOf(RetrievalOptions retrievalOptions = RetrievalOptions::None,
                                                  std::span<const engine::Any> constructorArgs = {}) {
  std::vector<std::shared_ptr<T>> instances;
  for (const engine::Any& made : CreateInstancesOf(engine::TypeFor<T>(), retrievalOptions, constructorArgs)) {
    instances.push_back(made.Share<T>());
  }
  return instances;
}

template <class T, class... Arguments>
std::vector<std::shared_ptr<T>> CreateInstancesOfWithArguments(Arguments... constructorArgs) {
  return CreateInstancesOf<T>(RetrievalOptions::None, std::vector<engine::Any>{engine::Any::Of(constructorArgs)...});
}

// Makes every member, and keeps the first.
template <class T>
std::shared_ptr<T> TryCreateFirstInstanceOf(RetrievalOptions retrievalOptions = RetrievalOptions::None,
                                            std::span<const engine::Any> constructorArgs = {}) {
  const auto instances = CreateInstancesOf<T>(retrievalOptions, constructorArgs);
  return instances.empty() ? nullptr : instances.front();
}

template <class T, class... Arguments>
std::shared_ptr<T> TryCreateFirstInstanceOfWithArguments(Arguments... constructorArgs) {
  return TryCreateFirstInstanceOf<T>(RetrievalOptions::None,
                                     std::vector<engine::Any>{engine::Any::Of(constructorArgs)...});
}

template <class T>
std::shared_ptr<T> TryCreateInstance(std::string_view typeName) {
  return TryCreateInstance(engine::TypeFor<T>(), typeName).template Share<T>();
}

}  // namespace Zorv::Helper::AssemblyHelper

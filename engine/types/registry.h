// Finds the program's types. It is filled before main() and doesn't change afterwards.
#pragma once

#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/types/type.h"

namespace engine {

// A type is known once it is Registered, or is the type of a field or of an Any. Only registered ones have a place in
// the order and belong to families.
class TypeRegistry {
 public:
  // By order number, then source path and line.
  static const std::vector<const Type*>& All();
  // The registered types that derive from a class or implement an interface and are not abstract, in that order.
  static std::vector<const Type*> Family(const Type& base);

  static const Type* Find(const std::type_info& id);
  // Also takes a stored tag such as "System.Collections.Generic.List`1[[System.Int32, module]]", whatever the module.
  // Of several containers with that tag, the one that keeps most of what is put into it.
  static const Type* FindByFullName(std::string_view fullName);
  // As asset files name types: a full name, or a short one. A short name that two types share is an error.
  static const Type* FindByName(std::string_view name);
};

namespace detail {
// These keep what needs no template out of describe.h.
Type& NewType(const std::type_info& id, std::size_t size);
void SetFullName(Type& type, std::string fullName);
Field& AddField(Type& type, std::string_view name, const Type& valueType, std::ptrdiff_t offset, bool isSerialized);
void AddOperation(Type& type, const Operation& operation);
void AddInterface(Type& type, Type::Parent interface);
void NameBuiltInType(Type& type);
void ListEnumValues(Type& type, std::string_view spelledValues, int firstValue);
void SetEnumValue(Type& type, std::string name, std::int64_t value);
void Register(const Type& type, std::string_view file, int line);
}  // namespace detail

}  // namespace engine

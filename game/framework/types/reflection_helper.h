// Lists, reads, writes and copies the fields that classes name in their Describe.
//
// An object is handed in as engine::Any::Viewing(object). A value that comes back is the field's own, not a copy; of a
// pointer, an optional or a reference it is what that holds, or none.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/types/describe.h"
#include "game/framework/sequences/lazy_sequence.h"

namespace Zorv::Helper::ReflectionHelper {

using FieldList = std::vector<const engine::Field*>;
using TypeList = std::vector<const engine::Type*>;

enum class BindingFlags { Instance, Static, InstanceAndStatic };

// The instance fields that the type itself declares; with a filter, those of exactly these types, in the filter's
// order.
FieldList GetImmediateFieldInfos(const engine::Type& containingType, const TypeList& filterByTypes = {});
// Its own first and always, then those of the nearest base, up to but without the stop type.
FieldList GetFieldInfosIncludingBaseClasses(const engine::Type& type,
                                            BindingFlags bindingFlags = BindingFlags::Instance,
                                            const engine::Type* stopSearchingAtParentType = nullptr);
// The nearest instance field of that name: a description doesn't tell private from public.
const engine::Field* GetPrivateField(const engine::Type& type, std::string_view fieldName);

// By name or by a path such as "rows[2].price". A missing field gives none; going on from none, or past the end of a
// list, is an error.
engine::Any GetFieldValue(const engine::Any& src, std::string_view fieldName);

// What is shared stays shared. `to` must be of the class of `from` or derive from it.
void CopyAndPasteFieldValues(const engine::Any& from, const engine::Any& to, bool copyNullValues = true,
                             const std::vector<std::string>& excludeFieldNames = {});

// Nearest first, without the type itself.
TypeList GetBaseTypesThatImplementInterface(const engine::Type& targetType, const engine::Type& interfaceType);

template <class Mark>
TypeList GetBaseClassesWithFieldsMarkedWithAttribute(const engine::Type& derivedType) {
  TypeList bases;
  for (const engine::Type* base = derivedType.base.type; base; base = base->base.type) {
    const auto isMarked = [](const engine::Field* field) { return field->marks.Find<Mark>() != nullptr; };
    if (std::ranges::any_of(GetFieldInfosIncludingBaseClasses(*base), isMarked)) bases.push_back(base);
  }
  return bases;
}

LazySequence<const engine::Type*> GetTypesInNamespace(std::string targetNamespace);

// For this helper and its walks (reflection_walks.h).
namespace detail {
engine::Any Resolved(const engine::Any& value);
engine::Any ValueOf(const engine::Any& object, const engine::Field& field);
// The elements of a list, or the values of a map.
std::vector<engine::Any> ElementsOf(const engine::Any& collection);
void Assign(const engine::Type& declared, void* place, const engine::Any& value);
void SetInstance(const engine::Any& obj, std::string_view fieldName, const engine::Any& value);
}  // namespace detail

}  // namespace Zorv::Helper::ReflectionHelper

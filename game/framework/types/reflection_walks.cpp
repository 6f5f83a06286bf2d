#include "game/framework/types/reflection_walks.h"

#include "engine/base/errors.h"
#include "engine/base/log.h"
#include "game/framework/types/type_helper.h"

namespace Zorv::Helper::ReflectionHelper {
namespace {

using engine::Any;
using engine::Field;
using engine::Type;
using engine::TypeKind;

constexpr int kMaxDepth = 200;

void CheckDepth(int depth) {
  if (depth > kMaxDepth) throw engine::Error("The object holds itself, or is nested too deeply.");
}

// What a member is declared to hold.
const Type& Held(const Type& type) {
  using enum TypeKind;
  return type.kind == Pointer || type.kind == Optional || type.kind == Reference ? Held(*type.item) : type;
}

bool IsPrimitiveOrText(const Type& type) {
  using enum TypeKind;
  return type.kind == Bool || type.kind == Integer || type.kind == Float || type.kind == Double || type.kind == Char ||
         type.kind == Text;
}

bool Matches(const Type& wanted, const Type& declared) {
  return &Held(declared) == &wanted || AssemblyHelper::IsSubclass(wanted, Held(declared));
}

void Walk(const Any& object, int level, bool isInCollection, std::vector<ObjectAndFieldInfo>& visited) {
  CheckDepth(level);
  if (!object) return visited.push_back({{}, {}, level, false});
  const FieldList fields = GetImmediateFieldInfos(*object.GetType());
  visited.push_back({object, fields, level, isInCollection});
  for (const Field* field : fields) {
    if (IsPrimitiveOrText(Held(*field->type))) continue;
    const Any value = detail::ValueOf(object, *field);
    if (!TypeHelper::IsCollection(&Held(*field->type))) {
      Walk(value, level + 1, false, visited);
    } else if (value) {
      for (const Any& element : detail::ElementsOf(value)) Walk(element, level + 1, true, visited);
    }
  }
}

void Search(const Type& wanted, const Any& object, int depth, const std::string& path,
            std::vector<ReflectedInstanceInfo>& found) {
  CheckDepth(depth);
  if (!object) return;
  for (const Field* field : GetFieldInfosIncludingBaseClasses(*object.GetType())) {
    const std::string name(field->name);
    const std::string fieldPath = path.empty() ? name : path + "/" + name;
    const Type& declared = Held(*field->type);
    const bool isMatch = Matches(wanted, declared);
    if (!isMatch && !TypeHelper::IsCollection(&declared)) continue;

    const Any value = detail::ValueOf(object, *field);
    if (isMatch) {
      found.push_back({value, &declared, object, name, depth, fieldPath, false, {}, -1});
      Search(wanted, value, depth + 1, fieldPath, found);
      continue;
    }
    if (!value) continue;
    for (int index = 0; const Any& element : detail::ElementsOf(value)) {
      const std::string elementPath = fieldPath + "[" + std::to_string(index) + "]";
      if (Matches(wanted, *declared.item)) {
        found.push_back({element, &Held(*declared.item), object, name, depth, elementPath, true, value, index});
      }
      Search(wanted, element, depth + 1, elementPath, found);
      ++index;
    }
  }
}

Any WithElement(const Any& list, int index, const Any& newValue) {
  const Type& type = *list.GetType();
  const Any changed = type.Make();
  int at = 0;
  type.forEach(list.Address(), [&](const void*, const void* element) {
    const Any value = at++ == index ? newValue : list.Part(element, *type.item);
    type.add(changed.Address(), [&](void*, void* item) { detail::Assign(*type.item, item, value); });
  });
  if (index < 0 || index >= at) throw engine::Error("The list has no such element.");
  return changed;
}

}  // namespace

std::vector<ObjectAndFieldInfo> RecursivelyGetObjectsAndFieldInfos(const Any& containingObject, int recursionLevel,
                                                                   bool objectIsInArray) {
  std::vector<ObjectAndFieldInfo> visited;
  Walk(detail::Resolved(containingObject), recursionLevel, objectIsInArray, visited);
  return visited;
}

std::vector<ObjectAndFieldInfo> RecursivelyGetObjectsAndFieldInfosOfType(const Any& containingObject,
                                                                         const Type& matchingFieldType) {
  std::vector<ObjectAndFieldInfo> matching;
  for (ObjectAndFieldInfo& info : RecursivelyGetObjectsAndFieldInfos(containingObject)) {
    std::erase_if(info.FieldInfos, [&](const Field* field) { return !Matches(matchingFieldType, *field->type); });
    if (!info.FieldInfos.empty()) matching.push_back({info.Object, info.FieldInfos, 0, false});
  }
  return matching;
}

LazySequence<ReflectedInstanceInfo> GetInstanceInfos(const Type& type, Any obj, int recursionDepth, std::string path) {
  return LazySequence<ReflectedInstanceInfo>([&type, obj, recursionDepth, path] {
    std::vector<ReflectedInstanceInfo> found;
    Search(type, detail::Resolved(obj), recursionDepth, path, found);
    return [found, next = std::size_t{0}]() mutable {
      return next < found.size() ? std::optional(found[next++]) : std::nullopt;
    };
  });
}

bool TryReplaceInstance(const ReflectedInstanceInfo& instanceInfo, const Any& newValue) {
  std::string place = instanceInfo.Path;
  try {
    Any value = newValue;
    if (instanceInfo.IsInCollection) {
      const Type* type = instanceInfo.ContainingCollection.GetType();
      if (!type || type->kind != TypeKind::List || type->isSet) {
        throw engine::Error("function only current supports arrays and lists");
      }
      place += " in collection at index " + std::to_string(instanceInfo.CollectionIndex);
      value = WithElement(instanceInfo.ContainingCollection, instanceInfo.CollectionIndex, newValue);
    }
    detail::SetInstance(instanceInfo.ParentObject, instanceInfo.FieldName, value);
    return true;
  } catch (const std::exception& error) {
    engine::Log::Error("Could not replace instance at " + place + ". Error: " + error.what());
    return false;
  }
}

}  // namespace Zorv::Helper::ReflectionHelper

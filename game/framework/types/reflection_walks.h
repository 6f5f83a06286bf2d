// Walks over an object and all that it holds. An object that can be reached from itself is an error.
#pragma once

#include "game/framework/types/reflection_helper.h"

namespace Zorv::Helper::ReflectionHelper {

struct ObjectAndFieldInfo {
  engine::Any Object;
  FieldList FieldInfos;
  int RecursionLevel = 0;
  bool IsInCollection = false;
};

// Depth first, each object before what it holds, with the fields that its own class declares.
std::vector<ObjectAndFieldInfo> RecursivelyGetObjectsAndFieldInfos(const engine::Any& containingObject,
                                                                   int recursionLevel = 0,
                                                                   bool objectIsInArray = false);
// The objects of that walk that have fields of the type or of a subclass, with only those fields.
std::vector<ObjectAndFieldInfo> RecursivelyGetObjectsAndFieldInfosOfType(const engine::Any& containingObject,
                                                                         const engine::Type& matchingFieldType);

struct ReflectedInstanceInfo {
  engine::Any Instance;
  const engine::Type* InstanceType = nullptr;  // As declared.
  engine::Any ParentObject;
  std::string FieldName;
  int RecursionDepth = 0;
  std::string Path;  // "shed/tools[2]"
  bool IsInCollection = false;
  engine::Any ContainingCollection;
  int CollectionIndex = -1;
};

// The fields and elements that are declared as the type or a subclass. It goes on into these and into all elements, but
// into no other field. Each loop over the result searches afresh.
LazySequence<ReflectedInstanceInfo> GetInstanceInfos(const engine::Type& type, engine::Any obj, int recursionDepth = 0,
                                                     std::string path = "");
template <class T>
LazySequence<ReflectedInstanceInfo> GetInstanceInfos(engine::Any obj, int recursionDepth = 0, std::string path = "") {
  return GetInstanceInfos(engine::TypeFor<T>(), std::move(obj), recursionDepth, std::move(path));
}

// For an element the field gets a new list, so what was found inside the old one is out of date. A failure is logged.
bool TryReplaceInstance(const ReflectedInstanceInfo& instanceInfo, const engine::Any& newValue);

}  // namespace Zorv::Helper::ReflectionHelper

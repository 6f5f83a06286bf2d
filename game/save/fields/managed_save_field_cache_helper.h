// Finds every declared save field among the registered types.
#pragma once

#include <string>
#include <typeindex>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/base/static.h"
#include "engine/types/type.h"

namespace Zorv::Save {

using TypeList = std::vector<const engine::Type*>;
using FieldInfos = std::vector<const engine::Field*>;

// The fields that carry one kind of declaration. A derived class is listed beside its base: with its own fields first,
// then the inherited ones.
struct ManagedSaveFieldLookup {
  std::type_index managedAttributeType;
  engine::OrderedMap<const engine::Type*, FieldInfos> typeToManagedSaveValueFieldInfoLookup;
};

// Builds its tables once a run, when the first is asked for.
class ManagedSaveFieldCacheHelper {
 public:
  using AttributeToLookup = engine::OrderedMap<std::type_index, ManagedSaveFieldLookup>;
  using KeyToFields = engine::OrderedMap<std::string, FieldInfos>;
  using TypeToTypes = engine::OrderedMap<const engine::Type*, TypeList>;

  static void PopulateCaches();

  static const TypeList& GetAllTypesWithManagedSaveFields();
  static const AttributeToLookup& GetSaveFieldAttributeToTypeFieldInfoLookup();
  static const KeyToFields& GetSaveKeyToDeclaredFieldInfosLookup();
  static const TypeToTypes& GetChildWithSaveFieldsToParentWithSaveFieldsLookup();
  static const TypeToTypes& GetParentToChildVariants();

 private:
  struct Tables;
  static engine::Static<Tables> tables;
};

}  // namespace Zorv::Save

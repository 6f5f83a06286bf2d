// The table of declared fields in a form that a tool can store. The game builds its own at each start and reads none.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Zorv::Save {

class ManagedSerializableSaveFieldLookup {
 public:
  using FieldNamesByTypeName = engine::OrderedMap<std::string, std::vector<std::string>>;

  ManagedSerializableSaveFieldLookup() = default;
  ManagedSerializableSaveFieldLookup(std::string attributeTypeName, const FieldNamesByTypeName& lookup);

  // None when the name is that of no declaration.
  const engine::Type* AttributeType() const;
  FieldNamesByTypeName GetTypeToManagedSaveValueFieldLookup() const;

  static void Describe(engine::TypeOf<ManagedSerializableSaveFieldLookup>& type);

 private:
  using StoredLookup = Serialization::SerializableDictionary<std::string, std::vector<std::string>>;

  std::string attributeTypeName;
  StoredLookup typeToManagedSaveValueFieldLookup;
};

class SaveFieldCacheManager {
 public:
  static bool IsInitialized();
  static inline engine::StaticEvent<> CacheInitializedAction;
};

}  // namespace Zorv::Save

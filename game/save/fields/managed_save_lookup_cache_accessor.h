// What the rest of the save system asks about declared fields.
#pragma once

#include "engine/base/event.h"
#include "game/save/fields/attributes.h"
#include "game/save/fields/managed_save_field_cache_helper.h"

namespace Zorv::Save {

// An Attribute is ManagedSaveValueAttribute or ManagedMultiSaveValueAttribute.
class ManagedSaveLookupCacheAccessor {
 public:
  // Has no guard: a second call raises InitializedAction again, though the tables are built once.
  static void Initialize();
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;

  // The Attribute must be one that the helper keeps a table for, since the result of find is used
  // without a comparison with end.
  template <class Attribute>
  static const engine::OrderedMap<const engine::Type*, FieldInfos>& GetManagedSaveFieldLookup() {
    return Helper::GetSaveFieldAttributeToTypeFieldInfoLookup()
        .find(typeid(Attribute))
        ->second.typeToManagedSaveValueFieldInfoLookup;
  }
  // Gives a new list in the order of the table, which the caller may change freely. It initializes
  // on demand, so it can be the call that raises InitializedAction.
  template <class Attribute>
  static TypeList GetTypesContainingAttributeMarkedManagedSaveFields() {
    if (!IsInitialized()) Initialize();
    TypeList types;
    for (const auto& [type, fields] : GetManagedSaveFieldLookup<Attribute>()) types.push_back(type);
    return types;
  }
  // Null when the table of this Attribute has no entry for the type, even if the other Attribute's
  // table has one.
  template <class Attribute>
  static const FieldInfos* TryGetManagedSaveFieldInfosForType(const engine::Type& type) {
    return Find(GetManagedSaveFieldLookup<Attribute>(), &type);
  }

  static const FieldInfos* TryGetFieldInfosMarkedWithManagedSaveAttribute(std::string_view saveKey);
  static const TypeList& GetTypesContainingManagedSaveFields() { return Helper::GetAllTypesWithManagedSaveFields(); }
  static const TypeList* TryGetParentTypesWithManagedSaveFields(const engine::Type& type);
  static const TypeList* TryGetChildrenOfVariant(const engine::Type& type);

 private:
  using Helper = ManagedSaveFieldCacheHelper;

  // Gives a pointer into the map rather than a copy, so it must not outlive the entry. Null means
  // that the key is absent, which a caller can tell from an entry with an empty list. Types are
  // looked up by address, not by name.
  template <class Map, class Key>
  static const typename Map::mapped_type* Find(const Map& map, const Key& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
  }
};

}  // namespace Zorv::Save

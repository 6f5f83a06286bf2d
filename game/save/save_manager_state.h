// What the SaveManager and its SaveRegistry remember. For their own source files alone.
#pragma once

#include <set>

#include "engine/time/date_time.h"
#include "game/save/fields/managed_save_lookup_cache_accessor.h"
#include "game/save/save_registry.h"
#include "game/save/save_settings.h"
#include "game/save/triggers/save_trigger.h"
#include "game/save/values/save_value_dictionary.h"

namespace Zorv::Save {

// The variants that one class is known to have. RegisterVariant adds and sorts, DeleteOwnVariant
// takes off; an empty collection is treated like a class without an entry.
struct VariantIdCollection {
  std::vector<std::string> collection;  // Sorted.

  static void Describe(engine::TypeOf<VariantIdCollection>& type);
};

// By the owner's class name without its namespace.
using SaveValueEstablishedVariantIdsByType = SaveValueDictionary<std::string, VariantIdCollection>;

struct SaveManagerState {
  using Values = SaveManager::Values;
  using ValuesByKey = SaveManager::ValuesByKey;
  using ValuesByVariant = SaveManager::ValuesByVariant;
  template <class Item>
  using ByType = SaveManager::ByType<Item>;
  using MultiValues = std::vector<std::shared_ptr<MultiSaveValue>>;
  // Points to the type and field without owning them.
  struct MultiSaveDeclaration {
    const engine::Type* containingType;
    const engine::Field* field;
  };
  struct MultiSaves {
    engine::OrderedMap<std::string, MultiSaveGroupInfo> groupInfoLookup;
    engine::OrderedMap<std::string, std::string> groupToCurrentVariantLookup;
    // By base key and variant joined. The two lookups by class below file these same objects a
    // second time.
    engine::OrderedMap<std::string, std::shared_ptr<MultiSaveValue>> uniqueIdToMultiSaveLookup;
    ByType<MultiValues> singleValuesByContainingType;
    // An entry without values has a meaning too: it marks a class with variants.
    ByType<engine::OrderedMap<std::string, MultiValues>> variantValuesByContainingType;
    // Where several fields have one key, the first of them.
    engine::OrderedMap<std::string, MultiSaveDeclaration> baseSaveKeyToDeclaration;
  };

  SaveManagerState();
  ~SaveManagerState();

  std::shared_ptr<SaveSettings> cachedSettings;
  ByType<Values> singleSaveValuesByContainingTypeLookup;
  // By save key. DeleteOwnVariant erases the values of a deleted variant from here.
  ValuesByKey managedSaveValueInstanceLookup;
  ValuesByKey allSaveValueInstancesLookup;
  engine::OrderedMap<std::string, TypeList> categoryContainingTypes;

  // Is itself a save value, so the next start knows which variants to create again.
  // PrepareEstablishedVariantIds must fill it before variants are looked up.
  Saved<SaveValueEstablishedVariantIdsByType> saveValueEstablishedVariantsByType;
  // ValuesOfVariant keeps each class's variants in ascending order. As above, an empty entry marks
  // a class with variants.
  ByType<ValuesByVariant> variantSaveValuesByContainingTypeLookup;
  // A base key leads to the class it was registered for and also to that class's children.
  engine::OrderedMap<std::string, TypeList> variantBaseSaveKeyToContainingTypeLookup;
  MultiSaves multiSaves;

  std::vector<std::shared_ptr<SaveTrigger>> saveTriggers;
  bool isIntialized = false;
  bool blockChangesToValues = false;
  bool blockSaves = false;
  bool appIsQuitting = false;
  bool isSavingAll = false;
  bool isSavePutOff = false;
  engine::DateTime lastSavedTime;
  double lastCommitSecond = 0;
  std::set<std::string> keysThatFailToSave;
};
// Being inline, it is one object shared by the source files that include this header.
inline constinit engine::Static<SaveManagerState> state;

}  // namespace Zorv::Save

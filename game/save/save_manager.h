// The hub of the save system: it fills the declared fields, knows every value, and saves them all.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/time/date_time.h"
#include "game/save/values/multi_save_value.h"

namespace engine {
class Component;
class Scene;
}  // namespace engine

namespace Zorv::Save {

struct MultiSaveGroupInfo;
struct MultiSaveSettings;
class SaveSettings;

// Saves when the focus is lost, before a scene unloads, and when a SaveTrigger asks.
class SaveManager {
 public:
  using CheckType = SaveValueSecurityCheckType;
  using Values = std::vector<std::shared_ptr<SaveValue>>;
  using ValuesByKey = engine::OrderedMap<std::string, std::shared_ptr<SaveValue>>;
  using ValuesByVariant = engine::OrderedMap<std::string, Values>;
  template <class Item>
  using ByType = engine::OrderedMap<const engine::Type*, Item>;

  static constexpr std::string_view EstablishedVariantIdsByTypeSaveKey = "EstablishedVariantIdsByTypeSaveKey";

  // Its start-up hook runs before the game's others.
  static void Initialize(bool forceInitialize = false);
  static bool IsIntialized();
  static engine::Event<>& InitializedAction();
  // None when the asset is missing.
  static const SaveSettings* Settings();
  static const Save::MultiSaveSettings* MultiSaveSettings();

  // Refused while saves are blocked, and within 10 ms of the last.
  static void SaveAll();
  // The moment to push what is only in memory into save values.
  static engine::Event<>& PreSaveAction();
  static engine::Event<>& SavedAllAction();
  static engine::DateTime LastSavedTime();
  static bool AppIsQuitting();

  // These reach the values that exist now; a later one starts unblocked.
  static void BlockAllSaves(bool block);
  static bool BlockSaves();
  static void BlockAllChanges(bool block);
  static bool BlockChangesToValues();
  static void Reset(bool forceBypassBlockRuntimeReset = false);

  // The managed values, which a save state is made of, are those of declared fields and of multi-save values.
  static const ValuesByKey& ManagedSaveValueInstanceLookup();
  static std::shared_ptr<SaveValue> FindManaged(std::string_view saveKey);
  static const ValuesByKey& AllSaveValueInstancesLookup();
  static const ByType<Values>& SingleSaveValuesByContainingTypeLookup();
  static const ByType<ValuesByVariant>& VariantSaveValuesByContainingTypeLookup();
  static const engine::OrderedMap<std::string, std::vector<const engine::Type*>>& CategoryContainingTypes();

  static void RegisterSaveValueInstance(const std::shared_ptr<SaveValue>& value);
  static void RegisterValueAsManaged(const std::shared_ptr<SaveValue>& value);
  static std::shared_ptr<SaveValue> CreateSaveValue(std::string_view saveKey, const SaveValueClass& valueClass,
                                                    std::string_view description, CheckType checkType,
                                                    std::string_view baseSaveKey = {});
  static std::string CreateSaveKey(std::string_view baseSaveKey, std::string_view variant);
  static CheckType GetSecurityCheckType(const engine::Field& field);
  static bool TryAddSaveCategory(const engine::Type& type);
  // Fills the component's empty save fields, as a scene load does. One that is made or copied later calls it itself.
  static void InitializeManagedSaveValuesOnObject(engine::Component& component);

  // Variants: the ids of a class's objects are remembered, so that their values exist from the next start on.
  static void RegisterVariant(const engine::Type& type, std::string_view variant);
  static void CreateAndCacheVariantSaveValues(const engine::Type& type, std::string_view variant);
  static std::shared_ptr<SaveValue> TryCreatePossibleVariantFromSaveKey(std::string_view saveKey);
  static void DeleteVariant(const engine::Type& type, std::string_view variant);
  static const std::vector<std::string>* TryGetVariantsForType(const engine::Type& type);
  static bool HasTypeRegisteredVariant(const engine::Type& type, std::string_view variant);
  static void PrepareEstablishedVariantIds();

  // Multi-save groups. A switch reaches the values that exist now; a later one starts on the group's first variant.
  static void SetMultiSaveGroupVariant(std::string_view group, std::string_view variant);
  static const engine::OrderedMap<std::string, std::string>& GroupToCurrentVariantLookup();
  static void ResetMultiSaveGroupVariantSaveValues(std::string_view group, std::string_view variant);
  static std::vector<MultiSaveValue*> GetAllValuesInGroup(std::string_view group);
  // A missing group is logged as an error.
  static const MultiSaveGroupInfo* TryGetMultiSaveGroupInfo(std::string_view group);
  static std::string GetMultiSaveInstanceUniqueId(std::string_view baseSaveKey, std::string_view variant);
  static std::shared_ptr<MultiSaveValue> CreateAndInitializeMultiSaveValue(
      const engine::Type& containingType, const MultiSaveValueClass& valueClass, std::string_view baseSaveKey,
      std::string_view containingVariant, std::string_view group, std::string_view valueTitle, CheckType checkType);
  template <class M>
  static Saved<M> CreateMultiSaveValue(const engine::Type& containingType, std::string_view group,
                                       std::string_view baseSaveKey, CheckType checkType = CheckType::Unsecured) {
    return CreateMultiSaveValueVariant<M>(containingType, "", group, baseSaveKey, checkType);
  }
  template <class M>
  static Saved<M> CreateMultiSaveValueVariant(const engine::Type& containingType, std::string_view variant,
                                              std::string_view group, std::string_view baseSaveKey,
                                              CheckType checkType = CheckType::Unsecured) {
    return Saved<M>(
        MultiSaveValue::Create(MultiSaveValue::ClassOf<M>(), containingType, variant, group, baseSaveKey, checkType));
  }

 private:
  struct State;

  // save_manager.cpp
  static void CreateAndLoadValues();
  static void OnLoadedFirstValidScene();
  static void OnPreUnloadScene();
  static void OnApplicationFocus(bool hasFocus);
  static void OnApplicationQuit();

  // save_manager_fields.cpp
  static void CacheSaveValuesAndInitializeStaticValues();
  static void CacheSingleValue(const engine::Type& type, const engine::Field& field);
  static void OnLoadedScene(const engine::Scene& scene);
  static void InitializeSingleValues(engine::Component& component);
  static void InstantiateManagedSaveValue(engine::Component& component, const engine::Field& field);
  static void InitializeMultiSaveValues(engine::Component& component);

  // save_manager_variants.cpp
  static void CacheVariantValues(const engine::Type& type, const engine::Field& field);
  static std::shared_ptr<SaveValue> CreateAndCacheVariantSaveValue(const engine::Type& type, const engine::Field& field,
                                                                   std::string_view variant);
  static void UpdateVariantBaseSaveKeyLookup(const engine::Type& type, std::string_view baseSaveKey);
  static void DeleteOwnVariant(const engine::Type& type, std::string_view variant);

  // save_manager_multi_saves.cpp
  static void CacheMultiSaveValuesAndInitializeStaticValues();
  static void CacheVariantMultiSaveValues(const engine::Type& type, const engine::Field& field);
  static std::shared_ptr<MultiSaveValue> CreateMultiSaveValueOfField(const engine::Type& type,
                                                                     const engine::Field& field,
                                                                     std::string_view containingVariant);
  static std::optional<std::string_view> WithoutGroupVariant(std::string_view variants, const engine::Field& field);
  static std::shared_ptr<SaveValue> TryCreatePossibleMultiSaveVariantSaveValueFromSaveKey(std::string_view saveKey);
  static void DeleteVariantMultiSave(const engine::Type& type, std::string_view variant);

  static engine::Static<State> state;
};

}  // namespace Zorv::Save

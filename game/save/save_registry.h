// The inside of the SaveManager, for the save system alone: how values are made, listed and found again.
#pragma once

#include "game/save/save_manager.h"

namespace engine {
class Scene;
}

namespace Zorv::Save {

struct MultiSaveGroupInfo;

// The members are static, and what they share is kept in SaveManagerState. Values are found by
// their full save key: the base key, then the id of the object, then the group's variant, each
// where it applies.
class SaveRegistry {
 public:
  using CheckType = SaveValueSecurityCheckType;

  // The entry that keeps the ids of each class, as in "Shaft":{"collection":["East","west"]}. With
  // another text here, the ids in existing saves would not be found.
  static constexpr std::string_view EstablishedVariantIdsByTypeSaveKey = "EstablishedVariantIdsByTypeSaveKey";

  // Returns without work once initialized, unless forced. If the lookup cache is not ready, the
  // values are made after this has returned, when the cache reports.
  static void Initialize(bool forceInitialize = false);

  static std::shared_ptr<SaveValue> CreateSaveValue(std::string_view saveKey, const SaveValueClass& valueClass,
                                                    std::string_view description, CheckType checkType,
                                                    std::string_view baseSaveKey = {});
  static void RegisterSaveValueInstance(const std::shared_ptr<SaveValue>& value);
  // Puts the value where FindManaged looks. RegisterSaveValueInstance fills a separate lookup, so
  // a value registered only there is not found by it.
  static void RegisterValueAsManaged(const std::shared_ptr<SaveValue>& value);
  // Takes the full key, such as "Depthwest", and gives null when nothing is managed under it.
  static std::shared_ptr<SaveValue> FindManaged(std::string_view saveKey);
  static const engine::OrderedMap<std::string, std::vector<const engine::Type*>>& CategoryContainingTypes();

  // Variants: the ids of a class's objects are remembered, so that their values exist from the next start on.
  static void PrepareEstablishedVariantIds();
  static void RegisterVariant(const engine::Type& type, std::string_view variant);
  // Can be null for a class without known ids, so check before use.
  static const std::vector<std::string>* TryGetVariantsForType(const engine::Type& type);
  static bool HasTypeRegisteredVariant(const engine::Type& type, std::string_view variant);
  // Splits a full key into a known base key and an id, and registers that id for the class:
  // "DepthOfDepth" gives the id "OfDepth". Gives null when no known base key fits.
  static std::shared_ptr<SaveValue> TryCreatePossibleVariantFromSaveKey(std::string_view saveKey);

  // A missing group is logged as an error, and gives none.
  static const MultiSaveGroupInfo* TryGetMultiSaveGroupInfo(std::string_view group);
  // The parts make the keys: "Carts" for the object "west" gives "Cartswest" and, in the variant
  // "Challenge", "CartswestChallenge".
  static std::shared_ptr<MultiSaveValue> CreateAndInitializeMultiSaveValue(
      const engine::Type& containingType, const MultiSaveValueClass& valueClass, std::string_view baseSaveKey,
      std::string_view containingVariant, std::string_view group, std::string_view valueTitle, CheckType checkType);

 private:
  friend class SaveManager;

  // save_registry.cpp
  static void CreateAndLoadValues();
  static void OnLoadedFirstValidScene();
  static std::string CreateSaveKey(std::string_view baseSaveKey, std::string_view variant);
  static CheckType GetSecurityCheckType(const engine::Field& field);
  static bool TryAddSaveCategory(const engine::Type& type);

  // save_manager.cpp
  static void StartSaveTriggers();
  // Called when the first valid scene has loaded, whereas StartSaveTriggers runs at the end of
  // CreateAndLoadValues.
  static void ListenForSavePoints();

  // save_manager_fields.cpp
  static void CacheSaveValuesAndInitializeStaticValues();
  static void CacheSingleValue(const engine::Type& type, const engine::Field& field);
  static void OnLoadedScene(const engine::Scene& scene);
  static void InitializeSingleValues(engine::Component& component);
  static void InstantiateManagedSaveValue(engine::Component& component, const engine::Field& field);
  static void InitializeMultiSaveValues(engine::Component& component);

  // save_manager_variants.cpp
  static void CreateAndCacheVariantSaveValues(const engine::Type& type, std::string_view variant);
  static void CacheVariantValues(const engine::Type& type, const engine::Field& field);
  static std::shared_ptr<SaveValue> CreateAndCacheVariantSaveValue(const engine::Type& type, const engine::Field& field,
                                                                   std::string_view variant);
  static void UpdateVariantBaseSaveKeyLookup(const engine::Type& type, std::string_view baseSaveKey);
  static void DeleteOwnVariant(const engine::Type& type, std::string_view variant);

  // save_manager_multi_saves.cpp
  static std::vector<MultiSaveValue*> GetAllValuesInGroup(std::string_view group);
  static std::string GetMultiSaveInstanceUniqueId(std::string_view baseSaveKey, std::string_view variant);
  static void CacheMultiSaveValuesAndInitializeStaticValues();
  static void CacheVariantMultiSaveValues(const engine::Type& type, const engine::Field& field);
  static std::shared_ptr<MultiSaveValue> CreateMultiSaveValueOfField(const engine::Type& type,
                                                                     const engine::Field& field,
                                                                     std::string_view containingVariant);
  static std::optional<std::string_view> WithoutGroupVariant(std::string_view variants, const engine::Field& field);
  static std::shared_ptr<SaveValue> TryCreatePossibleMultiSaveVariantSaveValueFromSaveKey(std::string_view saveKey);
  static void DeleteVariantMultiSave(const engine::Type& type, std::string_view variant);
};

}  // namespace Zorv::Save

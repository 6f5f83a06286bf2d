/*
 * Builds the lookups of saved values when the game starts, and registers, makes and finds values
 * for the rest of the save system. The foundation hook calls Initialize, which goes to
 * CreateAndLoadValues at once or as soon as the lookup cache is ready. That clears lookups in the
 * shared state, fills them again from the known ids and the fields of the classes, and in a
 * running game announces that they are ready. Components in scenes get their values later, from
 * the first valid scene on.
 */
#include "game/save/save_registry.h"

#include <algorithm>

#include "engine/loop/foundations.h"
#include "engine/loop/loop.h"
#include "engine/scene/scenes.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/damaged_save.h"
#include "game/save/save_manager_state.h"

namespace Zorv::Save {

static const engine::FoundationHook hook(
    engine::Foundation::SavedValues, [] { SaveRegistry::Initialize(); }, &SaveManager::IsIntialized);

SaveManagerState::SaveManagerState() = default;
SaveManagerState::~SaveManagerState() = default;

void SaveRegistry::Initialize(bool forceInitialize) {
  if (state->isIntialized && !forceInitialize) return;
  if (ManagedSaveLookupCacheAccessor::IsInitialized()) {
    CreateAndLoadValues();
  } else {
    ManagedSaveLookupCacheAccessor::InitializedAction().Resubscribe(&CreateAndLoadValues);
  }
}

void SaveRegistry::CreateAndLoadValues() {
  // Outside a running game the flag is not set here, so the lookups are built but a further
  // Initialize can build them again.
  const bool isGameRunning = engine::Loop::IsGameRunning();
  // First, since a value refuses to be created before.
  if (isGameRunning) state->isIntialized = true;
  state->categoryContainingTypes.clear();
  state->singleSaveValuesByContainingTypeLookup.clear();
  state->managedSaveValueInstanceLookup.clear();
  state->variantSaveValuesByContainingTypeLookup.clear();

  // Needed before the values, since a variant's values are made for the ids known from earlier
  // runs.
  PrepareEstablishedVariantIds();
  CacheSaveValuesAndInitializeStaticValues();
  CacheMultiSaveValuesAndInitializeStaticValues();
  if (!isGameRunning) return;

  DamagedSave::KeepWholePart();
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction().Resubscribe(&OnLoadedFirstValidScene);
  // The lookups are filled by now, so a listener can look up managed values.
  SaveManager::InitializedAction().Raise();
  StartSaveTriggers();
}

void SaveRegistry::OnLoadedFirstValidScene() {
  ListenForSavePoints();
  engine::Scenes::SceneLoaded() += [](const engine::Scene& scene, engine::LoadMode) { OnLoadedScene(scene); };
  // This scene had loaded before the subscription above, so it is handed over here. Otherwise its
  // components would get no values.
  OnLoadedScene(engine::Scenes::Active());
}

std::shared_ptr<SaveValue> SaveRegistry::FindManaged(std::string_view saveKey) {
  const auto found = state->managedSaveValueInstanceLookup.find(saveKey);
  return found == state->managedSaveValueInstanceLookup.end() ? nullptr : found->second;
}

const engine::OrderedMap<std::string, TypeList>& SaveRegistry::CategoryContainingTypes() {
  return state->categoryContainingTypes;
}

void SaveRegistry::RegisterSaveValueInstance(const std::shared_ptr<SaveValue>& value) {
  // A later value with the same key takes the place of the earlier one.
  state->allSaveValueInstancesLookup.insert_or_assign(value->SaveKey(), value);
}

void SaveRegistry::RegisterValueAsManaged(const std::shared_ptr<SaveValue>& value) {
  state->managedSaveValueInstanceLookup.insert_or_assign(value->SaveKey(), value);
}

std::shared_ptr<SaveValue> SaveRegistry::CreateSaveValue(std::string_view saveKey, const SaveValueClass& valueClass,
                                                         std::string_view description, CheckType checkType,
                                                         std::string_view baseSaveKey) {
  std::shared_ptr<SaveValue> value = SaveValue::CreateInstance(valueClass, saveKey, checkType, baseSaveKey);
  value->SetDescription(description);
  return value;
}

std::string SaveRegistry::CreateSaveKey(std::string_view baseSaveKey, std::string_view variant) {
  return SaveValue::CreateSaveKeyFromVariant(baseSaveKey, variant);
}

SaveValueSecurityCheckType SaveRegistry::GetSecurityCheckType(const engine::Field& field) {
  const auto* attribute = field.marks.Find<SecurityCheckAttribute>();
  return attribute ? attribute->checkType : CheckType::Unsecured;
}

bool SaveRegistry::TryAddSaveCategory(const engine::Type& type) {
  const auto* attribute = type.FindMark<SaveCategoryAttribute>();
  if (!attribute) return false;
  TypeList& types = state->categoryContainingTypes[attribute->category];
  // A type that comes here more than once is still listed once. The answer is true either way.
  if (std::ranges::count(types, &type) == 0) types.push_back(&type);
  return true;
}

}  // namespace Zorv::Save

#include "game/save/save_manager.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/loop/loop.h"
#include "engine/platform/crash_reports.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/debug_logger.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/save_manager_state.h"

namespace Zorv::Save {
namespace {

constexpr double kLeastMillisecondsBetweenSaves = 10;

void Log(std::string_view text) { Debugging::DebugLogger::Log<Debugging::SaveLogs>(text, typeid(SaveManager)); }

void LogError(std::string_view text) {
  Debugging::DebugLogger::LogError<Debugging::SaveLogs>(text, typeid(SaveManager));
}

void ReportCrash(std::string_view line, const std::exception& error) {
  auto& reports = engine::Platform::Get<engine::CrashReports>();
  reports.Log(line);
  reports.LogException(error);
}

void RaisePreSave() {
  try {
    SaveManager::PreSaveAction().Raise();
  } catch (const std::exception& error) {
    LogError(std::string("An invocation handler to PreSaveAction errored. Error: ") + error.what());
    LogError("Despite PreSaveAction invocation error, will still save state");
    ReportCrash("PreSaveAction triggered exception. Check exceptions", error);
  }
}

// It holds the value, since a grab function may put another under its key.
void SaveOne(std::shared_ptr<SaveValue> value) {
  try {
    value->Save();
  } catch (const std::exception& error) {
    LogError("SaveValue " + value->SaveKey() + " failed to save. Error: " + error.what());
    ReportCrash("SaveValue " + value->SaveKey() + " failed to save. Check exceptions", error);
  }
}

const engine::StartupHook hook([] { SaveManager::Initialize(); }, engine::HookPhase::BeforeFirstScene,
                               engine::HookRank::SaveManager);

}  // namespace

SaveManager::State::State() = default;
SaveManager::State::~State() = default;
constinit engine::Static<SaveManager::State> SaveManager::state;

void SaveManager::Initialize(bool forceInitialize) {
  if (state->isIntialized && !forceInitialize) return;
  if (ManagedSaveLookupCacheAccessor::IsInitialized()) {
    CreateAndLoadValues();
  } else {
    ManagedSaveLookupCacheAccessor::InitializedAction().Resubscribe(&CreateAndLoadValues);
  }
}

void SaveManager::CreateAndLoadValues() {
  const bool isGameRunning = engine::Loop::IsGameRunning();
  // First, since a value refuses to be created before.
  if (isGameRunning) state->isIntialized = true;
  state->categoryContainingTypes.clear();
  state->singleSaveValuesByContainingTypeLookup.clear();
  state->managedSaveValueInstanceLookup.clear();
  state->variantSaveValuesByContainingTypeLookup.clear();

  PrepareEstablishedVariantIds();
  CacheSaveValuesAndInitializeStaticValues();
  CacheMultiSaveValuesAndInitializeStaticValues();
  if (!isGameRunning) return;

  Lifecycle::SceneLoader::LoadedFirstValidSceneAction().Resubscribe(&OnLoadedFirstValidScene);
  state->initializedAction.Raise();
  state->saveTriggers = Helper::AssemblyHelper::CreateInstancesOf<SaveTrigger>();
  for (const auto& trigger : state->saveTriggers) trigger->Initialize(&SaveAll);
}

bool SaveManager::IsIntialized() { return state->isIntialized; }

engine::Event<>& SaveManager::InitializedAction() { return state->initializedAction; }

const SaveSettings* SaveManager::Settings() {
  if (!state->cachedSettings) state->cachedSettings = SaveSettings::Instance();
  return state->cachedSettings.get();
}

const MultiSaveSettings* SaveManager::MultiSaveSettings() {
  return Settings() ? &Settings()->MultiSaveSettings() : nullptr;
}

void SaveManager::OnLoadedFirstValidScene() {
  Lifecycle::SceneLoader::PreUnloadSceneAction() += &OnPreUnloadScene;
  engine::Scenes::SceneLoaded() += [](const engine::Scene& scene, engine::LoadMode) { OnLoadedScene(scene); };
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusLateAction() += &OnApplicationFocus;
  Lifecycle::LifecycleEventBroadcaster::ApplicationQuitAction() += &OnApplicationQuit;
  OnLoadedScene(engine::Scenes::Active());
}

void SaveManager::OnPreUnloadScene() {
  if (!state->appIsQuitting) SaveAll();
}

void SaveManager::OnApplicationFocus(bool hasFocus) {
  if (!hasFocus) SaveAll();
}

void SaveManager::OnApplicationQuit() {
  SaveAll();
  state->appIsQuitting = true;
}

void SaveManager::SaveAll() {
  Log("SaveAll called");
  if (state->blockSaves) return Log("BlockSaves is true. Exiting SaveAll");
  const engine::DateTime now = engine::Time::UtcNow();
  // It is negative when the clock was set back, which is no reason to refuse.
  const double sinceLast = (now - state->lastSavedTime).TotalMilliseconds();
  if (sinceLast >= 0 && sinceLast < kLeastMillisecondsBetweenSaves) {
    return Log("Last save was less than 10ms ago. Exiting SaveAll");
  }
  state->lastSavedTime = now;

  RaisePreSave();
  for (const auto& [key, value] : state->allSaveValueInstancesLookup) SaveOne(value);
  engine::Preferences::Flush();
  Log("Saved all save data");
  state->savedAllAction.Raise();
}

engine::Event<>& SaveManager::PreSaveAction() { return state->preSaveAction; }

engine::Event<>& SaveManager::SavedAllAction() { return state->savedAllAction; }

engine::DateTime SaveManager::LastSavedTime() { return state->lastSavedTime; }

bool SaveManager::AppIsQuitting() { return state->appIsQuitting; }

void SaveManager::BlockAllSaves(bool block) {
  if (block == std::exchange(state->blockSaves, block)) return;
  for (const auto& [key, value] : state->allSaveValueInstancesLookup) value->SetBlockSaves(block);
}

bool SaveManager::BlockSaves() { return state->blockSaves; }

void SaveManager::BlockAllChanges(bool block) {
  if (block == std::exchange(state->blockChangesToValues, block)) return;
  // One value that can't be copied must not leave the rest as they were.
  for (const auto& entry : state->allSaveValueInstancesLookup) {
    engine::Guarded(entry.second.get(), [&] { entry.second->SetBlockChanges(block); });
  }
}

bool SaveManager::BlockChangesToValues() { return state->blockChangesToValues; }

void SaveManager::Reset(bool forceBypassBlockRuntimeReset) {
  for (const auto& [key, value] : state->allSaveValueInstancesLookup) value->ResetValue(forceBypassBlockRuntimeReset);
}

const SaveManager::ValuesByKey& SaveManager::ManagedSaveValueInstanceLookup() {
  return state->managedSaveValueInstanceLookup;
}

std::shared_ptr<SaveValue> SaveManager::FindManaged(std::string_view saveKey) {
  const auto found = state->managedSaveValueInstanceLookup.find(saveKey);
  return found == state->managedSaveValueInstanceLookup.end() ? nullptr : found->second;
}

const SaveManager::ValuesByKey& SaveManager::AllSaveValueInstancesLookup() {
  return state->allSaveValueInstancesLookup;
}

const SaveManager::ByType<SaveManager::Values>& SaveManager::SingleSaveValuesByContainingTypeLookup() {
  return state->singleSaveValuesByContainingTypeLookup;
}

const engine::OrderedMap<std::string, TypeList>& SaveManager::CategoryContainingTypes() {
  return state->categoryContainingTypes;
}

void SaveManager::RegisterSaveValueInstance(const std::shared_ptr<SaveValue>& value) {
  state->allSaveValueInstancesLookup.insert_or_assign(value->SaveKey(), value);
}

void SaveManager::RegisterValueAsManaged(const std::shared_ptr<SaveValue>& value) {
  state->managedSaveValueInstanceLookup.insert_or_assign(value->SaveKey(), value);
}

std::shared_ptr<SaveValue> SaveManager::CreateSaveValue(std::string_view saveKey, const SaveValueClass& valueClass,
                                                        std::string_view description, CheckType checkType,
                                                        std::string_view baseSaveKey) {
  std::shared_ptr<SaveValue> value = SaveValue::CreateInstance(valueClass, saveKey, checkType, baseSaveKey);
  value->SetDescription(description);
  return value;
}

std::string SaveManager::CreateSaveKey(std::string_view baseSaveKey, std::string_view variant) {
  return SaveValue::CreateSaveKeyFromVariant(baseSaveKey, variant);
}

SaveValueSecurityCheckType SaveManager::GetSecurityCheckType(const engine::Field& field) {
  const auto* attribute = field.marks.Find<SecurityCheckAttribute>();
  return attribute ? attribute->checkType : CheckType::Unsecured;
}

bool SaveManager::TryAddSaveCategory(const engine::Type& type) {
  const auto* attribute = type.FindMark<SaveCategoryAttribute>();
  if (!attribute) return false;
  TypeList& types = state->categoryContainingTypes[attribute->category];
  if (std::ranges::count(types, &type) == 0) types.push_back(&type);
  return true;
}

}  // namespace Zorv::Save

/*
 * Brings all save values to the preferences, either as a save with events or as a silent commit.
 * Both end in a flush of the preferences, and OnFlushing, which listens to it, writes the changed
 * values unless SaveWithEvents has just done so. A save that follows another within 10 ms writes
 * its values at once and leaves its events to CatchUpOnSave at the end of a frame. The steps share
 * `state`: its flags block saves, mark one as put off, and keep a flush from writing twice.
 * StartSaveTriggers has to run before flushes take the values along.
 */
#include "game/save/save_manager.h"

#include "engine/loop/hooks.h"
#include "engine/platform/crash_reports.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/log_categories.h"
#include "game/save/save_manager_state.h"

namespace Zorv::Save {
namespace {

constexpr double kLeastMillisecondsBetweenSaves = 10;
// Coins don't save on change, so this is what a kill can cost.
constexpr double kMostSecondsBetweenCommits = 15;

constexpr Debugging::CategoryLog<Debugging::SaveLogs> kLog(typeid(SaveManager));

void ReportCrash(std::string_view line, const std::exception& error) {
  auto& reports = engine::Platform::Get<engine::CrashReports>();
  reports.Log(line);
  reports.LogException(error);
}

void RaisePreSave() {
  // Raise() lets a handler's exception out, so it is caught here. The values are still written,
  // though perhaps without what that handler would have put into them.
  try {
    SaveManager::PreSaveAction().Raise();
  } catch (const std::exception& error) {
    kLog.Error(std::string("An invocation handler to PreSaveAction errored. Error: ") + error.what());
    kLog.Error("Despite PreSaveAction invocation error, will still save state");
    ReportCrash("PreSaveAction triggered exception. Check exceptions", error);
  }
}

// It holds the value, since a grab function may put another under its key. One that keeps failing is reported once.
void SaveOne(std::shared_ptr<SaveValue> value, void (SaveValue::*save)()) {
  try {
    (*value.*save)();
    // A success forgets the failure, so that a later one is reported anew and CommitNow can
    // succeed again.
    state->keysThatFailToSave.erase(value->SaveKey());
  } catch (const std::exception& error) {
    // insert() gives false when the key is already there, which means that this failure has been
    // reported.
    if (!state->keysThatFailToSave.insert(value->SaveKey()).second) return;
    kLog.Error("SaveValue " + value->SaveKey() + " failed to save. Error: " + error.what());
    ReportCrash("SaveValue " + value->SaveKey() + " failed to save. Check exceptions", error);
  }
}

// `save` is either Save or SaveIfChanged. The event comes first, so that what its handlers copy
// into save values is part of the same write.
void WriteValues(void (SaveValue::*save)()) {
  SaveManager::PreCommitAction().RaiseGuarded();
  for (const auto& [key, value] : state->allSaveValueInstancesLookup) SaveOne(value, save);
}

// Whoever flushes the preferences gets all values with it.
void OnFlushing() {
  // Noted even if nothing is written below, so the fifteen seconds count from the last flush,
  // whoever asked for it.
  state->lastCommitSecond = engine::Clock::UnscaledSeconds();
  // During a save of all the values are already written. Without the check, PreCommitAction would
  // be raised a second time.
  if (!state->blockSaves && !state->isSavingAll) WriteValues(&SaveValue::SaveIfChanged);
}

bool IsTooSoon() {
  // It is negative when the clock was set back, which is no reason to wait.
  const double sinceLast = (engine::Time::UtcNow() - state->lastSavedTime).TotalMilliseconds();
  // 4 ms after the last save this is true, and after 12 ms it is false. A clock set back by a
  // second gives about -1000, so the save goes ahead.
  return sinceLast >= 0 && sinceLast < kLeastMillisecondsBetweenSaves;
}

void SaveWithEvents() {
  // Set before any handler runs, so a handler that calls SaveAll within 10 ms is put off and
  // doesn't start a save inside this one.
  state->lastSavedTime = engine::Time::UtcNow();
  // Also cleared before the handlers, so that a save which one of them causes to be put off stays
  // due.
  state->isSavePutOff = false;
  RaisePreSave();
  WriteValues(&SaveValue::Save);
  state->isSavingAll = true;
  engine::Preferences::Flush();
  state->isSavingAll = false;
  kLog.Info("Saved all save data");
  SaveManager::SavedAllAction().RaiseGuarded();
}

// The values don't wait: their owners may be about to go with their scene, and there may be no other frame.
void PutOffSave() {
  kLog.Info("Last save was less than 10ms ago. Putting off SaveAll");
  state->isSavePutOff = true;
  // Called directly because a flush in the middle of a frame can wait for its end, when the owners
  // that the values are grabbed from may be gone.
  OnFlushing();
  engine::Preferences::Flush();
}

void CatchUpOnSave() {
  // A block leaves isSavePutOff as it is, so the events of such a save follow once the block is
  // lifted.
  if (!state.IfMade() || state->blockSaves) return;
  if (state->isSavePutOff && !IsTooSoon()) SaveWithEvents();
  const double sinceCommit = engine::Clock::UnscaledSeconds() - state->lastCommitSecond;
  // With the last flush at second 40 and none since, the next one comes in the first frame that
  // ends at second 55 or later.
  if (state->isIntialized && sinceCommit >= kMostSecondsBetweenCommits) engine::Preferences::Flush();
}
const engine::FrameTask task(engine::FramePhase::End, &CatchUpOnSave);

void OnPreUnloadScene() {
  // OnApplicationQuit has made the last save by then, so the unloading that follows it makes no
  // other.
  if (!state->appIsQuitting) SaveManager::SaveAll();
}

void OnApplicationFocus(bool hasFocus) {
  if (!hasFocus) SaveManager::SaveAll();
}

// The last save can't be put off.
void OnApplicationQuit() {
  // An empty time lies so far back that IsTooSoon() says no, even right after another save. The
  // save then runs in full, with its events.
  state->lastSavedTime = {};
  SaveManager::SaveAll();
  state->appIsQuitting = true;
}

}  // namespace

bool SaveManager::IsIntialized() { return state->isIntialized; }

const SaveSettings* SaveManager::Settings() {
  // Only a found asset is kept. While it is missing, each call looks for it again and returns
  // null.
  if (!state->cachedSettings) state->cachedSettings = SaveSettings::Instance();
  return state->cachedSettings.get();
}

void SaveRegistry::StartSaveTriggers() {
  engine::Preferences::Flushing().Resubscribe(&OnFlushing);
  // The state owns the triggers and so keeps them alive. They call the public SaveAll, and are
  // bound by its block and its 10 ms like any other caller.
  state->saveTriggers = Helper::AssemblyHelper::CreateInstancesOf<SaveTrigger>();
  for (const auto& trigger : state->saveTriggers) trigger->Initialize(&SaveManager::SaveAll);
}

void SaveRegistry::ListenForSavePoints() {
  Lifecycle::SceneLoader::PreUnloadSceneAction() += &OnPreUnloadScene;
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusLateAction() += &OnApplicationFocus;
  Lifecycle::LifecycleEventBroadcaster::ApplicationQuitAction() += &OnApplicationQuit;
}

void SaveManager::SaveAll() {
  kLog.Info("SaveAll called");
  // Checked before the time, so a blocked call is dropped and not remembered as put off.
  if (state->blockSaves) return kLog.Info("BlockSaves is true. Exiting SaveAll");
  if (IsTooSoon()) return PutOffSave();
  SaveWithEvents();
}

bool SaveManager::CommitNow() {
  // While changes are blocked, the values needn't be what the game holds, so no promise about them
  // can be made.
  if (!state->isIntialized || state->blockSaves || state->blockChangesToValues) return false;
  // The order matters: the flush writes the values and so brings the set of failing keys up to
  // date before it is looked at.
  return engine::Preferences::FlushNow() && state->keysThatFailToSave.empty();
}

void SaveManager::BlockAllSaves(bool block) {
  // exchange() stores the new setting and returns the old one, so a repeated call doesn't touch
  // the values.
  if (block == std::exchange(state->blockSaves, block)) return;
  for (const auto& [key, value] : state->allSaveValueInstancesLookup) value->SetBlockSaves(block);
}

bool SaveManager::BlockSaves() { return state->blockSaves; }

void SaveManager::BlockAllChanges(bool block) {
  if (block == std::exchange(state->blockChangesToValues, block)) return;
  // One value that can't be copied must not leave the rest as they were.
  for (const auto& entry : state->allSaveValueInstancesLookup) {
    // The guard is inside the loop, so an exception ends the work on one value and the loop goes
    // on to the next.
    engine::Guarded(entry.second.get(), [&] { entry.second->SetBlockChanges(block); });
  }
}

void SaveManager::Reset(bool forceBypassBlockRuntimeReset) {
  // The flag is handed on, and each value decides by it whether it may be reset.
  for (const auto& [key, value] : state->allSaveValueInstancesLookup) value->ResetValue(forceBypassBlockRuntimeReset);
}

// This and the two below return the live maps, not copies, so a caller shouldn't make values while
// it walks through one.
const SaveManager::ValuesByKey& SaveManager::ManagedSaveValueInstanceLookup() {
  return state->managedSaveValueInstanceLookup;
}

const SaveManager::ValuesByKey& SaveManager::AllSaveValueInstancesLookup() {
  return state->allSaveValueInstancesLookup;
}

const SaveManager::ByType<SaveManager::Values>& SaveManager::SingleSaveValuesByContainingTypeLookup() {
  return state->singleSaveValuesByContainingTypeLookup;
}

}  // namespace Zorv::Save

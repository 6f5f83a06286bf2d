/*
 * Derives the position, the mine and the stage id from one saved counter, and loads the scenes
 * that belong to them. A completion advances the counter and queues an announcement;
 * OnStageChanged empties that queue, and a save or a boot raises whatever is still in it. A boot
 * runs from OnLoadScene through a timed ContinueFromBoot to the stage's scene. The last loaded
 * stage is saved beside the counter, and comparing the two tells whether a load enters a new
 * stage.
 */
#include "game/economy/place/stage_manager.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/platform/run_figures.h"
#include "game/analytics/analytics_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/castle_scene_static_value_helper.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/mine_level_mapping.h"
#include "game/economy/place/runtime_scene_mapping.h"
#include "game/economy/worn_buffs.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/localisation/localization_manager.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "game/ui/transitions/castle_scene_transition.h"

namespace Gameplay::Stages {
namespace {

using Zorv::Lifecycle::SceneLoader;

using namespace Zorv::Save;

// CloudSaveVerificationStage searches serialized saves for this very key, so the two must be
// renamed together.
StaticSaved<StageManager, SaveValueInt> currentStage("Current Stage");
StaticSaved<StageManager, SaveValueInt> lastLoadedStage("Last Loaded Stage");
// Completions that OnStageChanged hasn't announced. Saved, as a commit may hold a new stage with the old one's purse.
StaticSaved<StageManager, SaveValueInt> queuedStageChanges("Queued Stage Changes");

struct State {
  Zorv::RemoteConfig::RemoteDouble mineResetMultiplier{"mineResetMultiplier", 0.1};
  const MineLevelMapping* mineData = nullptr;  // Every price asks for it.
  bool hasOpenedOnNewStage = false;
  bool isSessionFirstLoad = true;
  bool isArriving = false;
  std::string triedOutScene;
  std::optional<int> triedOutStage;  // Where that scene stands; known once the player's place is loaded.
};
constinit engine::Static<State> state;

}  // namespace

constexpr int kBootScene = 0;
constexpr int kFirstStageScene = 3;
constexpr float kBootSceneSeconds = 1;
// A higher saved number is read as this one, which also keeps the sums made with the counter, such
// as the + 1 for the next stage, from overflowing.
constexpr int kLastStage = 100'000;  // Years of play away.

// A missing asset throws here, so callers get a reference and needn't check it.
template <class Mapping>
static const Mapping& LoadMapping(const std::string& path) {
  const auto mapping = engine::Resources::Load<Mapping>(path);
  if (!mapping) throw engine::Error("The asset " + path + " is missing.");
  return *mapping;
}

const MineLevelMapping& StageManager::MineData() {
  if (!state->mineData) state->mineData = &LoadMapping<MineLevelMapping>("Runtime/MineLevelData");
  return *state->mineData;
}

const RuntimeSceneMapping& StageManager::StageData() {
  return LoadMapping<RuntimeSceneMapping>("Runtime/RuntimeSceneData");
}

// Whatever a save says: some go through all mines so far.
int StageManager::RawCurrentStage() { return std::min(currentStage->Value(), kLastStage); }

// Index 7 of 5 becomes 2. Without entries the index comes back as it is, which avoids a division
// by zero. A negative index stays zero or below.
static int Folded(int index, int count) { return count == 0 ? index : index % count; }

int StageManager::CurrentStage() { return Folded(RawCurrentStage(), MineData().MineLevelCount()); }
int StageManager::NextStage() { return Folded(RawCurrentStage() + 1, MineData().MineLevelCount()); }

// Stage 5 with two stages to a mine gives 2.5 and so mine 2. The division is done in floating
// point so that a negative place rounds down: -1 gives mine -1, where whole numbers would give 0.
int StageManager::CurrentMine() {
  const int count = MineData().MineLevelCount();
  return count == 0 ? 0 : engine::FloorToInt(static_cast<double>(RawCurrentStage()) / count);
}

int StageManager::ClampedCurrentMine() {
  return Folded(CurrentMine(), Economy::CurrentLevelPropertiesAccessor::MineCount());
}

std::string StageManager::CurrentStageId() {
  // The economy asks before the boot has set a negative place back to the start.
  return RawCurrentStage() < 0 ? GetIdForStage(0, 0) : GetIdForStage(ClampedCurrentMine(), CurrentStage());
}

// At the default of 0.1, mine 5 costs 1.5 times as much as mine 0. The lower bound holds against a
// negative remote value and a negative mine.
double StageManager::GetMineDepthCostMultiplier() {
  return std::max(state->mineResetMultiplier.Value() * CurrentMine() + 1, 1.0);
}

// The reverse of CurrentMine and CurrentStage: position 1 of mine 2, with five stages to a mine,
// is 1 + 2 * 5 = 11.
int StageManager::GetOverallStageIndex(int mineIndex, int stageIndex) {
  return stageIndex + mineIndex * MineData().MineLevelCount();
}

std::string StageManager::GetIdForStage(int mineIndex, int levelIndex) {
  return MineData().GetStageIdForMineLevel(levelIndex, mineIndex);
}

int StageManager::GetStageIndexFromId(const std::string& id) { return MineData().GetMineLevelFromStageId(id); }

std::shared_ptr<engine::Sprite> StageManager::GetLevelIcon(int index) { return StageData().GetIconForStage(index); }

std::string StageManager::GetLocationName(int stageIndex) {
  return Economy::CurrentLevelPropertiesAccessor::GetMineName(ClampedCurrentMine()) + ", " +
         Zorv::Localization::LocalizationManager::GetText(StageData().GetStageLocationNameId(stageIndex));
}

int StageManager::LastLoadedStage() { return lastLoadedStage->Value(); }
bool StageManager::HasOpenedOnNewStage() { return state->hasOpenedOnNewStage; }
void StageManager::SetHasOpenedOnNewStage(bool value) { state->hasOpenedOnNewStage = value; }
bool StageManager::IsSessionFirstLoad() { return state->isSessionFirstLoad; }
bool StageManager::IsArriving() { return state->isArriving; }

static void ReportProgression(int stage) {
  using Zorv::Analytics::AnalyticsManager;
  const double profit = Economy::GlobalBuffManager::GetBuff("buffAllProfit", false) *
                        Cosmetics::WornBuffs::Value("buffAllProfit", Cosmetics::CosmeticSourceType::Global);
  AnalyticsManager::SendAnalyticEvent("progression", {{"progression", "shop_upgrade"}, {"score", stage}});
  AnalyticsManager::SendAnalyticEvent("progression",
                                      {{"progression", "global_profit"}, {"progression1", stage}, {"score", profit}});
}

// The counter moves before any event, so listeners already see the next stage. With two stages to
// a mine, completing stage 1 makes the counter 2 and the position 0, which is how the end of a
// mine is recognised.
void StageManager::ApplyStageComplete() {
  // Must come before the counter advances, as it records the stage that is being left.
  lastLoadedStage->SetValue(RawCurrentStage());
  currentStage->SetValue(RawCurrentStage() + 1);
  if (CurrentStage() == 0) OnMineComplete().Raise();
  queuedStageChanges->SetValue(queuedStageChanges->Value() + 1);
  OnStageComplete().Raise();
  ReportProgression(RawCurrentStage());
}

// Listens to OnStageChanged, so one raise from anywhere settles all queued changes, and a later
// save or boot doesn't repeat them.
static void CancelQueuedStageChanges() {
  if (queuedStageChanges->Value() != 0) queuedStageChanges->SetValue(0);
}

// Nobody finishes a whole mine between two saves, but a save may say so.
static void AnnounceQueuedStageChanges() {
  // The count is copied first because the first raise sets the saved one to 0. Two queued changes
  // are still raised twice, while 999999999 in a mine of two stages is cut to 2.
  int left = std::min(queuedStageChanges->Value(), StageManager::MineData().MineLevelCount());
  for (; left > 0; --left) StageManager::OnStageChanged().Raise();
}

void StageManager::LeaveLevel() {
  // The change is announced while the map is being entered, not at the call; until then it stays
  // queued for a save to announce.
  LoadCastle([] { OnStageChanged().Raise(); });
}

void StageManager::LoadCastle(const engine::Action<>& transitionAction) {
  using Castle::CastleSceneTransition;
  Castle::CastleSceneStaticValueHelper::SetCurrentStageValues(RawCurrentStage(), GetLocationName(CurrentStage()),
                                                              CurrentStage(), false, false);
  // The action is captured by value, since a fade may run it after this call has returned.
  const auto enterMap = [transitionAction] {
    if (transitionAction) transitionAction();
    SceneLoader::LoadScene(CastleSceneName);
  };
  // During a running transition no second fade begins: the action and the load happen at once.
  if (CastleSceneTransition::IsTransitioning()) return enterMap();
  CastleSceneTransition::FadeTransition(enterMap);
}

void StageManager::TryOut(std::string stageScene) { state->triedOutScene = std::move(stageScene); }

// The first call outside a challenge fixes the place of the tried-out scene, so the counter must
// have its final value by then. If it is fixed at stage 4, stage 5 gets its regular scene.
static bool IsTriedOutHere() {
  if (state->triedOutScene.empty() || GameplayMode::IsChallenge()) return false;
  if (!state->triedOutStage) state->triedOutStage = StageManager::RawCurrentStage();
  return state->triedOutStage == StageManager::RawCurrentStage();
}

static void LoadStageScene(const std::string& stageId) {
  if (IsTriedOutHere()) {
    SceneLoader::LoadSceneAsync(state->triedOutScene, engine::LoadMode::Additive);
    return;
  }
  // The scene is chosen from the stage's list by the player's own position and mine, even if
  // LoadLevel was given another stage's id.
  const int scene = StageManager::StageData().GetSceneForStage(stageId, StageManager::CurrentStage(),
                                                               StageManager::ClampedCurrentMine());
  SceneLoader::LoadSceneAsync(scene, engine::LoadMode::Additive);
}

void StageManager::LoadLevel(const std::string& stageId, bool loadUiScene) {
  if (loadUiScene) SceneLoader::LoadScene(kInterfaceScene);
  LoadStageScene(stageId);
  // Raised as soon as the load has been requested; the scene itself follows with
  // OnStageSceneLoaded.
  OnStageChangeComplete().Raise();
}

void StageManager::LoadCurrentStage(bool loadUiScene) {
  LoadLevel(CurrentStageId(), loadUiScene);
  // Compared before the last loaded stage is overwritten below; the other way round no stage would
  // ever count as new.
  state->hasOpenedOnNewStage = CurrentStage() != LastLoadedStage();
  if (state->hasOpenedOnNewStage) OnStageChanged().Raise();
  lastLoadedStage->SetValue(CurrentStage());
}

static void ReportStage(engine::Json& figures) { figures.Set("stage", StageManager::RawCurrentStage()); }

void StageManager::Initialise() {
  SceneLoader::LoadedSceneAction() += &OnLoadScene;
  SaveManager::PreSaveAction() += &AnnounceQueuedStageChanges;
  OnStageChanged() += &CancelQueuedStageChanges;
  engine::RunFigures::Collecting() += &ReportStage;
}
static const engine::StartupHook hook(&StageManager::Initialise);

void StageManager::OnLoadScene(const engine::Scene& scene) {
  if (scene.BuildIndex() >= kFirstStageScene) {
    state->isArriving = false;
    return OnStageSceneLoaded().Raise();
  }
  if (scene.BuildIndex() != kBootScene) return;
  state->isArriving = true;
  state->hasOpenedOnNewStage = false;
  // A save without this entry counts as having seen its current stage, so the boot doesn't
  // announce that stage as new.
  if (!lastLoadedStage->IsPopulated()) lastLoadedStage->SetValue(CurrentStage());
  Zorv::Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kBootSceneSeconds, &ContinueFromBoot);
}

void StageManager::ContinueFromBoot() {
  SceneLoader::LoadScene(kInterfaceScene);
  // Read before the counter is set to 0 below, which would hide the damage.
  const bool isDamaged = RawCurrentStage() < 0;
  // What was won on the player's own stage is of no use on another.
  const bool entersTrial = currentStage->IsPopulated() && state->isSessionFirstLoad && !state->triedOutScene.empty();
  // A fresh save enters no trial, as it has nothing from an earlier stage to drop.
  const bool startsOver = isDamaged || entersTrial;
  if (!currentStage->IsPopulated() || isDamaged) currentStage->SetValue(0);
  // Comes after the counter is repaired, as both the id and the tried-out place are taken from it.
  // The load is asynchronous, so listeners hear the events below before OnStageSceneLoaded.
  LoadStageScene(CurrentStageId());

  if (startsOver) {
    OnStageChanged().Raise();
  } else if (LastLoadedStage() < CurrentStage()) {
    state->hasOpenedOnNewStage = true;
    OnStageChanged().Raise();
  }
  // Catches what the comparison above can't see: the last stage of a mine leads to position 0,
  // which isn't beyond the last loaded one. If OnStageChanged was raised above, the queue is empty
  // by now.
  AnnounceQueuedStageChanges();
  // The first boot of a run raises neither event; a boot after a reset raises both.
  if (!state->isSessionFirstLoad) {
    OnReloadGame().Raise();
    OnStageChangeComplete().Raise();
  }
  lastLoadedStage->SetValue(CurrentStage());
  state->isSessionFirstLoad = false;
}

}  // namespace Gameplay::Stages

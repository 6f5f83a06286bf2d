/*
 * Keeps the map in step with the running stage by holding StageManager's position against saved
 * values. On start it sets up the tiers as last seen and picks a state, from which ProgressNext
 * and the request handlers reveal rewards, go down a floor or open the next mine. Rewards come
 * first: a stage is revealed, claimed by whoever grants it, and resolved before the next one or
 * another state follows. The mine on show can lag behind StageManager's until ProgressToNextMap
 * catches up.
 */
#include "game/stages/map/mine_progression_map_manager.h"

#include "engine/loop/hooks.h"
#include "engine/scene/scenes.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/mine_level_mapping.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/sats/claims/sats_claim.h"
#include "game/save/saved.h"
#include "game/stages/map/castle_section_buff_manager.h"
#include "game/stages/map/clamped_at.h"
#include "game/stages/map/map_requests.h"
#include "game/stages/map/mine_progression_map_data_accessor.h"
#include "game/ui/transitions/castle_scene_transition.h"

namespace Gameplay::Stages {
namespace {

using Castle::CastleSceneTransition;
using Economy::CurrentLevelPropertiesAccessor;
using Economy::MineProgressionMapDataAccessor;

using namespace Zorv::Save;
using SaveMineMapData = SaveValueOf<std::optional<MineMapData>>;

StaticSaved<MineProgressionMapManager, SaveMineMapData> saveCurrentMapData("Map Data");
StaticSaved<MineProgressionMapManager, SaveValueInt> saveLastSeenMapIndex("Map Last Seen Mine");
StaticSaved<MineProgressionMapManager, SaveValueInt> saveLastSeenStage("Map Last Seen Stage");
StaticSaved<MineProgressionMapManager, SaveValueInt> saveLastClaimed("Map Last Claimed Index");  // Over all mines.

struct State {
  engine::Ref<MineProgressionMapManager> instance;
};
constinit engine::Static<State> state;

// From this stage of a mine on, a start of the game brings the map up to date.
constexpr int kFirstStageToCatchUp = 2;

void InitialiseSavedValues() {
  if (!saveLastSeenMapIndex->IsPopulated()) saveLastSeenMapIndex->SetValue(StageManager::CurrentMine());
  // The stage is overwritten even when a save has it, so a start from stage 2 on leaves no way
  // down to show.
  if (!saveLastSeenStage->IsPopulated() || StageManager::ClampedCurrentStage() >= kFirstStageToCatchUp) {
    saveLastSeenStage->SetValue(StageManager::ClampedCurrentStage());
  }
  // Without a saved value, all stages before the running one count as claimed: at overall stage 12
  // this stores 11, and nothing is owed. At stage 0 it stores -1, so that stage 0 comes first.
  if (!saveLastClaimed->IsPopulated()) saveLastClaimed->SetValue(StageManager::OverallStageIndex() - 1);
}

// For a theme that the map doesn't know, the last mine's look stays.
void DrawMapData(int mineIndex) {
  const auto* theme =
      MineProgressionMapDataAccessor::TryGetTheme(CurrentLevelPropertiesAccessor::GetThemeId(mineIndex));
  if (theme) saveCurrentMapData->SetValue(MineMapData(CurrentLevelPropertiesAccessor::GetMineName(mineIndex), *theme));
}

// The look was saved with the name that the mine has in the language of that day.
void NameMapData(int mineIndex) {
  // A look must have been saved before this is called, as the pointer isn't checked here.
  const MineMapData& look = *MineProgressionMapManager::TryGetMapData();
  std::string name = CurrentLevelPropertiesAccessor::GetMineName(mineIndex);
  if (look.MapName() == name) return;
  // The indexes are carried over and not drawn again, or the mine would change its look with the
  // language. The new value is built in full before SetValue replaces the one that look refers to.
  saveCurrentMapData->SetValue(MineMapData(std::move(name), look.MapThemeId(), look.MineTopIndex(),
                                           look.MineGroundIndex(), look.MineDepositIndex(), look.MineDepositConfigs(),
                                           look.ColourProfileIndex()));
}

// Overall stages count from 0 through all mines. With five stages to a mine, stage 12 is tier 2
// (12 % 5) of mine 2 (12 / 5).
int MineOf(int overallStage) { return overallStage / StageManager::MineData().MineLevelCount(); }
int TierOf(int overallStage) { return overallStage % StageManager::MineData().MineLevelCount(); }
int FirstUnclaimedStage() { return std::max(saveLastClaimed->Value() + 1, 0); }
// The running stage isn't finished, so it doesn't count: with 9 claimed and stage 12 running, 10
// and 11 are owed.
bool HasUnclaimedStage() { return FirstUnclaimedStage() < StageManager::OverallStageIndex(); }

// Makes the final reward take effect: raising OnRewardFinalBuff is what hands the buff to the buff
// manager.
struct MineProgressionMapFinalRewardHandler {
  static void Initialise() {
    MineProgressionMapManager::OnRewardFinalBuff() += &Castle::CastleSectionBuffManager::AddBuff;
  }
};
const engine::StartupHook finalRewardHook(&MineProgressionMapFinalRewardHandler::Initialise);

}  // namespace

void MineProgressionMapManager::Initialise() {
  // The saved values are filled in when the scene loader raises this action, not already in the
  // startup hook.
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &InitialiseSavedValues;
}
static const engine::StartupHook hook(&MineProgressionMapManager::Initialise);

engine::Ref<MineProgressionMapManager> MineProgressionMapManager::Instance() {
  // Usually WhenCreated has set the instance; whoever asks earlier makes it look through the
  // scenes.
  if (!state->instance) state->instance = engine::Scenes::Get<MineProgressionMapManager>();
  return state->instance;
}

// The pointer leads into the saved value, so it shouldn't be kept across a call that draws or
// renames the look.
const MineMapData* MineProgressionMapManager::TryGetMapData() {
  const std::optional<MineMapData>& data = saveCurrentMapData->Value();
  return data ? &*data : nullptr;
}

bool MineProgressionMapManager::HasUnclaimedRewards() {
  // Reads saved values and StageManager only, so it also answers away from the map.
  return HasUnclaimedStage() || StageManager::CurrentMine() > saveLastSeenMapIndex->Value();
}

MineProgressionMapTier& MineProgressionMapManager::GetTier(int index) const { return *ClampedAt(mapTiers, index); }

void MineProgressionMapManager::WhenCreated() { state->instance = this; }

void MineProgressionMapManager::WhenStarted() {
  using Self = MineProgressionMapManager;
  // Setup picks the state that HandleTransitionComplete reads below, so it must come first.
  Setup();
  MineProgressionMapRequestNextLevelBehaviour::OnRequestProgress() += {this, &Self::RequestProgressLevel};
  MineProgressionMapRequestNextMineBehaviour::OnRequestProgress() += {this, &Self::RequestProgressMine};
  MineProgressionMapRequestCompleteMineBehaviour::OnRequestCompleteMine() += {this, &Self::RequestCompleteMine};
  MineProgressionMapRequestDisplayRewards::OnRequestRevealRewards() += {this, &Self::RequestRevealRewards};
  MineProgressionMapStateResolutionRequestBehaviour::OnRequestStateResolve() += {this, &Self::RequestResolveState};
  CastleSceneTransition::OnTransitionComplete() += {this, &Self::HandleTransitionComplete};
  Zorv::Lifecycle::SceneLoader::PreUnloadSceneAction() += {this, &Self::NoteWayDown};
  // During a transition the event above makes this call later, so the rewards wait until the map
  // can be seen.
  if (!CastleSceneTransition::IsTransitioning()) HandleTransitionComplete();
}

void MineProgressionMapManager::Setup() {
  currentMineIndex = saveLastSeenMapIndex->Value();
  if (!TryGetMapData()) return SetupNewLevel(currentMineIndex);

  // A game that ended on a mine's final reward has moved on to the next mine, but hasn't drawn its look.
  if (TryGetMapData()->MapThemeId() != CurrentLevelPropertiesAccessor::GetThemeId(currentMineIndex)) {
    DrawMapData(currentMineIndex);
  }
  NameMapData(currentMineIndex);
  // The tiers ask the manager for its mine while they are set up, so currentMineIndex is settled
  // by now.
  OnSetMineIndex().Raise(currentMineIndex);
  SetupTiers();
  OnSetMapData().Raise(*TryGetMapData());
}

void MineProgressionMapManager::SetupNewLevel(int mineIndex) {
  currentMineIndex = mineIndex;
  OnSetMineIndex().Raise(mineIndex);
  // In mine 0 before stage 2 the last seen stage is left alone: with 0 saved and stage 1 running,
  // the map still offers the first way down.
  if (mineIndex > 0 || StageManager::ClampedCurrentStage() >= kFirstStageToCatchUp) {
    saveLastSeenStage->SetValue(StageManager::ClampedCurrentStage());
  }
  saveLastSeenMapIndex->SetValue(mineIndex);
  DrawMapData(mineIndex);
  SetupTiers();
  if (const MineMapData* data = TryGetMapData()) OnSetMapData().Raise(*data);
}

void MineProgressionMapManager::SetupTiers() {
  // The first Setup also makes a tier listen to OnSetUnlockedIndex, so this loop must come before
  // that event. The event then puts the tiers back to the last seen stage: with stage 3 running
  // and 2 last seen, tier 2 goes from Completed to Active.
  for (int i = 0; i < TierCount(); ++i) mapTiers[i]->Setup(i, GetTierState(i));
  previousHighest = saveLastSeenStage->Value();
  OnSetUnlockedIndex().Raise(previousHighest);

  // The order decides: rewards before the next mine, the next mine before the next floor. If none
  // applies, the state stays as it was, which lets ProgressToNextMap keep OpenMine.
  if (HasTierToCollect()) {
    currentState = MineMapState::Collect;
  } else if (StageManager::CurrentMine() > saveLastSeenMapIndex->Value()) {
    currentState = MineMapState::NextMine;
  } else if (StageManager::ClampedCurrentStage() > previousHighest) {
    currentState = MineMapState::NextFloor;
  }
  OnSetMapState().Raise(currentState);
  RaiseWithMineBuff(OnSetMineBuff());
}

MineTierState MineProgressionMapManager::GetTierState(int index) {
  return TierStateFor(index, StageManager::ClampedCurrentStage());
}

// The stages of a later mine wait for its map.
bool MineProgressionMapManager::HasTierToCollect() const {
  return HasUnclaimedStage() && MineOf(FirstUnclaimedStage()) <= currentMineIndex;
}

void MineProgressionMapManager::RaiseWithMineBuff(const engine::Event<Castle::CastleSectionBuff>& event) const {
  if (const auto* buff = MineProgressionMapDataAccessor::GetBuffForMine(currentMineIndex)) event.Raise(*buff);
}

void MineProgressionMapManager::HandleTransitionComplete() {
  if (currentState == MineMapState::Collect) RequestRevealRewards();
}

// The ledger counts a stage's sats once, also when an older save collects them again.
static std::vector<Castle::CastleReward> RewardsOf(int stage) {
  auto rewards = MineProgressionMapDataAccessor::GetRewardForTier(MineOf(stage), TierOf(stage));
  // The overall stage number is the key; a tier number would be the same in each mine.
  for (Castle::CastleReward& reward : rewards) Game::Vuz::NoteClaim(reward, "stage", std::to_string(stage));
  return rewards;
}

void MineProgressionMapManager::RequestRevealRewards() {
  // With nothing to collect, listeners still get an answer: the last seen tier and an empty list.
  if (!HasTierToCollect()) return OnRevealRewards().Raise(previousHighest, {});
  const int stage = FirstUnclaimedStage();
  // Set before the event, so that a listener can call ClaimRevealedTier at once. Revealing saves
  // nothing; a stage that isn't claimed is revealed again.
  revealedStage = stage;
  OnRevealRewards().Raise(TierOf(stage), RewardsOf(stage));
}

void MineProgressionMapManager::ClaimRevealedTier() {
  // Before any reveal this does nothing, and calling it twice stores the same stage.
  if (revealedStage) saveLastClaimed->SetValue(*revealedStage);
}

void MineProgressionMapManager::RequestResolveState() {
  if (currentState != MineMapState::Collect) return;
  // A stage left over from an earlier mine has no tier on this map; its number would complete the
  // wrong floor.
  if (revealedStage && MineOf(*revealedStage) == currentMineIndex) OnCueComplete().Raise(TierOf(*revealedStage));
  // Goes round once for each owed stage, provided that the claim has been made by now.
  if (HasTierToCollect()) return RequestRevealRewards();

  if (currentMineIndex < StageManager::CurrentMine()) {
    currentState = MineMapState::NextMine;
  } else {
    // Who collects late has gone down already.
    const bool isBehind = StageManager::ClampedCurrentStage() > previousHighest;
    currentState = isBehind ? MineMapState::NextFloor : MineMapState::Default;
  }
  OnSetMapState().Raise(currentState);
}

void MineProgressionMapManager::ProgressNext() {
  if (currentState == MineMapState::NextMine) return RequestCompleteMine();
  if (currentState == MineMapState::NextFloor) RequestProgressLevel();
}

void MineProgressionMapManager::RequestProgressLevel() {
  const int stage = StageManager::ClampedCurrentStage();
  // Saved before the animation starts, so a game that ends during it doesn't show the way down
  // again.
  saveLastSeenStage->SetValue(stage);
  // The way is at most one floor long: from last seen 1 to stage 4 it runs from 3 to 4.
  OnTransition().Raise(std::max(previousHighest, stage - 1), stage);
}

void MineProgressionMapManager::RequestCompleteMine() {
  // currentMineIndex still names the finished mine, so its buff is shown although the saved values
  // move on below.
  RaiseWithMineBuff(OnDisplayFinalReward());
  saveLastSeenMapIndex->SetValue(StageManager::CurrentMine());
  saveLastSeenStage->SetValue(StageManager::ClampedCurrentStage());
  // Takes the map out of NextMine, so another ProgressNext can't complete the mine twice.
  currentState = MineMapState::OpenMine;
}

void MineProgressionMapManager::RequestProgressMine() {
  // The swap is handed over as an action, and nothing of the map changes until the listener calls
  // it.
  onTransition.Raise({this, &MineProgressionMapManager::ProgressToNextMap});
}

void MineProgressionMapManager::ProgressToNextMap() {
  // Must come before SetupNewLevel, which changes currentMineIndex and with it the buff that is
  // found.
  RaiseWithMineBuff(OnRewardFinalBuff());
  // Set before SetupNewLevel, whose SetupTiers may replace it with Collect.
  currentState = MineMapState::OpenMine;
  SetupNewLevel(StageManager::CurrentMine());
  OnSetMapState().Raise(currentState);
  OnTransition().Raise(0, 0);
}

// Whoever leaves is in the stage that runs, whichever way they went: also through the castle and a challenge. A
// finished mine's treasure still waits here.
void MineProgressionMapManager::NoteWayDown(const engine::Scene& left) {
  // For a finished mine the stage is already that of the next one. Storing its 0 would show the
  // old map with its first floor active.
  const bool isTheirMine = currentMineIndex == StageManager::CurrentMine();
  if (isTheirMine && left == Owner().GetScene()) saveLastSeenStage->SetValue(StageManager::ClampedCurrentStage());
}

void MineProgressionMapManager::Describe(engine::TypeOf<MineProgressionMapManager>& type) {
  using Self = MineProgressionMapManager;
  type.Base<engine::Component>()
      .Field("mapTiers", &Self::mapTiers)
      .Field("onTransition", &Self::onTransition)
      .Operation("ProgressNext", &Self::ProgressNext);
}
static const engine::Registered<MineProgressionMapManager> registered;

}  // namespace Gameplay::Stages

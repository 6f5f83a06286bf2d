// Runs the map between two stages: which mine it shows, and what it offers the player next.
#pragma once

#include <optional>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/economy/data/castle_reward.h"
#include "game/economy/data/castle_section_buff.h"
#include "game/stages/map/mine_map_data.h"
#include "game/stages/map/mine_progression_map_tier.h"

namespace Gameplay::Stages {

// The usual way is Collect, then NextFloor; after a mine's last stage it is Collect, NextMine, OpenMine.
enum class MineMapState { Default, NextFloor, NextMine, OpenMine, Collect };

// Tier i is stage i of the mine. The map opens as the player last saw it, and catches up as they tap on.
// All else in the scene listens to its events, so it should be the last to start.
class MineProgressionMapManager : public engine::Component {
 public:
  using Rewards = std::vector<Castle::CastleReward>;

  static void Initialise();
  // None away from the map.
  static engine::Ref<MineProgressionMapManager> Instance();
  // None until the map has opened once.
  static const MineMapData* TryGetMapData();
  // Of stages, or a finished mine's treasure.
  static bool HasUnclaimedRewards();

  MineMapState CurrentState() const { return currentState; }
  int CurrentMineIndex() const { return currentMineIndex; }
  int TierCount() const { return static_cast<int>(mapTiers.size()); }
  // An index past the end gives the last one.
  MineProgressionMapTier& GetTier(int index) const;

  // Down to the next floor, or on to the mine's final reward.
  void ProgressNext();
  // For whoever grants the revealed rewards, in the frame that does so: a commit then holds both or neither.
  void ClaimRevealedTier();

  static inline engine::StaticEvent<MineMapData> OnSetMapData;
  static inline engine::StaticEvent<int> OnSetMineIndex;
  static inline engine::StaticEvent<int> OnSetUnlockedIndex;
  static inline engine::StaticEvent<MineMapState> OnSetMapState;
  static inline engine::StaticEvent<Castle::CastleSectionBuff> OnSetMineBuff;
  static inline engine::StaticEvent<int, Rewards> OnRevealRewards;
  static inline engine::StaticEvent<int> OnCueComplete;
  // From one tier to another; (0, 0) opens a new mine.
  static inline engine::StaticEvent<int, int> OnTransition;
  static inline engine::StaticEvent<Castle::CastleSectionBuff> OnDisplayFinalReward;
  static inline engine::StaticEvent<Castle::CastleSectionBuff> OnRewardFinalBuff;

  static void Describe(engine::TypeOf<MineProgressionMapManager>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;

  void Setup();
  void SetupNewLevel(int mineIndex);
  void SetupTiers();
  static MineTierState GetTierState(int index);
  bool HasTierToCollect() const;
  void RaiseWithMineBuff(const engine::Event<Castle::CastleSectionBuff>& event) const;

  void HandleTransitionComplete();
  void RequestRevealRewards();
  void RequestResolveState();
  void RequestProgressLevel();
  void RequestCompleteMine();
  void RequestProgressMine();
  void ProgressToNextMap();
  void NoteWayDown(const engine::Scene& left);

  std::vector<engine::Ref<MineProgressionMapTier>> mapTiers;
  engine::SceneEvent<engine::Action<>> onTransition;  // Its listener calls the action once the screen is covered.

  MineMapState currentState = MineMapState::Default;
  int currentMineIndex = 0;
  int previousHighest = 0;
  std::optional<int> revealedStage;  // Counted over all mines.
};

}  // namespace Gameplay::Stages

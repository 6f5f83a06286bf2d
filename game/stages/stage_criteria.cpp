// Criteria on the stage and the mine that the player has reached.
#include <algorithm>
#include <limits>

#include "engine/types/describe.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/save/globals/static_global_data_handler.h"

namespace Zorv::Conditions {

namespace {

using Gameplay::StaticGlobalDataHandler;
using Gameplay::Stages::GameplayMode;
using Gameplay::Stages::StageManager;

// On for good, some seconds after the run's first stage change. The stage that a run opens on is no change.
class CriterionStageChange : public Criterion {
 public:
  bool IsEnabled() const override { return isEnabled; }

  static void Describe(engine::TypeOf<CriterionStageChange>& type) {
    type.Base<Criterion>().Field("delayAfterStage", &CriterionStageChange::delayAfterStage);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    StageManager::OnStageLoadStarted() += {this, &CriterionStageChange::OnStageChange};
  }

  int DelayAfterStage() const { return delayAfterStage; }

  void OnStageChange() {
    StageManager::OnStageLoadStarted() -= {this, &CriterionStageChange::OnStageChange};
    Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(static_cast<float>(DelayAfterStage()),
                                                           {this, &CriterionStageChange::OnDelayPassed});
  }

  void OnDelayPassed() {
    isEnabled = true;
    OnRefreshState();
  }

  int delayAfterStage = 0;
  bool isEnabled = false;
};
const engine::Registered<CriterionStageChange> stageChange;

// The floor shows a challenge in place of the mine.
class CriterionInChallenge : public Criterion {
 public:
  bool IsEnabled() const override { return GameplayMode::IsChallenge(); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override { GameplayMode::OnSwitched() += onRefreshState; }
};
const engine::Registered<CriterionInChallenge> inChallenge;

// It holds from the arrival there, and not for another save that hasn't come so far.
class CriterionPlaceReached : public Criterion {
 public:
  bool IsEnabled() const override { return std::min(arrivedAt, CurrentPlace()) >= Target(); }

 protected:
  virtual int CurrentPlace() const = 0;
  virtual int Target() const = 0;

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    StageManager::OnStageSceneLoaded() += {this, &CriterionPlaceReached::Arrive};
    RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += onRefreshState;
  }

  void Arrive() {
    arrivedAt = CurrentPlace();
    OnRefreshState();
  }

  int arrivedAt = std::numeric_limits<int>::min();
};

// Counts the stages of all mines.
class CriterionStageReached : public CriterionPlaceReached {
 public:
  static void Describe(engine::TypeOf<CriterionStageReached>& type) {
    type.Base<Criterion>().Field("targetStage", &CriterionStageReached::targetStage);
  }

 private:
  int CurrentPlace() const override { return StageManager::RawCurrentStage(); }
  int Target() const override { return targetStage.Value(); }

  RemoteConfig::RemoteInt targetStage;
};
const engine::Registered<CriterionStageReached> stageReached;

class CriterionMineLevelReached : public CriterionPlaceReached {
 public:
  static void Describe(engine::TypeOf<CriterionMineLevelReached>& type) {
    type.Base<Criterion>()
        .Field("useRemote", &CriterionMineLevelReached::useRemote)
        .Field("targetMineLevel", &CriterionMineLevelReached::targetMineLevel)
        .Field("remoteTargetMineLevel", &CriterionMineLevelReached::remoteTargetMineLevel);
  }

 private:
  int CurrentPlace() const override { return StageManager::CurrentMine(); }
  int Target() const override { return useRemote ? remoteTargetMineLevel.Value() : targetMineLevel; }

  bool useRemote = true;
  int targetMineLevel = 0;
  RemoteConfig::RemoteInt remoteTargetMineLevel;
};
const engine::Registered<CriterionMineLevelReached> mineLevelReached;

// The player is in a deeper mine than the one saved under the key, or none is saved there.
class CriterionHasMineProgressed : public Criterion {
 public:
  bool IsEnabled() const override {
    return StaticGlobalDataHandler::TryGetSavedInt(saveKey).value_or(-1) < StageManager::CurrentMine();
  }

  static void Describe(engine::TypeOf<CriterionHasMineProgressed>& type) {
    type.Base<Criterion>().Field("saveKey", &CriterionHasMineProgressed::saveKey);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    StageManager::OnStageChanged() += onRefreshState;
    StaticGlobalDataHandler::OnUpdateIntValue() += {this, &CriterionHasMineProgressed::OnSavedInt};
  }

  void OnSavedInt(const std::string& key, int /*value*/) {
    if (key == saveKey) OnRefreshState();
  }

  std::string saveKey;
};
const engine::Registered<CriterionHasMineProgressed> hasMineProgressed;

// A lock, saved under the key, that opens when the player moves on to that stage of any mine.
class CriterionLockUntilStage : public Criterion {
 public:
  bool IsEnabled() const override { return !StaticGlobalDataHandler::TryGetSavedBool(saveKey).value_or(isLocked); }

  static void Describe(engine::TypeOf<CriterionLockUntilStage>& type) {
    type.Base<Criterion>()
        .Field("saveKey", &CriterionLockUntilStage::saveKey)
        .Field("requiredStage", &CriterionLockUntilStage::requiredStage)
        .Field("isLocked", &CriterionLockUntilStage::isLocked);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    StaticGlobalDataHandler::OnUpdateBoolValue() += {this, &CriterionLockUntilStage::OnSavedBool};
    StageManager::OnStageChanged() += {this, &CriterionLockUntilStage::OnStageChanged};
  }

  void OnSavedBool(const std::string& key, bool /*value*/) {
    if (key == saveKey) OnRefreshState();
  }

  void OnStageChanged() {
    if (StageManager::CurrentStage() == requiredStage) StaticGlobalDataHandler::SetSavedBool(saveKey, false);
    OnRefreshState();
  }

  std::string saveKey;
  int requiredStage = 0;
  bool isLocked = false;  // Until a saved flag says otherwise.
};
const engine::Registered<CriterionLockUntilStage> lockUntilStage;

}  // namespace

}  // namespace Zorv::Conditions

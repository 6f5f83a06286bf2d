// Criteria on the levels of the stage's generators.
#include <algorithm>

#include "engine/types/describe.h"
#include "game/data/remote_config/remote_json.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

namespace {

using Gameplay::Economy::UpgradeManager;

// The action holds a criterion and its Check method, so the criterion works out its state again at
// each of the three events. No check runs here: until the first of these events is raised,
// isEnabled keeps its initial false.
void FollowLevels(const engine::Action<>& check) {
  UpgradeManager::UpgradesInitialised() += check;
  UpgradeManager::ProductUpgraded() += check;
  Gameplay::Stages::StageManager::OnStageLoadStarted() += check;
}

class CriterionProcessorBuilt : public Criterion {
 public:
  bool IsEnabled() const override { return isEnabled; }

  static void Describe(engine::TypeOf<CriterionProcessorBuilt>& type) {
    type.Base<Criterion>().Field("stationIndex", &CriterionProcessorBuilt::stationIndex);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    FollowLevels({this, &CriterionProcessorBuilt::Check});
  }

  void Check() {
    // An index that names no station has level 0, so such a criterion stays false and raises no
    // error.
    isEnabled = UpgradeManager::GetProductUpgradeLevel(stationIndex) > 0;
    // Called after isEnabled is set, so that whoever is told reads the new state. It is called
    // even if the state didn't change.
    OnRefreshState();
  }

  int stationIndex = 0;
  bool isEnabled = false;
};
const engine::Registered<CriterionProcessorBuilt> processorBuilt;

// So many stations stand, or all of a smaller stage.
class CriterionStationsBuilt : public Criterion {
 public:
  bool IsEnabled() const override { return isEnabled; }

  static void Describe(engine::TypeOf<CriterionStationsBuilt>& type) {
    type.Base<Criterion>().Field("count", &CriterionStationsBuilt::count);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    FollowLevels({this, &CriterionStationsBuilt::Check});
  }

  void Check() {
    // Read at each check and not kept, since a change of stage can change the number of products.
    const int products = Gameplay::Economy::CurrentLevelPropertiesAccessor::GetCurrentStageProductCount();
    int built = 0;
    for (int product = 0; product < products; ++product) {
      if (UpgradeManager::GetProductUpgradeLevel(product) > 0) ++built;
    }
    // With count 5 on a stage of 3 products the limit is 3, so all three must be built; with count
    // 2 any two are enough. A count of 0 is met at once, as is a stage without products.
    isEnabled = built >= std::min(count, products);
    OnRefreshState();
  }

  int count = 1;
  bool isEnabled = false;
};
const engine::Registered<CriterionStationsBuilt> stationsBuilt;

struct TargetStationData {
  int Index = 0;
  int Level = 0;

  static void Describe(engine::TypeOf<TargetStationData>& type) {
    type.Field("Index", &TargetStationData::Index).Field("Level", &TargetStationData::Level);
  }
};

class CriterionStationLevelReached : public Criterion {
 public:
  bool IsEnabled() const override { return isEnabled; }

  static void Describe(engine::TypeOf<CriterionStationLevelReached>& type) {
    type.Base<Criterion>()
        .Field("useRemote", &CriterionStationLevelReached::useRemote)
        .Field("stationIndex", &CriterionStationLevelReached::stationIndex)
        .Field("targetLevel", &CriterionStationLevelReached::targetLevel)
        .Field("remoteData", &CriterionStationLevelReached::remoteData);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    FollowLevels({this, &CriterionStationLevelReached::Check});
  }

  // With useRemote both the index and the level come from the remote data, and the two local
  // fields are ignored. The target is looked up at each check, so new remote data counts from the
  // next event on.
  int TargetStation() const { return useRemote ? RemoteTarget().Index : stationIndex; }
  int TargetLevel() const { return useRemote ? RemoteTarget().Level : targetLevel; }

  TargetStationData RemoteTarget() const {
    const std::shared_ptr<TargetStationData> target = remoteData.Value();
    // Reached only with useRemote, so a criterion with local numbers needs no remote data.
    if (!target) throw engine::Error(NameInLog() + " has no remote target.");
    // Returned as a copy, which stays valid when the shared pointer is gone.
    return *target;
  }

  void Check() {
    // Reaching the level is enough: for target 3, level 2 fails and level 3 passes. With the
    // default target 0 even a station that isn't built passes.
    isEnabled = UpgradeManager::GetProductUpgradeLevel(TargetStation()) >= TargetLevel();
    OnRefreshState();
  }

  bool useRemote = false;
  int stationIndex = 0;
  int targetLevel = 0;
  RemoteConfig::RemoteJson<TargetStationData> remoteData;
  bool isEnabled = false;
};
const engine::Registered<CriterionStationLevelReached> stationLevelReached;

}  // namespace

}  // namespace Zorv::Conditions

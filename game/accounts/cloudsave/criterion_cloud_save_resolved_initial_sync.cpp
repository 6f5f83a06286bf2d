// The criterion that holds once this run has weighed the local save against the cloud's.
#include "engine/types/describe.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

using CloudSave::CloudSaveManager;

class CriterionCloudSaveResolvedInitialSync : public Criterion {
  bool IsEnabled() const override { return CloudSaveManager::HasResolvedInitialCloudSync(); }
  std::string CriterionSearchGroupCategory() const override { return "Cloud Save"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    CloudSaveManager::ResolvedInitialCloudSyncAction() += onRefreshState;
  }
};
static const engine::Registered<CriterionCloudSaveResolvedInitialSync> registered;

}  // namespace Zorv::Conditions

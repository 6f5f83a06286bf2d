// The kit beneath the outside services, which has nothing to check here.
#pragma once

#include "engine/platform/app_services.h"
#include "services/stand_in.h"

namespace services {

// Failing, it answers the check with the failure's code, and nothing that stands on it ever starts.
class AppServicesStandIn : public engine::AppServices, public StandIn {
 public:
  using Interface = engine::AppServices;

  void CheckAndFixDependencies(engine::Action<int> onChecked) override {
    Note("CheckAndFixDependencies");
    Answer([onChecked, status = Failure().value_or(kAvailable)] { onChecked(status); });
  }
  void CreateDefaultApp() override { Note("CreateDefaultApp"); }
};

}  // namespace services

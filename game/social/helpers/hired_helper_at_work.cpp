// Puts the hired helper among the mine's workers.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/floor/staff/general_staff_manager.h"
#include "game/social/helpers/social_helper_manager.h"

namespace Game::Social {

// It stands beside the staff's manager, and after it.
class HiredHelperAtWork : public engine::Component {
 public:
  static void Describe(engine::TypeOf<HiredHelperAtWork>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    using Gameplay::Staff::GeneralStaffManager;
    auto& staff = Owner().Require<GeneralStaffManager>();
    SocialHelperManager::OnRequestSpawnWorker() += {&staff, &GeneralStaffManager::RequestSpawnHelper};
    SocialHelperManager::OnRequestRemoveWorker() += {&staff, &GeneralStaffManager::RequestRemoveHelper};
    if (SocialHelperManager::AnyHelperActive()) staff.RequestSpawnHelper();
  }
};
static const engine::Registered<HiredHelperAtWork> registered;

}  // namespace Game::Social

// A criterion on the features that the castle has opened.
#include "engine/types/describe.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {
namespace {

using Gameplay::Castle::GatedContentManager;
using Gameplay::Castle::GatedContentType;

// All of that content is unlocked.
class CriterionGatedContentAvailable : public Criterion {
 public:
  bool IsEnabled() const override { return GatedContentManager::Instance().GetContentUnlocked(contentType); }

  static void Describe(engine::TypeOf<CriterionGatedContentAvailable>& type) {
    type.Base<Criterion>().Field("contentType", &CriterionGatedContentAvailable::contentType);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    // The first criterion that is read brings the manager to life, so the others come too late for its announcement.
    if (GatedContentManager::IsInitialised()) return OnManagerInitialised();
    GatedContentManager::onInitialize() += {this, &CriterionGatedContentAvailable::OnManagerInitialised};
  }

  void OnManagerInitialised() {
    GatedContentManager::Instance().onUnlockContent += {this, &Criterion::OnRefreshState};
    OnRefreshState();
  }

  GatedContentType contentType = GatedContentType::None;
};
const engine::Registered<CriterionGatedContentAvailable> gatedContentAvailable;

}  // namespace
}  // namespace Zorv::Conditions

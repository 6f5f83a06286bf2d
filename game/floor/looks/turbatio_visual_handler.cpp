// The looks of a miner whose head is spinning.
#include "engine/animation/particles.h"
#include "engine/types/describe.h"
#include "game/floor/staff/base_staff_member.h"

namespace Gameplay::Staff {
namespace {

class TurbatioVisualHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<TurbatioVisualHandler>& type) {
    type.Base<engine::Component>()
        .Field("regularEyeHolder", &TurbatioVisualHandler::regularEyeHolder)
        .Field("turbatioEyeHolder", &TurbatioVisualHandler::turbatioEyeHolder)
        .Field("confusedParticles", &TurbatioVisualHandler::confusedParticles);
  }

 private:
  void WhenStarted() override {
    auto* member = Owner().GetAbove<BaseStaffMember>();
    if (!member) return;
    member->TurbatioStateChanged += {this, &TurbatioVisualHandler::Show};
    Show(member->TurbatioActive());
  }

  void Show(bool isActive) {
    isActive ? confusedParticles->Play() : confusedParticles->Stop();
    if (regularEyeHolder) regularEyeHolder->SetActive(!isActive);
    turbatioEyeHolder->SetActive(isActive);
  }

  engine::Ref<engine::Object> regularEyeHolder;  // None where they are part of the figure, and the others cover them.
  engine::Ref<engine::Object> turbatioEyeHolder;
  engine::Ref<engine::Particles> confusedParticles;
};
const engine::Registered<TurbatioVisualHandler> turbatioVisuals;

}  // namespace
}  // namespace Gameplay::Staff

/*
 * Lets components on or below a section follow its state: the base class subscribes once and
 * passes on the present state, and the animation class turns states and the unlock event into
 * animator parameters.
 */
#include "game/castle/castle_section_behaviours.h"

#include "engine/animation/animator.h"
#include "engine/types/describe.h"

namespace Gameplay::Castle {

using namespace engine;

void CastleSectionStateChangeBehaviour::Setup(CastleSection& section) {
  // Only the first call connects anything, so a repeated setup cannot subscribe twice.
  if (std::exchange(setup, true)) return;
  section.onStateChange += {this, &CastleSectionStateChangeBehaviour::UpdateState};
  // The present state is applied by hand, since the event brings later changes only.
  UpdateState(section.CurrentState());
  OnSetup(section);
}

void CastleSectionStateChangeBehaviour::Describe(TypeOf<CastleSectionStateChangeBehaviour>& type) {
  type.Base<Component>();
}

class CastleSectionAnimationBehaviour : public CastleSectionStateChangeBehaviour {
 public:
  Action<> onComplete;

  static void Describe(TypeOf<CastleSectionAnimationBehaviour>& type) {
    type.Base<CastleSectionStateChangeBehaviour>().Field("targetAnim", &CastleSectionAnimationBehaviour::targetAnim);
  }

 private:
  static constexpr AnimatorId kStands{"SectionIn"};
  static constexpr AnimatorId kRise{"In"};

  void OnSetup(CastleSection& section) override {
    // Raising onComplete stores the section as built and ends the running reveal.
    onComplete = {&section, &CastleSection::HandleCompleted};
    section.OnUnlock() += {this, &CastleSectionAnimationBehaviour::RevealAnim};
  }
  void UpdateState(CastleSectionState state) override {
    // Unlocking and Unlocked do not count as standing here.
    targetAnim->SetBool(kStands, state == CastleSectionState::Completed);
  }
  void RevealAnim() const { targetAnim->SetTrigger(kRise); }

  Ref<Animator> targetAnim;
};
static const Registered<CastleSectionAnimationBehaviour> animationBehaviour;

}  // namespace Gameplay::Castle

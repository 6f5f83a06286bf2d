// What the tutorial watches in the castle.
#include "engine/scene/scene_event.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/castle/castle_section.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Castle;
using engine::Ref;

// Tells the tutorial that a castle section is complete, either at once when it is enabled or later
// through the section's state changes.
class TutorialCastleSectionCompleteListener : public engine::Component {
 public:
  void OnComplete() { onSectionComplete.Raise(); }

  static void Describe(engine::TypeOf<TutorialCastleSectionCompleteListener>& type) {
    type.Base<engine::Component>()
        .Field("targetSection", &TutorialCastleSectionCompleteListener::targetSection)
        .Field("pointer", &TutorialCastleSectionCompleteListener::pointer)
        .Field("onSectionComplete", &TutorialCastleSectionCompleteListener::onSectionComplete)
        .Field("onSectionBuilt", &TutorialCastleSectionCompleteListener::onSectionBuilt)
        .Operation("OnComplete", &TutorialCastleSectionCompleteListener::OnComplete);
  }

 private:
  void WhenEnabled() override {
    // A section that stands already needs no subscription. Enabling the listener again reports it
    // again, but onSectionBuilt stays silent on this path.
    if (targetSection->IsBuilt()) return OnComplete();
    targetSection->onStateChange += {this, &TutorialCastleSectionCompleteListener::OnStateChange};
  }

  void WhenDisabled() override {
    // The section may be gone by now, hence the test. The removal is also made when WhenEnabled
    // returned early and added nothing.
    if (targetSection) targetSection->onStateChange -= {this, &TutorialCastleSectionCompleteListener::OnStateChange};
  }

  void OnStateChange(CastleSectionState newState) {
    // Completion raises onSectionComplete first and onSectionBuilt after it.
    if (newState == CastleSectionState::Completed) {
      OnComplete();
      onSectionBuilt.Raise();
    }
    // The pointer has done its work once the section is unlocked, and nothing here shows it again.
    if (newState == CastleSectionState::Unlocked) pointer->SetActive(false);
  }

  Ref<CastleSection> targetSection;
  Ref<engine::Object> pointer;
  engine::SceneEvent<> onSectionComplete;
  engine::SceneEvent<> onSectionBuilt;  // Only now, and not if it stood there already.
};
const engine::Registered<TutorialCastleSectionCompleteListener> tutorialCastleSectionCompleteListener;

}  // namespace
}  // namespace Gameplay::Tutorial

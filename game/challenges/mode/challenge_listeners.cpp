// What the tutorial watches on the way from the castle into a challenge.
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/castle/castle_section.h"
#include "game/castle/gated_content/castle_display_gated_content.h"
#include "game/castle/view/castle_camera.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/ui/scene/scene_to_canvas_transform_tracker.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Castle;
using engine::Ref;

// Points at the mirror room, which is made some time after the castle opens, and keeps it in sight: the castle opens on
// its newest building, and a narrow phone doesn't show much beside that.
class OpenChallengeTutorialHelper : public engine::Component {
 public:
  static void Describe(engine::TypeOf<OpenChallengeTutorialHelper>& type) {
    type.Base<engine::Component>()
        .Field("targetHolder", &OpenChallengeTutorialHelper::targetHolder)
        .Field("tracker", &OpenChallengeTutorialHelper::tracker);
  }

 private:
  void WhenEnabled() override {
    CastleCameraFocusHandler::MoveToTarget() += {this, &OpenChallengeTutorialHelper::OnCameraSent};
    Aim();
  }
  void WhenDisabled() override {
    CastleCameraFocusHandler::MoveToTarget() -= {this, &OpenChallengeTutorialHelper::OnCameraSent};
  }
  void EachFrame() override {
    if (engine::Time::FrameCount() % 10 == 0) Aim();
  }

  void Aim() {
    if (!mirrorRoom) mirrorRoom = targetHolder->GetBelow<CastleDisplayMirrorRoomComponent>();
    if (mirrorRoom) tracker->target = &mirrorRoom->Owner();
  }

  void OnCameraSent(const Ref<engine::Object>& target) {
    const auto hall = CastleSectionAnchorComponent::TryGetAnchor(CastleSectionAnchorType::MirrorRoom);
    if (!hall || target == hall->DisplayAnchor()) return;
    Zorv::Timing::TimeCallbackHandler::CallbackNextFrame(
        {this, [hall] { CastleCameraFocusHandler::SetFocusTarget(hall->DisplayAnchor()); }});
  }

  Ref<engine::Object> targetHolder;
  Ref<SceneToCanvasTransformTracker> tracker;
  Ref<CastleDisplayMirrorRoomComponent> mirrorRoom;
};
const engine::Registered<OpenChallengeTutorialHelper> openChallengeTutorialHelper;

}  // namespace
}  // namespace Gameplay::Tutorial

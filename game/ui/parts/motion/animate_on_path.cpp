// Carries an object along a curve, as far as a clip says.
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/ui/flights/bezier_curve.h"

class AnimateOnPath : public engine::Component {
 public:
  // The first shows its own object, and the second hides it.
  void RunAnim() {
    // The object is switched on before the event, so listeners to onBegin find it active. Complete
    // keeps the same order, and its listeners find the object already off.
    Owner().SetActive(true);
    onBegin.Raise();
  }
  void Complete() {
    Owner().SetActive(false);
    onReachDestination.Raise();
  }
  // Reads the three positions anew at each call, so the curve follows its ends and its handle when
  // they move. All three references must be set.
  engine::Vec3 GetPosOnCurve(float pos) const {
    const Game::UI::TempBezier origin(originPos->Position(), originHandle->Position());
    return Game::UI::BezierCurve::InterpolatePos(origin, targetObj->Position(), pos);
  }

  engine::Ref<engine::Object> targetObj;
  engine::SceneEvent<> onBegin;
  engine::SceneEvent<> onReachDestination;

  static void Describe(engine::TypeOf<AnimateOnPath>& type) {
    type.Base<engine::Component>()
        .Field("originPos", &AnimateOnPath::originPos)
        .Field("originHandle", &AnimateOnPath::originHandle)
        .Field("targetObj", &AnimateOnPath::targetObj)
        .Field("pathObj", &AnimateOnPath::pathObj)
        .Field("lerpPos", &AnimateOnPath::lerpPos)
        .Field("onBegin", &AnimateOnPath::onBegin)
        .Field("onReachDestination", &AnimateOnPath::onReachDestination)
        .Operation("RunAnim", &AnimateOnPath::RunAnim)
        .Operation("Complete", &AnimateOnPath::Complete);
  }

 private:
  // Nothing in this class advances lerpPos; it is exposed as a field for a clip to drive. Calling
  // RunAnim or Complete doesn't reset it, so the carried object goes wherever its present value
  // says.
  void EachFrame() override { pathObj->SetPosition(GetPosOnCurve(lerpPos)); }

  engine::Ref<engine::Object> originPos;
  engine::Ref<engine::Object> originHandle;
  engine::Ref<engine::Object> pathObj;  // What is carried.
  float lerpPos = 0;
};
static const engine::Registered<AnimateOnPath> animateOnPath;

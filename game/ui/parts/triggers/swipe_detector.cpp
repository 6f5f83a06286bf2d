// Raises an event for a quick swipe in one direction.
#include "engine/input/input.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/framework/platform/screen_helper.h"

namespace Zorv::General {

using namespace engine;

// The scene's terms for a swipe. A gesture has to meet the time, the distance and the angle
// together.
struct SwipeEventParameters {
  static void Describe(TypeOf<SwipeEventParameters>& type) {
    type.Field("swipeDirection", &SwipeEventParameters::swipeDirection)
        .Field("completeWithinTimeFrame", &SwipeEventParameters::completeWithinTimeFrame)
        .Field("minDistanceInInches", &SwipeEventParameters::minDistanceInInches)
        .Field("angleAccuracyThreshold", &SwipeEventParameters::angleAccuracyThreshold);
  }

  Vec3 swipeDirection{1, 0, 0};  // Zero stands for any.
  float completeWithinTimeFrame = 0.5f;
  float minDistanceInInches = 2;
  float angleAccuracyThreshold = 20;  // In degrees.
};

// Remembers where and when a touch began and judges it once, at the release. Only the two ends are
// compared, so a path that wanders in between counts like a straight one.
class SwipeDetector : public Component {
 public:
  // Both values must be taken together, as the evaluation measures from this pair. Calling it
  // again before the release starts the measurement afresh.
  void OnTouchStart() {
    TouchDownStartedTime = Time::Now();
    TouchDownPosition = Input::PointerPosition();
  }

  void EvaluateSwipeFromCurrentTouch() {
    const SwipeEventParameters& wanted = swipeEventParameters;
    const Vec2 way = Input::PointerPosition() - TouchDownPosition;
    // The limit itself is too late: with 0.5, a release exactly half a second after the touch
    // raises nothing.
    if (Time::Now() - TouchDownStartedTime >= wanted.completeWithinTimeFrame) return;
    // Measured in inches, so that the same movement of the finger counts alike on screens of
    // different pixel density.
    if (Helper::ScreenHelper::ConvertPixelsToInches(Length(way)) <= wanted.minDistanceInInches) return;
    // With a wanted direction of (1, 0, 0) and 20 degrees, a way of (100, 30) is about 17 degrees
    // off and passes, while (100, 40) is about 22 off and fails.
    if (Angle(Vec3{way.x, way.y, 0}, Normalized(wanted.swipeDirection)) < wanted.angleAccuracyThreshold) {
      swipeCompleteEvent.Raise();
    }
  }

  static void Describe(TypeOf<SwipeDetector>& type) {
    type.Base<Component>()
        .Field("swipeEventParameters", &SwipeDetector::swipeEventParameters)
        .Field("swipeCompleteEvent", &SwipeDetector::swipeCompleteEvent)
        .Operation("OnTouchStart", &SwipeDetector::OnTouchStart)
        .Operation("EvaluateSwipeFromCurrentTouch", &SwipeDetector::EvaluateSwipeFromCurrentTouch);
  }

 private:
  void EachFrame() override {
    // The press is handled before the release, so a touch that begins and ends within one frame is
    // measured from its own start and not from the one before.
    if (Input::PointerWentDown()) OnTouchStart();
    if (Input::PointerWentUp()) EvaluateSwipeFromCurrentTouch();
  }

  SwipeEventParameters swipeEventParameters;
  SceneEvent<> swipeCompleteEvent;
  double TouchDownStartedTime = 0;
  Vec2 TouchDownPosition;
};
static const Registered<SwipeDetector> registered;

}  // namespace Zorv::General

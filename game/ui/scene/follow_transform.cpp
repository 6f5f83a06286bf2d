/*
 * Moves an object to its target's position plus an offset, once a frame while enabled.
 * SetFollowTarget stores the target and switches the component on or off to match. Both frame
 * hooks lead to ProcessUpdate, and lateUpdate decides which of them gets through, so a frame never
 * moves the object twice by itself. MatchTarget is a jump apart from this, which passes over the
 * offset, the axis switches and the events.
 */
#include "game/ui/scene/follow_transform.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Zorv::General {

using namespace engine;

void FollowTransform::Initialize() {
  // Fills the gap only, so an object named by the scene is kept. MatchTarget and ProcessUpdate
  // call this too, which lets them work even before WhenCreated has run.
  if (!thisTransform) thisTransform = Owner();
}

void FollowTransform::SetFollowTarget(Ref<Object> followTarget) {
  followTransform = std::move(followTarget);
  SetEnabled(static_cast<bool>(followTransform));
}

void FollowTransform::MatchTarget() {
  Initialize();
  thisTransform->SetPosition(followTransform->Position());
  if (matchRotation) thisTransform->SetRotation(followTransform->Rotation());
}

void FollowTransform::EachFrame() {
  if (!lateUpdate) ProcessUpdate();
}

void FollowTransform::AfterUpdate() {
  // Run after the updates, the step sees where the target went in this same frame, and the
  // follower doesn't trail one frame behind a target moved there.
  if (lateUpdate) ProcessUpdate();
}

void FollowTransform::ProcessUpdate() {
  // A destroyed target tests false here, which ends the following and leaves the object where it
  // is.
  if (!followTransform) return SetEnabled(false);
  Initialize();
  const Vec3 own = thisTransform->Position();
  const Vec3 wanted = followTransform->Position() + offset;
  // An axis that isn't followed gets the object's own coordinate as its goal, so it stays put with
  // or without lerp.
  const Vec3 goal{followX ? wanted.x : own.x, followY ? wanted.y : own.y, followZ ? wanted.z : own.z};
  // The share depends on the frame time: a strength of 6 at a sixtieth of a second closes a tenth
  // of the gap. The glide slows as it nears the goal.
  thisTransform->SetPosition(lerp ? Lerp(own, goal, lerpMovementStrength * Time::Delta()) : goal);
  if (matchRotation) {
    const Quat rotation = followTransform->Rotation();
    thisTransform->SetRotation(lerp ? Slerp(thisTransform->Rotation(), rotation, lerpRotationStrength * Time::Delta())
                                    : rotation);
  }
  // Raised once position and rotation are both set, so listeners read the finished place. A step
  // without a target raises neither event.
  updatedEvent.Raise();
  updatedAction.Raise();
}

void FollowTransform::Describe(TypeOf<FollowTransform>& type) {
  type.Base<Component>()
      .Field("followTransform", &FollowTransform::followTransform)
      .Field("thisTransform", &FollowTransform::thisTransform)
      .Field("lateUpdate", &FollowTransform::lateUpdate)
      .Field("lerp", &FollowTransform::lerp)
      .Field("lerpMovementStrength", &FollowTransform::lerpMovementStrength)
      .Field("lerpRotationStrength", &FollowTransform::lerpRotationStrength)
      .Field("matchRotation", &FollowTransform::matchRotation)
      .Field("followX", &FollowTransform::followX)
      .Field("followY", &FollowTransform::followY)
      .Field("followZ", &FollowTransform::followZ)
      .Field("offset", &FollowTransform::offset)
      .Field("updatedEvent", &FollowTransform::updatedEvent)
      .Operation("SetFollowTarget", &FollowTransform::SetFollowTarget)
      .Operation("SetOffset", &FollowTransform::SetOffset)
      .Operation("MatchTarget", &FollowTransform::MatchTarget)
      .Operation("ProcessUpdate", &FollowTransform::ProcessUpdate);
}
static const Registered<FollowTransform> registered;

}  // namespace Zorv::General

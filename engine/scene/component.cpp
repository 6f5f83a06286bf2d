/*
 * Holds the part of a component that its object and other code call, and leaves the order of its
 * life to ComponentLife: switching, destroying and the base frame steps are all passed on there.
 * Routines are listed here so that they can be stopped together.
 */
#include "engine/scene/component.h"

#include "engine/base/log.h"
#include "engine/scene/component_life.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

Component::~Component() { StopAllRoutines(); }

// Also works in the constructor, where neither the kind nor the owner is set.
std::string Component::NameInLog() const {
  return (GetType() ? GetType()->name : Trackable::NameInLog()) + (owner ? " on " + owner->Path() : "");
}

void Component::SetEnabled(bool value) {
  if (enabled == value) return;
  enabled = value;
  ComponentLife::FollowFlags(*this);
}

bool Component::IsActiveAndEnabled() const { return enabled && owner->IsActiveInHierarchy(); }

void Component::DestroyComponent() { ComponentLife::DestroyLater(*this); }

RoutineHandle Component::StartRoutine(Routine routine) {
  if (!owner->IsActiveInHierarchy()) {
    Log::Error("A routine can't start on an object that is off.", this);
    return {};
  }
  // Ended routines are cleared out here, at the next start, and not when they end.
  std::erase_if(routines, [](const RoutineHandle& started) { return !started.IsRunning(); });
  // Listed before its first step, which may already switch the object off.
  RoutineHandle handle = routines.emplace_back(Routines::Prepare(*this, std::move(routine)));
  // The handle is a copy, since this step may start or stop routines and so change the list.
  Routines::RunFirstStep(handle);
  return handle;
}

void Component::StopAllRoutines() {
  // The list is emptied first, so that nothing a stop sets off can change the one being walked.
  for (const RoutineHandle& routine : std::exchange(routines, {})) routine.Stop();
}

// A step that isn't overridden costs one call: Decline clears its wanted bit, and the next Tidy
// drops the component from that list.
void Component::FixedStep() { ComponentLife::Decline(*this, FrameStep::Fixed); }
void Component::EachFrame() { ComponentLife::Decline(*this, FrameStep::EachFrame); }
void Component::Advance() { ComponentLife::Decline(*this, FrameStep::Advance); }
void Component::AfterUpdate() { ComponentLife::Decline(*this, FrameStep::AfterUpdate); }
void Component::GuiPass() { ComponentLife::Decline(*this, FrameStep::Gui); }

void Component::Describe(TypeOf<Component>& type) {
  type.Abstract().Field("enabled", &Component::enabled).Operation("SetEnabled", &Component::SetEnabled);
}
static const Registered<Component> registered;

}  // namespace engine

/*
 * Registers the position listener and lets a scene call SetMinToCurrentPosition, which takes the
 * object's position at that moment as the start of the run.
 */
#include "game/ui/parts/motion/lerp_listener_vector3.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Zorv::General {

void LerpListenerVector3::SetMinToCurrentPosition() { SetMinValue(Owner().Position()); }

void LerpListenerVector3::Describe(engine::TypeOf<LerpListenerVector3>& type) {
  type.Base<LerpListener>().Operation("SetMinToCurrentPosition", &LerpListenerVector3::SetMinToCurrentPosition);
}
static const engine::Registered<LerpListenerVector3> registered;

}  // namespace Zorv::General

/*
 * Describes the flying picture and its pool to the engine, so that scenes can fill their fields
 * and use their operations by name.
 */
#include "game/rewards/display/pop_off_object.h"

#include "engine/types/describe.h"

namespace Gameplay::Stages {

void PopOffObject::Describe(engine::TypeOf<PopOffObject>& type) {
  // ReturnToPool is an operation because the template decides when the flight is over.
  type.Base<engine::Component>()
      .Field("movementControl", &PopOffObject::movementControl)
      .Operation("StartMovement", &PopOffObject::StartMovement)
      .Operation("ReturnToPool", &PopOffObject::ReturnToPool);
}
static const engine::Registered<PopOffObject> popOffObject;

void PopOffObjectPool::Describe(engine::TypeOf<PopOffObjectPool>& type) {
  type.Base<ExpandingObjectPoolGeneric>().Field("template", &PopOffObjectPool::original);
}
static const engine::Registered<PopOffObjectPool> pool;

}  // namespace Gameplay::Stages

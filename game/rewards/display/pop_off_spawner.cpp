/*
 * Takes a picture from the pool and sends it flying from a given place. Both forms of Spawn end in
 * Launch, and only the one with a target changes where the picture goes.
 */
#include "game/rewards/display/pop_off_spawner.h"

#include "engine/types/describe.h"

namespace Gameplay::Goals {

// The picture is placed before it starts, since a pooled one still lies where its last flight
// ended.
static void Launch(Stages::PopOffObject& popOff, engine::Vec3 position) {
  popOff.Owner().SetPosition(position);
  popOff.StartMovement();
}

void PopOffSpawner::Spawn(engine::Vec3 position) const {
  Launch(popOffObjectPool->GetFirstAvailableObject(), position);
}

void PopOffSpawner::Spawn(engine::Vec3 position, const engine::Ref<engine::Object>& target) const {
  Stages::PopOffObject& popOff = popOffObjectPool->GetFirstAvailableObject();
  popOff.MovementControl().SetTarget(target);
  Launch(popOff, position);
}

void PopOffSpawner::Describe(engine::TypeOf<PopOffSpawner>& type) {
  type.Base<engine::Component>().Field("popOffObjectPool", &PopOffSpawner::popOffObjectPool);
}
static const engine::Registered<PopOffSpawner> registered;

}  // namespace Gameplay::Goals

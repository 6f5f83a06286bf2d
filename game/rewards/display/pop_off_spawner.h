// Sends a small picture flying from a place to its counter.
#pragma once

#include "game/rewards/display/pop_off_object.h"

namespace Gameplay::Goals {

class PopOffSpawner : public engine::Component {
 public:
  // To the target that the picture has from its template, or from its last flight.
  void Spawn(engine::Vec3 position) const;
  void Spawn(engine::Vec3 position, const engine::Ref<engine::Object>& target) const;

  static void Describe(engine::TypeOf<PopOffSpawner>& type);

 private:
  engine::Ref<Stages::PopOffObjectPool> popOffObjectPool;
};

}  // namespace Gameplay::Goals

#include "app/gallery/walk.h"

namespace app {

engine::Routine WalkTo(engine::Ref<engine::Walker> walker, engine::Vec3 place, float tolerance) {
  walker->SetDestination(place);
  // It can't be there sooner than this, so there is no need to look every frame.
  while (walker->RemainingDistance() > tolerance) {
    co_await engine::Seconds{(walker->RemainingDistance() - tolerance) / walker->Speed()};
  }
}

}  // namespace app

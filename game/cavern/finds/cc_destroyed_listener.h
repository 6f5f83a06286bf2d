// Base of what answers the end of one kind of thing that can be ground.
#pragma once

#include "game/cavern/finds/cc_destructable.h"

namespace Events::CrystalCavern {

template <class T>
class CCDestroyedListener : public engine::Component {
 protected:
  virtual void ProcessDestroyedObject(T& destroyed) = 0;

 private:
  void WhenStarted() override { CCDestructable::OnObjectDestroyed() += {this, &CCDestroyedListener::OnDestroyed}; }

  void OnDestroyed(CCDestructable& destroyed) {
    if (T* found = dynamic_cast<T*>(&destroyed)) ProcessDestroyedObject(*found);
  }
};

}  // namespace Events::CrystalCavern

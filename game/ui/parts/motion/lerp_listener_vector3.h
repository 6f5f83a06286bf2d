// Turns a fraction into a position between two others.
#pragma once

#include "engine/math/vector.h"
#include "game/framework/objects/lerp_listener.h"

namespace Zorv::General {

class LerpListenerVector3 : public Helper::LerpListener<engine::Vec3> {
 public:
  void SetMinToCurrentPosition();

  static void Describe(engine::TypeOf<LerpListenerVector3>& type);

 private:
  engine::Vec3 GetLerpValue(engine::Vec3 min, engine::Vec3 max, float lerpTime) const override {
    return engine::Lerp(min, max, lerpTime);
  }
};

}  // namespace Zorv::General

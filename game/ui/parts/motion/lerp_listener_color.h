// Turns a fraction into a colour between two others.
#pragma once

#include "engine/math/color.h"
#include "game/framework/objects/lerp_listener.h"

namespace Zorv::General {

class LerpListenerColor : public Helper::LerpListener<engine::Color> {
 public:
  static void Describe(engine::TypeOf<LerpListenerColor>& type);

 private:
  engine::Color GetLerpValue(engine::Color min, engine::Color max, float lerpTime) const override {
    return engine::Lerp(min, max, lerpTime);
  }
};

}  // namespace Zorv::General

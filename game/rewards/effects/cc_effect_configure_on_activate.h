// A part of a reward's effect that aims itself each time the effect plays.
#pragma once

namespace Events::CrystalCavern {

class ICCEffectConfigureOnActivate {
 public:
  virtual ~ICCEffectConfigureOnActivate() = default;
  virtual void Configure() = 0;
};

}  // namespace Events::CrystalCavern

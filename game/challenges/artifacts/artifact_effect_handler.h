// What a spell changes on the floor.
#pragma once

#include "engine/scene/component.h"

namespace Gameplay::Artifacts {

class ArtifactEffectHandler : public engine::Component {
 public:
  // Called first, once after each scene load.
  virtual void Load(double value) = 0;
  virtual void HandleArtifactEffect(double value) = 0;
  // Puts this value in the place of the one before.
  virtual void RefreshValue(double value) = 0;

  static void Describe(engine::TypeOf<ArtifactEffectHandler>& type);
};

// Keeps one number changed for as long as it exists. Taking the effect back sets the number to its neutral value, and
// whatever another source had made of it is gone too.
class SingleArtifactEffectHandler : public ArtifactEffectHandler {
 public:
  void Load(double value) override { ActivateEffect(value); }
  void HandleArtifactEffect(double value) override;
  void RefreshValue(double value) override;

  static void Describe(engine::TypeOf<SingleArtifactEffectHandler>& type);

 protected:
  virtual void ActivateEffect(double value) = 0;
  virtual void DeactivateEffect() = 0;

 private:
  void WhenDestroyed() override { DeactivateEffect(); }

  double cachedValue = 0;
};

}  // namespace Gameplay::Artifacts

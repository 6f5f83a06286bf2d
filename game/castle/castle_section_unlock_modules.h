// What a building gives when it is built.
#pragma once

#include "engine/scene/component.h"
#include "game/rewards/gated_content_type.h"

namespace Gameplay::Castle {

// It stands on or below a section, whose onUnlock and onSetUnlocked the scene wires to it.
class CastleSectionUnlockModule : public engine::Component {
 public:
  virtual void HandleUnlock() = 0;
  virtual void SetupUnlocked(bool unlocked) = 0;

  static void Describe(engine::TypeOf<CastleSectionUnlockModule>& type);
};

class CastleSectionGatedContentUnlock : public CastleSectionUnlockModule {
 public:
  GatedContentType ContentType() const { return contentType; }
  void HandleUnlock() override;
  void SetupUnlocked(bool unlocked) override;

  static void Describe(engine::TypeOf<CastleSectionGatedContentUnlock>& type);

 private:
  GatedContentType contentType = GatedContentType::None;
};

}  // namespace Gameplay::Castle

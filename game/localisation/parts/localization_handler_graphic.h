// Components that keep a picture in the player's language.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/component.h"

namespace engine {
// Declaring these is enough for a header that just refers to them, and spares its users the
// drawing headers.
class Image;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace Zorv::Localization {

// A subclass supplies the last step, OnAssignLocGraphic. Which sprite to show is decided privately
// here, so the rule is the same for both targets.
class BaseLocalizationHandlerGraphic : public engine::Component {
 public:
  const std::string& LocId() const { return locId; }
  bool HasSetGraphic() const { return hasSetGraphic; }

  // Both drop a sprite that was assigned by hand.
  void AssignGraphic();
  void AssignGraphic(std::string_view newLocId);
  // It stays through changes of language.
  void AssignGraphicManually(std::shared_ptr<engine::Sprite> sprite);
  // Forgets the sprite but redraws nothing: the picture changes at the next AssignGraphic or
  // change of language.
  void ResetManuallyAssignedGraphic() { manuallyAssignedGraphic.reset(); }

  static void Describe(engine::TypeOf<BaseLocalizationHandlerGraphic>& type);

 protected:
  void WhenStarted() override;
  // The sprite may be null, for example after a null was assigned by hand while locId is set.
  virtual void OnAssignLocGraphic(std::shared_ptr<engine::Sprite> sprite) = 0;

 private:
  void AssignLocGraphic();

  std::string locId;
  // Read once, in WhenStarted, so a later change has no effect.
  bool assignOnStart = true;

  // Turns true when a sprite is first handed on, and a reset does not turn it back.
  bool hasSetGraphic = false;
  // The optional tells whether something was assigned by hand; the pointer in it may itself be
  // null.
  std::optional<std::shared_ptr<engine::Sprite>> manuallyAssignedGraphic;
};

class LocalizationHandlerSceneSprite : public BaseLocalizationHandlerGraphic {
 public:
  engine::SpriteRenderer& TargetImage() const;

  static void Describe(engine::TypeOf<LocalizationHandlerSceneSprite>& type);

 private:
  void OnAssignLocGraphic(std::shared_ptr<engine::Sprite> sprite) override;

  engine::Ref<engine::SpriteRenderer> targetSceneSprite;
};

class LocalizationHandlerScreenImage : public BaseLocalizationHandlerGraphic {
 public:
  engine::Image& TargetImage() const;

  static void Describe(engine::TypeOf<LocalizationHandlerScreenImage>& type);

 private:
  void OnAssignLocGraphic(std::shared_ptr<engine::Sprite> sprite) override;

  engine::Ref<engine::Image> targetImage;
};

}  // namespace Zorv::Localization

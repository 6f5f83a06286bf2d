// Raises an event when it is tapped.
#pragma once

#include <memory>

#include "engine/scene/scene_event.h"
#include "engine/ui/widget.h"

namespace engine {

class Image;
class Sprite;

class Button : public Widget, public ClickHandler {
 public:
  SceneEvent<>& OnClick() { return onClick; }
  // As a tap does: nothing unless it is interactable, active and enabled.
  void Click();

  // The one that the scene names, or else the one on its object.
  engine::Image* Image() const;
  const std::shared_ptr<Sprite>& DisabledSprite() const { return disabledSprite; }

  void Adjust(CanvasLook& look) const override;

  static void Describe(TypeOf<Button>& type);

 protected:
  void WhenCreated() override;

 private:
  void WhenEnabled() override;
  void WhenClicked(const PointerEvent& /*event*/) override { Click(); }
  bool HasComeSince(double time) const override { return shownSince >= time; }

  SceneEvent<> onClick;
  Ref<engine::Image> image;
  std::shared_ptr<Sprite> disabledSprite;
  float pressedScale = 0.96f;  // Only in the drawing: the object's own scale stays free for the game.
  double shownSince = 0;
};

}  // namespace engine

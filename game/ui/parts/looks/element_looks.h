// Small components that change how an element looks: grey, swollen, tinted, faded, wandering.
#pragma once

#include <memory>

#include "engine/math/color.h"
#include "engine/math/curve.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace engine {
class CanvasGroup;
class Material;
class UiRect;
}  // namespace engine

namespace Game::UI {

// Stands beside a Button, whose picture turns grey while it is off.
class GreyscaleButton : public engine::Component {
 public:
  void SetInteractable(bool interactable);

  static void Describe(engine::TypeOf<GreyscaleButton>& type);
};

// Swells towards a scale and returns.
class ScalePulse : public engine::Component {
 public:
  void PulseScale();

  static void Describe(engine::TypeOf<ScalePulse>& type);

 private:
  void WhenDisabled() override { EndPulse(); }
  engine::Routine Pulse();
  void EndPulse();

  float runTime = 0.5f;
  engine::Vec3 scaleAmount{1.2f, 1.2f, 1.2f};
  engine::Curve scaleCurve{{{0, 0}, {0.3f, 1}, {1, 0}}};

  engine::Vec3 startScale = engine::Vec3::One();
  bool isPulsing = false;
  engine::RoutineHandle scalingRoutine;
};

class ToggleColourSetter : public engine::Component {
 public:
  void ToggleColour(bool active) { onSetColour.Raise(active ? activeColour : inactiveColour); }

  engine::SceneEvent<engine::Color> onSetColour;

  static void Describe(engine::TypeOf<ToggleColourSetter>& type);

 private:
  engine::Color activeColour;
  engine::Color inactiveColour{1, 0, 0, 1};
};

// Eases a group in or out.
class ToggleFader : public engine::Component {
 public:
  void SetActive(bool active);

  static void Describe(engine::TypeOf<ToggleFader>& type);

 private:
  void EachFrame() override;

  float fadeRate = 4;
  engine::Ref<engine::CanvasGroup> targetCanvas;
  float currentLerp = 1;
  float targetLerp = 1;
  bool lerping = false;
};

// Wanders round its anchor, within the size of another rectangle.
class RandomMovementWithinRect : public engine::Component {
 public:
  static void Describe(engine::TypeOf<RandomMovementWithinRect>& type);

 private:
  void EachFrame() override;

  engine::Ref<engine::UiRect> targetRect;
  float xScrollRate = 0;
  float yScrollRate = 0;
};

}  // namespace Game::UI

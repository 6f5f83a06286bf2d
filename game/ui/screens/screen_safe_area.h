// Keeps a panel away from the phone's notch and bars.
#pragma once

#include <vector>

#include "engine/input/screen.h"
#include "engine/scene/component.h"

namespace engine {
class Canvas;
}

namespace Zorv::General {

// The share of the canvas that a panel takes, along an axis on which the phone reports nothing in the way.
struct SafeAreaInfo {
  engine::ScreenOrientation screenOrientation = engine::ScreenOrientation::Portrait;
  engine::Vec2 safeAnchorMin{0, 0};
  engine::Vec2 safeAnchorMax{1, 1};

  static void Describe(engine::TypeOf<SafeAreaInfo>& type);
};

// Its object is a direct child of a canvas.
class ScreenSafeArea : public engine::Component {
 public:
  // Applies the safe area if it has changed.
  void Refresh();
  void ApplySafeArea();
  void ApplyDefaultSafeArea();
  void ResetPositionAndScale();
  // For tools, which have no phone to ask.
  void ResetForGameWindow();
  SafeAreaInfo DefaultSafeAreaInfoForCurrentOrientation() const;

  static void Describe(engine::TypeOf<ScreenSafeArea>& type);

 private:
  void WhenCreated() override { SetUp(); }
  void WhenStarted() override { Refresh(); }
  void EachFrame() override { Refresh(); }
  void SetUp();
  void Take(const SafeAreaInfo& area);

  bool editorUsesDefaultSafeSpace = true;
  std::vector<SafeAreaInfo> defaultSafeAreaInfos{
      {engine::ScreenOrientation::Portrait, {0, 0.04187192f}, {1, 0.9458128f}},
      {engine::ScreenOrientation::PortraitUpsideDown, {0, 0.0541872f}, {1, 0.9581281f}},
      {engine::ScreenOrientation::LandscapeLeft, {0.055f, 0}, {0.945f, 1}},
      {engine::ScreenOrientation::LandscapeRight, {0.055f, 0}, {0.945f, 1}},
  };

  engine::Ref<engine::Canvas> canvas;
  engine::Rect lastSafeArea;
  bool isInitialized = false;
};

}  // namespace Zorv::General

// The settings of the interface, in assets/UISettings.asset.
#pragma once

#include <string>

#include "engine/assets/asset.h"
#include "engine/math/curve.h"

namespace Zorv::UI {

struct SceneReference {
  std::string path;  // "scenes/Boot.scene"

  static void Describe(engine::TypeOf<SceneReference>& type);
};

enum class MenuTransitionType { None, SlideUpDown, SlideLeft, SlideRight, SlideLeftRight, Scale, CustomAnimator };

// Both run from 0 to 1.
struct TransitionSettings {
  engine::Curve InCurve = engine::Curve::Linear(0, 0, 1, 1);
  engine::Curve OutCurve = engine::Curve::Linear(0, 0, 1, 1);

  static void Describe(engine::TypeOf<TransitionSettings>& type);
};

struct UISettingsInfo : engine::Asset {
  // None for the kinds that follow no curve.
  const TransitionSettings* GetTransitionSettings(MenuTransitionType transition) const;

  SceneReference loadingScene;
  SceneReference uiScene;
  SceneReference gameScene;
  TransitionSettings slideTransitionSettings;
  TransitionSettings popTransitionSettings;
  TransitionSettings fadeTransitionSettings;
  bool OptimiseFullscreens = false;  // The main camera rests behind a full-screen menu.

  static void Describe(engine::TypeOf<UISettingsInfo>& type);
};

class UISettings {
 public:
  // They last for the run. A missing asset is an error.
  static const UISettingsInfo& GetOrCreateSettings();
  static const UISettingsInfo& Settings() { return GetOrCreateSettings(); }
};

}  // namespace Zorv::UI

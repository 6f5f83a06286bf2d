// The settings of the interface, in assets/UISettings.asset.
#pragma once

#include <string>

#include "engine/assets/asset.h"

namespace Zorv::UI {

struct SceneReference {
  std::string path;  // "scenes/Boot.scene"

  static void Describe(engine::TypeOf<SceneReference>& type);
};

// The scenes of the splash screen. The menus' transitions aren't here yet.
struct UISettingsInfo : engine::Asset {
  SceneReference loadingScene;
  SceneReference uiScene;
  SceneReference gameScene;

  static void Describe(engine::TypeOf<UISettingsInfo>& type);
};

class UISettings {
 public:
  // They last for the run. A missing asset is an error.
  static const UISettingsInfo& GetOrCreateSettings();
};

}  // namespace Zorv::UI

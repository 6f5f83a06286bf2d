#include "game/ui/screens/ui_settings.h"

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/types/describe.h"

namespace Zorv::UI {

const UISettingsInfo& UISettings::GetOrCreateSettings() {
  const auto settings = engine::Resources::Load<UISettingsInfo>("UISettings");
  if (!settings) throw engine::Error("The asset UISettings is missing.");
  return *settings;
}

void SceneReference::Describe(engine::TypeOf<SceneReference>& type) { type.Field("path", &SceneReference::path); }

void UISettingsInfo::Describe(engine::TypeOf<UISettingsInfo>& type) {
  type.Base<engine::Asset>()
      .Field("loadingScene", &UISettingsInfo::loadingScene)
      .Field("uiScene", &UISettingsInfo::uiScene)
      .Field("gameScene", &UISettingsInfo::gameScene);
}
static const engine::Registered<UISettingsInfo> registered;

}  // namespace Zorv::UI

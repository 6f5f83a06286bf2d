/*
 * Loads the one settings asset by name and picks from it the pair of curves that fits a kind of
 * menu transition. The Describe methods tie the fields to their names in the asset.
 */
#include "game/ui/screens/ui_settings.h"

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/types/describe.h"

namespace Zorv::UI {

const UISettingsInfo& UISettings::GetOrCreateSettings() {
  const auto settings = engine::Resources::Load<UISettingsInfo>("UISettings");
  // Despite the method's name nothing is created: there are no built-in settings to fall back on.
  if (!settings) throw engine::Error("The asset UISettings is missing.");
  return *settings;
}

const TransitionSettings* UISettingsInfo::GetTransitionSettings(MenuTransitionType transition) const {
  if (transition == MenuTransitionType::None || transition == MenuTransitionType::CustomAnimator) return nullptr;
  // Scale takes the pop curves, and what remains shares the slide curves: SlideLeft is neither
  // None, CustomAnimator nor Scale, so it gets them. A kind added to the enum would too, unless it
  // is handled here.
  return transition == MenuTransitionType::Scale ? &popTransitionSettings : &slideTransitionSettings;
}

void TransitionSettings::Describe(engine::TypeOf<TransitionSettings>& type) {
  type.Field("InCurve", &TransitionSettings::InCurve).Field("OutCurve", &TransitionSettings::OutCurve);
}

void SceneReference::Describe(engine::TypeOf<SceneReference>& type) { type.Field("path", &SceneReference::path); }

void UISettingsInfo::Describe(engine::TypeOf<UISettingsInfo>& type) {
  type.Base<engine::Asset>()
      .Field("loadingScene", &UISettingsInfo::loadingScene)
      .Field("uiScene", &UISettingsInfo::uiScene)
      .Field("gameScene", &UISettingsInfo::gameScene)
      .Field("slideTransitionSettings", &UISettingsInfo::slideTransitionSettings)
      .Field("popTransitionSettings", &UISettingsInfo::popTransitionSettings)
      .Field("fadeTransitionSettings", &UISettingsInfo::fadeTransitionSettings)
      .Field("OptimiseFullscreens", &UISettingsInfo::OptimiseFullscreens);
}
static const engine::Registered<UISettingsInfo> registered;

}  // namespace Zorv::UI

/*
 * Shows the sprite of a loc id, or one given by hand, and shows it anew when the language changes.
 * The public assign methods change what is wanted and then go through AssignLocGraphic, which
 * picks the sprite and hands it to OnAssignLocGraphic of the subclass. The two subclasses differ
 * in the component that receives it.
 */
#include "game/localisation/parts/localization_handler_graphic.h"

#include "engine/draw/sprite_renderer.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/framework/logging/debug_logger.h"
#include "game/localisation/localization_ids.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/localization_manager.h"
#include "game/localisation/log_categories.h"

namespace Zorv::Localization {

// The reset has to come first, because AssignLocGraphic prefers a sprite set by hand to the one of
// locId.
void BaseLocalizationHandlerGraphic::AssignGraphic() {
  ResetManuallyAssignedGraphic();
  AssignLocGraphic();
}

// With an empty id the old picture stays on show, as AssignLocGraphic then logs an error and
// returns.
void BaseLocalizationHandlerGraphic::AssignGraphic(std::string_view newLocId) {
  locId = newLocId;
  AssignGraphic();
}

// Null counts as assigned too: with a locId set, the target gets null instead of the localised
// sprite.
void BaseLocalizationHandlerGraphic::AssignGraphicManually(std::shared_ptr<engine::Sprite> sprite) {
  manuallyAssignedGraphic = std::move(sprite);
  AssignLocGraphic();
}

void BaseLocalizationHandlerGraphic::WhenStarted() {
  // Subscribes even when assignOnStart is false, so such a component still gets its graphic at the
  // next change of language.
  LocalizationLanguageManager::LanguageChangedAction() += {this, [this](const std::string&) { AssignLocGraphic(); }};
  // The check of locId spares an error for a component that is given its id later.
  if (assignOnStart && !locId.empty()) AssignLocGraphic();
}

void BaseLocalizationHandlerGraphic::AssignLocGraphic() {
  // Nothing set by hand and null set by hand both become null here. The next line tells them apart
  // by asking the optional itself.
  std::shared_ptr<engine::Sprite> sprite = manuallyAssignedGraphic.value_or(nullptr);
  if (!manuallyAssignedGraphic && !locId.empty()) sprite = LocalizationManager::GetGraphic(locId);
  if (!sprite && locId.empty()) {
    return Debugging::DebugLogger::LogError<LocalizationLogs>(
        "Could not retrieve loc text with ID: " + locId + " on the object " + Owner().Name(), typeid(*this));
  }
  hasSetGraphic = true;
  OnAssignLocGraphic(std::move(sprite));
}

void BaseLocalizationHandlerGraphic::Describe(engine::TypeOf<BaseLocalizationHandlerGraphic>& type) {
  using Self = BaseLocalizationHandlerGraphic;
  // AssignGraphic is overloaded, so lambdas choose the overload; its bare address would be
  // ambiguous. Both are registered under one name and differ in their parameters.
  type.Base<engine::Component>()
      .Field("locId", &Self::locId, SearchLocalizationGraphicLocId())
      .Field("assignOnStart", &Self::assignOnStart)
      .Operation("AssignGraphic", [](Self& self) { self.AssignGraphic(); })
      .Operation("AssignGraphic", [](Self& self, const std::string& id) { self.AssignGraphic(id); })
      .Operation("AssignGraphicManually", &Self::AssignGraphicManually)
      .Operation("ResetManuallyAssignedGraphic", &Self::ResetManuallyAssignedGraphic);
}

engine::SpriteRenderer& LocalizationHandlerSceneSprite::TargetImage() const { return *targetSceneSprite; }

void LocalizationHandlerSceneSprite::OnAssignLocGraphic(std::shared_ptr<engine::Sprite> sprite) {
  targetSceneSprite->SetSprite(std::move(sprite));
}

void LocalizationHandlerSceneSprite::Describe(engine::TypeOf<LocalizationHandlerSceneSprite>& type) {
  type.Base<BaseLocalizationHandlerGraphic>().Field("targetSceneSprite",
                                                    &LocalizationHandlerSceneSprite::targetSceneSprite);
}
static const engine::Registered<LocalizationHandlerSceneSprite> sceneSprite;

engine::Image& LocalizationHandlerScreenImage::TargetImage() const { return *targetImage; }

void LocalizationHandlerScreenImage::OnAssignLocGraphic(std::shared_ptr<engine::Sprite> sprite) {
  targetImage->SetSprite(std::move(sprite));
}

void LocalizationHandlerScreenImage::Describe(engine::TypeOf<LocalizationHandlerScreenImage>& type) {
  type.Base<BaseLocalizationHandlerGraphic>().Field("targetImage", &LocalizationHandlerScreenImage::targetImage);
}
static const engine::Registered<LocalizationHandlerScreenImage> screenImage;

}  // namespace Zorv::Localization

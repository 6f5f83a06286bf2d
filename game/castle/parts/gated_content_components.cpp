/*
 * Connects scene objects to the gated content manager. The text components share SetDisplayText,
 * which asks the subclass for a text and hides the object when there is none. The handler turns
 * the unlocked set into a yes or no for one content type, and the helper sets which content goes
 * unannounced. That setting lives in the manager, so it affects text components elsewhere too.
 */
#include "game/castle/parts/gated_content_components.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/castle/gated_content/gated_content_manager.h"

namespace Gameplay::Castle {

void GatedContentDisplayText::SetActive(bool active) { Owner().SetActive(active); }

void GatedContentDisplayText::SetDisplayText(GatedContentType content) {
  const std::optional<std::string> text = TextFor(content);
  // The object is switched on before the text is sent, so listeners on it are already active when
  // it arrives. Without a text the object goes off and nothing is sent, which leaves the old text
  // in place.
  SetActive(text.has_value());
  if (text) onSetText.Raise(*text);
}

void GatedContentDisplayText::Describe(engine::TypeOf<GatedContentDisplayText>& type) {
  type.Base<engine::Component>()
      .Field("onSetText", &GatedContentDisplayText::onSetText)
      .Operation("SetActive", &GatedContentDisplayText::SetActive)
      .Operation("SetDisplayText", &GatedContentDisplayText::SetDisplayText);
}

std::optional<std::string> GatedContentUnlockDisplayText::TextFor(GatedContentType content) const {
  return GatedContentManager::Instance().TryGetUnlockText(content);
}

void GatedContentUnlockDisplayText::Describe(engine::TypeOf<GatedContentUnlockDisplayText>& type) {
  type.Base<GatedContentDisplayText>();
}
static const engine::Registered<GatedContentUnlockDisplayText> unlockText;

std::optional<std::string> GatedContentUnlockedDisplayText::TextFor(GatedContentType content) const {
  const GatedContentManager& manager = GatedContentManager::Instance();
  // Content counts as disabled only when all of its flags are. With A disabled, A gives no text,
  // but A and B together still look for theirs. None counts as disabled even when nothing has been
  // set.
  return manager.IsContentDisabled(content) ? std::nullopt : manager.TryGetUnlockedText(content);
}

void GatedContentUnlockedDisplayText::Describe(engine::TypeOf<GatedContentUnlockedDisplayText>& type) {
  type.Base<GatedContentDisplayText>();
}
static const engine::Registered<GatedContentUnlockedDisplayText> unlockedText;

// Tells at its start whether that content is unlocked, and again whenever anything is.
class GatedContentHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<GatedContentHandler>& type) {
    type.Base<engine::Component>()
        .Field("contentType", &GatedContentHandler::contentType)
        .Field("onSetContentUnlocked", &GatedContentHandler::onSetContentUnlocked);
  }

 private:
  void WhenStarted() override {
    GatedContentManager& manager = GatedContentManager::Instance();
    CheckCurrentContentUnlockStatus(manager.UnlockedContent());
    // If Instance() has just made the manager, its first announcement is still to come and reaches
    // this handler after the check above. The event can therefore be raised twice with the same
    // value.
    manager.onUnlockContent += {this, &GatedContentHandler::CheckCurrentContentUnlockStatus};
  }

  void CheckCurrentContentUnlockStatus(GatedContentType unlocked) const {
    // Includes asks for every flag of contentType, so a combination reports true only once all its
    // parts are open. A type left at None reports true from the start.
    onSetContentUnlocked.Raise(Includes(unlocked, contentType));
  }

  GatedContentType contentType = GatedContentType::None;
  engine::SceneEvent<bool> onSetContentUnlocked;
};
static const engine::Registered<GatedContentHandler> handler;

class DisableGatedContentHelper : public engine::Component {
 public:
  // This replaces the disabled set and doesn't add to it: if one helper disables A and another
  // then B, only B stays disabled. The manager outlives the scene, so the setting carries over
  // until something clears it.
  void DisableContent() { GatedContentManager::Instance().SetDisabledContent(contentToDisable); }
  // Clears the whole set, including what another helper has disabled.
  void ClearDisabledContent() { GatedContentManager::Instance().SetDisabledContent(GatedContentType::None); }

  static void Describe(engine::TypeOf<DisableGatedContentHelper>& type) {
    type.Base<engine::Component>()
        .Field("contentToDisable", &DisableGatedContentHelper::contentToDisable)
        .Operation("DisableContent", &DisableGatedContentHelper::DisableContent)
        .Operation("ClearDisabledContent", &DisableGatedContentHelper::ClearDisabledContent);
  }

 private:
  GatedContentType contentToDisable = GatedContentType::None;
};
static const engine::Registered<DisableGatedContentHelper> disableHelper;

}  // namespace Gameplay::Castle

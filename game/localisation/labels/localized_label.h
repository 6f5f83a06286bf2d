// A label's font and inline sprites, following the language.
#pragma once

#include <optional>
#include <string>

#include "engine/base/ref.h"
#include "game/localisation/localization_font_manager.h"

namespace engine {
class Object;
}

namespace Zorv::Localization {

// Remembers the font that its label was designed with, and looks each language's up by that.
class LanguageTextComponentPropertiesHandler {
 public:
  // Switches to the current language at once.
  explicit LanguageTextComponentPropertiesHandler(engine::Label& label);

  // An error goes to the log, and the next change tries again.
  void OnLocLanguageChanged(const std::string& languageCode);

 private:
  engine::Ref<engine::Label> textDisplay;
  FontAssetKey defaultFont;
  std::optional<std::string> currentFontLanguageCode;
};

// What the components that write on a label have in common.
struct LocalizedLabel {
  // The label that was set, or else the owner's; none, with an error in the log, when there is neither.
  engine::Label* EnsureInitialized(const engine::Object& owner);
  // Nothing happens before the label is initialised.
  void FollowLanguage(const std::string& languageCode);

  engine::Ref<engine::Label> textDisplay;
  std::optional<LanguageTextComponentPropertiesHandler> textComponentPropertiesHandler;
};

}  // namespace Zorv::Localization

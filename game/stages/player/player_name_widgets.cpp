// What shows the player's name, and what takes a new one.
#include "engine/text/strings.h"
#include "engine/text/unicode.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/text_input.h"
#include "game/localisation/localization_language_manager.h"
#include "game/stages/player/player_customisation_manager.h"

namespace Gameplay::Stages {

using Manager = PlayerCustomisationManager;
using Zorv::Localization::LocalizationLanguageManager;

// Shows the current name in a label, and reads it again when the name or the language changes.
class PlayerNameDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerNameDisplay>& type) {
    type.Base<engine::Component>().Field("nameLabel", &PlayerNameDisplay::nameLabel);
  }

 private:
  // The input has a limit of its own, but a save may hold anything.
  static constexpr std::size_t kLongestShown = 16;

  void WhenStarted() override {
    Manager::OnPlayerNameUpdated() += {this, &PlayerNameDisplay::Show};
    LocalizationLanguageManager::LanguageChangedAction() += {this, &PlayerNameDisplay::Show};
    Show();
  }

  // The cut is made for the label alone; the saved name keeps its length.
  void Show() { nameLabel->SetText(engine::Utf16Prefix(Manager::ShownName(), kLongestShown)); }

  engine::Ref<engine::PlainLabel> nameLabel;
};
static const engine::Registered<PlayerNameDisplay> registeredDisplay;

// Keeps an input field filled with the current name and hands an edited one to the manager.
// SetPlayerName is reached just for text that is neither blank nor the name already shown.
class PlayerNameInputHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerNameInputHandler>& type) {
    type.Base<engine::Component>()
        .Field("nameInputField", &PlayerNameInputHandler::nameInputField)
        .Field("onInvalidInput", &PlayerNameInputHandler::onInvalidInput);
  }

 private:
  void WhenStarted() override {
    Manager::OnPlayerNameUpdated() += {this, &PlayerNameInputHandler::Fill};
    LocalizationLanguageManager::LanguageChangedAction() += {this, &PlayerNameInputHandler::Fill};
    // The field gets its first text before its own events are connected, so this filling can't
    // come back as an edit.
    Fill();
    nameInputField->OnFocusChanged() += {this, &PlayerNameInputHandler::OnFocusChanged};
    nameInputField->OnEditingEnded() += {this, &PlayerNameInputHandler::TakeName};
  }

  void Fill() { nameInputField->SetText(Manager::ShownName()); }

  // The first name is nobody's choice, and isn't to be erased letter by letter.
  void OnFocusChanged(bool isEditing) {
    if (isEditing && !Manager::IsNamed()) nameInputField->SetTextSilently("");
  }

  void TakeName(const std::string& text) {
    // Ending an edit without a change saves nothing, so the name shown to an unnamed player
    // doesn't become a chosen one.
    if (text == Manager::ShownName()) return;
    // The old name is put back. An unnamed player found the field emptied on focus, so leaving it
    // blank is no mistake and raises nothing.
    if (engine::IsBlank(text)) {
      Fill();
      if (Manager::IsNamed()) onInvalidInput.Raise();
      return;
    }
    // Trailing spaces are dropped and leading ones stay: in "Ann  " the last other character is at
    // 2, so 3 are kept. The blank check above has already turned away text of nothing but spaces.
    Manager::SetPlayerName(text.substr(0, text.find_last_not_of(' ') + 1));
  }

  engine::Ref<engine::TextInput> nameInputField;
  engine::SceneEvent<> onInvalidInput;
};
static const engine::Registered<PlayerNameInputHandler> registeredInput;

}  // namespace Gameplay::Stages

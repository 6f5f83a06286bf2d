// What shows the player's name, and what takes a new one.
#include "engine/text/strings.h"
#include "engine/text/unicode.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/text_input.h"
#include "game/stages/player/player_customisation_manager.h"

namespace Gameplay::Stages {

using Manager = PlayerCustomisationManager;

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
    Show(Manager::PlayerName());
  }

  void Show(const std::string& name) { nameLabel->SetText(engine::Utf16Prefix(name, kLongestShown)); }

  engine::Ref<engine::PlainLabel> nameLabel;
};
static const engine::Registered<PlayerNameDisplay> registeredDisplay;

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
    Fill(Manager::PlayerName());
    nameInputField->OnEditingEnded() += {this, &PlayerNameInputHandler::TakeName};
  }

  void Fill(const std::string& name) { nameInputField->SetText(name); }

  void TakeName(const std::string& text) {
    if (engine::IsBlank(text)) {
      Fill(Manager::PlayerName());
      return onInvalidInput.Raise();
    }
    Manager::SetPlayerName(text.substr(0, text.find_last_not_of(' ') + 1));
  }

  engine::Ref<engine::TextInput> nameInputField;
  engine::SceneEvent<> onInvalidInput;
};
static const engine::Registered<PlayerNameInputHandler> registeredInput;

}  // namespace Gameplay::Stages

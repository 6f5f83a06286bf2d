// The older way to name the account that is paid, while "vuzLogin" is off: the player types a gamer tag, and VUZ is
// asked whether it exists.
#pragma once

#include <string>
#include <string_view>

#include "engine/math/color.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Label;
class TextInput;
}  // namespace engine

namespace Game::Vuz {

class VuzScreen;

class VuzInputLogin : public engine::Component {
 public:
  // When the cash-out screen opens.
  void Setup();
  // When the editing ends. A check that can't run because its page is off runs when that comes on.
  void ValidateUsername();
  // Tells the player when it is false.
  bool CheckValidated() const;

  // The two answers to the question whether another gamer tag is to take the saved one's place.
  void ReplaceGamertag();
  void CancelReplaceGamertag();

  // Takes the gamer tag out of a pasted Lightning address or profile link.
  static std::string TrimGamertag(std::string_view text);
  const std::string& GamertagInputText() const;
  void SetGamertagInputText(std::string text);

  static void Describe(engine::TypeOf<VuzInputLogin>& type);

 private:
  void WhenEnabled() override;

  engine::Routine Check();
  void OnAccountFound(const std::string& gamertag);
  void Accept();
  void Refuse(std::string_view locId);
  void ShowStatus(std::string text, engine::Color color) const;

  engine::Ref<VuzScreen> screenManager;
  engine::Ref<engine::TextInput> gamertagInput;
  engine::Ref<engine::Label> noAccountWarning;
  engine::Ref<engine::Button> redeemButton;

  bool validatedAccount = false;
  bool awaitsVerdict = false;
  engine::RoutineHandle validationRoutine;
  int connectionAttempts = 0;
};

}  // namespace Game::Vuz

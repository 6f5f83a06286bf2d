// Tells the player what went wrong with their sats, in the phone's own dialog.
#pragma once

#include <string>

#include "engine/base/action.h"
#include "game/sats/requests/satoshi_system_error.h"

struct ActionResponse;

namespace Game::Vuz {

class VuzErrorHandler {
 public:
  // These three log the error (a late payment is none), show it as its row of the error table says, and raise the
  // time-out's ResponseHandled.
  static void HandleError(const ActionResponse& response);
  static void HandleErrorUsingCode(Zorv::Security::SatoshiSystemErrorCode code);
  static void HandleErrorUsingSatoshiSystemError(const Zorv::Security::SatoshiSystemError& error);

  static void Display(const std::string& title, const std::string& message);
  static void DisplayEmail(const std::string& title, const std::string& message, const std::string& errorCode);
};

class VuzErrorPopup {
 public:
  static std::string ConfirmLabel();
  static std::string CancelLabel();
  static std::string GetHelpLabel();

  static void Show(const std::string& title, const std::string& message);
  // It offers a mail to support, with the code in its subject.
  static void ShowEmailHelp(const std::string& title, const std::string& message, const std::string& errorCode);
  static void OnClose(const engine::Action<>& action = {});
};

}  // namespace Game::Vuz

// The phone's games service, in which the player may have an account that outlasts the phone.
#pragma once

#include <string>

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace engine {

enum class SignInStatus { Success = 0, InternalError = 1, Canceled = 2 };

// Each request is answered once, in a later frame.
class GamesSignIn {
 public:
  virtual ~GamesSignIn() = default;

  // Before anything else.
  virtual void Activate() = 0;
  // The first shows nothing; the second may ask the player.
  virtual void Authenticate(Action<SignInStatus> onAnswer) = 0;
  virtual void ManuallyAuthenticate(Action<SignInStatus> onAnswer) = 0;
  virtual bool IsAuthenticated() const = 0;
  virtual std::string UserId() const = 0;

  // A fresh code that proves the sign-in to the backend, once. It is empty when the request failed, and a secret.
  virtual void RequestServerSideAccess(Action<std::string> onCode) = 0;
};

}  // namespace engine

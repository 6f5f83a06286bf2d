// The service that knows where the law asks for consent, shows its own form there, and keeps the answer for the
// adverts.
#pragma once

#include <optional>
#include <string>

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace engine {

// Its listeners may be called on any thread.
class ConsentPlatform {
 public:
  // Obtained says that the player has answered, not what.
  enum class Status { Unknown = 0, NotRequired = 1, Required = 2, Obtained = 3 };

  struct FormError {
    int code = 0;
    std::string message;
  };
  // Called once, whether a form was shown or not.
  using OnDismissed = Action<std::optional<FormError>>;

  virtual ~ConsentPlatform() = default;

  // Whether its library is part of the app. If not, nothing else may be called.
  virtual bool IsPresent() const = 0;
  virtual void RequestConsentInfoUpdate(Action<> onSuccess, Action<FormError> onFailure) = 0;
  virtual void LoadAndShowConsentFormIfRequired(OnDismissed onDismissed) = 0;
  virtual void ShowPrivacyOptionsForm(OnDismissed onDismissed) = 0;
  virtual Status ConsentStatus() const = 0;
  // What it was. The answer is kept on the phone, and can be read before any update.
  virtual bool HasPlayerRefused() const = 0;
  // Forgets the player's answer.
  virtual void Reset() = 0;
};

}  // namespace engine

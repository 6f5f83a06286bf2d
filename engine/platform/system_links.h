// Ways out of the game to other apps, and links that lead into it.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/platform/platform.h"

namespace engine {

// Whatever opens takes the focus until the player comes back.
class SystemLinks {
 public:
  virtual ~SystemLinks() = default;

  // An http, https, market or mailto address; any other is an error.
  virtual void OpenAddress(std::string_view address) = 0;

  virtual bool IsInstalled(std::string_view package) const = 0;
  // False when the app isn't installed or doesn't start.
  virtual bool StartApp(std::string_view package) = 0;

  // The system's details page of this app, where its permissions are changed. A failure is an error.
  virtual void OpenAppSettings() = 0;

  // The link that started the game; empty when none did.
  virtual std::string StartLink() const = 0;

  // A link to the game was followed while it ran.
  Event<std::string> linkReceived;
};

}  // namespace engine

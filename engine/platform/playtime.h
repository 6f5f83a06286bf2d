// The offerwall of another company: a catalogue of games that pays for playing them.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace engine {

class Playtime {
 public:
  struct Options {
    std::optional<std::string> userId;
    // What the game wants to find again in its own reports.
    std::array<std::optional<std::string>, 5> subIds;
  };
  // Where the player came from, and from where in the game the catalogue opens.
  struct Params {
    std::string uaNetwork;
    std::string uaChannel;
    std::string placement;
  };

  virtual ~Playtime() = default;

  // Calls one of the two. It may be started again, with other options.
  virtual void Init(const std::string& sdkKey, Options options, Action<> onSuccess, Action<std::string> onError) = 0;
  virtual bool IsInitialized() const = 0;
  // What it calls the player; empty before it is initialised.
  virtual std::string GetUserId() const = 0;
  // Over the game, which waits until the player comes back.
  virtual void ShowCatalog(const Params& params) = 0;
};

}  // namespace engine

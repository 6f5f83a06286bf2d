// The social network's app events, by which it aims its campaigns.
#pragma once

#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace engine {

// An abstract interface, reached through Platform::Get, which throws while no implementation is
// installed. Parameters is a vector of pairs, so it keeps the caller's order and doesn't stop a
// name from appearing twice.
class AppEvents {
 public:
  using Parameters = std::vector<std::pair<std::string, std::variant<double, std::string>>>;

  // All three switches start as false, so a caller has to turn on each one it wants.
  struct Privacy {
    bool collectsAdvertiserId = false;
    bool tracksAdvertiser = false;
    bool logsEventsAutomatically = false;
  };

  virtual ~AppEvents() = default;
  virtual std::string AppId() const = 0;
  virtual bool IsInitialized() const = 0;
  virtual void Init(Action<> onComplete) = 0;
  virtual void SetPrivacy(const Privacy& privacy) = 0;
  virtual void ActivateApp() = 0;
  virtual void LogAppEvent(const std::string& name, std::optional<float> valueToSum, const Parameters& parameters) = 0;
  virtual void LogPurchase(float amount, const std::string& currency, const Parameters& parameters) = 0;
};

}  // namespace engine

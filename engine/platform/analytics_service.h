// The service that collects how the game is played.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace engine {

class AnalyticsService {
 public:
  struct Parameter {
    std::string name;
    std::variant<std::int64_t, double, std::string> value;
  };

  struct InstanceIdAnswer {
    std::optional<std::string> id;  // None when the request failed or was cancelled.
    std::string failure;
  };

  virtual ~AnalyticsService() = default;

  virtual void SetUserId(std::string_view id) = 0;
  virtual void SetUserProperty(std::string_view name, std::string_view value) = 0;
  virtual void LogEvent(std::string_view name, std::span<const Parameter> parameters) = 0;

  // What the service calls this installation. Answers on any thread.
  virtual void GetInstanceId(Action<InstanceIdAnswer> onAnswer) = 0;
};

}  // namespace engine

// The measurement partner that knows which campaign brought a player, and counts what that player is worth.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/platform/platform.h"

namespace engine {

class AttributionService {
 public:
  enum class Environment { Sandbox, Production };
  enum class LogLevel { Verbose = 1, Debug, Info, Warn, Error, Assert, Suppress };

  struct Attribution {
    std::string clickLabel;
    std::string network;
    std::string adgroup;
    std::string campaign;
    std::string creative;
    std::string costType;
    std::optional<double> costAmount;
    std::string costCurrency;
  };

  struct Config {
    std::string appToken;
    Environment environment = Environment::Sandbox;
    LogLevel logLevel = LogLevel::Info;
    bool sendsInBackground = false;
    bool opensDeferredDeepLinks = false;
    std::string facebookAppId;
    Event<Attribution> AttributionChangedDelegate;
    Event<std::string> DeferredDeeplinkDelegate;
  };

  struct AdRevenue {
    std::string source;
    double revenue = 0;
    std::string currency;
    std::string network;
    std::string unit;
    std::string placement;
  };

  virtual ~AttributionService() = default;
  virtual void InitSdk(const Config& config) = 0;
  // Empty while the service has none for this installation.
  virtual void GetAdid(Action<std::string> onAnswer) = 0;
  virtual void TrackEvent(const std::string& eventToken) = 0;
  virtual void TrackAdRevenue(const AdRevenue& adRevenue) = 0;
};

}  // namespace engine

// Tells the ad-revenue service what happens to adverts. Its answer may be a new configuration.
#pragma once

#include <functional>
#include <memory>

#include "engine/base/action.h"
#include "engine/json/json.h"
#include "game/adverts/ovaro/ovaro_ad_config.h"

namespace Zorv::Adverts {

class IEventLogger {
 public:
  virtual ~IEventLogger() = default;
  // The event is an object of fields.
  virtual void LogEvent(const engine::Json& eventData, engine::Action<OvaroAdUnitsConfig> onConfigUpdated) = 0;
};

// Each event is a POST of its own. One that fails is lost.
class OvaroEventLogger : public IEventLogger {
 public:
  // Asked anew for every event. An empty provider, or a blank text, leaves the field out.
  using TextProvider = std::function<std::string()>;
  using TimestampProvider = std::function<std::optional<std::int64_t>()>;

  // The config's user id is read for every event too: a refusal of consent takes the advertising id out of it.
  OvaroEventLogger(std::shared_ptr<const OvaroAdConfig> config, TextProvider configIdProvider,
                   TimestampProvider initializationTimestampProvider, TextProvider sessionIdProvider);
  // These two take the session and its start from Ovaro.
  OvaroEventLogger(std::shared_ptr<const OvaroAdConfig> config, TextProvider configIdProvider);
  OvaroEventLogger(std::shared_ptr<const OvaroAdConfig> config, const std::string& configId);

  void LogEvent(const engine::Json& eventData, engine::Action<OvaroAdUnitsConfig> onConfigUpdated) override;

  const std::string& EventUrl() const { return eventUrl; }
  std::string BuildPayloadJson(const engine::Json& eventData) const;
  static std::optional<OvaroAdUnitsConfig> TryParseConfigUpdateResponse(std::string_view payload);

 private:
  std::shared_ptr<const OvaroAdConfig> config;
  std::string eventUrl;
  std::string platform;
  TextProvider configIdProvider;
  TimestampProvider initializationTimestampProvider;
  TextProvider sessionIdProvider;
};

}  // namespace Zorv::Adverts

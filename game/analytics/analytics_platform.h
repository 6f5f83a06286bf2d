// Where reports end up.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/action.h"
#include "game/analytics/analytics_event.h"

namespace Zorv::Analytics {

// The AnalyticsManager makes one of each registered class that implements it.
class IAnalyticsPlatform {
 public:
  virtual ~IAnalyticsPlatform() = default;

  virtual void Initialize(engine::Action<> onComplete) = 0;
  virtual void SendEvent(std::shared_ptr<const AnalyticsEvent> event) = 0;
  virtual void SetUserProperties(std::vector<UserProperty> properties) = 0;
  // Perhaps later; with empty text when the id can't be had.
  virtual void GetUserId(engine::Action<std::string> onComplete) = 0;
};

}  // namespace Zorv::Analytics

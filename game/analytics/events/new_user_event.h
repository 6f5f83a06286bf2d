// The report that an installation sends once: its phone, and when it began.
#pragma once

#include <string>

#include "game/analytics/analytics_event.h"

namespace Zorv::Analytics {

class AnalyticsEventNewUser : public AnalyticsEvent {
 public:
  struct Device {
    std::string category;  // "Android"
    std::string model;
    std::string chipset;
    int memory = 0;  // Megabytes.
    float dpi = 0;
  };

  // Reads the count of sessions and the start date as they are now.
  AnalyticsEventNewUser(Device device, int unixTimestamp, bool timestampIsReliable);

  std::string EventName() const override { return "new_user_info"; }

 private:
  EventParameters GetFormattedParameters() const override;

  Device device;
  int totalSessions;
  int unixTimestamp;
  bool timestampIsReliable;
  std::string installDateTime;
};

// Sends it soon after the first valid scene, as soon as the server has told the time.
namespace EventHandlerNewUser {

inline constexpr float WaitForDataCollectionDuration = 0.3333F;
inline constexpr const char* NewUserSaveKey = "AnalyticsHasSentNewUserEvent";

bool HasSentNewUserEvent();

}  // namespace EventHandlerNewUser

}  // namespace Zorv::Analytics

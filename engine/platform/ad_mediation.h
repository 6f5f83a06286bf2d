// The service that finds and shows adverts.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/platform/platform.h"

namespace engine {

enum class AdFormat { Interstitial, Rewarded };

struct AdInfo {
  std::string unit;
  AdFormat format = AdFormat::Interstitial;
  std::string network;
  double revenue = 0;  // US dollars.
};

struct AdError {
  static constexpr int kNoFill = 204;
  static constexpr int kAlreadyShowing = -23;
  static constexpr int kNotReady = -24;

  int code = 0;
  std::string message;
};

// Full-screen adverts, one at a time for each ad unit. Every answer is an event, raised in a later frame.
class AdMediation {
 public:
  virtual ~AdMediation() = default;

  // Ends in loaded or loadFailed.
  virtual void Load(std::string_view unit, AdFormat format) = 0;
  virtual bool IsReady(std::string_view unit) const = 0;
  // Uses up the loaded advert, which takes the focus. Ends in hidden or showFailed.
  virtual void Show(std::string_view unit) = 0;

  Event<AdInfo> loaded;
  Event<std::string, AdError> loadFailed;  // With the unit.
  Event<AdInfo> shown;
  Event<std::string, AdError> showFailed;  // With the unit.
  Event<AdInfo> revenuePaid;
  Event<AdInfo> rewarded;  // Before hidden, and only for a rewarded advert that was watched to its end.
  Event<AdInfo> hidden;
};

}  // namespace engine

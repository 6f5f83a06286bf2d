// The reports of where the player goes.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "game/analytics/analytics_event.h"

namespace Zorv::Analytics {

// The player moved to a screen, with up to two details, such as where from.
class AnalyticsEventUiNavigate : public AnalyticsEvent {
 public:
  explicit AnalyticsEventUiNavigate(std::string screen, std::string info1 = "", std::string info2 = "")
      : screen(std::move(screen)), info1(std::move(info1)), info2(std::move(info2)) {}

  std::string EventName() const override { return "ui_navigate"; }

 private:
  EventParameters GetFormattedParameters() const override;

  std::string screen;
  std::string info1;
  std::string info2;
};

}  // namespace Zorv::Analytics

// Reports a screen or a product that was opened. Controls call its SendUiNavigationEvent and SendStoreNavigationEvent.
class AnalyticsHelper : public engine::Component {
 public:
  static constexpr const char* EventKey = "ui_navigate";

  static void SendUiNavigateEvent(const std::string& screenId);
  static void SendPurchaseNavigateEvent(const std::string& screenName, const std::string& productId);

  static void Describe(engine::TypeOf<AnalyticsHelper>& type);

 private:
  void SendUiNavigationEvent(const std::string& screenId) { SendUiNavigateEvent(screenId); }
  void SendStoreNavigationEvent(const std::string& productId) { SendPurchaseNavigateEvent("store", productId); }
};

// What analytics hears of the hub.
#pragma once

#include <string>

#include "game/analytics/analytics_event.h"

namespace Zorv::EarningHub {

class EarningHubPlatform;
// Declared without its values, which is enough to pass it by value. The underlying type is int
// here, and the full definition has to agree.
enum class EarningHubPlatformState;
namespace Games {
class EarningHubGame;
}

// The game was opened by a player who may see the hub, or not.
class AnalyticsEventEarnHubAppOpen : public Analytics::AnalyticsEvent {
 public:
  AnalyticsEventEarnHubAppOpen();
  // The interaction events go by the same name; the screen value earnhub marks this one.
  std::string EventName() const override { return "ui_navigate"; }

 private:
  Analytics::EventParameters GetFormattedParameters() const override { return formattedParams; }
  // Filled in the constructor, so a later change of the condition doesn't alter an event already
  // built.
  Analytics::EventParameters formattedParams;
};

// How long after its start the game could show the hub.
class AnalyticsEventEarnHubCanShow : public Analytics::AnalyticsEvent {
 public:
  std::string EventName() const override { return "earnhub_can_show"; }

 private:
  Analytics::EventParameters GetFormattedParameters() const override;
};

// The hub has finished its setup. The time is read in GetFormattedParameters, so it is that of the
// read, not of the construction.
class AnalyticsEventEarnHubInitializeComplete : public Analytics::AnalyticsEvent {
 public:
  std::string EventName() const override { return "earnhub_initialize_complete"; }

 private:
  Analytics::EventParameters GetFormattedParameters() const override;
};

// The player did something in the hub:  AnalyticsEventEarnHubInteraction("hub_display_closed")
class AnalyticsEventEarnHubInteraction : public Analytics::AnalyticsEvent {
 public:
  // For an interaction with nothing to add but its name. The argument is spelled out as
  // EventParameters so that the private constructor is chosen and this one doesn't call itself.
  explicit AnalyticsEventEarnHubInteraction(const std::string& interaction)
      : AnalyticsEventEarnHubInteraction(Analytics::EventParameters{{"screen", interaction}}) {}

  static AnalyticsEventEarnHubInteraction Platform(const EarningHubPlatform& platform, const std::string& interaction);
  static AnalyticsEventEarnHubInteraction Game(const Games::EarningHubGame& game, const std::string& interaction);
  static AnalyticsEventEarnHubInteraction SpecialOfferPressed(const std::string& offerId);
  static AnalyticsEventEarnHubInteraction SpecialOfferClaimed(const std::string& offerId, int rewardValue);

  std::string EventName() const override { return "ui_navigate"; }

 private:
  // Private, so that code elsewhere has to use the constructor above or a factory, which put in a
  // screen value.
  explicit AnalyticsEventEarnHubInteraction(Analytics::EventParameters parameters)
      : formattedParams(std::move(parameters)) {}
  Analytics::EventParameters GetFormattedParameters() const override { return formattedParams; }

  Analytics::EventParameters formattedParams;
};

// The state of one platform, kept as the caller gave it and not looked up again.
class AnalyticsEventEarnHubPlatformState : public Analytics::AnalyticsEvent {
 public:
  AnalyticsEventEarnHubPlatformState(const EarningHubPlatform& platform, EarningHubPlatformState state);
  std::string EventName() const override { return "earn_hub_platform_state"; }

 private:
  Analytics::EventParameters GetFormattedParameters() const override { return formattedParams; }
  Analytics::EventParameters formattedParams;
};

}  // namespace Zorv::EarningHub

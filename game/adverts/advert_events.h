// The reports of what adverts did and earned.
#pragma once

#include <optional>
#include <string>

#include "game/adverts/ad_process_fail_info.h"
#include "game/adverts/impression_level_revenue_data.h"
#include "game/analytics/analytics_event.h"

namespace Zorv::Analytics {

// Every paid impression is reported twice: under our own name, and under the one that the service knows.
class AnalyticsEventAdvertAdImpression : public AnalyticsEvent {
 public:
  explicit AnalyticsEventAdvertAdImpression(Adverts::ImpressionLevelRevenueData data) : ilrdData(std::move(data)) {}
  std::string EventName() const override { return "custom_ad_impression"; }

 private:
  EventParameters GetFormattedParameters() const override;

  Adverts::ImpressionLevelRevenueData ilrdData;
};

// Takes over the constructor and the parameters, so a parameter added to the parent appears in
// both reports.
class AnalyticsEventFirebaseAdImpression : public AnalyticsEventAdvertAdImpression {
 public:
  using AnalyticsEventAdvertAdImpression::AnalyticsEventAdvertAdImpression;
  std::string EventName() const override { return "ad_impression"; }
};

// The values are positions in the table of event names in advert_events.cpp. A new one needs a
// name at the same place there, or those after it are reported under the wrong names.
enum class AnalyticsAdvertInteractionType {
  Request,  // Never sent.
  Loaded,
  FailedToLoad,  // Always batched.
  StartedToView,
  Completed,
  FailedToShow,
  CancelledByUser,
  AdvertExpired,
};

// One step in the life of an advert. Those that differ only in where, how long, how much and why merge.
class AnalyticsEventAdvertInteraction : public AnalyticsEvent {
 public:
  struct Advert {
    Adverts::AdType adType = Adverts::AdType::Interstitial;
    std::string placementId;
    std::string sdkName;
    std::string network;

    // Compares all four fields, so one ad unit filled by two networks gives two events. This is
    // stricter than AdInstanceInfo, which looks only at the type and the placement ID.
    bool operator==(const Advert&) const = default;
  };

  AnalyticsEventAdvertInteraction(AnalyticsAdvertInteractionType interactionType, Advert advert,
                                  std::string placementDescription, double revenue, float duration,
                                  std::optional<Adverts::AdProcessFailInfo> failInfo = {});
  // For failures: the advert's fields are taken from failInfo, which is also kept for the error
  // parameters.
  AnalyticsEventAdvertInteraction(AnalyticsAdvertInteractionType interactionType,
                                  const Adverts::AdProcessFailInfo& failInfo, std::string placementDescription,
                                  double revenue, float duration);

  void AddToBatchCheck();
  // This and the next setter must be called before the event is sent, since both values are
  // reported and decide whether two events merge.
  void AddFailedLoadAttemptsTotal(int attempts) { failedLoadAttempts = attempts; }
  void SetRewardedToInterstitialValueFallback(bool value) { rewardedToInterstitialFallback = value; }

  std::string EventName() const override;
  std::string ToString() const override;
  bool MatchesInBatch(const AnalyticsEvent& other) const override;

 private:
  EventParameters GetFormattedParameters() const override;
  // Request is the one type with an empty name, which is what keeps it from being sent.
  bool GetExcludedFromSending() const override { return EventName().empty(); }

  AnalyticsAdvertInteractionType interactionType;
  Advert advert;
  std::string placementDescription;
  std::optional<Adverts::AdProcessFailInfo> failInfo;
  double revenue;
  float duration;
  // Left out of the report while it is 0.
  int failedLoadAttempts = 0;
  // Has three states: empty means that nobody has said and nothing is reported, while false is an
  // answer of its own and is sent.
  std::optional<bool> rewardedToInterstitialFallback;
};

// Adds no matching rule of its own; the name and the parameters go straight to the base class.
class AnalyticsEventBannerClicked : public AnalyticsEventCustom {
 public:
  AnalyticsEventBannerClicked(const std::string& adId, const std::string& network)
      : AnalyticsEventCustom("banner_clicked", {{"ad_id", adId}, {"network", network}}) {}
};

// Its revenue travels as text.
class AnalyticsEventBannerRevenue : public AnalyticsEventCustom {
 public:
  AnalyticsEventBannerRevenue(const std::string& adId, double revenue, const std::string& network)
      : AnalyticsEventCustom("banner_revenue", {{"ad_id", adId},
                                                {"revenue", ParameterValue(Adverts::CountedRevenue(revenue)).Text()},
                                                {"network", network}}) {}
};

}  // namespace Zorv::Analytics

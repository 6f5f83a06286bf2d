// The hub's special offer, as it is served, and the reward that the player waits for.
#pragma once

#include <algorithm>
#include <memory>
#include <string>

#include "engine/time/date_time.h"
#include "game/data/remote_config/remote_json.h"
#include "game/framework/web/addresses/url_with_params.h"

namespace Zorv::EarningHub::SpecialOffer {

class SpecialOfferData {
 public:
  bool Enabled() const { return enabled && HasUrl(); }
  bool HasUrl() const { return urlWithParams && !urlWithParams->BaseUrl().empty(); }
  const std::string& OfferId() const { return offerId; }
  std::string Url() const { return urlWithParams ? urlWithParams->GetFormattedUrl() : ""; }
  // What is promised, and so what is paid: within the offer's own limit.
  int SatsRewardAmount() const { return Limited(satoshiReward); }
  // No reward is below 1.
  int MaxSatoshiReward() const { return std::max(maxValidSatoshiReward, 1); }
  int Limited(int satoshis) const { return std::clamp(satoshis, 1, MaxSatoshiReward()); }
  engine::TimeSpan RewardTimerDuration() const { return engine::TimeSpan::FromSeconds(rewardTimerSeconds); }

  static void Describe(engine::TypeOf<SpecialOfferData>& type);

 private:
  bool enabled = false;
  std::string offerId;
  std::shared_ptr<Web::UrlWithParams> urlWithParams;
  int satoshiReward = 500;
  float rewardTimerSeconds = 14400;
  int maxValidSatoshiReward = 500;
};

using SpecialOfferDataRemote = RemoteConfig::RemoteJson<SpecialOfferData>;

// What was promised for the offer that the player has looked at.
class SaveDataEarnHubSpecialOffer {
 public:
  SaveDataEarnHubSpecialOffer() = default;
  SaveDataEarnHubSpecialOffer(std::string offerId, double rewardTime, int rewardValue)
      : offerId(std::move(offerId)), rewardTime(rewardTime), rewardValue(rewardValue), isLimited(true) {}

  const std::string& OfferId() const { return offerId; }
  // From when on it can be claimed, in seconds since 1970.
  double RewardTime() const { return rewardTime; }
  int RewardValue() const { return rewardValue; }
  // Earlier versions saved the offer's amount as it was served, and limited it when they paid.
  bool IsLimited() const { return isLimited; }

  static void Describe(engine::TypeOf<SaveDataEarnHubSpecialOffer>& type);

 private:
  std::string offerId;
  double rewardTime = 0;
  int rewardValue = 0;
  bool isLimited = false;
};

}  // namespace Zorv::EarningHub::SpecialOffer

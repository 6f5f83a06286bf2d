// The hub's own offers as remote configuration describes them.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/platform/app_facts.h"
#include "game/data/remote_config/remote_json.h"
#include "game/framework/web/addresses/url_with_params.h"

namespace Zorv::EarningHub::V3 {

// Words of an offer: plain, or the id of one of the game's texts, which the player reads in the own language.
std::string CopyText(const std::string& copy);

// "android" and "ios" in any spelling; every other word is a platform that no phone has.
std::vector<engine::RuntimePlatform> ConvertPlatforms(const std::vector<std::string>& words);

// What an offer asks of another app. Only the state at the game's first look restricts an offer.
struct EarnHubNativeAppCheck {
  static EarnHubNativeAppCheck NewInitialCheck(std::string appUid, bool targetState) {
    return {std::move(appUid), true, false, targetState};
  }
  static EarnHubNativeAppCheck NewCurrentCheck(std::string appUid, bool targetState) {
    return {std::move(appUid), false, true, targetState};
  }

  static void Describe(engine::TypeOf<EarnHubNativeAppCheck>& type);

  std::string appUid;
  bool checkInitial = false;
  bool checkCurrent = false;
  bool targetState = false;
};

struct EarnHubOfferData {
  // Whoever lacks one of these can't be told from others, or pays nothing, or was ready before it began.
  bool IsSound() const { return !uid.empty() && rewardAmount >= 1 && secondsToClaim >= 0; }
  bool IsSpecialOffer() const { return priority == 1; }
  bool TargetUrlValid() const { return targetUrl && !targetUrl->BaseUrl().empty(); }

  std::string CostCopy() const;
  const std::string& TimerTitleCopy() const { return timerTitleCopy.empty() ? titleCopy : timerTitleCopy; }
  const std::string& TimerBodyCopy() const { return timerBodyCopy.empty() ? bodyCopy : timerBodyCopy; }
  const std::string& ClaimTitleCopy() const { return claimTitleCopy.empty() ? titleCopy : claimTitleCopy; }
  const std::string& ClaimBodyCopy() const { return claimBodyCopy.empty() ? bodyCopy : claimBodyCopy; }

  static void Describe(engine::TypeOf<EarnHubOfferData>& type);

  std::string uid;
  std::string titleCopy;
  std::string bodyCopy;
  std::string costCopy = "Free";
  std::string timerTitleCopy;
  std::string timerBodyCopy;
  std::string claimTitleCopy;
  std::string claimBodyCopy;
  int rewardAmount = 500;     // Sats.
  int secondsToClaim = 7200;  // From the first look at the target.
  int priority = -1;          // 1 for the featured offer; the smaller, the further up.
  std::string iconUrl;
  std::shared_ptr<Web::UrlWithParams> targetUrl;
  // Empty lists restrict nothing. Country codes are in lower case.
  std::vector<std::string> platforms;
  std::vector<std::string> countries;
  std::vector<std::string> offers;  // To be collected before.
  std::vector<EarnHubNativeAppCheck> nativeApps;
};

struct EarnHubV3Settings {
  static void Describe(engine::TypeOf<EarnHubV3Settings>& type);

  bool enabled = false;
  int iconDownloadTimeout = 7;  // Seconds.
  // Whether an answer of the backend is a failure when its server function asked nothing of the backend.
  bool playfabReceiptsErrorOnZeroAPiCalls = true;
  float receiptCacheRetryDelay = 5;  // Seconds.
  int themeOption = 0;
  // Whether the hub wants a user id before it opens, though its own offers need none.
  bool forceVuzLogin = false;
  std::vector<EarnHubOfferData> offers;
};

using RemoteEarnHubV3Settings = RemoteConfig::RemoteJson<EarnHubV3Settings>;

// Of this phone and player. Lists that are empty restrict nothing, and neither does a country that isn't known.
bool FitsPlatform(const std::vector<std::string>& platforms);
bool FitsCountry(const std::vector<std::string>& countries);

}  // namespace Zorv::EarningHub::V3

// Zorv/EarningHubSettings.asset: when the hub starts, the classes that serve it, and what each of its parts needs.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/sound/audio_clip.h"
#include "game/earnhub/display/earn_hub_games.h"
#include "game/earnhub/earn_hub_audio_manager.h"
#include "game/earnhub/identity/earn_hub_base_time_provider.h"
#include "game/earnhub/identity/user_id_handler.h"
#include "game/earnhub/offers/earn_hub_offer_data.h"
#include "game/earnhub/offers/earn_hub_offerwall_data.h"
#include "game/earnhub/offers/earn_hub_receipt_handler.h"
#include "game/earnhub/offers/earn_hub_v3_theme_handler.h"
#include "game/earnhub/platforms/adjoe/earning_hub_platform_settings_ad_joe.h"
#include "game/earnhub/special/earn_hub_reward_claimer.h"
#include "game/earnhub/special/special_offer_data.h"
#include "game/earnhub/webview/earning_hub_settings_webview.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/framework/web/parameters/dropdown_parameter.h"

namespace Zorv::EarningHub {

// Holds the hub's settings and hands them out through getters. For a class or condition chosen by
// name, some getters give the name and others the dropdown itself, from which the caller gets the
// provider. The manager uses a default-made one when the asset isn't found, so the members'
// defaults must work by themselves.
class EarningHubSettings : public engine::Asset {
 public:
  bool OnlyInitOnCondition() const { return onlyInitOnCondition; }
  // A reference into these settings, which the manager keeps for the run.
  const std::string& InitConditionId() const { return initConditionId.Value(); }
  const std::string& CanShowConditionId() const { return canShowConditionId.Value(); }
  // Gives the chosen name, not a provider.
  const std::string& PreferredUserIdRetrievalType() const { return preferredUserIdRetrievalType.Value(); }
  const std::vector<General::Parameters::DropdownParameter>& ParameterRetrievalTypes() const {
    return parameterRetrievalTypes;
  }
  // The hub's clock:  BaseTime().GetProvider()->UtcNow()
  const DropdownUtcTimeProvider& BaseTime() const { return utc; }
  // Who pays the sats.
  const SpecialOffer::DropdownRewardClaimer& RewardClaimer() const { return rewardClaimer; }

  // Whether the hub is heard, by the settings and by the player's own choice.
  bool PlayAudio() const;
  // One of several, by chance.
  std::shared_ptr<engine::AudioClip> ButtonPressClip() const;
  // Draws anew on each call, so two calls in a row can give different clips.
  std::shared_ptr<engine::AudioClip> CollectRewardClip() const;

  const AdJoe::EarningHubPlatformSettingsAdJoe& AdJoeSettings() const { return adjoeSettings; }
  const std::vector<Games::EarnHubGameInfo>& Games() const { return gameSettings.games; }
  std::shared_ptr<SpecialOffer::SpecialOfferData> SpecialOfferData() const { return specialOfferData.Value(); }
  // The remote values themselves are for whoever wants to hear of their changes.
  const V3::RemoteEarnHubV3Settings& V3SettingsRaw() const { return v3SettingsData; }
  const V3::RemoteV3OfferWallData& V3OfferWallSettingsRaw() const { return v3OfferwallData; }
  // The caller shares ownership, so what it got stays alive while it holds it. Whoever needs the
  // current value asks again.
  std::shared_ptr<V3::EarnHubV3Settings> V3Settings() const { return v3SettingsData.Value(); }
  std::shared_ptr<V3::EarnHubOfferwallData> V3OfferWallSettings() const { return v3OfferwallData.Value(); }
  // Who keeps the receipts of the offers.
  const V3::DropdownEarnHubReceiptHandler& V3ReceiptHandler() const { return v3ReceiptHandler; }
  const UI::EarnHubThemeSettings& V3ThemeSettings() const { return v3ThemeSettings; }
  // Needs settings that aren't const, unlike the other getters. The manager passes the result to
  // the web page's handler at the start.
  EarningHubSettingsWebview& WebviewSettings() { return webviewSettings; }

  static void Describe(engine::TypeOf<EarningHubSettings>& type);

 private:
  // When false the hub starts without asking initConditionId; when true it waits until that
  // condition is on.
  bool onlyInitOnCondition = false;
  Conditions::DropdownConditionId initConditionId;
  // Concerns showing, not starting: the hub subscribes to it only once it is ready, and passes its
  // changes on.
  Conditions::DropdownConditionId canShowConditionId;
  DropdownUserIdRetrieval preferredUserIdRetrievalType;
  std::vector<General::Parameters::DropdownParameter> parameterRetrievalTypes;
  DropdownUtcTimeProvider utc;
  SpecialOffer::DropdownRewardClaimer rewardClaimer;
  // Not enough by itself: the hub is also silent while audioSettingLink is empty or its provider
  // says no.
  bool playAudio = true;
  // Needs at least one clip while the hub is heard, as does rewardClaimClips, since each sound
  // draws one.
  std::vector<std::shared_ptr<engine::AudioClip>> buttonClickClips;
  std::vector<std::shared_ptr<engine::AudioClip>> rewardClaimClips;
  DropdownEarnHubAudioSettingLink audioSettingLink;
  AdJoe::EarningHubPlatformSettingsAdJoe adjoeSettings;
  Games::EarnHubGamesSettings gameSettings;
  SpecialOffer::SpecialOfferDataRemote specialOfferData;
  V3::DropdownEarnHubReceiptHandler v3ReceiptHandler;
  // Its enabled flag decides whether the hub lists offers, and with that which steps the start
  // awaits and what is checked before opening.
  V3::RemoteEarnHubV3Settings v3SettingsData;
  V3::RemoteV3OfferWallData v3OfferwallData;
  UI::EarnHubThemeSettings v3ThemeSettings;
  EarningHubSettingsWebview webviewSettings;
};

}  // namespace Zorv::EarningHub

/*
 * Gathers what the backend needs to know of one withdrawal and writes it as JSON. Create fills the
 * record from the app, the player's account and either the login or the typed gamertag; fields it
 * does not set keep the defaults of the struct. Both JSON forms follow the field list in Describe,
 * one with the login token and one without.
 */
#include "game/sats/withdraw/packet/server_withdraw_request_data.h"

#include "engine/json/plain_record.h"
#include "engine/platform/app_facts.h"
#include "engine/time/time.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/sats/vuz/vuz_auth_withdrawal_manager.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/ui/widgets/device_info.h"

namespace Game::Vuz {

using Self = ServerWithdrawRequestData;
using VUZZorv::VUZZorvAuthLogin;

Self Self::Create(int sats, std::string transactionId) {
  const auto& app = engine::Platform::Get<engine::AppFacts>();
  Self record;
  // An int holds the millisats of up to 2,147,483 sats, so sats has to stay within that.
  record.amount = sats * 1000;
  record.deviceId = app.deviceId;
  record.playfabId = Zorv::Authentication::AuthenticationController::PlayerId();
  if (VuzManager::UsesVuzLogin()) {
    record.gamerTag = VUZZorvAuthLogin::GamerTag();
    record.gamerTagId = VUZZorvAuthLogin::GamerTagId();
    // Without a current token the record is still made, with an empty one.
    record.authToken = VUZZorv::VUZAuthWithdrawalManager::CurrentAuthToken().value_or("");
  } else {
    // An earlier login may be another account's than the typed one.
    record.gamerTag = VuzManager::SavedGamertag().value_or("");
  }
  record.nonce = std::move(transactionId);
  record.appId = app.bundleId;
  record.versionNumber = app.appVersion;
  record.deviceInfo = UI::DeviceInfo::GetDeviceInfo();
  record.timeZone = engine::Time::ZoneId();
  return record;
}

std::string Self::ToJson() const { return engine::ToPlainJson(*this); }

std::string Self::ToJsonWithoutToken() const {
  // Writes the complete record first and then takes the token out, so a field added to Describe
  // shows up here too. Another secret field would need its own Remove.
  engine::Json json = engine::WritePlainRecord(engine::TypeFor<Self>(), this);
  // The name has to match the one given in Describe, or the token would stay in the text.
  json.Remove("authToken");
  return json.Print(engine::Json::Style::Standard);
}

void Self::Describe(engine::TypeOf<Self>& type) {
  // These names are the keys of the JSON the backend reads, so renaming one changes the request.
  type.Field("amount", &Self::amount)
      .Field("platform", &Self::platform)
      .Field("withdrawCount", &Self::withdrawCount)
      .Field("isDev", &Self::isDev)
      .Field("deviceId", &Self::deviceId)
      .Field("playfabId", &Self::playfabId)
      .Field("gamerTag", &Self::gamerTag)
      .Field("gamerTagId", &Self::gamerTagId)
      .Field("description", &Self::description)
      .Field("nonce", &Self::nonce)
      .Field("appId", &Self::appId)
      .Field("versionNumber", &Self::versionNumber)
      .Field("deviceInfo", &Self::deviceInfo)
      .Field("authToken", &Self::authToken)
      .Field("timeZone", &Self::timeZone);
}

}  // namespace Game::Vuz

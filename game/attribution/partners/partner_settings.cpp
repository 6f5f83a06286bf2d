/*
 * Chooses between the remote and the stored value of each partner setting, and describes the
 * fields by name to the engine. The accessors look at their switch at every call, and while it is
 * on the stored value is not read, even if the remote one is empty. Lists stored as one
 * comma-separated text go through ListOf. The Instance methods look the settings object up by its
 * type and keep nothing here.
 */
#include "game/attribution/partners/partner_settings.h"

#include <algorithm>

#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::Analytics::MobileMeasurementPartners {

using Lifecycle::ZorvResourcesHelper::RequireObject;

// Blanks stay: nothing is trimmed.
static std::vector<std::string> ListOf(const std::string& csv) {
  // The empty text is taken apart from the rest, so that it surely means no entries. Otherwise "A,
  // B" becomes "A" and " B", and the second, with its blank, equals no partner named "B".
  return csv.empty() ? std::vector<std::string>() : engine::Split(csv, ',');
}

// The remote JSON uses these same member names, so a rename here has to be made there too.
void BlockEventInfo::Describe(engine::TypeOf<BlockEventInfo>& type) {
  type.Field("eventDescription", &BlockEventInfo::eventDescription).Field("eventName", &BlockEventInfo::eventName);
}

bool BlockEventsSettings::Blocks(const std::string& token) const {
  // With the switch off even a full list blocks nothing. With it on, the token must equal an
  // entry's eventName exactly, upper and lower case included; a duplicate entry changes nothing.
  return blockEnabled && std::ranges::count(blockedEventInfos, token, &BlockEventInfo::eventName) > 0;
}

void BlockEventsSettings::Describe(engine::TypeOf<BlockEventsSettings>& type) {
  type.Field("blockEnabled", &BlockEventsSettings::blockEnabled)
      .Field("blockedEventInfos", &BlockEventsSettings::blockedEventInfos);
}

using Settings = MobileMeasurementPartnersSettings;

const Settings& Settings::Instance() { return RequireObject<Settings>(); }

const Settings::Names& Settings::TokenToReadableEventLookup() const {
  return useRemoteTokenToReadableEventLookup ? *remoteTokenToReadableEventLookup.Value() : tokenToReadableEventLookup;
}

const Settings::Blocks& Settings::BlockEventsSettings() const {
  // This switch is independent of the other two, so a stored block list can be used together with
  // remote names.
  return useRemoteBlockEventSettings ? *remoteBlockEventsSettings.Value() : blockEventsSettings;
}

std::vector<std::string> Settings::BlockedPartners() const {
  // Returned by value because the stored form is a single text, split anew at each call. The
  // remote form is a list already.
  return useRemoteBlockedPartners ? blockedPartnerNames.Value() : ListOf(blockedPartnersCsv);
}

// A member of the class, so that it can name the private fields. Each setting is listed as its
// switch, its remote value and its stored value.
void Settings::Describe(engine::TypeOf<Settings>& type) {
  type.Base<engine::Asset>()
      .Field("useRemoteTokenToReadableEventLookup", &Settings::useRemoteTokenToReadableEventLookup)
      .Field("remoteTokenToReadableEventLookup", &Settings::remoteTokenToReadableEventLookup)
      .Field("tokenToReadableEventLookup", &Settings::tokenToReadableEventLookup)
      .Field("useRemoteBlockEventSettings", &Settings::useRemoteBlockEventSettings)
      .Field("remoteBlockEventsSettings", &Settings::remoteBlockEventsSettings)
      .Field("blockEventsSettings", &Settings::blockEventsSettings)
      .Field("useRemoteBlockedPartners", &Settings::useRemoteBlockedPartners)
      .Field("blockedPartnerNames", &Settings::blockedPartnerNames)
      .Field("blockedPartnersCsv", &Settings::blockedPartnersCsv);
}
static const engine::Registered<Settings> registered;

namespace Facebook {

void FacebookAdvertRevenueAsPurchaseSettings::Describe(engine::TypeOf<FacebookAdvertRevenueAsPurchaseSettings>& type) {
  type.Field("systemEnabled", &FacebookAdvertRevenueAsPurchaseSettings::systemEnabled)
      .Field("eventSendRevenueTarget", &FacebookAdvertRevenueAsPurchaseSettings::eventSendRevenueTarget);
}

const FacebookEventSettings& FacebookEventSettings::Instance() { return RequireObject<FacebookEventSettings>(); }

std::vector<std::string> FacebookEventSettings::ContentIds() const {
  // The stored ids are split like the blocked partners, so a blank after a comma becomes part of
  // the next id.
  return useRemote ? contentIds.Value() : ListOf(csvContentIds);
}

const FacebookEventSettings::AsPurchase& FacebookEventSettings::AdvertRevenueAsPurchaseSettings() const {
  return useRemote ? *remoteAdvertRevenueAsPurchaseSettings.Value() : advertRevenueAsPurchaseSettings;
}

void FacebookEventSettings::Describe(engine::TypeOf<FacebookEventSettings>& type) {
  type.Base<engine::Asset>()
      .Field("useRemote", &FacebookEventSettings::useRemote)
      .Field("contentIds", &FacebookEventSettings::contentIds)
      .Field("remoteAdvertRevenueAsPurchaseSettings", &FacebookEventSettings::remoteAdvertRevenueAsPurchaseSettings)
      .Field("csvContentIds", &FacebookEventSettings::csvContentIds)
      .Field("advertRevenueAsPurchaseSettings", &FacebookEventSettings::advertRevenueAsPurchaseSettings);
}
static const engine::Registered<FacebookEventSettings> registered;

}  // namespace Facebook
}  // namespace Zorv::Analytics::MobileMeasurementPartners

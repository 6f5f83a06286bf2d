// The measurement partners' settings. Each comes from remote configuration, unless its switch says otherwise.
#pragma once

#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "game/data/remote_config/remote_csv.h"
#include "game/data/remote_config/remote_json.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Zorv::Analytics::MobileMeasurementPartners {

// One entry of the block list. Blocking compares only eventName, so the description can be changed
// freely.
struct BlockEventInfo {
  std::string eventDescription;  // For whoever edits the list.
  std::string eventName;         // The token.

  static void Describe(engine::TypeOf<BlockEventInfo>& type);
};

// The switch is apart from the list, so that blocking can be turned off without losing the
// entries. The defaults block nothing.
struct BlockEventsSettings {
  bool blockEnabled = false;
  std::vector<BlockEventInfo> blockedEventInfos;

  bool Blocks(const std::string& token) const;
  static void Describe(engine::TypeOf<BlockEventsSettings>& type);
};

// Holds three settings built alike: a switch, a remote value, and a stored value that counts only
// while the switch is off.
class MobileMeasurementPartnersSettings : public engine::Asset {
 public:
  using Names = Serialization::SerializableDictionary<std::string, std::string>;
  using Blocks = MobileMeasurementPartners::BlockEventsSettings;

  static const MobileMeasurementPartnersSettings& Instance();

  const Names& TokenToReadableEventLookup() const;
  // Inside the class this method hides the struct of the same name, which is why the type is
  // reached through the alias Blocks, spelled with its namespace.
  const Blocks& BlockEventsSettings() const;
  // The names as the partners give them in PartnerName(). A new list at each call, unlike the two
  // references above.
  std::vector<std::string> BlockedPartners() const;

  static void Describe(engine::TypeOf<MobileMeasurementPartnersSettings>& type);

 private:
  bool useRemoteTokenToReadableEventLookup = true;
  // The remote text is a JSON list of pairs, such as [{"Key": "abc123", "Value": "Renamed"}].
  RemoteConfig::RemoteJson<Names> remoteTokenToReadableEventLookup{"mmp_token_to_readable_events", Names(),
                                                                   "mmp_token_to_readable_events_debug"};
  Names tokenToReadableEventLookup;

  bool useRemoteBlockEventSettings = true;
  RemoteConfig::RemoteJson<Blocks> remoteBlockEventsSettings{"mmp_block_events_settings", Blocks(),
                                                             "mmp_block_events_debug"};
  Blocks blockEventsSettings;

  bool useRemoteBlockedPartners = true;
  RemoteConfig::RemoteCsvString blockedPartnerNames{"mmp_blocked_partners", {}, "mmp_blocked_partners_debug"};
  // Separated by commas, with no blanks around them, as nothing is trimmed.
  std::string blockedPartnersCsv;
};

namespace Facebook {

struct FacebookAdvertRevenueAsPurchaseSettings {
  bool systemEnabled = true;
  // Advert revenue is added up to this amount before a purchase is reported. At 0.5, payments of
  // 0.25, 0.125 and 0.25 make one purchase of 0.625: the whole sum, not the target.
  double eventSendRevenueTarget = 0.5;

  static void Describe(engine::TypeOf<FacebookAdvertRevenueAsPurchaseSettings>& type);
};

class FacebookEventSettings : public engine::Asset {
 public:
  using AsPurchase = FacebookAdvertRevenueAsPurchaseSettings;

  static const FacebookEventSettings& Instance();

  std::vector<std::string> ContentIds() const;
  const AsPurchase& AdvertRevenueAsPurchaseSettings() const;

  static void Describe(engine::TypeOf<FacebookEventSettings>& type);

 private:
  // Governs the content ids and the purchase settings together; one cannot be remote while the
  // other is stored.
  bool useRemote = true;
  RemoteConfig::RemoteCsvString contentIds{"facebook_event_content_ids", {}, "facebook_event_content_ids_debug"};
  RemoteConfig::RemoteJson<AsPurchase> remoteAdvertRevenueAsPurchaseSettings{
      "facebook_advert_revenue_to_purchase_event_settings", AsPurchase(),
      "facebook_advert_revenue_to_purchase_settings_debug"};
  std::string csvContentIds;
  AsPurchase advertRevenueAsPurchaseSettings;
};

}  // namespace Facebook
}  // namespace Zorv::Analytics::MobileMeasurementPartners

/*
 * Answers what the hub may show, choosing at each call between the debug record and the release's
 * keys, so a value delivered later counts from the next question on. The answers for sections come
 * from the display settings in a release, and those for games from a list of their own. Tile
 * orders are found through a pair of overloads, one for each record type, that give back a pointer
 * into the record. A caller therefore has to hold the record for as long as it uses the pointer.
 */
#include "game/earnhub/remote/remote_earnings_hub.h"

#include "game/data/remote_config/remote_json.h"
#include "game/data/remote_config/remote_values.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/remote/remote_earnings_hub_debug.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::EarningHub::Remote {
namespace {

using Debug::RemoteEarningsHubDebug;
using enum EarningHubSectionType;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

// The second argument is the value until one is served. A release thus starts with the hub off but
// with the check of countries on.
struct Switches {
  RemoteConfig::RemoteJson<RemoteEarningsHubDebug> debug{"debug_earnings_hub", RemoteEarningsHubDebug()};
  RemoteConfig::RemoteBool useEarningsHub{"earnings_hub_enabled", false};
  RemoteConfig::RemoteBool useAllowedCountries{"earnings_hub_use_allowed_countries", true};
  RemoteConfig::RemoteJson<HubDisplaySettings> settings{"earnings_hub_display_settings", HubDisplaySettings()};
  RemoteConfig::RemoteJson<RemoteEarningsHubDebug::Elements> games{"earnings_hub_games",
                                                                   RemoteEarningsHubDebug::Elements()};
};
constinit engine::Static<Switches> switches;

std::shared_ptr<RemoteEarningsHubDebug> DebugRecord() { return switches->debug.Value(); }
std::shared_ptr<HubDisplaySettings> Display() { return switches->settings.Value(); }

// The tiles' order in either record; null for a section without tiles.
const std::vector<std::string>* OrderIn(const RemoteEarningsHubDebug& record, EarningHubSectionType section) {
  if (section == Offerwall) return &record.overrideOfferwallDisplayOrder;
  if (section == Giftcard) return &record.overrideGiftcardDisplayOrder;
  return section == Games ? &record.overrideGameDisplayOrder : nullptr;
}
// Needs its own overload, as the games' order is overrideGamesDisplayOrder here and
// overrideGameDisplayOrder in the debug record.
const std::vector<std::string>* OrderIn(const HubDisplaySettings& record, EarningHubSectionType section) {
  if (section == Offerwall) return &record.overrideOfferwallDisplayOrder;
  if (section == Giftcard) return &record.overrideGiftcardDisplayOrder;
  return section == Games ? &record.overrideGamesDisplayOrder : nullptr;
}

// Returns a copy, because the pointer that holds the record is a temporary and gone after the
// return.
std::vector<std::string> SectionOrder() {
  return RemoteEarningsHub::IsDebug() ? DebugRecord()->overrideSectionDisplayOrder
                                      : Display()->overrideSectionDisplayOrder;
}

}  // namespace

bool RemoteEarningsHub::IsDebug() { return Debugging::EnvironmentDetection::IsDevelopment(); }

bool RemoteEarningsHub::EarningsHubEnabled() {
  return IsDebug() ? DebugRecord()->useEarningsHub : switches->useEarningsHub.Value();
}

// Listens to the same source that EarningsHubEnabled reads. In a development build that is the
// whole debug record, as the switch is only a field of it.
void RemoteEarningsHub::SubToEnabledStateChange(const engine::Action<>& onChange) {
  if (IsDebug()) return switches->debug.SubscribeToValueChangeDetection(onChange);
  switches->useEarningsHub.SubscribeToValueChangeDetection(onChange);
}

bool RemoteEarningsHub::UseAllowedCountries() {
  return IsDebug() ? DebugRecord()->useAllowedCountries : switches->useAllowedCountries.Value();
}

std::string RemoteEarningsHub::DebugAllowedCountries() { return DebugRecord()->allowedCountries; }

bool RemoteEarningsHub::ShowOfferWallSection() {
  return IsDebug() ? DebugRecord()->showOfferwallSection : Display()->showOfferwallSection;
}
bool RemoteEarningsHub::ShowGiftcardsSection() {
  return IsDebug() ? DebugRecord()->showGiftcardSection : Display()->showGiftcardSection;
}
bool RemoteEarningsHub::ShowGamesSection() {
  return IsDebug() ? DebugRecord()->showGamesSection : Display()->showGamesSection;
}

// Without a default case a compiler can warn when a new section is left out. Unassigned ends at
// the false below.
bool RemoteEarningsHub::IsSectionEnabled(EarningHubSectionType section) {
  switch (section) {
    case HeaderGraphic:
    case CloseButton:
      return true;
    case Offerwall:
      return ShowOfferWallSection();
    case Giftcard:
      return ShowGiftcardsSection();
    case Games:
      return ShowGamesSection();
    case Unassigned:
      break;
  }
  return false;
}

// Looks at the raw names, before they are parsed. A list with nothing but unknown names gives true
// here, while the parsed order comes out empty.
bool RemoteEarningsHub::ShouldOverrideEarningsSectionDisplayOrder() { return !SectionOrder().empty(); }

std::vector<EarningHubSectionType> RemoteEarningsHub::RemoteOverrideEarningsSectionDisplayOrder() {
  return ParseSectionOrder(SectionOrder());
}

bool RemoteEarningsHub::HasDisplayOrderOverride(EarningHubSectionType section) {
  // Kept in a local because order points into it.
  const auto record = DebugRecord();
  const auto* order = OrderIn(*record, section);
  return order && !order->empty();
}

std::vector<std::string> RemoteEarningsHub::OverrideDisplayOrder(EarningHubSectionType section) {
  const auto debug = DebugRecord();
  const auto display = Display();
  // Both records are held above, since order points into one of them until it is copied. A section
  // without tiles, such as CloseButton, gives null and so an empty list.
  const auto* order = IsDebug() ? OrderIn(*debug, section) : OrderIn(*display, section);
  return order ? *order : std::vector<std::string>();
}

bool RemoteEarningsHub::IsPlatformEnabledDebug(std::string_view platformId) {
  // Any other id is turned down without an error. Only an "adjoe" that is missing from the
  // record's list is logged below.
  if (!IsDebug() || platformId != "adjoe") return false;
  const auto record = DebugRecord();
  if (const auto* platform = FindElement(record->platformSettings, platformId)) return platform->enabled;
  kLog.Error("No id matching " + std::string(platformId) + " found in data set.");
  return false;
}

bool RemoteEarningsHub::IsGameEnabled(std::string_view gameId) {
  const auto debug = DebugRecord();
  const auto games = switches->games.Value();
  // Both sides of the choice are lvalues of one type, so the search runs in the record itself.
  // Were one of them a temporary, the list would be copied and game would point into a copy that
  // is gone on the next line.
  const auto* game = FindElement(IsDebug() ? debug->gameSettings : *games, gameId);
  const bool isEnabled = game && game->enabled;
  kLog.Info("Checking game is enabled: " + std::string(gameId) + " Result: " + (isEnabled ? "True" : "False"));
  return isEnabled;
}

}  // namespace Zorv::EarningHub::Remote

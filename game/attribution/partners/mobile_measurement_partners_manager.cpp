/*
 * Hands analytics events and advert revenue on to the measurement partners. A startup hook waits
 * for the first valid scene, then creates the partners and initializes them; an event sent before
 * that finds no partner to go to. Both ways of sending first go through Admit, which applies the
 * settings' names and event block, and the general one then leaves out blocked partners as well.
 * Advert revenue passes neither check.
 */
#include "game/attribution/partners/mobile_measurement_partners_manager.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/text/format.h"
#include "game/adverts/advert_manager.h"
#include "game/attribution/log_categories.h"
#include "game/attribution/partners/mobile_measurement_partner.h"
#include "game/attribution/partners/partner_settings.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::Analytics::MobileMeasurementPartners {
namespace {

using Settings = MobileMeasurementPartnersSettings;

constinit engine::Static<std::vector<std::shared_ptr<MobileMeasurementPartner>>> platforms;

constexpr Debugging::CategoryLog<MobileMeasurementPartnerLogs> kLog(typeid(MobileMeasurementPartnersManager));

void OnPlatformInitialize() {
  // Counted afresh over the whole list at each call, so the order in which the partners finish
  // does not matter: with two of three ready the log says 2/3.
  const auto initialized = std::ranges::count_if(*platforms, &MobileMeasurementPartner::IsInitialized);
  if (initialized == std::ssize(*platforms)) return kLog.Info("All Mobile Measurement Platforms initialized");
  kLog.Info("{0}/{1} Mobile Measurement Platforms initialized", initialized, platforms->size());
}

void OnAdvertManagerAdImpression(const Adverts::ImpressionLevelRevenueData& data) {
  for (const auto& partner : *platforms) partner->SendAdvertRevenueEvent(data);
}

void Initialize() {
  *platforms = Helper::AssemblyHelper::CreateInstancesOf<MobileMeasurementPartner>();
  // Subscribed once the list is filled but before the partners initialize, so revenue raised while
  // they do so already reaches them.
  Adverts::AdvertManager::AdImpressionAction() += &OnAdvertManagerAdImpression;
  for (const auto& partner : *platforms) partner->Initialize(&OnPlatformInitialize);
}

void RuntimeInitialize() { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &Initialize; }
const engine::StartupHook hook(&RuntimeInitialize);

// The readable name to send; none for an event that is blocked.
std::optional<std::string> Admit(const std::string& token, std::string readableName, const std::string& blockedLine) {
  const Settings& settings = Settings::Instance();
  // The settings' name wins over the caller's; a token without an entry keeps the caller's, which
  // may be empty.
  if (const std::string* mapped = settings.TokenToReadableEventLookup().TryGetValue(token)) readableName = *mapped;
  // The block goes by the token, so giving an event another name does not get it past.
  if (!settings.BlockEventsSettings().Blocks(token)) return readableName;
  kLog.Info(blockedLine + ": " + token + (readableName.empty() ? "" : " / " + readableName));
  return std::nullopt;
}

}  // namespace

void MobileMeasurementPartnersManager::SendEvent(const std::string& token, const std::string& readableName) {
  const std::optional<std::string> name = Admit(token, readableName, "Blocked event");
  if (!name) return;
  for (const auto& partner : *platforms) {
    if (std::ranges::count(Settings::Instance().BlockedPartners(), partner->PartnerName()) == 0) {
      partner->SendEvent(token, *name);
    }
  }
}

void MobileMeasurementPartnersManager::SendEventExclusivelyToPlatform(const std::type_info& partnerClass,
                                                                      const std::string& token,
                                                                      const std::string& readableName) {
  const auto name = Admit(token, readableName, "Blocked event being sent to " + engine::SimpleName(partnerClass));
  if (!name) return;
  for (const auto& made : *platforms) {
    // Through a reference to the object, typeid yields the partner's own class. The match is
    // exact: a class derived from the one asked for is passed over, and without a match the event
    // goes nowhere.
    MobileMeasurementPartner& partner = *made;
    if (typeid(partner) == partnerClass) return partner.SendEvent(token, *name);
  }
}

}  // namespace Zorv::Analytics::MobileMeasurementPartners

// Tells Facebook of milestones and advert revenue, and of a purchase whenever the revenue adds up to a target.
#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/platform/app_events.h"
#include "engine/platform/app_facts.h"
#include "engine/random/random.h"
#include "engine/storage/guid.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/adverts/advert_manager.h"
#include "game/attribution/facebook_manager.h"
#include "game/attribution/log_categories.h"
#include "game/attribution/partners/mobile_measurement_partner.h"
#include "game/attribution/partners/partner_settings.h"
#include "game/framework/logging/debug_logger.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Analytics::MobileMeasurementPartners {

using Debugging::DebugLogger;
using engine::AppEvents;
using Facebook::FacebookEventSettings;
using Zorv::Facebook::FacebookManager;

// Shared by the partner's impression event and by the game's second one below, so a change here
// renames both.
constexpr const char* AdImpressionEventId = "AdImpression";

static AppEvents& Sdk() { return engine::Platform::Get<AppEvents>(); }

// Adds revenue up, from run to run. It keeps the settings that it was made with.
class FacebookAdvertRevenueAsPurchaseHandler {
 public:
  FacebookAdvertRevenueAsPurchaseHandler(FacebookEventSettings::AsPurchase settings, engine::Action<double> onHitTarget)
      : settings(settings), cachedHitRevenueTargetAction(std::move(onHitTarget)) {}

  void OnAdvertRevenue(double revenue) const;

 private:
  FacebookEventSettings::AsPurchase settings;
  engine::Action<double> cachedHitRevenueTargetAction;
};

// The sum outlives the run but is left out of the cloud save, as is the content id below.
static Save::StaticSaved<FacebookAdvertRevenueAsPurchaseHandler, Save::SaveValueDouble> savedCurrentAdRevenue(
    "CurrentFacebookMMPAdRevenue", CloudSave::ExcludeSaveValueFromCloudAttribute());

// Adds the advert to the saved sum before checking anything. With a target of 0.10 and 0.07 saved,
// an advert worth 0.04 makes 0.11; the action gets the whole 0.11 and the sum starts again from 0,
// with no remainder carried over.
void FacebookAdvertRevenueAsPurchaseHandler::OnAdvertRevenue(double revenue) const {
  const auto log = [](std::string_view line) {
    DebugLogger::Log<MobileMeasurementPartnerLogs>(line, typeid(FacebookAdvertRevenueAsPurchaseHandler));
  };
  const double sum = savedCurrentAdRevenue->Value() + revenue;
  savedCurrentAdRevenue->SetValue(sum);
  log(engine::Format("Received ad watch revenue: {0}. Current ad revenue: {1}. ", revenue, sum) +
      engine::Format("Target revenue: {0}", settings.eventSendRevenueTarget));
  // The sum has already been saved at this point, so it goes on growing while the system is off,
  // and counts towards the target in a later run that has it on.
  if (!settings.systemEnabled) return log("System not enabled. Exiting check");
  // A sum that exactly equals the target counts as a hit.
  if (sum < settings.eventSendRevenueTarget) return;

  log("Will trigger hit revenue target action and reset cumulative ad revenue");
  cachedHitRevenueTargetAction(sum);
  savedCurrentAdRevenue->SetValue(0);
}

class MobileMeasurementPartnerFacebook : public MobileMeasurementPartner {
 public:
  static void Describe(engine::TypeOf<MobileMeasurementPartnerFacebook>& type) {
    type.Base<MobileMeasurementPartner>().Order(1);
  }

 private:
  void ProcessInitialize(const engine::Action<>& onComplete) override;
  void ProcessSendSimpleEvent(const std::string& token, const std::string& readableName) override;
  void ProcessReportAdvertRevenue(const Adverts::ImpressionLevelRevenueData& data) override;
  void OnHitAdvertRevenuePurchaseTarget(double sum) const;
  AppEvents::Parameters RevenueParameters(double value) const;

  // Empty until the kit is ready. ProcessReportAdvertRevenue uses that to choose where the revenue
  // goes.
  std::optional<FacebookAdvertRevenueAsPurchaseHandler> advertRevenueAsPurchaseHandler;
  // The currency of the latest advert. It also labels the purchase, which is only ever logged
  // while an advert is being reported, so it has been set by then.
  std::string lastAdvertRevenueCurrency;
};
static const engine::Registered<MobileMeasurementPartnerFacebook> registered;

static Save::StaticSaved<MobileMeasurementPartnerFacebook, Save::SaveValueString> contentId(
    "FacebookEventContentId", CloudSave::ExcludeSaveValueFromCloudAttribute());

// An installation keeps its id for as long as the settings list it.
static void AddContentIdToParameters(AppEvents::Parameters& parameters) {
  // Without any ids an error is logged and the caller still sends its event, only without
  // "content_ids".
  const std::vector<std::string> ids = FacebookEventSettings::Instance().ContentIds();
  if (ids.empty()) {
    return DebugLogger::LogError<MobileMeasurementPartnerLogs>(
        "No content id generated. Please ensure FacebookEventSettings has content ids set",
        typeid(MobileMeasurementPartnerFacebook));
  }
  // On the first use the saved value isn't in the list, so one is drawn at random and saved. The
  // same happens when the settings drop the id in use; otherwise the saved one stays.
  if (std::ranges::find(ids, contentId->Value()) == ids.end()) {
    contentId->SetValue(ids.at(engine::RandomGenerator().Next(static_cast<int>(ids.size()))));
  }
  // Sent as a serialised list, though it holds a single id.
  parameters.emplace_back("content_ids", Serialization::Serializer::Serialize(std::vector{*contentId->Value()}));
}

void MobileMeasurementPartnerFacebook::ProcessInitialize(const engine::Action<>& onComplete) {
  const auto finish = [this, onComplete] {
    // The handler is made before onComplete, which marks the partner as initialised and lets the
    // waiting events go. The settings are read at this moment and not again.
    advertRevenueAsPurchaseHandler.emplace(FacebookEventSettings::Instance().AdvertRevenueAsPurchaseSettings(),
                                           [this](double sum) { OnHitAdvertRevenuePurchaseTarget(sum); });
    onComplete();
  };
  FacebookManager::WhenReady({this, finish});
}

void MobileMeasurementPartnerFacebook::ProcessSendSimpleEvent(const std::string& token,
                                                              const std::string& readableName) {
  // A milestone reported without a readable name, such as "TutorialFTUEComplete", is logged under
  // its token.
  const std::string& name = readableName.empty() ? token : readableName;
  Sdk().LogAppEvent(name, std::nullopt, {});
  Log("Sending Facebook MMP event. Event name: " + name);
}

// Logs the impression straight away, then adds the same revenue towards the next purchase. It may
// run before the kit is ready, when there is no handler yet.
void MobileMeasurementPartnerFacebook::ProcessReportAdvertRevenue(const Adverts::ImpressionLevelRevenueData& data) {
  const double revenue = Adverts::CountedRevenue(data.revenue);
  // Has to come before RevenueParameters, which reads the currency from this field and would
  // otherwise use the previous advert's.
  lastAdvertRevenueCurrency = data.currency;
  AppEvents::Parameters parameters = RevenueParameters(revenue);
  AddContentIdToParameters(parameters);
  Sdk().LogAppEvent(AdImpressionEventId, static_cast<float>(revenue), parameters);

  // The handler saves the sum itself, so the return keeps the same revenue from being added twice.
  if (advertRevenueAsPurchaseHandler) return advertRevenueAsPurchaseHandler->OnAdvertRevenue(revenue);
  // What comes before the kit is ready goes into a later purchase.
  savedCurrentAdRevenue->SetValue(savedCurrentAdRevenue->Value() + revenue);
}

// Called by the handler with the full sum, which can be above the target.
void MobileMeasurementPartnerFacebook::OnHitAdvertRevenuePurchaseTarget(double sum) const {
  AppEvents::Parameters parameters = RevenueParameters(sum);
  // Each purchase gets a new id, so two with the same sum can still be told apart.
  parameters.emplace_back("fb_order_id", engine::Guid::New().ToString());
  AddContentIdToParameters(parameters);
  Sdk().LogPurchase(static_cast<float>(sum), lastAdvertRevenueCurrency, parameters);
}

// The impression and the purchase share this shape: "value" is one advert's revenue in the first
// and the whole sum in the second.
AppEvents::Parameters MobileMeasurementPartnerFacebook::RevenueParameters(double value) const {
  return {{"value", value}, {"fb_currency", lastAdvertRevenueCurrency}, {"fb_content_type", "product"}};
}

// The game logs each impression a second time, with the currency alone; the campaigns are set up for both.
namespace FacebookCustomEventManager {

static void OnAdImpression(const Adverts::ImpressionLevelRevenueData& data) {
  // This check covers the second impression event only; the partner's own has none.
  if (engine::Platform::Get<engine::AppFacts>().isEditor) return;
  Sdk().LogAppEvent(AdImpressionEventId, static_cast<float>(Adverts::CountedRevenue(data.revenue)),
                    {{"fb_currency", data.currency}});
}

// Listens to the adverts directly, so it doesn't depend on the partner having been initialised.
static void Initialize() { Adverts::AdvertManager::AdImpressionAction() += &OnAdImpression; }
static const engine::StartupHook hook(&Initialize);

}  // namespace FacebookCustomEventManager
}  // namespace Zorv::Analytics::MobileMeasurementPartners

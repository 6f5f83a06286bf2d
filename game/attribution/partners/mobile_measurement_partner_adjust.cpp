// Tells Adjust of milestones, by their tokens, and of advert revenue.
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/attribution/adjust_manager.h"
#include "game/attribution/partners/mobile_measurement_partner.h"

namespace Zorv::Analytics::MobileMeasurementPartners {

using Zorv::Adjust::AdjustManager;

class MobileMeasurementPartnerAdjust : public MobileMeasurementPartner {
 public:
  static void Describe(engine::TypeOf<MobileMeasurementPartnerAdjust>& type) {
    type.Base<MobileMeasurementPartner>().Order(2);
  }

 private:
  static engine::AttributionService& Sdk() { return engine::Platform::Get<engine::AttributionService>(); }

  // The base's completion is passed straight on, so simple events wait until AdjustManager calls
  // it.
  void ProcessInitialize(const engine::Action<>& onComplete) override { AdjustManager::WhenReady(onComplete); }

  // Adjust is told the token alone, so the readable name goes unused here.
  void ProcessSendSimpleEvent(const std::string& token, const std::string& /*readableName*/) override {
    Sdk().TrackEvent(token);
    Log("Sent event to Adjust. Token: " + token);
  }

  // Only the source is changed, and only for "ovaro", which goes out as "applovin_max_sdk". Any
  // other platform keeps its name.
  void ProcessReportAdvertRevenue(const Adverts::ImpressionLevelRevenueData& data) override {
    std::string source = data.adPlatform;
    // Our own layer runs on the mediation service, and Adjust knows only that.
    if (source == "ovaro") {
      Log("Changing ad platform from ovaro to applovin_max_sdk for Adjust ad revenue event");
      source = "applovin_max_sdk";
    }
    // The Facebook partner puts its revenue through the same function, so both count an advert
    // alike. The log below shows this figure, not the raw one.
    const double revenue = Adverts::CountedRevenue(data.revenue);
    // The fields are filled by position and several of them are text, so two that are swapped
    // could still compile and send wrong data.
    Sdk().TrackAdRevenue({source, revenue, data.currency, data.adSource, data.adUnitId, data.placementDescription});
    Log("Sent ad revenue to Adjust. Source " + source + ". Currency " + data.currency + ". " +
        engine::Format("Revenue {0}. AdUnit {1}. Placement {2}", revenue, data.adUnitId, data.placementDescription));
  }
};
static const engine::Registered<MobileMeasurementPartnerAdjust> registered;

}  // namespace Zorv::Analytics::MobileMeasurementPartners

// An outside party that measures what players are worth, by their milestones and the revenue of their adverts.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/types/type_of.h"
#include "game/adverts/impression_level_revenue_data.h"

namespace Zorv::Analytics::MobileMeasurementPartners {

// A family: a member names this base in its Describe.
class MobileMeasurementPartner : public engine::Trackable {
 public:
  // The name that the list of blocked partners has for it, such as "Adjust".
  virtual std::string PartnerName() const;

  void Initialize(const engine::Action<>& onComplete);
  bool IsInitialized() const { return isInitialized; }
  // Waits, in memory, until the partner is initialised.
  void SendEvent(const std::string& token, const std::string& readableName);
  // Doesn't wait.
  void SendAdvertRevenueEvent(const Adverts::ImpressionLevelRevenueData& data) { ProcessReportAdvertRevenue(data); }

  static void Describe(engine::TypeOf<MobileMeasurementPartner>&) {}

 protected:
  virtual void ProcessInitialize(const engine::Action<>& onComplete) = 0;
  virtual void ProcessSendSimpleEvent(const std::string& token, const std::string& readableName) = 0;
  virtual void ProcessReportAdvertRevenue(const Adverts::ImpressionLevelRevenueData& data) = 0;

  void Log(std::string_view line) const;

 private:
  bool isInitialized = false;
  engine::Event<> initializedAction;
};

}  // namespace Zorv::Analytics::MobileMeasurementPartners

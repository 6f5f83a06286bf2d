// The one door to the measurement partners. Paid adverts reach them by themselves.
#pragma once

#include <string>
#include <typeinfo>

namespace Zorv::Analytics::MobileMeasurementPartners {

// The settings may give a token another readable name, block it, or block a partner.
class MobileMeasurementPartnersManager {
 public:
  static void SendEvent(const std::string& token, const std::string& readableName = "");

  // Even to a partner that is blocked.
  template <class Partner>
  static void SendEventExclusivelyToPlatform(const std::string& token, const std::string& readableName = "") {
    SendEventExclusivelyToPlatform(typeid(Partner), token, readableName);
  }

 private:
  static void SendEventExclusivelyToPlatform(const std::type_info& partnerClass, const std::string& token,
                                             const std::string& readableName);
};

}  // namespace Zorv::Analytics::MobileMeasurementPartners

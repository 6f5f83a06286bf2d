/*
 * Holds back a partner's simple events until it is initialised, then sends them on through its own
 * ProcessSendSimpleEvent.
 */
#include "game/attribution/partners/mobile_measurement_partner.h"

#include <utility>

#include "engine/text/strings.h"
#include "game/attribution/log_categories.h"
#include "game/framework/logging/debug_logger.h"

namespace Zorv::Analytics::MobileMeasurementPartners {

std::string MobileMeasurementPartner::PartnerName() const {
  // MobileMeasurementPartnerAdjust becomes "Adjust", so renaming a partner's class changes the
  // name it is blocked by.
  return engine::Replace(engine::SimpleName(typeid(*this)), "MobileMeasurementPartner", "");
}

void MobileMeasurementPartner::Initialize(const engine::Action<>& onComplete) {
  ProcessInitialize({this, [this, onComplete] {
                       // A second completion finds the flag set and does nothing.
                       if (std::exchange(isInitialized, true)) return;
                       Log("MobileMeasurementPlatform initialized");
                       onComplete();
                       // The event is swapped for an empty one, so what waited goes out once. The
                       // flag is already set, so new events are sent directly.
                       std::exchange(initializedAction, {}).RaiseGuarded();
                     }});
}

void MobileMeasurementPartner::SendEvent(const std::string& token, const std::string& readableName) {
  if (isInitialized) return ProcessSendSimpleEvent(token, readableName);
  initializedAction += [=, this] {
    Log("Sending simple event that was waiting for platform to initialize. Event: " + token);
    ProcessSendSimpleEvent(token, readableName);
  };
}

void MobileMeasurementPartner::Log(std::string_view line) const {
  Debugging::DebugLogger::Log<MobileMeasurementPartnerLogs>(line, typeid(*this));
}

}  // namespace Zorv::Analytics::MobileMeasurementPartners

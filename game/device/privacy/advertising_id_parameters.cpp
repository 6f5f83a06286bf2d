#include "game/device/privacy/advertising_id_parameters.h"

#include "engine/platform/app_facts.h"
#include "engine/types/describe.h"
#include "game/device/privacy/app_tracking.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Zorv::Privacy::Tracking {

using Hub = Lifecycle::LifecycleEventBroadcaster;

bool ParameterAdvertisingId::HasParameter() const { return AppTracking::TryGetAdvertisingId().has_value(); }

std::string ParameterAdvertisingId::Value() { return AppTracking::TryGetAdvertisingId().value_or(""); }

engine::Event<>& ParameterAdvertisingId::Source() const { return AppTracking::CompletedRequestAction(); }

void ParameterAdvertisingId::OnInitialize(engine::Action<> onParameterUpdated) {
  WatchingParameter::OnInitialize(std::move(onParameterUpdated));
  Hub::ApplicationFocusAction() += {this, &ParameterAdvertisingId::OnFocus};
}

void ParameterAdvertisingId::OnDispose() {
  WatchingParameter::OnDispose();
  Hub::ApplicationFocusAction() -= {this, &ParameterAdvertisingId::OnFocus};
}

void ParameterAdvertisingId::OnFocus(bool hasFocus) {
  if (hasFocus) ReportUpdate();
}

std::string ParameterAdvertisingIdWithDeviceIdFallback::Value() {
  return AppTracking::TryGetAdvertisingId().value_or(engine::Platform::Get<engine::AppFacts>().deviceId);
}

std::string ParameterAdvertisingIdWithDeviceIdFallback::GetKey() const {
  return AppTracking::TryGetAdvertisingId() ? "adId" : "deviceId";
}

engine::Event<>& ParameterAdvertisingIdWithDeviceIdFallback::Source() const {
  return AppTracking::CompletedRequestAction();
}

bool ParameterVendorId::HasParameter() const {
  return engine::Platform::Get<engine::AppFacts>().platform == engine::RuntimePlatform::IPhone;
}

static const engine::Registered<ParameterAdvertisingId> id;
static const engine::Registered<ParameterAdvertisingIdType> idType;
static const engine::Registered<ParameterAdvertisingIdWithDeviceIdFallback> idWithFallback;
static const engine::Registered<ParameterVendorId> vendorId;

}  // namespace Zorv::Privacy::Tracking

/*
 * Runs the part of an offer provider's life that is the same for each of them: the remote switch,
 * the start, the restart on focus and the watch on availability. A subclass supplies OnInitialize
 * and IsAvailable, and Initialize wraps the outcome of the first. Success checks availability,
 * sets a repeating timer going and raises the complete event; failure only raises the failed
 * event. The timer compares IsAvailable with the last known answer, so listeners hear of changes
 * and not of each check.
 */
#include "game/earnhub/platforms/earning_hub_platform.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/remote/remote_earnings_hub.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/logging/debug_logger.h"
#include "game/framework/platform/platform_helper.h"
#include "game/framework/time/set_timer.h"

namespace Zorv::EarningHub {

using Debugging::DebugLogger;
using Remote::RemoteEarningsHub;

bool EarningHubPlatform::SupportsRunningPlatform() const {
  return std::ranges::count(SupportedRuntimePlatforms(), Helper::PlatformHelper::BuildRuntimePlatform()) > 0;
}

bool EarningHubPlatform::IsRemoteEnabled() const {
  // Until InitializeToggleState has run there is no switch to read, and the platform counts as
  // disabled.
  if (!remoteIsEnabled) return false;
  return RemoteEarningsHub::IsDebug() ? RemoteEarningsHub::IsPlatformEnabledDebug(RemotePlatformID())
                                      : remoteIsEnabled->Value();
}

std::string EarningHubPlatform::TextLocId() const {
  if (AnalyticsName() == "adjoe") return EarningHubManager::Settings().AdJoeSettings().textLocId;
  DebugLogger::LogWarning<EarningHubLogs>("No loc id found platform: " + AnalyticsName() + ", using default copy id.",
                                          typeid(*this));
  return "vivuvovaze_module_earnhub_platform_title_default";
}

void EarningHubPlatform::InitializeToggleState() {
  remoteIsEnabled.emplace(EnabledRemoteKey(), false);
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction().Resubscribe(
      {this, &EarningHubPlatform::OnApplicationFocus});
}

void EarningHubPlatform::OnApplicationFocus(bool hasFocus) {
  // Only a platform that has started before is started again here; the first start is left to
  // whoever calls Initialize.
  if (hasFocus && isInitialized) Initialize();
}

// The caller hears of it first: its state is the base on which availability is reported.
void EarningHubPlatform::Initialize(const engine::Action<>& onComplete, const engine::Action<>& onFail) {
  OnInitialize({this,
                [this, onComplete] {
                  onComplete();
                  OnInitializedSuccessfully();
                }},
               {this, [this, onFail] {
                  onFail();
                  OnInitializeFailed();
                }});
}

void EarningHubPlatform::OnInitializedSuccessfully() {
  // Checked at once rather than on the timer's first tick, so a platform with offers ready raises
  // its available event before the complete event below.
  CheckChangeInAvailability();
  // Each successful restart comes through here as well, and without this test it would add another
  // timer.
  if (!statusTimer) {
    const std::string name = engine::ToUpper(AnalyticsName());
    Timing::SetTimer& timer = Timing::SetTimer::StartTimer(
        1, {this, &EarningHubPlatform::CheckChangeInAvailability}, /*repeating=*/true,
        "*[EarningsHub] [Platform] [" + name + "] - Auto check availability timer", /*keepAcrossScenes=*/false,
        /*useUnscaledTime=*/true);
    timer.Owner().SetParent(EarningHubManager::TimersParent());
    statusTimer = timer;
  }
  isInitialized = true;
  PlatformInitializeCompleteAction.Raise();
}

void EarningHubPlatform::CheckChangeInAvailability() {
  const bool isAvailable = IsAvailable();
  // The last state begins as false, so a platform without offers at the start raises nothing.
  // Answers of false, true, true, false raise available on the second check and unavailable on the
  // fourth.
  if (isAvailable == lastAvailableState) return;
  isAvailable ? OnPlatformBecomesAvailable() : OnPlatformBecomesUnavailable();
  OnPlatformAvailableStateChanged(isAvailable);
  lastAvailableState = isAvailable;
}

void EarningHubPlatform::OnPlatformBecomesAvailable() {
  DebugLogger::Log<EarningHubLogs>("Platform: " + AnalyticsName() + " marked as available on platform class.");
  PlatformBecomesAvailableAction.Raise();
}

void EarningHubPlatform::OnPlatformBecomesUnavailable() {
  DebugLogger::Log<EarningHubLogs>("Platform: " + AnalyticsName() + " marked as unavailable on platform class.");
  PlatformBecomesUnavailableAction.Raise();
}

void EarningHubPlatformSettings::Describe(engine::TypeOf<EarningHubPlatformSettings>& type) {
  type.Field("tabPos", &EarningHubPlatformSettings::tabPos)
      .Field("platformGraphic", &EarningHubPlatformSettings::platformGraphic)
      .Field("textLocId", &EarningHubPlatformSettings::textLocId);
}

}  // namespace Zorv::EarningHub

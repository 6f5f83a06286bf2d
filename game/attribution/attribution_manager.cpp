/*
 * Takes the attribution from the first initialised platform and adds it to an outgoing event just
 * before that is sent. The platforms are created when the first valid scene has loaded, and the
 * Adjust one translates the record that AdjustManager has cached. OnPreSend asks for the
 * parameters, and a saved flag ends the adding after the first success.
 */
#include "game/attribution/attribution_manager.h"

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/new_user_event.h"
#include "game/attribution/adjust_manager.h"
#include "game/attribution/session_info/session_info_event.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Analytics::Attribution {
namespace {

// Once for an installation.
Save::StaticSaved<AttributionManager, Save::SaveValueBool> savedHasSentAttribution(
    "SavedAttributionManagerHasSentAttributionkfopeakfpoae", CloudSave::ExcludeSaveValueFromCloudAttribute());

// Empty until the first valid scene has loaded. Until then no platform can answer, and
// TryGetAttributionInfo returns nullopt.
constinit engine::Static<std::vector<std::shared_ptr<AttributionPlatform>>> attributionPlatforms;

void OnPreSend(AnalyticsEvent& event) {
  // Compares exact types, so an event derived from one of these two doesn't qualify.
  if (typeid(event) != typeid(AnalyticsEventNewUser) &&
      typeid(event) != typeid(SessionInfo::AnalyticsEventSessionInfo)) {
    return;
  }
  const std::optional<EventParameters> parameters = AttributionManager::TryGetAttributionParameters();
  // The flag stays unset while there are no parameters. If a new-user event goes out before the
  // attribution is known, a later session-info event can still carry it.
  if (!parameters || savedHasSentAttribution->Value()) return;
  event.AddAdditionalParameters(*parameters);
  savedHasSentAttribution->SetValue(true);
}

void Initialize() {
  Lifecycle::SceneLoader::LoadedFirstValidSceneAction() +=
      [] { *attributionPlatforms = Helper::AssemblyHelper::CreateInstancesOf<AttributionPlatform>(); };
  AnalyticsManager::PreSendAnalyticsEventAction() += &OnPreSend;
}
const engine::StartupHook hook(&Initialize);

}  // namespace

EventParameters AttributionInfo::GetInfoAsParameters() const {
  // Lists the fields without looking at DataIsValid; TryGetAttributionParameters checks that
  // before it calls this.
  return {{"user_attribution_platform_id", UserAttributionPlatformId},
          {"network", Network},
          {"adgroup", Adgroup},
          {"campaign", Campaign},
          {"creative", Creative},
          {"cost_type", CostType},
          {"cost_amount", CostAmount},
          {"cost_currency", CostCurrency}};
}

std::optional<AttributionInfo> AttributionManager::TryGetAttributionInfo() {
  for (const auto& platform : *attributionPlatforms) {
    // An initialised platform answers even when its record isn't valid, and those after it are
    // then not asked.
    if (platform->IsInitialized()) return platform->AttributionInfo();
  }
  return std::nullopt;
}

std::optional<EventParameters> AttributionManager::TryGetAttributionParameters() {
  const std::optional<AttributionInfo> info = TryGetAttributionInfo();
  // Covers two cases: no platform is initialised yet, or one is but has nothing to report.
  if (!info || !info->DataIsValid) return std::nullopt;
  return info->GetInfoAsParameters();
}

class AttributionPlatformAdjust : public AttributionPlatform {
 public:
  bool IsInitialized() const override { return Adjust::AdjustManager::IsInitialized(); }

  Attribution::AttributionInfo AttributionInfo() const override {
    const auto& known = Adjust::AdjustManager::TryGetAttribution();
    // Adjust can be initialised before it has reported an attribution. The default record has
    // DataIsValid false, which keeps its blank fields out of the events.
    if (!known) return {};
    // A missing cost becomes 0, so the record doesn't tell an unknown cost from one of 0.
    return {.DataIsValid = true,
            .UserAttributionPlatformId = known->clickLabel,
            .Network = known->network,
            .Adgroup = known->adgroup,
            .Campaign = known->campaign,
            .Creative = known->creative,
            .CostType = known->costType,
            .CostAmount = known->costAmount.value_or(0),
            .CostCurrency = known->costCurrency};
  }

  static void Describe(engine::TypeOf<AttributionPlatformAdjust>& type) { type.Base<AttributionPlatform>(); }
};
static const engine::Registered<AttributionPlatformAdjust> registered;

}  // namespace Zorv::Analytics::Attribution

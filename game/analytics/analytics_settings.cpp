/*
 * Gives the engine the stored name of each field in the analytics settings. AnalyticsSettings
 * reaches the batch entries through BatchSettings and keeps the sampled events in a list of their
 * own.
 */
#include "game/analytics/analytics_settings.h"

#include "engine/types/describe.h"

namespace Zorv::Analytics {

void BatchElementInfo::Describe(engine::TypeOf<BatchElementInfo>& type) {
  // The order counts too: an asset may write an entry as a plain list, such as
  // ["AnalyticsEventItemEarn", "SendEveryXSeconds", 2], which fills these three fields in turn.
  type.Field("eventTypeDropdown", &BatchElementInfo::eventTypeDropdown)
      .Field("sendCriteria", &BatchElementInfo::sendCriteria)
      .Field("batchLifespan", &BatchElementInfo::batchLifespan);
}

void BatchSettings::Describe(engine::TypeOf<BatchSettings>& type) {
  type.Field("batchElementInfos", &BatchSettings::batchElementInfos);
}

void SampledEvents::SampledEventSendInfo::Describe(engine::TypeOf<SampledEventSendInfo>& type) {
  // The stored names differ from those of the members, so existing data depends on the texts here.
  type.Field("enabled", &SampledEventSendInfo::Enabled)
      .Field("batch_eos", &SampledEventSendInfo::BatchEndOfSession)
      .Field("only_specific_values", &SampledEventSendInfo::OnlySpecificValues)
      .Field("required_parameter", &SampledEventSendInfo::RequiredParameter)
      .Field("required_values", &SampledEventSendInfo::RequiredValues)
      .Field("enrollment_probability", &SampledEventSendInfo::EnrollmentProbability);
}

void AnalyticsSettings::Describe(engine::TypeOf<AnalyticsSettings>& type) {
  type.Base<engine::Asset>()
      .Field("batchSettings", &AnalyticsSettings::batchSettings)
      .Field("sampledEventSendInfos", &AnalyticsSettings::sampledEventSendInfos);
}
static const engine::Registered<AnalyticsSettings> registered;

}  // namespace Zorv::Analytics

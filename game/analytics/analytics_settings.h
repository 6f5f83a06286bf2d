// Which events are batched, and which are sampled.
#pragma once

#include <vector>

#include "engine/assets/asset.h"
#include "game/analytics/batching/batch_settings.h"
#include "game/analytics/sampling/sampled_event_send_info.h"

namespace Zorv::Analytics {

class AnalyticsSettings : public engine::Asset {
 public:
  static void Describe(engine::TypeOf<AnalyticsSettings>& type);

  BatchSettings batchSettings;
  std::vector<SampledEvents::RemoteEventSendInfo> sampledEventSendInfos;
};

}  // namespace Zorv::Analytics

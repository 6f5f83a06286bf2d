// The rule by which only a share of the players send the events of one name.
#pragma once

#include <string>
#include <vector>

#include "game/data/remote_config/remote_json.h"

namespace Zorv::Analytics::SampledEvents {

struct SampledEventSendInfo {
  static void Describe(engine::TypeOf<SampledEventSendInfo>& type);

  bool Enabled = false;
  // What passes goes into a batch.
  bool BatchEndOfSession = false;
  // The rule then holds only for events that have the parameter, if one is named, and one of the values under any name.
  bool OnlySpecificValues = false;
  std::string RequiredParameter;
  std::vector<std::string> RequiredValues;
  // From 0 to 1.
  float EnrollmentProbability = 0;
};

// Its key is the name of the events that it governs.
using RemoteEventSendInfo = RemoteConfig::RemoteJson<SampledEventSendInfo>;

}  // namespace Zorv::Analytics::SampledEvents

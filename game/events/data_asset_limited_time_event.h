// The table of the major limited-time event.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/data/store/base_data_asset.h"

namespace Zorv::LimitedTimeEvents {

// It has no schedule yet.
struct DataLimitedTimeEvent {
  std::vector<std::string> eventIds{"example_event"};

  static void Describe(engine::TypeOf<DataLimitedTimeEvent>& type);
};

// It takes no remote updates yet.
class DataAssetLimitedTimeEvent : public Zorv::Data::BaseDataAsset {
 public:
  // None when no event was entered.
  const std::optional<DataLimitedTimeEvent>& Data() const { return data; }

  static void Describe(engine::TypeOf<DataAssetLimitedTimeEvent>& type);

 private:
  std::optional<DataLimitedTimeEvent> data;
};

}  // namespace Zorv::LimitedTimeEvents

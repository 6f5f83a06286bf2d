// How long the events of a class are held back to be merged.
#pragma once

#include <vector>

#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::Analytics {

// The name of a class of events, without its namespace.
struct DropdownAnalyticsEventType : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

// Whatever is held leaves when the game loses the focus.
enum class BatchSendCriteria { DontBatch, SendEndOfSession, SendEveryXSeconds };

struct BatchElementInfo {
  static constexpr int DefaultBatchLifespan = 60;

  const std::string& TypeName() const { return eventTypeDropdown.Value(); }
  static void Describe(engine::TypeOf<BatchElementInfo>& type);

  DropdownAnalyticsEventType eventTypeDropdown;
  BatchSendCriteria sendCriteria = BatchSendCriteria::SendEveryXSeconds;
  int batchLifespan = DefaultBatchLifespan;  // Seconds.
};

struct BatchSettings {
  void AddBatchElementInfo(BatchElementInfo info) { batchElementInfos.push_back(std::move(info)); }
  static void Describe(engine::TypeOf<BatchSettings>& type);

  std::vector<BatchElementInfo> batchElementInfos;
};

}  // namespace Zorv::Analytics

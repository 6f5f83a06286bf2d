// The two live events that can run side by side.
#pragma once

namespace Data {

// The major one is the digging event, the mini one the checklist.
enum class DataEventType { MajorEvent, MiniEvent };

}  // namespace Data

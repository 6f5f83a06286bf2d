// Empties what an event has saved, so that the next one begins afresh, and nothing else.
#pragma once

#include <string>
#include <vector>

#include "engine/types/type_of.h"

namespace Zorv::LimitedTimeEvents {

// A value belongs to the event if one of these texts occurs in the namespace of its class ("Gameplay.Events"), or in
// its key. Letter case counts, and an empty text matches nothing.
struct ClearEventSaveValuesData {
  bool ClearSaveValuesOnConcludedEvent() const { return clearSaveValuesOnConcludedEvent; }

  static void Describe(engine::TypeOf<ClearEventSaveValuesData>& type);

  bool clearSaveValuesOnConcludedEvent = false;
  std::vector<std::string> saveValueContainingTypeUniqueNamespaceSnippets;
  std::vector<std::string> saveValueContainingSaveKeySnippets;
};

// For whoever is about to load another scene: until then the values refuse whatever the present one writes to them.
class ClearEventSaveValuesHandler {
 public:
  static void ClearValues(const ClearEventSaveValuesData& settings);
};

// For whoever stays in the running scene.
class ClearEventSaveValuesNoBlock {
 public:
  static void ClearValues(const ClearEventSaveValuesData& settings);
};

// What an event keeps elsewhere than in save values. The schedulers' ClearAllEventSavedValues makes one of every
// registered class.
class ClearEventSaveHandler {
 public:
  virtual ~ClearEventSaveHandler() = default;
  virtual void ClearData() = 0;
};

}  // namespace Zorv::LimitedTimeEvents

namespace Gameplay::Events {

using MiniEventCleanSaveValuesHolder = Zorv::LimitedTimeEvents::ClearEventSaveValuesNoBlock;

}  // namespace Gameplay::Events

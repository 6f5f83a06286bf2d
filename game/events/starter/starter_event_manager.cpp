#include "game/events/starter/starter_event_manager.h"

#include "game/save/saved.h"

namespace Zorv::StarterEvent {
namespace {

using namespace Zorv::Save;

StaticSaved<StarterEventManager, SaveValueOf<StarterEventState>> saveStaterEventState("Event State");

}  // namespace

StarterEventState StarterEventManager::CurrentStarterEventState() { return saveStaterEventState->Value(); }

}  // namespace Zorv::StarterEvent

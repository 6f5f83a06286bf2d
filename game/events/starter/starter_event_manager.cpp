#include "game/events/starter/starter_event_manager.h"

#include "game/save/saved.h"

namespace Zorv::StarterEvent {

struct StarterEventManager::State {
  Save::Saved<Save::SaveValueOf<StarterEventState>> saveStaterEventState;
  engine::Event<StarterEventState> onEventStateUpdated;
};
constinit engine::Static<StarterEventManager::State> StarterEventManager::state;

engine::Event<StarterEventState>& StarterEventManager::OnEventStateUpdated() { return state->onEventStateUpdated; }

StarterEventState StarterEventManager::CurrentStarterEventState() { return state->saveStaterEventState->Value(); }

void StarterEventManager::Describe(engine::TypeOf<StarterEventManager>& type) {
  type.StaticField("saveStaterEventState", state, &State::saveStaterEventState,
                   Save::ManagedSaveValueAttribute("Event State"));
}
static const engine::Registered<StarterEventManager> registered;

}  // namespace Zorv::StarterEvent

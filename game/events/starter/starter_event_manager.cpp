#include "game/events/starter/starter_event_manager.h"

#include "game/save/saved.h"

namespace Zorv::StarterEvent {
namespace {

using namespace Zorv::Save;

StaticSaved<StarterEventManager, SaveValueOf<StarterEventState>> saveStaterEventState("Event State");
StaticSaved<StarterEventManager, SaveValueOf<StarterEventRewardsLadder>> saveRewardsLadder("Reward Ladder");

}  // namespace

StarterEventState StarterEventManager::CurrentStarterEventState() { return saveStaterEventState->Value(); }

StarterEventRewardsLadder& StarterEventManager::RewardsLadder() { return saveRewardsLadder->Value(); }

}  // namespace Zorv::StarterEvent

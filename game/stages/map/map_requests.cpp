/*
 * Makes the map's request components known to the engine, each with one operation that scene data
 * can call by name. A control calls the operation, the method raises its class's static event, and
 * the subscriber does the work. The components describe no fields, so a scene can place them
 * without any settings.
 */
#include "game/stages/map/map_requests.h"

#include "engine/types/describe.h"

namespace Gameplay::Stages {

// The next class offers an operation with the same name. Scene data calls an operation through its
// component, as in "SimpleFadeTransition.Fade", so the two don't clash.
void MineProgressionMapRequestNextLevelBehaviour::Describe(
    engine::TypeOf<MineProgressionMapRequestNextLevelBehaviour>& type) {
  type.Base<engine::Component>().Operation("RequestProgress",
                                           &MineProgressionMapRequestNextLevelBehaviour::RequestProgress);
}
static const engine::Registered<MineProgressionMapRequestNextLevelBehaviour> registeredNextLevel;

void MineProgressionMapRequestNextMineBehaviour::Describe(
    engine::TypeOf<MineProgressionMapRequestNextMineBehaviour>& type) {
  type.Base<engine::Component>().Operation("RequestProgress",
                                           &MineProgressionMapRequestNextMineBehaviour::RequestProgress);
}
static const engine::Registered<MineProgressionMapRequestNextMineBehaviour> registeredNextMine;

void MineProgressionMapRequestCompleteMineBehaviour::Describe(
    engine::TypeOf<MineProgressionMapRequestCompleteMineBehaviour>& type) {
  // Scenes know the operation by this string. The method can be renamed without touching them, but
  // the string can't.
  type.Base<engine::Component>().Operation("RequestCompleteMine",
                                           &MineProgressionMapRequestCompleteMineBehaviour::RequestCompleteMine);
}
static const engine::Registered<MineProgressionMapRequestCompleteMineBehaviour> registeredCompleteMine;

void MineProgressionMapRequestDisplayRewards::Describe(engine::TypeOf<MineProgressionMapRequestDisplayRewards>& type) {
  type.Base<engine::Component>().Operation("RequestReveal", &MineProgressionMapRequestDisplayRewards::RequestReveal);
}
// Nothing refers to this object: defining it is what registers the type while the program starts.
static const engine::Registered<MineProgressionMapRequestDisplayRewards> registeredReveal;

void MineProgressionMapStateResolutionRequestBehaviour::Describe(
    engine::TypeOf<MineProgressionMapStateResolutionRequestBehaviour>& type) {
  type.Base<engine::Component>().Operation("RequestResolveState",
                                           &MineProgressionMapStateResolutionRequestBehaviour::RequestResolveState);
}
static const engine::Registered<MineProgressionMapStateResolutionRequestBehaviour> registeredResolution;

}  // namespace Gameplay::Stages

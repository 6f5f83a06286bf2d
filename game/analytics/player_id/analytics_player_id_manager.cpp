// Ties the analytics user to the player's other ids: each report of a handler sends one "ident" event with all of them.
#include "engine/loop/hooks.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/player_id/analytics_player_id_handler.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::Analytics::PlayerId {

// The ids travel as additional parameters, so a batch would lose all but the first.
class AnalyticsEventPlayerId : public AnalyticsEventCustom {
 public:
  AnalyticsEventPlayerId() : AnalyticsEventCustom("ident") {}
};

namespace AnalyticsPlayerIdManager {
namespace {

constinit engine::Static<std::vector<std::shared_ptr<AnalyticsPlayerIdHandler>>> playerIdHandlers;

void SendEvent() {
  AnalyticsEventPlayerId event;
  for (const auto& handler : *playerIdHandlers) {
    event.AddAdditionalParameters({{handler->IdParameterName(), handler->PlayerId()}});
  }
  AnalyticsManager::SendAnalyticEvent(std::move(event));
}

void OnLateLoadedFirstValidScene() {
  *playerIdHandlers = Helper::AssemblyHelper::CreateInstancesOf<AnalyticsPlayerIdHandler>();
  for (const auto& handler : *playerIdHandlers) handler->Initialize(&SendEvent);
}

void OnRuntimeInitialize() {
  Lifecycle::SceneLoader::LateLoadedFirstValidSceneAction() += &OnLateLoadedFirstValidScene;
}
const engine::StartupHook hook(&OnRuntimeInitialize);

}  // namespace
}  // namespace AnalyticsPlayerIdManager
}  // namespace Zorv::Analytics::PlayerId

/*
 * Builds the player's parameters from the settings' list of classes, and passes the updates of
 * each on as one shared event.
 */
#include "game/earnhub/platforms/parameter_handler.h"

#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::EarningHub {

using General::Parameters::Parameter;

static constinit engine::Static<std::vector<std::shared_ptr<Parameter>>> parameterRetrievals;

const std::vector<std::shared_ptr<Parameter>>& ParameterHandler::ParameterRetrievals() { return *parameterRetrievals; }

void ParameterHandler::InitializeParameterRetrieval() {
  parameterRetrievals->clear();
  for (const auto& type : EarningHubManager::Settings().ParameterRetrievalTypes()) {
    // The slot is filled before the null check, so a missing class still takes its number. The
    // reference holds only until the next emplace_back, which may move the slots.
    const auto& parameter =
        parameterRetrievals->emplace_back(Helper::AssemblyHelper::TryCreateInstance<Parameter>(type.Value()));
    if (!parameter) continue;
    parameter->ParameterUpdatedAction() += [] { ParameterUpdated().Raise(); };
    parameter->Initialize({}, type.RemoteKey());
  }
}

}  // namespace Zorv::EarningHub

/*
 * Describes the handler base to the engine as a component without fields of its own.
 */
#include "game/framework/conditions/abstract_conditional_handler.h"

#include "engine/types/describe.h"

namespace Zorv::Conditions {

void AbstractConditionalHandler::Describe(engine::TypeOf<AbstractConditionalHandler>& type) {
  type.Base<engine::Component>();
}

}  // namespace Zorv::Conditions

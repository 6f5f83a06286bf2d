/*
 * Gives remote numbers to the parameter system as text, looked up by the key set in
 * OnRemoteKeySet.
 */
#include "game/data/remote_config/remote_parameters.h"

#include "engine/text/values.h"

namespace Zorv::General::Parameters {

template <class Number>
std::string ParameterRemoteValue<Number>::Value() {
  if (!remoteValue) throw engine::Error("The parameter " + Key() + " was read before it was initialised.");
  return engine::ToText(remoteValue->Value());
}

template <class Number>
void ParameterRemoteValue<Number>::OnRemoteKeySet(const std::string& remoteId) {
  // Reads as 0 when the table lacks the key.
  remoteValue.emplace(remoteId, 0);
}

// The template's bodies are in this file, so another number type needs its own line here.
template class ParameterRemoteValue<double>;
template class ParameterRemoteValue<int>;

static const engine::Registered<ParameterRemoteDouble> registeredDouble;
static const engine::Registered<ParameterRemoteInt> registeredInt;

}  // namespace Zorv::General::Parameters

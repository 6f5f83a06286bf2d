/*
 * Lists the fields of the error table's entries by name and registers the type, so that entries
 * can be handled through its description.
 */
#include "game/sats/requests/data_server_error_handling_info.h"

#include "engine/types/describe.h"

namespace Zorv::ServerFunctions {

void DataServerErrorHandlingInfo::Describe(engine::TypeOf<DataServerErrorHandlingInfo>& type) {
  using Self = DataServerErrorHandlingInfo;
  // A new field has to be added here too, or the description won't include it.
  type.Field("displayName", &Self::displayName)
      .Field("errorName", &Self::errorName)
      .Field("errorCode", &Self::errorCode)
      .Field("errorCodeWildcard", &Self::errorCodeWildcard)
      .Field("feedbackTitle", &Self::feedbackTitle)
      .Field("feedbackMessage", &Self::feedbackMessage)
      .Field("resolveFlow", &Self::resolveFlow)
      .Field("requiresServerSync", &Self::requiresServerSync);
}
static const engine::Registered<DataServerErrorHandlingInfo> registered;

}  // namespace Zorv::ServerFunctions

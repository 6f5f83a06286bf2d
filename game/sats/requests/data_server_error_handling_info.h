// How an error of a server function is to be met. The sats client has a table of its own.
#pragma once

#include <string>

#include "engine/types/type_of.h"

namespace Zorv::ServerFunctions {

enum class ErrorResolveFlow { EmailHelp, ConfirmPopup, HandledElsewhere };

struct DataServerErrorHandlingInfo {
  static void Describe(engine::TypeOf<DataServerErrorHandlingInfo>& type);

  std::string displayName;
  std::string errorName;
  std::string errorCode;
  bool errorCodeWildcard = false;
  std::string feedbackTitle;
  std::string feedbackMessage;
  ErrorResolveFlow resolveFlow = ErrorResolveFlow::EmailHelp;
  bool requiresServerSync = false;
};

}  // namespace Zorv::ServerFunctions

// A parameter class as data chooses it.
#pragma once

#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::General::Parameters {

// Its value is a full class name: "Zorv.General.Parameters.ParameterAppVersion".
class DropdownParameter : public Helper::DropdownVariable {
 public:
  using DropdownVariable::DropdownVariable;

  // For Parameter::Initialize.
  const std::string& RemoteKey() const { return remoteKey; }

  static void Describe(engine::TypeOf<DropdownParameter>& type);

 private:
  std::string remoteKey;
};

// Marks a text field as a choice among the parameter classes, for editors.
struct ParameterTypeFieldAttribute {};

}  // namespace Zorv::General::Parameters

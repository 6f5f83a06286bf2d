// Small questions about described types.
#pragma once

#include "game/framework/types/assembly_helper.h"

namespace Zorv::Helper::TypeHelper {

// None when there is no such type. An empty name is an error.
const engine::Type* GetTypeFromAssembly(std::string_view typeFullName);
// Lists, sets and maps.
bool IsCollection(const engine::Type* type);
bool IsInstanceOfOpenGeneric(const engine::Any& obj, AssemblyHelper::OpenGeneric openGenericType);

}  // namespace Zorv::Helper::TypeHelper

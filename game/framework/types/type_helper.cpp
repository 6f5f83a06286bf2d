#include "game/framework/types/type_helper.h"

#include "engine/base/errors.h"

namespace Zorv::Helper::TypeHelper {

const engine::Type* GetTypeFromAssembly(std::string_view typeFullName) {
  if (typeFullName.empty()) throw engine::Error("Type full name cannot be null or empty. (typeFullName)");
  return engine::TypeRegistry::FindByFullName(typeFullName);
}

bool IsCollection(const engine::Type* type) {
  return type && (type->kind == engine::TypeKind::List || type->kind == engine::TypeKind::Map);
}

bool IsInstanceOfOpenGeneric(const engine::Any& obj, AssemblyHelper::OpenGeneric openGenericType) {
  const engine::Any object = obj.Unwrapped();
  return object && AssemblyHelper::IsSubclass(openGenericType, *object.GetType());
}

}  // namespace Zorv::Helper::TypeHelper

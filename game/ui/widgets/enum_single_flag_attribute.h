// Marks a field of a flags enumeration of which an editor lets only one flag be chosen.
#pragma once

#include "engine/base/log.h"
#include "engine/types/type.h"

namespace Game::UI {

class EnumSingleFlagAttribute {
 public:
  explicit EnumSingleFlagAttribute(const engine::Type* type) { SetEnumType(type); }

  const engine::Type* EnumType() const { return enumType; }
  bool IsValid() const { return enumType != nullptr; }

  // Anything but an enumeration is logged as an error, and not kept.
  void SetEnumType(const engine::Type* type) {
    if (!type) return engine::Log::Error("EnumSingleFlagAttribute: EnumType cannot be null");
    if (type->kind != engine::TypeKind::Enum) {
      return engine::Log::Error("EnumSingleFlagAttribute: EnumType is " + type->name + " this is not an enum");
    }
    enumType = type;
  }

 private:
  const engine::Type* enumType = nullptr;
};

}  // namespace Game::UI

#include "game/framework/web/requests/error.h"

#include "engine/base/log.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::Web {
namespace {

using Serialization::Serializer;

bool IsAtDefault(const engine::Type& type, const void* value) {
  return type.CanMake() && Serializer::Serialize(type, value) == Serializer::Serialize(type, type.Make().Address());
}

}  // namespace

engine::Any Error::ReadFilledPayload(const engine::Type& type) const {
  if (payload.empty()) return {};
  try {
    engine::Any record = Serializer::Deserialize(type, payload);
    for (const engine::Field& field : type.Fields()) {
      if (!field.IsStatic() && IsAtDefault(*field.type, field.In(record.Address()))) return {};
    }
    return record;
  } catch (const std::exception& failure) {
    engine::Log::Error(std::string("Tried to get Error payload instance but failed. ") + failure.what());
    return {};
  }
}

void Error::Describe(engine::TypeOf<Error>& type) {
  type.Field("status", &Error::status).Field("errorMessage", &Error::errorMessage).Field("payload", &Error::payload);
}

}  // namespace Zorv::Web

/*
 * Passes values, texts and entry lookups on to the JSON wrapper, and converts a value between
 * types by way of its saved form.
 */
#include "game/save/serialization/serializer.h"

#include "engine/json/saved_form.h"
#include "game/save/serialization/json_serializer_wrapper.h"

namespace Zorv::Serialization {

using Save::JsonSerializerWrapper;

std::string Serializer::Serialize(const engine::Type& type, const void* value) {
  return JsonSerializerWrapper::ToJson(type, value);
}

engine::Any Serializer::Deserialize(const engine::Type& type, std::string_view text) {
  return JsonSerializerWrapper::FromJson(type, text);
}

Serializer::Lookup Serializer::Parse(std::string_view text, bool tryRemovingMissingTypes,
                                     const std::vector<std::string>& hierarchy, const IsSecret& isSecret) {
  return JsonSerializerWrapper::ParseToDeserializedLookup(text, tryRemovingMissingTypes, hierarchy, isSecret);
}

engine::Any Serializer::Convert(const engine::Type& declared, const engine::Any& value) {
  // Written with its tag, the value keeps its own type on the way: a Wagon read back as a pointer
  // to Cart is still a Wagon. The detail is that of the saved form, so what isn't written there
  // doesn't reach the new value.
  return engine::ReadSavedForm(declared, engine::WriteTaggedForm(value));
}

}  // namespace Zorv::Serialization

// What stands behind the Serializer: the saved form as text, whole or entry by entry.
#pragma once

#include <optional>

#include "engine/json/json.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::Save {

class JsonSerializerWrapper {
 public:
  static std::string ToJson(const engine::Type& type, const void* value);
  static engine::Any FromJson(const engine::Type& type, std::string_view text);

  // The members of the object that the hierarchy leads to; none, with an error in the log, when it leads to no object.
  static std::optional<engine::Json::Object> ParseToJsonNodeMap(std::string_view text,
                                                                const std::vector<std::string>& hierarchy);
  static Serialization::Serializer::Lookup ParseToDeserializedLookup(
      std::string_view text, bool tryRemovingMissingTypes, const std::vector<std::string>& hierarchy,
      const Serialization::Serializer::IsSecret& isSecret = {});
};

}  // namespace Zorv::Save

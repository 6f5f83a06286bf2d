/*
 * Turns saved values into JSON text and back. A whole save is read by ParseToDeserializedLookup,
 * which finds the wanted object through ParseToJsonNodeMap and reads its members one at a time.
 * ReadEntry tries each as it stands and, if asked, cleans the node of unknown enumeration values
 * and types and tries once more. An entry that still gives no value is left out of the lookup, and
 * reading goes on with the next.
 */
#include "game/save/serialization/json_serializer_wrapper.h"

#include "engine/base/log.h"
#include "engine/json/saved_form.h"
#include "game/save/serialization/json_clean_passes.h"

namespace Zorv::Save {
namespace {

using engine::Json;
using engine::Log;
using Serialization::Serializer;

constexpr const char* kWithheld = "(withheld)";

// Holds either the value or the text of the exception, so that a failed read can be reported and
// tried again.
struct Attempt {
  engine::Any value;
  std::string failure;
};

Attempt TryRead(const engine::Type& type, const Json& node) {
  try {
    return {engine::ReadSavedForm(type, node), ""};
  } catch (const std::exception& error) {
    return {{}, error.what()};
  }
}

// None for an entry that is left out.
engine::Any ReadEntry(const std::string& name, Json& node, bool tryRemovingMissingTypes, bool isSecret) {
  const std::string prefix = "[" + name + "] ";
  const Json* tag = node.Find(engine::kTypeMember);
  if (!tag) {
    Log::Warning(prefix + "Missing $type, skipping.");
    return {};
  }
  const engine::Type* type = engine::FindStoredType(tag->AsText());
  if (!type) {
    Log::Warning(prefix + "Unknown type: " + (isSecret ? kWithheld : tag->AsText()));
    return {};
  }

  const Attempt first = TryRead(*type, node);
  if (first.value || !tryRemovingMissingTypes) return first.value;

  // The reader's message may quote the data too.
  const std::string failure = isSecret ? kWithheld : first.failure;
  Log::Error(prefix + "Deserialization failed: " + failure +
             ". Will try and clean data of missing types. Data: " + (isSecret ? kWithheld : node.Print()));
  const CleanLog cleanLog = isSecret ? CleanLog::Silent : CleanLog::Warnings;
  JsonCleanPassMissingEnums::CleanJsonInvalidEnumValues(node, cleanLog);
  JsonCleanPassMissingTypes::CleanJsonMissingTypes(node, cleanLog);

  // The type was found before the cleaning, so it is still at hand when the node has lost its tag.
  const Attempt second = TryRead(*type, node);
  if (second.value) {
    Log::Info(prefix + "Clean success. Deserialization of data succeeded");
  } else if (node.Members().empty()) {
    // A tagged enumeration value with an unknown name ends here: its tag and content are both
    // removed, which can leave no members.
    Log::Info(prefix +
              "Clean succeeded but then deserialization failed as data is now empty. So invalid types were removed. "
              "Will not include this data in lookup");
  } else {
    Log::Error(prefix + "Clean and deserialization failed: " + failure + ". Will not include this data in lookup");
  }
  return second.value;
}

}  // namespace

std::string JsonSerializerWrapper::ToJson(const engine::Type& type, const void* value) {
  const Json json = engine::WriteSavedForm(type, value);
  // An empty text stands for a null form, instead of the word null.
  return json.IsNull() ? "" : json.Print();
}

engine::Any JsonSerializerWrapper::FromJson(const engine::Type& type, std::string_view text) {
  return engine::ReadSavedForm(type, Json::Parse(text));
}

std::optional<Json::Object> JsonSerializerWrapper::ParseToJsonNodeMap(std::string_view text,
                                                                      const std::vector<std::string>& hierarchy) {
  Json whole = Json::Parse(text);
  Json* node = &whole;
  for (const std::string& name : hierarchy) {
    // Each name leads one level down: "a", "b" ends at the member b of a, and an empty hierarchy
    // keeps the whole document.
    node = node->Find(name);
    if (node) continue;
    Log::Error("Key '" + name + "' not found in JSON hierarchy.");
    return std::nullopt;
  }
  // Moved out, since the parsed tree ends with this call.
  if (node->IsObject()) return std::move(node->Members());
  Log::Error("Target is not a dictionary.");
  return std::nullopt;
}

Serializer::Lookup JsonSerializerWrapper::ParseToDeserializedLookup(std::string_view text, bool tryRemovingMissingTypes,
                                                                    const std::vector<std::string>& hierarchy,
                                                                    const Serializer::IsSecret& isSecret) {
  Serializer::Lookup lookup;
  // A hierarchy that was not found has been logged already and simply gives an empty result.
  for (auto& [name, node] : ParseToJsonNodeMap(text, hierarchy).value_or(Json::Object())) {
    engine::Any value = ReadEntry(name, node, tryRemovingMissingTypes, isSecret && isSecret(name));
    if (value) lookup.insert_or_assign(name, std::move(value));
  }
  return lookup;
}

}  // namespace Zorv::Save

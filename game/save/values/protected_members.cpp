/*
 * Rewrites a JSON text so that the non-empty text members of a given name are sealed, opened or
 * emptied. Changed parses the text, lets ChangeMembers walk the tree and prints it again. The
 * three public functions differ in the change they pass in and in what they return for a text that
 * doesn't parse.
 */
#include "game/save/values/protected_members.h"

#include <functional>

#include "engine/json/try_parse.h"
#include "engine/storage/sealing.h"

namespace Zorv::Save {
namespace {

using engine::Json;
using Change = std::function<std::string(const std::string&)>;

void ChangeMembers(Json& node, std::string_view name, const Change& change) {
  if (node.IsList()) {
    for (Json& item : node.Items()) ChangeMembers(item, name, change);
  }
  if (!node.IsObject()) return;
  for (auto& [memberName, value] : node.Members()) {
    // Only text is replaced: a number of that name stays, and an object or list of that name is
    // searched for members inside it.
    if (memberName == name && value.IsText() && !value.AsText().empty()) value = change(value.AsText());
    ChangeMembers(value, name, change);
  }
}

// None for a text that is no JSON.
std::optional<std::string> Changed(std::string_view json, std::string_view name, const Change& change) {
  // Leaving before the parse gives the text back byte for byte, even one that is no JSON.
  if (name.empty()) return std::string(json);
  std::optional<Json> tree = engine::TryParseJson(json);
  if (!tree) return std::nullopt;
  ChangeMembers(*tree, name, change);
  return tree->Print();
}

}  // namespace

std::string SealMembers(std::string_view json, std::string_view name, std::string_view saveKey) {
  const auto sealed = Changed(json, name, [&](const std::string& text) { return engine::Seal(text, saveKey); });
  return sealed ? *sealed : engine::Seal(json, saveKey);
}

std::string OpenMembers(std::string_view json, std::string_view name, std::string_view saveKey) {
  const auto open = [&](const std::string& text) {
    return engine::IsSealed(text) ? engine::Unseal(text, saveKey).value_or("") : text;
  };
  return Changed(json, name, open).value_or(std::string(json));
}

std::string EmptyMembers(std::string_view json, std::string_view name) {
  // Falls back to an empty text, so that nothing unparsed is handed on.
  return Changed(json, name, [](const std::string&) { return std::string(); }).value_or("");
}

}  // namespace Zorv::Save

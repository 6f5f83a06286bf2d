/*
 * Finds the save values that belong to an event, by the namespace of their class or by their key,
 * and resets them. Both ways of clearing collect through ValuesOf. The handler also blocks the
 * values and remembers them in a shared list, which ReleaseBlocked goes through once a scene has
 * been loaded.
 */
#include "game/events/schedule/clear_event_save_values.h"

#include <algorithm>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/save_manager.h"

namespace Zorv::LimitedTimeEvents {
namespace {

using Save::SaveManager;

constinit engine::Static<SaveManager::Values> blocked;

bool ContainsAny(std::string_view text, const std::vector<std::string>& snippets) {
  // An empty text occurs in every string, so without the first test one blank entry in the
  // settings would select every value.
  return std::ranges::any_of(
      snippets, [&](const std::string& snippet) { return !snippet.empty() && engine::Contains(text, snippet); });
}

SaveManager::Values ValuesOf(const ClearEventSaveValuesData& settings) {
  const auto& namespaces = settings.saveValueContainingTypeUniqueNamespaceSnippets;
  SaveManager::Values found;
  for (const auto& [type, values] : SaveManager::SingleSaveValuesByContainingTypeLookup()) {
    if (ContainsAny(type->nameSpace, namespaces)) found.insert(found.end(), values.begin(), values.end());
  }
  for (const auto& [type, variants] : SaveManager::VariantSaveValuesByContainingTypeLookup()) {
    if (!ContainsAny(type->nameSpace, namespaces)) continue;
    // All variants of a matching class are taken, whichever of them is in use.
    for (const auto& [variant, values] : variants) found.insert(found.end(), values.begin(), values.end());
  }
  for (const auto& [key, value] : SaveManager::AllSaveValueInstancesLookup()) {
    // A value that matches by namespace and by key gets into the list twice, so whatever is done
    // with the result must bear being repeated.
    if (ContainsAny(value->SaveKey(), settings.saveValueContainingSaveKeySnippets)) found.push_back(value);
  }
  return found;
}

// Called for each loaded scene. Before the first clearing the list is empty and nothing happens.
void ReleaseBlocked() {
  for (const auto& value : *blocked) value->SetBlockChanges(false);
}

const engine::StartupHook hook([] { Lifecycle::SceneLoader::LoadedSceneAction() += &ReleaseBlocked; });

}  // namespace

void ClearEventSaveValuesHandler::ClearValues(const ClearEventSaveValuesData& settings) {
  *blocked = ValuesOf(settings);
  for (const auto& value : *blocked) {
    // Reset before blocking, since a blocked value refuses changes.
    value->ResetValue();
    value->SetBlockChanges(true);
  }
}

void ClearEventSaveValuesNoBlock::ClearValues(const ClearEventSaveValuesData& settings) {
  // Leaves the values writable and the list of blocked ones untouched, so no scene has to load
  // before they can be used again.
  for (const auto& value : ValuesOf(settings)) value->ResetValue();
}

void ClearEventSaveValuesData::Describe(engine::TypeOf<ClearEventSaveValuesData>& type) {
  type.Field("clearSaveValuesOnConcludedEvent", &ClearEventSaveValuesData::clearSaveValuesOnConcludedEvent)
      .Field("saveValueContainingTypeUniqueNamespaceSnippets",
             &ClearEventSaveValuesData::saveValueContainingTypeUniqueNamespaceSnippets)
      .Field("saveValueContainingSaveKeySnippets", &ClearEventSaveValuesData::saveValueContainingSaveKeySnippets);
}

}  // namespace Zorv::LimitedTimeEvents

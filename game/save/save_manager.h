// The hub of the save system, as the game sees it. What only save values need of it is in save_registry.h.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "game/save/values/multi_save_value.h"

namespace engine {
class Component;
}

namespace Zorv::Save {

class ISaveValueVariant;
class SaveSettings;

// A commit takes all values to the disk, as they stand at the end of a frame. One follows each save of all, and,
// without the events of such a save, each write of a single value, and fifteen seconds of play.
class SaveManager {
 public:
  using Values = std::vector<std::shared_ptr<SaveValue>>;
  using ValuesByKey = engine::OrderedMap<std::string, std::shared_ptr<SaveValue>>;
  using ValuesByVariant = engine::OrderedMap<std::string, Values>;
  template <class Item>
  using ByType = engine::OrderedMap<const engine::Type*, Item>;

  // Its start-up hook runs before the game's others.
  static bool IsIntialized();
  static inline engine::StaticEvent<> InitializedAction;
  // None when the asset is missing.
  static const SaveSettings* Settings();
  // Fills the component's empty save fields, as a scene load does. One that is made or copied later calls it itself.
  static void InitializeManagedSaveValuesOnObject(engine::Component& component);
  // The same for the single values of an object that is no component. `type` is its own class.
  static void InitializeVariantSaveValues(ISaveValueVariant& owner, const engine::Type& type);

  // Runs by itself when the focus is lost, before a scene unloads, and when a SaveTrigger asks. It is refused while
  // saves are blocked; within 10 ms of the last, its events are put off to a later frame.
  static void SaveAll();
  static inline engine::StaticEvent<> PreSaveAction;
  static inline engine::StaticEvent<> SavedAllAction;

  // For whoever is about to send or confirm money: commits at once, and tells whether all values are on the disk and
  // would outlast a power cut. If not, what was changed still goes with the next commit that works.
  [[nodiscard]] static bool CommitNow();
  // Before each commit and in each save of all: the moment to copy what is only in memory into save values, and for
  // nothing else. A grab function does the same for one value.
  static inline engine::StaticEvent<> PreCommitAction;

  // These reach the values that exist now; a later one starts unblocked.
  static void BlockAllSaves(bool block);
  static bool BlockSaves();
  static void BlockAllChanges(bool block);
  static void Reset(bool forceBypassBlockRuntimeReset = false);
  // Resets the values of one object of a class, and forgets its id.
  static void DeleteVariant(const engine::Type& type, std::string_view variant);

  // A switch reaches every multi-save value of the group, also one that is made later.
  static void SetMultiSaveGroupVariant(std::string_view group, std::string_view variant);
  static const engine::OrderedMap<std::string, std::string>& GroupToCurrentVariantLookup();
  static void ResetMultiSaveGroupVariantSaveValues(std::string_view group, std::string_view variant);

  static const ValuesByKey& AllSaveValueInstancesLookup();
  // The managed values, which a save state is made of, are those of declared fields and of multi-save values.
  static const ValuesByKey& ManagedSaveValueInstanceLookup();
  static const ByType<Values>& SingleSaveValuesByContainingTypeLookup();
  static const ByType<ValuesByVariant>& VariantSaveValuesByContainingTypeLookup();
};

}  // namespace Zorv::Save

/*
 * Builds one index of the store's tables, by exact class and then by variant, and answers look-ups
 * from it. InitializeData loads the store, indexes its tables and then initialises them; the
 * loop's hook can start it, and so does a look-up that goes through VariantsOf. GetBaseVariant
 * keeps its answers in a second map in front of the index. GetAllDataAssets, HasDataAssetOfType
 * and DataStore only read what is already there.
 */
#include "game/data/store/data_accessor.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/base/static.h"
#include "engine/loop/foundations.h"
#include "engine/loop/loop.h"
#include "game/data/store/data_store.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::Data {
namespace {

struct State {
  std::shared_ptr<Zorv::Data::DataStore> dataStore;
  std::unordered_map<std::type_index, DataAccessor::Variants> dataLookup;
  // The floor asks many times a frame, and a type_index hashes the class's whole name each time.
  std::unordered_map<const std::type_info*, BaseDataAsset*> baseVariantsFound;
  bool runtimeInitialized = false;
  bool isIndexing = false;
};
constinit engine::Static<State> state;

}  // namespace

static const engine::FoundationHook hook(engine::Foundation::Tables, &DataAccessor::InitializeData,
                                         &DataAccessor::IsInitialized);

bool DataAccessor::IsInitialized() {
  // Outside a running game a filled index is enough. A running game wants one built while it runs,
  // so an index made earlier is built anew.
  return engine::Loop::IsGameRunning() ? state->runtimeInitialized : !state->dataLookup.empty();
}

void DataAccessor::InitializeData() {
  // A table may read another while it initialises.
  if (IsInitialized() || state->isIndexing) return;
  const auto store = state->dataStore = Lifecycle::ZorvResourcesHelper::LoadObject<Zorv::Data::DataStore>();
  if (!store) return;

  state->dataLookup.clear();
  // Its plain pointers are into tables that the old index may have been the last to own, so both
  // maps are cleared together.
  state->baseVariantsFound.clear();
  state->isIndexing = true;
  try {
    for (const auto& asset : store->dataAssets) {
      if (asset) Index(asset);
    }
    // A second pass, so that each table can find all the others whatever their order in the store.
    // A duplicate that the index turned down is initialised too.
    for (const auto& asset : store->dataAssets) {
      if (asset) asset->OnInitialize();
    }
  } catch (...) {
    // Otherwise the flag would stay set and every later call would return at the top.
    state->isIndexing = false;
    throw;
  }
  state->isIndexing = false;
  BaseDataAsset::StaticDetectedRemoteDataChangeAction() += &OnDataAssetDetectedRemoteDataChange;
  state->runtimeInitialized = engine::Loop::IsGameRunning();
  // The event is emptied before it is raised, so its subscribers are called once and then dropped.
  // By now IsInitialized holds for them.
  std::exchange(OnInitialized(), {}).Raise();
}

void DataAccessor::Index(const std::shared_ptr<BaseDataAsset>& asset) {
  const BaseDataAsset& table = *asset;
  const std::string variant = table.Variant();
  // typeid of the reference gives the asset's real class, not BaseDataAsset. try_emplace keeps the
  // first asset of a variant; a later one is left out, and is logged only while the game runs.
  if (state->dataLookup[typeid(table)].try_emplace(variant, asset).second || !engine::Loop::IsGameRunning()) return;
  const std::string name = engine::SimpleName(typeid(table));
  engine::Log::Error("Trying to cache data asset of type " + name + " but a matching type of data asset (" + name +
                     ") with the same VariantId is already cached. To fix, override VariantId in the DataAsset and "
                     "ensure that a unique value for each data asset is returned. Conflicting VariantId: " +
                     variant);
}

const DataAccessor::Variants* DataAccessor::VariantsOf(const std::type_info& dataAssetType) {
  InitializeData();
  const auto found = state->dataLookup.find(dataAssetType);
  return found == state->dataLookup.end() ? nullptr : &found->second;
}

BaseDataAsset* DataAccessor::GetBaseVariant(const std::type_info& dataAssetType) {
  auto& found = state->baseVariantsFound;
  // A remembered answer counts only while the index is valid; otherwise the slower path below
  // rebuilds it first. A class without tables isn't remembered.
  if (const auto known = found.find(&dataAssetType); known != found.end() && IsInitialized()) return known->second;
  const Variants* variants = VariantsOf(dataAssetType);
  if (!variants) return nullptr;
  const auto base = variants->find("");
  // begin() is there to read, because Index adds a class's map and its first asset together. With
  // variants "red" and "blue" but no empty one, "red" is the answer.
  return found[&dataAssetType] = (base == variants->end() ? variants->begin() : base)->second.get();
}

BaseDataAsset* DataAccessor::Find(const std::type_info& dataAssetType, std::string_view variant) {
  const Variants* variants = VariantsOf(dataAssetType);
  if (!variants) return nullptr;
  const auto found = variants->find(variant);
  return found == variants->end() ? nullptr : found->second.get();
}

BaseDataAsset& DataAccessor::GetData(const std::type_info& dataAssetType, std::string_view variant) {
  if (BaseDataAsset* asset = Find(dataAssetType, variant)) return *asset;
  throw engine::Error("Could not find DataAsset of type " + engine::SimpleName(dataAssetType) + " with variant " +
                      std::string(variant));
}

std::span<const std::shared_ptr<BaseDataAsset>> DataAccessor::GetAllDataAssets() {
  if (!state->dataStore) return {};
  return state->dataStore->dataAssets;
}

bool DataAccessor::HasDataAssetOfType(const std::type_info& dataAssetType) {
  return state->dataLookup.contains(dataAssetType);
}

void DataAccessor::OnDataAssetDetectedRemoteDataChange(BaseDataAsset*) { RemoteDataChangeDetectedAction().Raise(); }

const Zorv::Data::DataStore* DataAccessor::DataStore() { return state->dataStore.get(); }

}  // namespace Zorv::Data

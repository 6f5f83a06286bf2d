// Hands out the game's tables by class and variant.
#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "game/data/store/base_data_asset.h"

namespace Zorv::Data {

struct DataStore;

// Looks up by the exact class. The first read indexes the store, and a table lives as long as the run.
class DataAccessor {
 public:
  using Variants = engine::OrderedMap<std::string, std::shared_ptr<BaseDataAsset>>;

  // The asset with the empty variant, else the first of its class; none when the class has none.
  template <class T>
  static T* GetData() {
    return static_cast<T*>(GetBaseVariant(typeid(T)));
  }

  // A variant that has no asset is an error.
  template <class T>
  static T& GetData(std::string_view variant) {
    return static_cast<T&>(GetData(typeid(T), variant));
  }
  static BaseDataAsset& GetData(const std::type_info& dataAssetType, std::string_view variant);

  template <class T>
  static T* TryGetData(std::string_view variant) {
    return static_cast<T*>(Find(typeid(T), variant));
  }

  // In the order of the store.
  template <class T>
  static std::vector<T*> GetAllDataVariants() {
    std::vector<T*> assets;
    if (const Variants* variants = VariantsOf(typeid(T))) {
      for (const auto& variant : *variants) assets.push_back(static_cast<T*>(variant.second.get()));
    }
    return assets;
  }

  // The store's own list, with its gaps and duplicates. These two don't load it: before the first read they are empty.
  static std::span<const std::shared_ptr<BaseDataAsset>> GetAllDataAssets();
  // Includes the tables of derived classes.
  template <class T>
  static std::vector<T*> GetAllDataAssets() {
    std::vector<T*> assets;
    for (const auto& asset : GetAllDataAssets()) {
      if (T* wanted = dynamic_cast<T*>(asset.get())) assets.push_back(wanted);
    }
    return assets;
  }
  static bool HasDataAssetOfType(const std::type_info& dataAssetType);
  static const Zorv::Data::DataStore* DataStore();

  static void InitializeData();
  // The index of a running game is never built again.
  static void Reinitialize() { InitializeData(); }
  static bool IsInitialized();
  // Raised once, so a subscriber tests IsInitialized first.
  static inline engine::StaticEvent<> OnInitialized;
  // After the remote rows of any table changed.
  static inline engine::StaticEvent<> RemoteDataChangeDetectedAction;

 private:
  static BaseDataAsset* GetBaseVariant(const std::type_info& dataAssetType);
  static BaseDataAsset* Find(const std::type_info& dataAssetType, std::string_view variant);
  static const Variants* VariantsOf(const std::type_info& dataAssetType);
  static void Index(const std::shared_ptr<BaseDataAsset>& asset);
  static void OnDataAssetDetectedRemoteDataChange(BaseDataAsset* dataAsset);
};

}  // namespace Zorv::Data

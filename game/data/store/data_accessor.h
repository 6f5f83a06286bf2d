// Hands out the game's tables by class and variant.
#pragma once

#include <memory>
#include <string_view>
#include <typeindex>
#include <unordered_map>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/base/static.h"
#include "game/data/store/base_data_asset.h"

namespace Zorv::Data {

// Looks up by the exact class. The first read indexes the store, and a table lives as long as the run.
class DataAccessor {
 public:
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

  static void InitializeData();
  static bool IsInitialized();
  // Raised once, so a subscriber tests IsInitialized first.
  static engine::Event<>& OnInitialized() { return state->onInitialized; }

 private:
  using Variants = engine::OrderedMap<std::string, std::shared_ptr<BaseDataAsset>>;

  static BaseDataAsset* GetBaseVariant(const std::type_info& dataAssetType);
  static const Variants* VariantsOf(const std::type_info& dataAssetType);
  static void Index(const std::shared_ptr<BaseDataAsset>& asset);

  struct State {
    std::unordered_map<std::type_index, Variants> dataLookup;
    engine::Event<> onInitialized;
    bool runtimeInitialized = false;
    bool isIndexing = false;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Zorv::Data

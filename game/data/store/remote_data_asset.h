// What tables of many rows and of one have in common: contents from their file, which a remote value may replace.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/loop/loop.h"
#include "game/data/remote_config/remote_json.h"
#include "game/data/store/base_data_asset.h"
#include "game/data/store/data_rules.h"

namespace Zorv::Data {

// Contents that were handed out stay until the run ends, so a pointer to a row never dangles.
template <class Contents>
class RemoteDataAsset : public BaseDataAsset {
 public:
  bool EnableRemoteUpdates() const { return enableRemoteUpdates; }
  void SetEnableRemoteUpdates(bool value) { enableRemoteUpdates = value; }
  const RemoteConfig::RemoteJson<Contents>& RemoteValue() const { return remoteJsonData; }
  const Contents* RemoteData() const { return Keep(remoteJsonData.Value()); }
  virtual bool HasDownloadedRemoteData() const { return !remoteJsonData.IsDefaultValue(); }

  void OnInitialize() override {
    if (!enableRemoteUpdates) return;
    remoteJsonData.Initialize(true);
    remoteJsonData.SubscribeToValueChangeDetection({this, &RemoteDataAsset::DetectedRemoteValueChange});
  }

  template <class Table>
  static void Describe(engine::TypeOf<Table>& type) {
    type.template Base<BaseDataAsset>()
        .Field("enableRemoteUpdates", &RemoteDataAsset::enableRemoteUpdates)
        .Field("remoteJsonData", &RemoteDataAsset::remoteJsonData)
        .Field("data", &RemoteDataAsset::data);
  }

 protected:
  virtual void DetectedRemoteValueChange() = 0;

  const Contents* Coded() const { return data.get(); }
  void SetCoded(std::shared_ptr<Contents> contents) { Keep(std::exchange(data, std::move(contents))); }

  const Contents* RemoteOrCoded() const {
    if (!engine::Loop::IsGameRunning() || !HasDownloadedRemoteData()) return Coded();
    const Contents* remote = RemoteData();
    // That read may be the first to notice that the latest fetch withdrew them.
    return HasDownloadedRemoteData() ? remote : Coded();
  }

 private:
  const Contents* Keep(const std::shared_ptr<Contents>& contents) const {
    if (std::ranges::find(handedOut, contents) == handedOut.end()) handedOut.push_back(contents);
    return contents.get();
  }

  bool enableRemoteUpdates = false;
  RemoteConfig::RemoteJson<Contents> remoteJsonData;
  std::shared_ptr<Contents> data;
  mutable std::vector<std::shared_ptr<Contents>> handedOut;
};

}  // namespace Zorv::Data

// An offerwall whose catalogue is one page that leads back to the game. It pays nothing.
#pragma once

#include "engine/platform/playtime.h"
#include "services/stand_in.h"

namespace services {

// Failing or offline, it doesn't start. Silent, it starts without a word.
class PlaytimeStandIn : public engine::Playtime, public StandIn {
 public:
  using Interface = engine::Playtime;

  void Init(const std::string& sdkKey, Options options, engine::Action<> onSuccess,
            engine::Action<std::string> onError) override;
  bool IsInitialized() const override { return isInitialized; }
  std::string GetUserId() const override;
  void ShowCatalog(const Params& params) override;

  // Those of the latest start.
  const Options& LatestOptions() const { return latestOptions; }

  double startSeconds = 0.3;

 private:
  bool isInitialized = false;
  Options latestOptions;
};

}  // namespace services

// Where the middleware sees the player.
#pragma once

#include <optional>
#include <string>

#include "engine/types/type_of.h"
#include "game/framework/time/async_call.h"
#include "game/save/values/save_value_of.h"

namespace Game::Vuz {

class RegionInfo {
 public:
  // Both parts are empty, which isn't the same as never located: for that, the saved value holds
  // no RegionInfo at all.
  RegionInfo() = default;
  // Keeps both strings as they are given; differences in letter case are evened out only when the
  // tables compare ids.
  RegionInfo(std::string countryCode, std::string region)
      : countryCode(std::move(countryCode)), region(std::move(region)) {}

  // In lower case.
  const std::string& CountryCode() const { return countryCode; }
  const std::string& Region() const { return region; }

  static void Describe(engine::TypeOf<RegionInfo>& type);

 private:
  std::string countryCode;
  std::string region;
};

using SaveValueRegionInfo = Zorv::Save::SaveValueOf<std::optional<RegionInfo>>;

// The first answer holds for the run.
class AsyncCallPlayerLocationRegion : public Zorv::Timing::AsyncCall<RegionInfo> {
  // A player who travels during a run therefore keeps the first region until the next start.
  bool ShouldCacheValueIndefinitely() const override { return true; }
  void ProcessCall(engine::Action<RegionInfo> onComplete, engine::Action<> onFail) override;
};

}  // namespace Game::Vuz

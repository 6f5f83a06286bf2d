// Criteria that hold while the player is in a country or a region where sats may not be paid.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/sats/gates/blacklist_tables.h"
#include "game/sats/gates/region_info.h"
#include "game/save/saved.h"

namespace Game::Vuz {

using Zorv::Data::DataAccessor;

// It goes by the region of an earlier run until this run's is known, and is off for a player who was never located.
class BaseCriterionBlacklistLocation : public Zorv::Conditions::Criterion {
  using Self = BaseCriterionBlacklistLocation;

 public:
  bool IsEnabled() const override { return isEnabled; }

  static void Describe(engine::TypeOf<Self>& type) { type.Base<Criterion>(); }
  template <class WithoutSettings>
  static void Describe(engine::TypeOf<WithoutSettings>& type) {
    type.template Base<Self>();
  }

 protected:
  void OnInitialize(const engine::Action<>& onRefreshState) override;
  virtual void SubscribeToRequestRefreshStateCallback(const engine::Action<>& callback) = 0;
  virtual bool GetIsBlacklisted(const RegionInfo& region) const = 0;

 private:
  static constexpr float kRetrySeconds = 3;

  void OnLocated(const RegionInfo& region);
  void OnGameReset();
  void OnRequestRefreshState();
  void Refresh(const RegionInfo& region);

  std::optional<RegionInfo> currentRegionInfo;
  bool isEnabled = false;
};
static const engine::Registered<BaseCriterionBlacklistLocation> registeredBase;

// It goes along to the player's next phone, or who is barred would earn sats there until that phone is located.
static Zorv::Save::StaticSaved<BaseCriterionBlacklistLocation, SaveValueRegionInfo> SavedRegionInfo("BLRegionInfo");

void BaseCriterionBlacklistLocation::OnInitialize(const engine::Action<>& /*onRefreshState*/) {
  const auto lookup = std::make_shared<AsyncCallPlayerLocationRegion>();
  lookup->Call({this, [this, lookup] { OnLocated(lookup->Result()); }}, kRetrySeconds);
  OnRequestRefreshState();
  SubscribeToRequestRefreshStateCallback({this, &Self::OnRequestRefreshState});
  Zorv::Lifecycle::ResetGameHandler::ResetGameProcessCompleteAction() += {this, &Self::OnGameReset};
}

// A loaded save may come from a phone that is somewhere else.
void BaseCriterionBlacklistLocation::OnGameReset() {
  if (currentRegionInfo) SavedRegionInfo->SetValue(*currentRegionInfo);
  OnRequestRefreshState();
}

void BaseCriterionBlacklistLocation::OnLocated(const RegionInfo& region) {
  SavedRegionInfo->SetValue(region);
  currentRegionInfo = region;
  Refresh(region);
}

void BaseCriterionBlacklistLocation::OnRequestRefreshState() {
  const std::optional<RegionInfo> region = currentRegionInfo ? currentRegionInfo : SavedRegionInfo->Value();
  if (region) Refresh(*region);
}

void BaseCriterionBlacklistLocation::Refresh(const RegionInfo& region) {
  const bool isBlacklisted = GetIsBlacklisted(region);
  if (std::exchange(isEnabled, isBlacklisted) != isBlacklisted) OnRefreshState();
}

class CriterionBlacklistCountry : public BaseCriterionBlacklistLocation {
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    blacklistCountryDataAsset = &DataAccessor::GetData<Data::DataAssetBlacklistCountry>("");
    BaseCriterionBlacklistLocation::OnInitialize(onRefreshState);
  }
  void SubscribeToRequestRefreshStateCallback(const engine::Action<>& callback) override {
    blacklistCountryDataAsset->DetectedRemoteDataChangeAction += callback;
  }
  bool GetIsBlacklisted(const RegionInfo& region) const override {
    return blacklistCountryDataAsset->Lists(region.CountryCode());
  }

  Data::DataAssetBlacklistCountry* blacklistCountryDataAsset = nullptr;
};
static const engine::Registered<CriterionBlacklistCountry> registeredCountry;

class CriterionBlacklistRegion : public BaseCriterionBlacklistLocation {
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    blacklistLocationDataAsset = &DataAccessor::GetData<Data::DataAssetBlacklistLocation>("");
    BaseCriterionBlacklistLocation::OnInitialize(onRefreshState);
  }
  void SubscribeToRequestRefreshStateCallback(const engine::Action<>& callback) override {
    blacklistLocationDataAsset->DetectedRemoteDataChangeAction += callback;
  }
  bool GetIsBlacklisted(const RegionInfo& region) const override {
    return blacklistLocationDataAsset->Lists(region.CountryCode(), region.Region());
  }

  Data::DataAssetBlacklistLocation* blacklistLocationDataAsset = nullptr;
};
static const engine::Registered<CriterionBlacklistRegion> registeredRegion;

// Marks what tells the player of a barred location. It does nothing.
class UiHandlerBlacklistLocation : public engine::Component {
 public:
  static void Describe(engine::TypeOf<UiHandlerBlacklistLocation>& type) { type.Base<engine::Component>(); }
};
static const engine::Registered<UiHandlerBlacklistLocation> registeredMark;

}  // namespace Game::Vuz

// The attribution partner, for which every player came by themselves.
#pragma once

#include <filesystem>

#include "engine/platform/attribution_service.h"
#include "services/stand_in.h"

namespace services {

// Failing or offline it has no id and no attribution; failing, it also loses what it is told.
class AttributionStandIn : public engine::AttributionService, public StandIn {
 public:
  using Interface = engine::AttributionService;

  // A line a call: {"call": "TrackEvent", "token": ...} or {"call": "TrackAdRevenue", "revenue": ...}
  static std::filesystem::path File();

  void InitSdk(const Config& config) override;
  void GetAdid(engine::Action<std::string> onAnswer) override;
  void TrackEvent(const std::string& eventToken) override;
  void TrackAdRevenue(const AdRevenue& adRevenue) override;

  // The link that the player followed to the store, before installing. It is reported once, after the start.
  std::string deferredLink;

 private:
  bool CanAnswer() const;
};

}  // namespace services

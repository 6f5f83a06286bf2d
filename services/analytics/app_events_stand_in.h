// The social network's app events, written to a file.
#pragma once

#include <filesystem>

#include "engine/json/json.h"
#include "engine/platform/app_events.h"
#include "services/stand_in.h"

namespace services {

// Failing, it loses what it is told. Late and silent matter only for its start.
class AppEventsStandIn : public engine::AppEvents, public StandIn {
 public:
  using Interface = engine::AppEvents;

  // A line a call: {"event": "AdImpression", "sum": 0.01, "parameters": {...}}. A purchase's event is "Purchase".
  static std::filesystem::path File();
  const Privacy& PrivacyInForce() const { return privacyInForce; }

  std::string AppId() const override { return "100200300400500"; }
  bool IsInitialized() const override { return isInitialized; }
  void Init(engine::Action<> onComplete) override;
  void SetPrivacy(const Privacy& privacy) override { privacyInForce = privacy; }
  void ActivateApp() override { Note("ActivateApp"); }
  void LogAppEvent(const std::string& name, std::optional<float> valueToSum, const Parameters& parameters) override;
  void LogPurchase(float amount, const std::string& currency, const Parameters& parameters) override;

 private:
  void Write(engine::Json::Object line, const Parameters& parameters) const;

  bool isInitialized = false;
  Privacy privacyInForce;
};

}  // namespace services

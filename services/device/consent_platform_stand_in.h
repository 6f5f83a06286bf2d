// The consent platform, whose form is a dialog over the game.
#pragma once

#include "engine/platform/consent_platform.h"
#include "services/settings_file.h"
#include "services/stand_in.h"

namespace services {

// The form's buttons are "Consent" and "Refuse". It needs the network only while the region's question is unanswered.
// Failing, its updates fail and its forms don't load; late and silent hold for the updates.
class ConsentPlatformStandIn : public engine::ConsentPlatform, public StandIn {
 public:
  using Interface = engine::ConsentPlatform;

  static constexpr SettingsFile kSettings{"consent_platform"};
  static void MoveToRegionThatNeedsConsent() { kSettings.Set("region_needs_consent", "true"); }
  // The button that the player pressed last on this phone; empty when none.
  static std::string Choice();

  bool IsPresent() const override { return isPresent; }
  void RequestConsentInfoUpdate(engine::Action<> onSuccess, engine::Action<FormError> onFailure) override;
  void LoadAndShowConsentFormIfRequired(OnDismissed onDismissed) override;
  void ShowPrivacyOptionsForm(OnDismissed onDismissed) override;
  Status ConsentStatus() const override { return status; }
  bool HasPlayerRefused() const override { return Choice() == "Refuse"; }
  void Reset() override;

  bool isPresent = true;

 private:
  void ShowForm(const OnDismissed& onDismissed);

  Status status = Status::Unknown;
};

}  // namespace services

/*
 * Plays the consent platform: an update finds out whether the region needs the player's choice, a
 * form asks for it, and the choice goes into the preferences, where the next run finds it. An
 * update has to succeed before LoadAndShowConsentFormIfRequired can show the form, because the
 * status is Unknown until then. ShowPrivacyOptionsForm asks in any status.
 */
#include "services/device/consent_platform_stand_in.h"

#include "engine/platform/system_overlay.h"
#include "engine/storage/preferences.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {
namespace {

using engine::Preferences;
using Status = engine::ConsentPlatform::Status;

constexpr int kInternetError = 2;
constexpr std::string_view kChoiceKey = "ConsentPlatformChoice";

void KeepChoice(std::string_view choice) {
  Preferences::SetString(kChoiceKey, choice);
  Preferences::Flush();
}

Status StatusInThisRegion() {
  if (ConsentPlatformStandIn::kSettings.Read()["region_needs_consent"] != "true") return Status::NotRequired;
  return ConsentPlatformStandIn::Choice().empty() ? Status::Required : Status::Obtained;
}

}  // namespace

std::string ConsentPlatformStandIn::Choice() { return Preferences::GetString(kChoiceKey); }

void ConsentPlatformStandIn::RequestConsentInfoUpdate(engine::Action<> onSuccess, engine::Action<FormError> onFailure) {
  Note("RequestConsentInfoUpdate");
  const auto failWith = [&](const FormError& error) { Answer([onFailure, error] { onFailure(error); }); };
  if (Failure()) return failWith({*Failure(), "The server refused the request."});
  const Status found = StatusInThisRegion();
  if (found == Status::Required && !Outside::IsOnline()) return failWith({kInternetError, "There is no connection."});
  // Set only when the update succeeds, so a failed one leaves the earlier status. It holds at
  // once, even if onSuccess comes late or never.
  status = found;
  Answer(onSuccess);
}

void ConsentPlatformStandIn::LoadAndShowConsentFormIfRequired(OnDismissed onDismissed) {
  Note("LoadAndShowConsentFormIfRequired");
  if (status == Status::Required) return ShowForm(onDismissed);
  Later(0, [onDismissed] { onDismissed(std::nullopt); });
}

void ConsentPlatformStandIn::ShowPrivacyOptionsForm(OnDismissed onDismissed) {
  Note("ShowPrivacyOptionsForm");
  ShowForm(onDismissed);
}

void ConsentPlatformStandIn::Reset() {
  Note("Reset");
  // With the choice forgotten too, a region that needs consent is Required again after the next
  // update.
  status = Status::Unknown;
  KeepChoice("");
}

void ConsentPlatformStandIn::ShowForm(const OnDismissed& onDismissed) {
  if (Failure()) {
    return Later(0, [onDismissed, code = *Failure()] { onDismissed(FormError{code, "The form did not load."}); });
  }
  engine::Overlay form{
      .title = "Your privacy",
      .message = "May this game and its partners use data of your phone to choose and measure adverts?"};
  for (const std::string choice : {"Consent", "Refuse"}) {
    // The choice and the status are stored before the callback, so a caller that reads them there
    // finds the new answer. Everything is captured by value, since the form outlives this call.
    const auto keep = [this, choice, onDismissed] {
      KeepChoice(choice);
      status = Status::Obtained;
      onDismissed(std::nullopt);
    };
    form.buttons.push_back({choice, [keep] { Later(0, keep); }});
  }
  engine::SystemOverlay::Show(std::move(form));
}

static const Installed<ConsentPlatformStandIn> installed;

}  // namespace services
